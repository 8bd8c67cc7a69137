// The slowest frame of the chat room after a message has come, on an evening that has filled it, against the time that
// a frame has: while the list follows, while the player reads further up, and when he lifts the finger that has held
// it.
#include <algorithm>
#include <chrono>

#include "bench/CityVisit.h"
#include "bench/Compare.h"
#include "chat/ChatScreens.h"
#include "chat/MessageScrollLayer.h"
#include "engine/scene/Stage.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/Screens.h"

namespace {

enum class Reader { Follows, ReadsAbove, HoldsIt };

class Evening {
public:
    explicit Evening(Reader reader) : m_eReader(reader) {
        registerChatScreens();
        openScreen("ChatRoomLayer", {.covers = true});
        for (int i = 0; i < 100; ++i) {
            hear(10);
            m_oVisit.robot().wait(0.6f);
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
        if (isHeld) m_oVisit.robot().up();
        double slowest = 0;
        for (int i = 0; i < 40; ++i) {
            const auto begin = std::chrono::steady_clock::now();
            stage().step(Scheduler::kFrame);
            slowest =
                std::max(slowest, std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count());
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
