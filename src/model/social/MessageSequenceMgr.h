#pragma once

#include <string_view>
#include <vector>

#include "base/SessionSingleton.h"
#include "engine/core/Notifications.h"
#include "model/social/MessageInfo.h"

class systemMessage;

/// What was said since the login, in the world and in the alliance, oldest first. Who shows it hears of each message by
/// observeTalk, and finds it here by then.
class MessageSequenceMgr final : public Object, public SessionSingleton<MessageSequenceMgr> {
public:
    /// Made at its first use.
    static MessageSequenceMgr& sharedInstance() { return *createInstance(); }

    using Sequence = std::vector<Ref<MessageInfo>>;
    const Sequence& getWorldMsgSequence() const { return m_vecWorld; }
    const Sequence& getUnionMsgSequence() const { return m_vecUnion; }
    /// The one that came last; null before the first.
    const Ref<MessageInfo>& getCurrentMsgInfo() const { return m_pCurrent; }

    void setMsgFromServer(const systemMessage& message);
    /// What is posted after that.
    static constexpr std::string_view kTaken = "event_message_taken";

private:
    Sequence m_vecWorld;
    Sequence m_vecUnion;
    Ref<MessageInfo> m_pCurrent;
};

/// Runs the function whenever a message has been taken, until the owner goes.
template <class Owner, class Function>
void observeTalk(Owner* owner, Function function) {
    notifications().observe(MessageSequenceMgr::kTaken, {owner, std::move(function)});
}
