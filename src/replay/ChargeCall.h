#pragma once

#include "engine/scene/Node.h"

class Sprite;

/// All wait for the player's order: their drum lies below them in a white ring, and with each beat a golden one closes
/// around it. When both meet, the white one flashes green.
class ChargeCall final : public Node {
public:
    /// When he gives it.
    enum class Order : uint8_t { Never, Early, Late, InTime };
    /// How the golden ring closes: once at a walk, once more at once, or slowly and only once.
    enum class Rhythm : uint8_t { Steady, Twice, Slow };
    struct Options {
        /// Where the drum comes from.
        Point from;
        Rhythm rhythm;
        /// He hasn't done it before: a hand shows it, slowly at first. Once he has erred, the drum stays green until he
        /// beats it.
        bool isLesson;
        /// Of the drummer, by the number of his pictures.
        int looks;
        /// He has erred, and they still wait.
        Callback<Order> erred;
        Callback<Order> answered;
    };
    /// From one beat to the next.
    static constexpr float kBeat = 0.9f;
    static constexpr float kSlowBeat = 1.5f;
    static constexpr float kQuickBeat = 0.5f;
    static constexpr float kBeatOfLesson = 1.2f;
    static constexpr float kFirstOfLesson = 2 * kBeatOfLesson;
    /// Until the drum lies there.
    static constexpr float kComes = 0.22f;

    static Ref<ChargeCall> create(const Options& options) { return make<ChargeCall>(options); }
    bool init(const Options& options);
    /// For him, who has seen it.
    bool isWaiting() const;
    /// He gives it now.
    void press();

private:
    void addDrum(Point from);
    void keepTime(float seconds);
    /// Since it lies there.
    float countBeats() const;
    /// From one to the next.
    float getBeat() const;
    /// Of what is in time as a part of a beat: as long for all that aren't slower than a lesson's.
    float getEase() const;
    /// They don't wait any longer.
    int getLastBeat() const;
    Order judge() const;
    /// For him, who has to learn it.
    bool standsStill() const;
    /// He has hit the first beat of two.
    void goOn();
    /// Nothing but a thud: he may try again.
    void err(Order order);
    /// Which of two beats it was.
    void count(int beat);
    void end(Order order);
    /// It rolls away. Who has missed the beat stumbles over it.
    void dropDrum(bool isMissed);

    Options m_oOptions;
    float m_fTime = 0;
    /// It has stood still for so long.
    float m_fStill = 0;
    bool m_bIsSecond = false;
    bool m_bHasErred = false;
    /// So long it shows that he has erred.
    float m_fDull = 0;
    Node* m_pDrum = nullptr;
    Sprite* m_pSkin = nullptr;
    /// The one that closes, and the one that it meets.
    Sprite* m_pRing = nullptr;
    Sprite* m_pGoal = nullptr;
    /// Shine when it is time.
    Node* m_pRays = nullptr;
    /// Null where he knows it.
    Sprite* m_pHand = nullptr;
};
