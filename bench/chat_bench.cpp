// What the chat room takes of a frame after messages have come, on an evening that has filled it: while the list
// follows them, while the player reads further up, and when he lifts the finger that has held it.
#include <algorithm>
#include <ctime>

#include "bench/CityVisit.h"
#include "bench/Compare.h"
#include "bench/Trial.h"
#include "chat/ChatScreens.h"
#include "chat/MessageScrollLayer.h"
#include "engine/scene/Stage.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/Screens.h"

namespace {

enum class Reader { Follows, ReadsAbove, HoldsIt };

/// In seconds: what else the machine does doesn't count.
double getProcessorTime() {
    timespec time{};
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

class Evening {
public:
    explicit Evening(Reader reader) : m_eReader(reader) {
        registerChatScreens();
        openScreen("ChatRoomLayer", {.covers = true});
        for (int i = 0; i < (isTrial ? 5 : 25); ++i) {
            hear(10);
            robot().wait(0.2f);
        }
        m_oMiddle = middleOf(robot().see<MessageScrollLayer>());
        if (reader == Reader::ReadsAbove) robot().drag(m_oMiddle, m_oMiddle + Point{0, -250});
        robot().wait(2);
    }
    /// The slowest frame after a message, as a rule.
    double measure() {
        std::vector<double> slowest;
        for (int i = 0; i < (isTrial ? 1 : 3); ++i) slowest.push_back(getSlowestFrame());
        std::ranges::sort(slowest);
        return slowest[slowest.size() / 2];
    }

private:
    Robot& robot() { return m_oVisit.robot(); }

    double getSlowestFrame() {
        if (m_eReader == Reader::HoldsIt) {
            robot().see<MessageScrollLayer>().scrollToNewest();
            robot().down(m_oMiddle);
            hear(50);
            robot().cancel();
        } else {
            hear(1);
        }
        double slowest = 0;
        for (int i = 0; i < 60; ++i) {
            const double begin = getProcessorTime();
            stage().step(Scheduler::kFrame);
            slowest = std::max(slowest, getProcessorTime() - begin);
            // Without its answers the client would log in anew.
            m_oVisit.server().step();
        }
        return slowest;
    }
    void hear(int count) {
        for (int i = 0; i < count; ++i) {
            systemMessage message;
            message.set_msgtype(MessageScrollLayer::kWorld);
            message.set_roleid(7);
            message.set_rolename("Ada");
            message.set_viplevel(2);
            message.set_content("Who sells iron? I pay " + std::to_string(++m_iSaid) +
                                " coins for each bar of it, and bring my own carts along.");
            MessageSequenceMgr::sharedInstance().setMsgFromServer(message);
        }
    }

    Reader m_eReader;
    CityVisit m_oVisit{"InnerCityLayer", false};
    Point m_oMiddle;
    int m_iSaid = 0;
};

template <Reader reader>
void chat(benchmark::State& state) {
    Evening evening(reader);
    for ([[maybe_unused]] auto _ : state) state.counters[kSeconds] = evening.measure();
}

const Compare kFollowed("the chat follows a message", 6, chat<Reader::Follows>, paintLayer);
const Compare kRead("a message comes below what is read", 0.1, chat<Reader::ReadsAbove>, paintLayer);
const Compare kHeld("the chat catches up with 50 messages", 6, chat<Reader::HoldsIt>, paintLayer);

}  // namespace
