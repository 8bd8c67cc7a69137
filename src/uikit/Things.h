#pragma once

#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Node.h"

/// What the guide points at, on all screens.
enum class Thing : uint8_t {
    None,
    // On every page, window and box.
    Back,
    Close,
    Ok,
    CloseHelp,
    // In the bars around cities and maps.
    /// Whatever lies over them.
    Bar,
    Banner,
    BannerOnPage,
    /// From where the player reads about the mission to where it is done.
    MissionLink,
    Speech,
    /// Where the player writes at a page's foot.
    Writing,
    Missions,
    FreeDraw,
    WishTab,
    WishForGrain,
    WishForIron,
    WishForSouls,
    Chat,
    /// His troop leaves its gate before his eyes.
    SettingOut,
    /// The place of a battle that the player awaits.
    Battleground,
    Market,
    MyTown,
    FamousTown,
    CountryGate,
    RegionGate,
    WorldGate,
    MapOrders,
    // Places on the maps.
    /// Where builders wait for the player. Of several the one that is built next.
    Plot,
    TownHall,
    Tavern,
    Camp,
    MyCastle,
    Wonder,
    Robbers,
    // What belongs to them.
    EnterCity,
    Worship,
    AttackRobbers,
    /// Makes the troop stronger before a fight that would cost it much.
    MoreMen,
    ChooseTroop,
    UseBattleItem,
    SetOut,
    /// One of two that he chooses from.
    BuildingOffer,
    Upgrade,
    ConfirmUpgrade,
    Levy,
    ClaimMission,
    // Heroes.
    Recruit,
    HeroTraining,
    Train,
    TrainQuickly,
    FirstSkill,
    RaiseSkill,
    HeroAdvance,
    RaiseStar,
    // Soldiers and troops.
    ScoutsTab,
    FirstSoldiers,
    FirstArchers,
    OtherSoldiers,
    TrainSoldiers,
    HurrySoldiers,
    HealAll,
    PayHealers,
    BuildTroop,
    FreeHero,
    AllSoldiers,
    /// From where somebody misses his soldiers.
    WayToCamp,
    FormTroop,
    FirstTroop,
    TroopDetails,
    Regroup,
    HireSoldiers,
    UseSupplies,
    ConfirmUse,
    // The lord, and his scholars.
    Rename,
    ConfirmName,
    FirstTechnology,
    StartResearch,
    // Mails.
    Letter,
    Replay,
    // Alliances and friends.
    SearchAlliance,
    AddFriends,
    ApplyToAlliance,
    AskForFriendship,
    // The market.
    SaleTab,
    BlackMarketTab,
    TradeGrain,
    ConfirmTrade,
    // The war training.
    FirstLesson,
    Lesson,
    LessonAward,
    // On the map of the region: an arrow shows the place that the player has asked for.
    SoughtPlace,
};

/// A screen tells which of its nodes is which thing. The name goes with the node; another one takes its place, and None
/// takes it away. What can lie out of sight in a list, on a map or behind a fold says how it is brought into view.
///
///     nameThing(*m_pUpgrade, Thing::RaiseSkill);
void nameThing(Node& node, Thing thing, const Callback<>& show = {});

/// The thing, where a tap reaches it now: on stage, switched on, in sight, and with nothing in front. Null otherwise.
/// Of several it is the one that was named last.
Node* findThing(Thing thing);
/// All that a tap reaches.
std::vector<Node*> findThings(Thing thing);
/// The last one that came on stage, wherever it is. Null when there is none.
Node* findOnStage(Thing thing);
/// What leads out of the page or window in front. Null in cities and on maps.
Node* findWayOut();
inline bool isThingThere(Thing thing) {
    return findOnStage(thing) != nullptr;
}
/// Brings it into view. False where no screen in front knows how to.
bool showThing(Thing thing);

/// The part of a node that hears taps, in the window.
Rect getTapArea(const Node& node);
