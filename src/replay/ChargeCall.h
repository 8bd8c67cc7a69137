#pragma once

#include "engine/scene/Node.h"

class Sprite;

/// All wait for the player's order: their drum lies below them, and with each beat a ring closes around it.
class ChargeCall final : public Node {
public:
    /// When he gives it.
    enum class Order : uint8_t { Never, Early, Late, InTime };
    struct Options {
        /// Where the drum comes from.
        Point from;
        /// They don't wait any longer.
        int beats;
        /// He hasn't done it before: a hand shows it, slowly, and whoever errs tries again.
        bool isLesson;
        /// Of the drummer, by the number of his pictures.
        int looks;
        /// He has erred, and they still wait.
        Callback<Order> erred;
        Callback<Order> answered;
    };
    /// From one beat to the next.
    static constexpr float kBeat = 0.9f;
    static constexpr float kBeatOfLesson = 1.2f;
    /// Until the drum lies there.
    static constexpr float kComes = 0.22f;

    static Ref<ChargeCall> create(const Options& options) { return make<ChargeCall>(options); }
    bool init(const Options& options);
    bool isWaiting() const { return m_pDrum != nullptr; }
    /// He gives it now.
    void press();

private:
    void addDrum(Point from);
    void addLesson();
    void keepTime(float seconds);
    Order judge() const;
    void end(Order order);
    /// It rolls away. Who has missed the beat stumbles over it.
    void dropDrum(bool isMissed);

    Options m_oOptions;
    float m_fBeat = kBeat;
    float m_fTime = 0;
    Node* m_pDrum = nullptr;
    Node* m_pTitle = nullptr;
    Sprite* m_pSkin = nullptr;
    Sprite* m_pRing = nullptr;
    /// Shine when it is time.
    Node* m_pRays = nullptr;
    /// Null where he knows it.
    Node* m_pLesson = nullptr;
    Sprite* m_pHand = nullptr;
};
