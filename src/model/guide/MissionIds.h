#pragma once

// Missions of the main line that other parts of the game know.

inline constexpr int kFindCastle = 17000;
inline constexpr int kRaiseHall = 17001;
inline constexpr int kFirstHero = 17002;
inline constexpr int kFoundFirstTroop = 17003;
inline constexpr int kWinFirstBattle = 17004;
inline constexpr int kRaiseFirstStar = 17005;
inline constexpr int kRaiseHallAgain = 17006;
inline constexpr int kTrainFirstSoldiers = 17007;
inline constexpr int kWinNextBattle = 17008;
inline constexpr int kRaiseCamp = 17009;
inline constexpr int kStopRiders = 17010;
/// Lord Varn's captain comes to it.
inline constexpr int kWinThirdBattle = 17011;
inline constexpr int kSecondHero = 17012;
inline constexpr int kHireRiders = 17013;
inline constexpr int kRaiseFirstSkill = 17014;
/// Against Lord Varn's own camp.
inline constexpr int kWinWithRiders = 17015;
inline constexpr int kRaiseHallForAlliance = 17016;
inline constexpr int kJoinAlliance = 17017;
inline constexpr int kGreetOthers = 17018;
inline constexpr int kChooseName = 17019;
inline constexpr int kDrawFirstPrize = 17020;
inline constexpr int kRaiseHallForHealers = 17021;
inline constexpr int kFirstLevy = 17022;
/// The first rebels who come back.
inline constexpr int kDouseFire = 17023;
inline constexpr int kFirstResearch = 17024;
inline constexpr int kTrainFirstHero = 17025;
inline constexpr int kSeeFamousTown = 17028;
inline constexpr int kMakeFriend = 17029;
inline constexpr int kFormScouts = 17032;
inline constexpr int kScoutPeasant = 17033;
inline constexpr int kRobPeasant = 17034;
inline constexpr int kRaiseNextStar = 17038;
inline constexpr int kWinFirstZone = 17039;
inline constexpr int kTrainFirstRiders = 17042;
inline constexpr int kLearnWar = 17043;
inline constexpr int kFirstQuickTraining = 17044;
inline constexpr int kRaiseWall = 17049;
inline constexpr int kSellGrain = 17053;
inline constexpr int kBuyOnBlackMarket = 17054;
/// Against whoever is found on wild land.
inline constexpr int kBeatGuards = 17060;
inline constexpr int kRegroupTroop = 17121;
inline constexpr int kMayMoveCity = 17163;

/// Whoever is beyond this level finds his way alone, unless he asks for it.
inline constexpr int kLastPointedLevel = 19;
/// Up to this level the main line's banner leads the lord.
inline constexpr int kLastGuidedLevel = 27;

/// Whether a new lord is still led from one thing to the next: before he has stormed Lord Varn's camp little else
/// calls.
bool isLedByHand();

/// Whether the main line's mission is this one, and still to be fulfilled.
bool isMissionOpen(int mission);
