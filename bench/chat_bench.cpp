// The slowest frame of the chat room after a message has come, on an evening that has filled it, against the time that
// a frame has: while the list follows, while the player reads further up, and when he lifts the finger that has held
// it.
#include <algorithm>
#include <ctime>

#include "bench/CityVisit.h"
#include "bench/Compare.h"
#include "chat/ChatScreens.h"
#include "chat/MessageScrollLayer.h"
#include "engine/scene/Stage.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/Screens.h"

namespace {

enum class Reader { Follows, ReadsAbove, HoldsIt };

/// Of this thread, in seconds: what else the machine does doesn't count.
double getProcessorTime() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

class Evening {
public:
    explicit Evening(Reader reader) : m_eReader(reader) {
        registerChatScreens();
        openScreen("ChatRoomLayer", {.covers = true});
        for (int i = 0; i < 20; ++i) {
            hear(10);
            m_oVisit.robot().wait(0.2f);
        }
        m_oMiddle = middleOf(m_oVisit.robot().see<MessageScrollLayer>());
        if (reader == Reader::ReadsAbove) m_oVisit.robot().drag(m_oMiddle, m_oMiddle + Point{0, -250});
        m_oVisit.robot().wait(2);
    }
    /// In seconds.
    double getSlowestFrame() {
        const bool isHeld = m_eReader == Reader::HoldsIt;
        if (isHeld) m_oVisit.robot().down(m_oMiddle);
        hear(isHeld ? 150 : 1);
        if (isHeld) m_oVisit.robot().cancel();
        double slowest = 0;
        for (int i = 0; i < 40; ++i) {
            const double begin = getProcessorTime();
            stage().step(Scheduler::kFrame);
            slowest = std::max(slowest, getProcessorTime() - begin);
        }
        return slowest;
    }

private:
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
    std::vector<double> frames;
    for ([[maybe_unused]] auto _ : state) {
        frames.push_back(evening.getSlowestFrame());
        std::ranges::sort(frames);
        state.counters[kSeconds] = frames[frames.size() / 2];
    }
}

const Compare kFollowed("the chat follows a message, in frames", 0.5, chat<Reader::Follows>, passFrame);
const Compare kRead("a message comes below what is read, in frames", 0.5, chat<Reader::ReadsAbove>, passFrame);
const Compare kHeld("150 messages come at once, in frames", 0.5, chat<Reader::HoldsIt>, passFrame);

}  // namespace
