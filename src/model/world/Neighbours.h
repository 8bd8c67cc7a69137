#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Ref.h"

class BaseVip;
class MessagePush;

/// A war with the lord begins now; after a while it is in force. Nothing changes when there is one already.
void addEnemy(int64_t roleId, const std::string& roleName);

/// Where the player has won a battle since he came: these people won't forget it so soon.
std::set<int>& beatenCities();
/// The battles since he came in which a troop of his was sent with force: there roofs burn.
std::set<int64_t>& fightsByForce();
/// The cities that he has beaten so, and until when their roofs burn.
std::map<int, int64_t>& burntCities();

// What the player does to other lords.

void declareWarOn(int64_t roleId, const std::string& roleName, const Callback<int>& answered);
void askForTruce(int64_t roleId, const Callback<int>& answered);
/// An enemy wants a truce, which the player accepts or refuses. A refused answer leaves the offer behind the others
/// that wait, unless there is no war any more.
void answerTruce(const Ref<MessagePush>& offer, bool accepts, const Callback<int>& answered);
/// The login has told of the wars anew. An offer goes whose war ended while the connection was lost.
void dropSettledOffers();
/// The status of a levy that comes too early.
inline constexpr int kLeviedAlready = 21010;
/// What a levy brings in a held city whose town hall has this level, once a day; the holder's VIP level adds to it.
int getTribute(int hallLevel, const BaseVip* vip);
/// The same for the player.
int getTribute(int hallLevel);
/// Levies a city that the player holds. The function hears the coins that came in, too.
void levyHeldCity(int nodeId, const Callback<int, int>& answered);
/// Gives up a place that the player holds: a city, a wonder, a village or an ore.
void abandonPlace(int nodeId, const Callback<int>& answered);
