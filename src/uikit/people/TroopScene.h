#pragma once

#include <string>

#include "engine/render/Sprite.h"
#include "engine/scene/Node.h"
#include "model/troops/TroopPlan.h"
#include "uikit/widgets/NamePlate.h"

class Hero;
struct BattleValue;

/// A troop as it stands there: large in front who leads it, beside him his soldiers with their numbers, and above them
/// a bright band for texts.
class TroopScene final : public Node {
public:
    /// Where it stands, how tall its leader is there, and where the texts are.
    struct Ground {
        const char* picture;
        float leader;
        Rect plate;
    };
    static constexpr Ground kMuster{"vista/muster.png", 0.62f, {0.02f, 0.76f, 0.96f, 0.2f}};
    /// While it is formed: the band has a second line below the plate.
    static constexpr Ground kForming{"vista/forming.png", 0.55f, {0.02f, 0.808f, 0.96f, 0.155f}};
    static constexpr Rect kSecondLine{0.02f, 0.656f, 0.96f, 0.152f};
    /// Where the page is about the troop alone.
    static constexpr Ground kHighMuster{"vista/high_muster.png", 0.66f, {0.02f, 0.845f, 0.96f, 0.13f}};

    struct Options {
        Ground ground = kMuster;
        /// A touch on the leader, and on soldiers with their kind: 0 where none stand yet. Without the first nobody
        /// joins.
        Callback<> leader = {};
        Callback<int> soldiers = {};
    };
    struct Leader {
        /// Empty for nobody.
        std::string picture = {};
        std::string name = {};
        /// 0 is not shown.
        int level = 0;
        /// Whether there is anybody for the empty place.
        bool canCome = true;
    };
    /// From head to foot, as tall as his men; null for nobody.
    static Leader describe(const Hero* hero);
    static std::string getSoldierPicture(int soldierType);

    /// Where many kinds would crowd one another, those of a class stand together as the one that most of them are.
    static SoldierCounts gather(const SoldierCounts& soldiers);
    /// So many of one kind, as large as there is room.
    static Ref<Node> createSoldiers(int soldierType, int count, Size room);
    /// Their number, with the sign of their kind behind it.
    static Ref<NamePlate> createCount(int soldierType, int count, const TextStyle& style);

    static Ref<TroopScene> create(const Options& options) { return make<TroopScene>(options); }
    bool init(const Options& options);

    void show(const Leader& leader, const SoldierCounts& soldiers);
    /// From the next time on they stand so much lower than the ground's picture, on what lies below it, and are larger.
    void setDepth(float depth) { m_fDepth = depth; }
    /// Another place of the same size.
    void setGround(std::string_view picture) { m_pGround->setPicture(picture); }
    /// At the end of the band, which it leaves free where there is nothing to tell.
    void showWorth(const BattleValue& worth);
    Node* getPlate() const { return m_pPlate; }

private:
    void addLeader(const Leader& leader);
    void addFreeRanks();
    /// From this place on.
    void addSoldiers(const SoldierCounts& soldiers, float left);
    void addGroup(int soldierType, int count, Point foot, Size room);
    void walkOver(Node& soldiers) const;

    Options m_oOptions;
    Sprite* m_pGround = nullptr;
    Node* m_pPlate = nullptr;
    Node* m_pWorth = nullptr;
    /// Who stands there.
    Node* m_pTroop = nullptr;
    float m_fDepth = 0;
    /// Whoever joins them while somebody looks on walks over from below.
    SoldierCounts m_oShown;
    bool m_bHasShown = false;
};
