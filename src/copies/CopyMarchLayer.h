#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Layer.h"
#include "model/activities/CopyRun.h"

class MenuItem;
class Sprite;
class ZoneMist;
struct Forecast;

/// A run through a zone. From the last gate that he won the hero goes to the next one when the player taps it, and a
/// window opens where there is something to decide. Where the run stands tells the model, so that it goes on whenever
/// the player comes back.
class CopyMarchLayer final : public Layer {
public:
    static Ref<CopyMarchLayer> create(const ProfileData& run) { return make<CopyMarchLayer>(run); }
    bool init(const ProfileData& run);

private:
    void addGround();
    void initPoint();
    /// How one that isn't taken looks at this stage of the run.
    Ref<Sprite> createMarker(size_t place) const;
    /// For the letters of a gate's name.
    float getNameRoom(size_t gate) const;
    void addNames();
    /// Each below its gate's sign.
    void placeNames();
    /// What lies behind him is white, the way to the next gate shines, and beyond it all is grey.
    void showWay(size_t gate);
    /// Whether the way leads through there.
    bool isOnWay(const Rect& place) const;
    /// Of the road: the first one leads to the second gate.
    size_t getLeg(Point at) const;
    void addHero();
    /// Beside what stands at the gate, on his way to the next one.
    Point getHeroPlace(size_t gate) const;
    void walkTo(Point goal);
    /// The hero stands where he is now, and the arrow shows where he goes next.
    void showRun(const ProfileData& run);
    /// The next gate lies in the sun, and the road to it. Above those that are taken flies the own flag.
    void showSun(size_t next);
    /// Beside the gate or above it, where it hides least.
    void placeArrow(size_t gate);
    /// The player has logged in again.
    void refresh();

    /// The hero goes there, if it is the next one.
    void callGate(int gate);
    void approach();
    void arrive();
    /// The player leaves, or the server knows better where he is.
    void endWalk();
    /// He is only asked where a leader waits, or where he would lose.
    bool marchesThrough(const CopyDataCfg& gate, const std::optional<Forecast>& forecast) const;
    void attack();
    void respStartAction(int status, const GateFight& fight);
    /// The gate falls on the map, before his eyes.
    void storm();
    void playBattleRep();
    void callAttCopyEnd();
    void goOn();
    /// To the next gate.
    void marchOn();
    void callBack();

    ProfileData m_oRun;
    std::vector<Ref<CopyDataCfg>> m_vecGates;
    std::vector<Point> m_vecPoints;
    /// The road through all of them, as the land shows it.
    std::vector<Point> m_vecWay;
    std::vector<MenuItem*> m_vecMarkers;
    std::vector<Node*> m_vecNames;
    /// What is fought for, or was last.
    GateFight m_oFight;
    bool m_bMarchesThrough = false;
    /// From the attack until the player has read what the fight brought.
    bool m_bIsFighting = false;

    Node* m_pBoard = nullptr;
    Node* m_pPath = nullptr;
    ZoneMist* m_pMist = nullptr;
    Node* m_pSun = nullptr;
    Sprite* m_pGround = nullptr;
    Node* m_pHero = nullptr;
    /// The hero himself, who hops from step to step.
    Sprite* m_pWalker = nullptr;
    Sprite* m_pArrow = nullptr;
    /// Keeps touches away until then.
    Node* m_pCurtain = nullptr;
};
