#pragma once

#include <vector>

#include "base/SessionSingleton.h"
#include "model/social/MessageInfo.h"

class systemMessage;

/// What was said since the login, in the world and in the alliance, oldest first. Who shows it observes
/// "event_message_taken" and finds the message here by then.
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

private:
    Sequence m_vecWorld;
    Sequence m_vecUnion;
    Ref<MessageInfo> m_pCurrent;
};
