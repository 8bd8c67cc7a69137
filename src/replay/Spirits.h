#pragma once

#include "engine/scene/Node.h"
#include "uikit/outcomes/Outcome.h"

class ProgressBar;
class Sprite;

/// How high the spirits of the player's men are: a drum in a ring, which fills as he cheers them on.
class Spirits final : public Node {
public:
    /// How many of them answer.
    enum class Height : uint8_t { Some, Many, All };

    /// Hears each beat of the player's, and whether he has ordered a charge with it just in time.
    static Ref<Spirits> create(const Callback<bool>& beaten = {}) { return make<Spirits>(beaten); }
    bool init(const Callback<bool>& beaten);

    /// He touches them there (a world point), or is shown how. When the ring is full, all roar, and it begins anew.
    Height rise(Point world, bool isPlayers = true);
    /// Whether he has done it more than once or twice.
    bool haveRisen() const { return m_iBeats >= 3; }
    /// He has ordered the charge just in time.
    void setInTime();
    /// In place of the drum he has given his men an order, or missed it.
    void noteOrder(bool isRight);
    /// So many foes have fallen in the blow that he has ordered.
    void noteFelled(int men) { m_oBeats.felled = men; }
    /// He hasn't ordered it, and what he has beaten before doesn't count any more.
    void noteMissed();
    const DrumBeats& getBeats() const { return m_oBeats; }

private:
    void beat(bool isFull);
    /// It is drummed softly while nobody touches it.
    void keepTime();

    Callback<bool> m_oBeaten;
    Sprite* m_pDrum = nullptr;
    ProgressBar* m_pRing = nullptr;
    /// Of the ring, once it has filled.
    float m_fPercent = 0;
    int m_iBeats = 0;
    DrumBeats m_oBeats;
};
