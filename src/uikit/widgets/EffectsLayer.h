#pragma once

#include "base/Lifetime.h"
#include "engine/scene/Layer.h"

/// Shows what the player has gained: each thing appears in the middle of the screen and flies to where it is kept.
/// While one flies nothing else can be touched.
class EffectsLayer final : public Layer {
public:
    static constexpr int kTag = 200;
    /// Where the bottom bar's buttons for heroes and for the bag stand: gained things fly there.
    inline static float& sm_fHeroX = ofSession(0.0f);
    inline static float& sm_fBackPackX = ofSession(0.0f);

    static Ref<EffectsLayer> create() { return make<EffectsLayer>(); }
    bool init() override;
    /// The one of the running scene.
    static void showFlyIn(int itemId, int amount, int quality);

    /// Quality is that of equipment.
    void setAnimation(int itemId, int amount, int quality);

private:
    Ref<Node> makeGain(const Ref<Node>& icon, int amount) const;
    void finish(const Node* gain);
    void cover(bool on);

    Node* m_pCover = nullptr;
    /// Numbers the fly-ins; the last one takes the cover away.
    int m_iFlyIns = 0;
};

/// Yellow glows, lines and stars that rise over a hero who has reached a new level.
class LevelUpSparkle final : public Layer {
public:
    static Ref<LevelUpSparkle> create(Size size) { return make<LevelUpSparkle>(size); }
    bool init(Size size);

private:
    void addGlow();
    void addStar();
    void rise(const char* picture, float scale, float height, Point grown);
};
