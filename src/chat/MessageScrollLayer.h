#pragma once

#include <deque>

#include "chat/ChatMsgItemLayer.h"
#include "engine/views/ScrollView.h"
#include "model/social/MessageSequenceMgr.h"

/// The messages of a channel, the newest at the bottom. The list follows them while it stands there; otherwise all that
/// is in sight stays where it is, and nothing moves under a finger.
class MessageScrollLayer final : public ScrollView {
public:
    enum Channel : int { kWorld = 4, kAlliance = 5 };

    /// The rows report what is tapped on them.
    static Ref<MessageScrollLayer> create(Channel channel, Size size, const ChatMsgItemLayer::Calls& calls) {
        return make<MessageScrollLayer>(channel, size, calls);
    }
    bool init(Channel channel, Size size, const ChatMsgItemLayer::Calls& calls);
    void onEnter() override;

    /// Nothing moves while it is held: something shows beside a row.
    void hold(bool isHeld) { m_bIsHeld = isHeld; }
    /// Until the next touch; null for none.
    void choose(ChatMsgItemLayer* row);
    void scrollToNewest(float seconds = 0);
    /// Its lower edge goes up by so much, and down again with 0.
    void liftEdge(float height);
    size_t countRows() const { return m_vecRows.size(); }

    bool touchBegan(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;

protected:
    void offsetChanged() override;

private:
    /// What it shows before anybody has spoken.
    void addNothing();
    const MessageSequenceMgr::Sequence& getSequence() const;
    /// Where a message stands in the sequence; the length of that when it is there no longer.
    size_t find(const MessageInfo* message) const;

    void eventTalk();
    bool hasAll() const;
    void awaitRest(float seconds);
    bool isAtRest();
    /// Adds what has come since, as soon as nothing moves.
    void catchUp();
    void takeNews();
    /// False while there is no room for it: all rows that could go are in sight.
    bool append(const Ref<MessageInfo>& message);
    bool removeOldest();
    void loadOneMoreMsgOnce();

    /// From the newest one up.
    void placeRows();
    bool isInSight(const Node& row) const;
    void showRowsInSight();
    float getNewestOffset() const;
    bool isAtNewest() const;

    Channel m_eChannel = kWorld;
    ChatMsgItemLayer::Calls m_oCalls;
    Node* m_pNothing = nullptr;
    Node* m_pFireside = nullptr;
    /// Oldest first.
    std::deque<ChatMsgItemLayer*> m_vecRows;
    Weak<ChatMsgItemLayer> m_pChosen;
    /// The last one that was taken.
    Ref<MessageInfo> m_pNewest;
    bool m_bIsWaiting = false;
    bool m_bIsHeld = false;
    /// Since it was last asked.
    bool m_bHasMoved = false;
    /// On its way to the newest row.
    bool m_bSlides = false;
    float m_fLifted = 0;
};
