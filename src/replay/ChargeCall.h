#pragma once

#include "engine/scene/Node.h"

class Sprite;

/// All wait for the player's order: their drum lies large where his thumb is, and with each beat a ring closes around
/// it.
class ChargeCall final : public Node {
public:
    /// When he gives it.
    enum class Order : uint8_t { Never, Early, Late, InTime };
    struct Options {
        /// Where the drum comes from.
        Point from;
        /// They don't wait any longer.
        int beats;
        bool isExplained;
        Callback<Order> answered;
    };
    /// From one beat to the next.
    static constexpr float kBeat = 0.9f;
    /// Until the drum lies there.
    static constexpr float kComes = 0.22f;

    static Ref<ChargeCall> create(const Options& options) { return make<ChargeCall>(options); }
    bool init(const Options& options);
    bool isWaiting() const { return m_pDrum != nullptr; }
    /// He gives it now.
    Order press();

private:
    void addDrum(Point from);
    void addHand();
    void keepTime(float seconds);
    Order judge() const;
    void end(Order order);

    Callback<Order> m_oAnswered;
    int m_iBeats = 0;
    float m_fTime = 0;
    Node* m_pDrum = nullptr;
    Sprite* m_pSkin = nullptr;
    Sprite* m_pRing = nullptr;
    /// Shine when it is time.
    Node* m_pRays = nullptr;
    /// Null where he knows it.
    Sprite* m_pHand = nullptr;
};
