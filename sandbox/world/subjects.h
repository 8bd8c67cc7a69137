#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class BaseHeroEx;
class BaseTrial;
class MissionPrimaryCfg;
class World;
class battleEnd;
class getWonderInfo;
struct Goal;
struct League;
struct Loot;
struct Lord;

// Each subject of the world registers the messages that it answers.

/// The way into the game, new accounts, and what keeps a session going.
void addLogin(World& world);
/// Buildings and technologies.
void addCity(World& world);
/// Levies, and what the lord decides in his town hall.
void addHall(World& world);
/// How soldiers are trained and healed.
void addTraining(World& world);
/// Troops that are formed of them.
void addTroops(World& world);
/// What becomes of them where they stand.
void addOrders(World& world);
/// Heroes who look for a lord.
void addTavern(World& world);
/// What heroes learn.
void addHeroes(World& world);
/// How they come to more stars.
void addStars(World& world);
/// What they wear.
void addEquipment(World& world);
/// How that becomes better.
void addForge(World& world);
/// The trial tower.
void addTrials(World& world);
/// Chapters that a lord conquers alone.
void addCopies(World& world);
/// What the war training brings.
void addLessons(World& world);
/// Troops that set out, and how their marches, battles and scoutings end.
void addMarches(World& world);
/// The wild land around each city.
void addWild(World& world);
/// What a lord sees of his region.
void addMap(World& world);
/// Alliances: founded, joined, left and ended.
void addAlliance(World& world);
/// Who belongs to one, and who is what there.
void addOffices(World& world);
/// Its purses, technologies and stock.
void addTreasury(World& world);
/// Its log, and what is written on its board.
void addBoard(World& world);
/// What its members do by themselves.
void addAllies(World& world);
/// What its members do for one another.
void addHelp(World& world);
/// Friends, mails and talk.
void addSocial(World& world);
/// Who is the best at what.
void addRankings(World& world);
/// Wars and truces.
void addWars(World& world);
/// Cities on fire.
void addFires(World& world);
/// The world boss.
void addBoss(World& world);
/// Who holds the wonders, and who prays there.
void addWonders(World& world);
/// Troops that stand in cities and at nodes of others.
void addGarrisons(World& world);
/// Battles that have not begun yet, and calls for help.
void addBattlegrounds(World& world);
/// Lords who only live there settle around the player.
void populate(World& world);
/// The one of this name whom nobody plays; null when there is none.
Lord* findNeighbour(World& world, std::string_view name);
/// The one with the highest office among the player's allies whom nobody plays; null when there is none.
Lord* findAlly(World& world, const Lord& player);
/// The lords who have settled by themselves get guards, in older worlds too, and few where a newcomer lives.
void armSettlers(World& world);
/// Lords of older worlds have all that a newcomer begins with, and what their town halls bring today.
void openBuildings(World& world, const loginToCp& newcomer);
/// In older worlds it took nine levels of sharper axes to hit as hard as with one of today.
void reviseTechs(World& world);
/// What a lord holds outside his city.
void addHoldings(World& world);
/// What lies in the backpack.
void addProps(World& world);
/// Diamonds for money.
void addShop(World& world);
/// Grain and iron for coins, among lords and on the black market.
void addMarket(World& world);
/// What finished missions bring.
void addMissions(World& world);
/// What the welfare centre has for whoever comes, is active, grows and brings friends.
void addGifts(World& world);
/// What becomes of a lord in the long run.
void addAchievements(World& world);
/// The two wheels of the treasure draw.
void addDraws(World& world);
/// What the plaza grants.
void addWishes(World& world);
/// What the day asks of a lord.
void addChores(World& world);
/// Activities that reward whoever reaches their targets.
void addTargets(World& world);
/// What runs in the activity centre: cards, codes and gifts.
void addActivities(World& world);
/// The lords of the lands, and the best of the week.
void addContests(World& world);
void addTalk(World& world);
void addLetters(World& world);
/// What comes of robbing them.
void addGrudges(World& world);
void addVarn(World& world);
/// What the other lords do by themselves.
void addNeighbours(World& world);

// What they do for one another.

/// A lord has done what a message asks for. That makes him livelier, and may be what he strove for.
void noteActivity(World& world, Lord& lord, const std::string& deed);
void noteAchievements(World& world, Lord& lord, const std::string& deed);
/// What is counted for his achievements as it happens, by their lines.
enum class FeatKind : int { Victory = 5, Loot = 6, WildLand = 7, Stage = 9, Help = 11 };
void noteFeat(Lord& lord, FeatKind feat, int64_t amount = 1);
/// Whether an achievement waits to be claimed.
bool hasAchieved(Lord& lord);
/// Somebody has come by a lord's invitation.
void thankForInvitation(World& world, const std::string& code);
/// Among all lords, by their strength.
int getPlace(const World& world, const Lord& lord);
/// All that he has, the injured among them.
int64_t countSoldiers(const Lord& lord);
/// Brings a lord's grain and iron up to date.
void grow(Lord& lord, int64_t now);
/// The building queues that the lord's allies want shortened.
int countQueuesToHelp(World& world, const Lord& lord);
/// Whether the city that he holds has something for him again.
bool canBeLevied(const Lord& lord, int nodeId, int64_t now);
/// What a lord holds outside his city: diamond ores, and all other places.
struct Holdings {
    std::vector<int> places;
    std::vector<int> ores;
};
Holdings findHoldings(const World& world, const Lord& lord);
/// What a lord has taken stays his when his troops go on: its people hold it for him.
void keepPlace(World& world, Lord& lord, int nodeId);
/// It is his from now on, and nobody else's. He needn't leave a troop there.
void takePlace(World& world, Lord& lord, int nodeId);
/// He doesn't hold it any more.
void forgetPlace(Lord& lord, int nodeId);
/// Wild land comes and goes. Whether all of it is new.
bool findWild(World& world, Lord& lord);
/// When his mission sends him against robbers, and he has driven them all out, others come.
void bringRobbers(World& world, Lord& lord);
/// Lord Varn's captain has come: he sleeps in one of the camps, and all have more men.
void bringCaptain(World& world, Lord& lord);
/// Whoever has lost his tower camps beside no city any more.
void strikeVarnsCamp(World& world, Lord& lord);
/// He has left Lord Varn with whoever could ride.
void weakenVarnsCamp(World& world, Lord& lord);
/// He has lost to robbers there: those who have fallen don't come back.
void thinOut(World& world, Lord& lord, int nodeId, const battleEnd& report);
/// Where a city can be built.
int findFreeNode(World& world, int land);
/// Among other lords, and beside somebody who is no stronger.
int findHomeForNewcomer(World& world);
/// Peasants live for themselves, and join nobody.
bool isPeasant(const Lord& lord);
/// The peasant beside a lord. He comes if there is none.
Lord& findPeasant(World& world, const Lord& lord);
/// All of his people are at home again.
void gatherPeople(World& world, Lord& peasant);
/// The spearmen of a house.
int getSpearmen(int house);
/// The city stands there now, with all who stood with it.
void moveHome(Lord& lord, int nodeId, int64_t protectedUntil);
/// So many spearmen he can train with the drums in his bag before anybody comes.
int countSpearmenAtOnce(const Lord& lord);
/// Whether so many more soldiers of a kind can live in his city, or stand on its wall.
bool hasRoomFor(const Lord& lord, int soldierType, int64_t quantity);
inline constexpr int kTooManyHeroes = 16013;
/// A hero joins the lord. Gives back his id, or 0 when the lord can't lead another one.
int64_t addHero(World& world, Lord& lord, const BaseHeroEx& variant, float growth);
/// He has bought a month card, or another month for the one that he has.
void prolongMonthCard(Lord& lord, int64_t now);
/// Whether last week's ranking has a reward for him.
bool canClaimWeek(const World& world, const Lord& lord);
/// What the lord gets for recharging today, unless he has it already.
void tellOfOffer(World& world, Lord& lord);
/// He has recharged so many diamonds, which count for the week's targets.
void countForWeek(World& world, Lord& lord, int diamonds);
/// So long nobody may attack a city that has moved.
inline constexpr int64_t kProtection = 28'800'000;
bool isProtected(const Lord& lord, int64_t now);
/// He finds them in his bag, and a mail that tells of them.
void give(World& world, Lord& lord, int propId, int count);
/// How old the realm is to a lord, in days that count from 1. What grows with it does so for each from his own first
/// day.
int getServiceDay(const Lord& lord, int64_t now);
/// Whether a lord finds the world boss there now. Whoever has beaten him sees him again at the next hunt.
bool isBossAt(World& world, int nodeId, const Lord& visitor);
/// What a lord has for fighting him: the more, the more of his army fell.
void rewardHunter(Lord& lord, battleEnd& report);
/// Whether he has passed the zone's gate that a mission names.
bool hasPassedGate(Lord& lord, const MissionPrimaryCfg& mission);
/// The trial that a lord has prepared; null when there is none.
const BaseTrial* findTrial(const Lord& lord);
/// He has fought it, and has soldiers left.
void endTrial(const World& world, Lord& lord, const BaseTrial& trial, bool isWon, battleEnd& report);

/// Which alliance holds a wonder, and which of its lords; empty for nobody.
getWonderInfo describeHolder(World& world, int wonderNodeId);
int countWonders(World& world, const League& league);
/// The lord for whom its guards fight; null for a place that is no wonder, or that nobody holds.
const Lord* findWonderHolder(World& world, int nodeId);
/// The wonder in which Lord Varn leads his men himself: first the Dawn Tower; 0 once others hold all where he could go.
int findVarnsHome(const World& world);
bool isVarnsHome(const World& world, int nodeId);
bool holdsVarnHisTower(const World& world);
/// How many wonders the lords have taken from him.
int countVarnsLosses(const World& world);
/// He calls more men to his next wonder than whoever has turned him out of the last one could beat at once.
void gatherVarnsMen(World& world, Lord& winner);
/// What those who hold a wonder get each day.
void bringWonderGifts(World& world, Lord& holder, int nodeId);

/// The battle is written into the logs of both alliances. An ally of the player's who is attacked calls him.
void noteBattle(World& world, const Lord& attacker, const Goal& goal);
/// Somebody calls others to a battle. His alliance hears it in its channel, or the whole world does.
struct CallToBattle {
    const Lord& caller;
    int nodeId;
    bool isAttacker;
    bool isToAllies;
};
void callToBattle(World& world, const CallToBattle& call);
/// An ally thinks about it, and comes.
void hearCall(const World& world, Lord& caller, int nodeId);

// What somebody does to the player.

/// Somebody whom nobody plays, and who is no ally of the player's; null when there is none.
Lord* findStranger(const World& world, const Lord& player);
/// Somebody wants to be the player's friend. False when they are friends, or he has asked already.
bool askForFriendship(World& world, Lord& player, const Lord& lord);
/// Whether the one has the other among his friends, or would like to.
bool isFriend(const Lord& lord, const Lord& other);
bool hasAskedForFriendship(const Lord& lord, const Lord& other);
/// Begins a war, or wants to end it.
void quarrel(World& world, Lord& player);
/// The truces that he has been offered and not answered.
void tellOfTruces(World& world, Lord& player);
void setFire(World& world, Lord& player);
/// One of the neighbours does at once what the word stands for; nothing happens for other words.
void callNeighbour(World& world, Lord& player, const std::string& word);
/// The same for the members of his alliance.
void callAlly(World& world, Lord& player, const std::string& word);
/// He has said something in a channel: somebody there will answer him.
void hearPlayer(World& world, Lord& player, int channel, const std::string& text);
/// What his neighbours know of what he asks about, another thing each turn; empty where they know nothing.
std::string answerQuestion(Lord& player, const std::string& text);
/// He has written to somebody who only lives here, and will hear from him.
void readLetter(World& world, Lord& player, const Lord& reader, const std::string& text);
/// The same of Lord Varn or his captain, if the name is theirs.
bool reachVarn(World& world, Lord& player, std::string_view name);
/// He has robbed one of them, who won't leave it at that.
void resentRobbery(World& world, Lord& robber, const Lord& robbed, const Loot& loot);
/// Whoever has lost his castle to the player says so, and sends no riders any more.
void mournCastle(World& world, Lord& winner, const Lord& beaten);
/// What somebody writes back whom the player has robbed; empty from all others.
std::string answerRobber(Lord& player, const Lord& robbed);
/// He has taken a place. When it is a wonder, the realm talks about it.
void hearOfConquest(World& world, Lord& winner, const Goal& goal);
/// What Lord Varn writes to whoever has taken a wonder, and has perhaps turned him out of it.
void hearFromVarn(World& world, Lord& winner, bool hasFled);
/// His camp beside the lord's castle has fallen.
void mournTent(World& world, Lord& winner);
/// He has lost it to the player, and won't leave it at that.
void provokeVarn(World& world, Lord& winner);
/// What the neighbours do once a mission's reward has been taken.
void visitAfterMission(World& world, Lord& player, int mission);
/// Whoever the mission sends him to is there.
void prepareMission(World& world, Lord& player);
/// An ally begins to build, and wants the player's help.
void askForHelp(World& world, Lord& player);
