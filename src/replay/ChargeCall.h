#pragma once

#include "engine/scene/Node.h"

class Sprite;

/// All wait for the player's order: their drum lies below them in a white ring, and with each beat a golden one closes
/// around it. When both meet it turns green for a moment, and whoever beats it then is in time. He has one stroke.
class ChargeCall final : public Node {
public:
    /// When he gives it.
    enum class Order : uint8_t { Never, Early, Late, InTime };
    struct Options {
        /// He hasn't done it before: a hand shows it, slowly at first, the drum waits longer for him, and he may err
        /// once.
        bool isLesson;
        /// Of the drummer, by the number of his pictures.
        int looks;
        /// He has erred, and they still wait.
        Callback<Order> erred;
        Callback<Order> answered;
    };
    /// From one beat to the next.
    static constexpr float kBeat = 1.5f;
    static constexpr float kFirstOfLesson = 2 * kBeat;
    /// Until the drum lies there.
    static constexpr float kComes = 0.22f;
    /// Until then the player means his men, whom he has just touched.
    static constexpr float kUntilSeen = kComes + 0.6f;

    static Ref<ChargeCall> create(const Options& options) { return make<ChargeCall>(options); }
    bool init(const Options& options);
    bool isWaiting() const { return m_pDrum != nullptr; }
    /// He gives it now, if he can have seen the drum.
    void press();

private:
    void addDrum();
    void keepTime(float seconds);
    /// Since it lies there.
    float countBeats() const;
    /// From the nearest one on, or before it, in beats.
    float getDistance() const;
    bool isGreen() const;
    Order judge() const;
    /// Nothing but a thud: he may try again.
    void err(Order order);
    void end(Order order);
    /// It rolls away, and the drummer stumbles over it.
    void dropDrum();
    /// Whoever beats it out of time falls over his feet.
    void tripDrummer();

    Options m_oOptions;
    float m_fTime = 0;
    bool m_bHasErred = false;
    /// So long it shows that he has erred.
    float m_fDull = 0;
    Node* m_pDrum = nullptr;
    Weak<Sprite> m_pDrummer;
    Sprite* m_pSkin = nullptr;
    /// The one that closes, and the one that it meets.
    Sprite* m_pRing = nullptr;
    Sprite* m_pGoal = nullptr;
    /// Shine when it is time.
    Node* m_pRays = nullptr;
    /// Null where he knows it.
    Sprite* m_pHand = nullptr;
};
