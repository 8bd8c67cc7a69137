/*
 * Gives tests of the queues a rich demo player and work(), which writes jobs into the lord's login
 * data and then logs in, so that the client's model reads them like any others.
 */
#pragma once

#include "model/city/CoolingManager.h"
#include "queues/QueueScreens.h"
#include "tests/DemoPlayer.h"
#include "uikit/Toolkit.h"

/// The demo player with work on the queues.
class QueuesTest : public DemoPlayer {
protected:
    enum Work { kBuild = 0, kResearch = 1 };
    static constexpr int kHour = 3600;

    void SetUp() override {
        DemoPlayer::SetUp();
        becomeRich();
        setUpToolkit();
        registerQueueScreens();
    }
    /// The world gives him the work, and the model learns of it.
    struct Job {
        Work work;
        int queue;
        int seconds;
    };
    void work(const std::vector<Job>& jobs) {
        auto& queues = *lord().getLogin().mutable_upgradequeueinfo();
        // Each call replaces the whole list, so work({}) leaves every queue idle. Seconds become
        // milliseconds, and only building work may be helped.
        queues.Clear();
        for (const Job& job : jobs) {
            auto& queue = *queues.Add();
            queue.set_type(job.work);
            queue.set_index(job.queue);
            queue.set_lasttime(m_oRobot.getMillis());
            queue.set_usedtime(1000 * job.seconds);
            if (job.work == kBuild) queue.set_canrequesthelp(true);
        }
        logIn("demo");
    }
    template <class Count>
    size_t countRequests(Count has) const {
        return static_cast<size_t>(std::ranges::count_if(m_oServer.getRequests(), has));
    }
};
