#pragma once

#include <optional>

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "model/troops/Troop.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/widgets/Buttons.h"

class Marching;
class OpenStage;
class PlaceStory;
struct MarchPlan;
struct Missing;

/// Tells of a place on the region map, and offers what the player can do there.
class NodeInfoLayer final : public Layer {
public:
    using NodeInfo = getMapInfo_NodeInfo;

    static Ref<NodeInfoLayer> create(const NodeInfo& node) { return make<NodeInfoLayer>(node); }
    bool init(const NodeInfo& node);

private:
    using Act = void (NodeInfoLayer::*)();
    struct TimeLeft;

    void addTimeLeft();
    TimeLeft getTimeLeft() const;

    // Each kind of place has buttons of its own.

    void addButtons();
    void addOwnCityButtons();
    void addOtherCityButtons();
    void addVillageButtons();
    void addOreButtons();
    void addCampButtons();
    struct Order {
        Text caption;
        Act act;
        bool isPossible = true;
        ButtonRank rank = ButtonRank::Act;
        bool isClosed = false;
    };
    Order getBattleOrder() const;
    /// For whoever would lose here.
    Order getEasierGoal() const;

    /// What can't be done now is left out. The main one is the last of what it gives back.
    std::vector<MenuItem*> addOrders(const std::vector<Order>& orders, const Order& main);
    /// The main one sends troops: the best one at once, where the player knows whom it meets.
    std::vector<MenuItem*> addOrders(std::vector<Order> orders);
    std::optional<MarchPlan> findMarch() const;
    /// Of whoever is on his way to hold it for the player. Null without one.
    const Marching* findRider() const;
    /// Whom all that the card tells is about.
    Ref<Troop> getGoer() const;
    /// The best troop is taken, or the village is the way to a wonder, and the soldiers at home would be a stronger
    /// one.
    bool needsArmy() const;
    /// He only has to go: there is nothing that he should know or take along.
    bool isEasy() const;
    /// Says on that button why nobody can go now.
    void refreshMarch();
    /// Until whoever would go is back; or what it costs that he goes.
    Missing missGoer() const;
    /// Whoever attacks can be attacked.
    bool costsProtection() const;

    /// Below what is known of the place: how a fight for it would end.
    void addOdds();
    /// Whoever would win here stands before it.
    void showLeader();
    /// Above the orders.
    void tell(PlaceStory story);
    /// What such a place adds to all cities of its lord.
    void addBonus();
    /// The player's own ore tells how much lies there.
    void reqMined();
    void respMined(const getOccupyDiamondOre& ores);

    bool isOwnCity() const;
    bool isBurning() const;

    void callMilitary();
    /// The player sees him on the map.
    void callRider();
    void callAtOnce();
    void reopen();
    void callGarrison();
    /// Nobody can go before he has formed a troop.
    bool needsTroop() const;
    /// His best troop is away or stands guard, and he could form another one.
    static bool isTroopMissed();
    void callCreateForce();
    void callGoToInner();
    void callMoveCity();
    void callEasierGoal();
    void callMail();
    void callViewBattleInfo();
    void callBurning();
    void callTaxCollection();
    void respOccupyLevy(int status, int coins);
    /// It pays once a day.
    void reqLevied();
    void respLevied(const getOccupyNode& held);
    void closeLevy();

    // War with the owner of a city. Once it is in force, the same button asks for a truce.

    void callWar();
    void callDeclareWar();
    void reqDeclareWar();
    void callTruceRequest();
    /// Says what it does now. Nobody declares a war twice, or asks twice for a truce.
    void refreshWar();
    void eventChangeDeclareWarStatus(int64_t roleId);
    /// He is an enemy from now on, or none any more.
    void eventChangeNameColor(int64_t roleId);

    NodeInfo m_oNode;
    bool m_bCanMarch = false;
    bool m_bNeedsTroop = false;
    /// Somebody is on his way there.
    bool m_bIsAwaited = false;
    Node* m_pPanel = nullptr;
    OpenStage* m_pStage = nullptr;
    /// For texts, on the picture.
    Node* m_pPlate = nullptr;
    /// Null where nobody can tell.
    Node* m_pOdds = nullptr;
    bool m_bIsHopeless = false;
    MenuItem* m_pHelp = nullptr;
    MenuItem* m_pMain = nullptr;
    MenuItem* m_pMarch = nullptr;
    MenuItem* m_pWar = nullptr;
    bool m_bOffersTruce = false;
};
