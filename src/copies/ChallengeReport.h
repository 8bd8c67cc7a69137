#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "copies/Advice.h"
#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "model/shop/Reward.h"
#include "model/world/RebelFight.h"
#include "uikit/TextLook.h"
#include "uikit/maps/WildLook.h"

class Sprite;

/// How a fight of the copies ended, and what it brought.
struct ChallengeResult {
    enum End : uint8_t {
        Failed,
        /// One gate of several.
        Won,
        /// The whole zone.
        Passed
    };
    End end = Failed;
    /// The gate, or the zone.
    std::string place;
    int64_t coins = 0;
    int64_t souls = 0;
    int64_t experience = 0;
    /// Of a whole zone.
    int stars = 0;
    /// So many coins more he would have had for another one.
    int64_t nextStar = 0;
    /// Whoever led the soldiers, as the number of his variant.
    int hero = 0;
    /// Its stars have no part in the rewards.
    bool isSweep = false;
    /// Where it was fought.
    FieldLook land = FieldLook::Meadow;
    /// How many of them fought at a gate, and still stand.
    Forecast men = {};
    /// What helps whoever was beaten.
    std::vector<Advice> advice = {};
};

/// Tells the player. It closes with its one button.
class ChallengeReport final : public Layer {
public:
    static Ref<ChallengeReport> create(const ChallengeResult& result) { return make<ChallengeReport>(result); }
    bool init(const ChallengeResult& result);

private:
    void challengePassGate();
    void challengeSuccessed();
    void challengeFailed();

    /// The title and the button below the result. Heights are fractions of their room, which is a share of the window
    /// where he has won; otherwise they stand on a panel.
    struct Frame {
        Text result;
        float titleHeight;
        Text button;
        float buttonHeight;
        float room = 0;
        /// Of the strip that begins below the ribbon.
        float stripFoot = 0;
    };
    void addFrame(const Frame& frame);
    /// The land that they have fought for, and his men, who cheer or sit there.
    void addField(bool hasWon);
    /// On both sides of their hero, so high as a share of the window.
    std::vector<Sprite*> addMen(const char* pose, float height, float foot);
    void addWinners();
    /// Together with their hero.
    void addBeaten();
    /// Behind which they sit.
    float getLostEdge() const;
    /// Below the first words, where no panel is: down to this share of their room.
    void addStrip(float foot);
    /// He stands behind the panel, his face above the word.
    void addHero(Node* word);
    /// In the middle.
    void addLine(const std::string& text, float height, Color color);
    void addStars(float height);
    void addAdvice();
    /// Coins are told of even when there are none.
    Rewards listGains() const;
    /// As a share of the window.
    void addSpoils(float foot);

    ChallengeResult m_oResult;
    Node* m_pPanel = nullptr;
};
