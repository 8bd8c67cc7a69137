#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "sandbox/world/Lord.h"

class World;

// What the lords who only live here do and say.

struct Letter {
    std::string from;
    std::string title;
    std::string text;
    /// Whether an ally may have written it.
    bool isForAllies = true;
};
void sendLetter(World& world, Lord& player, const Letter& letter);
using Sentences = std::vector<std::string_view>;
/// The first of them that he hasn't heard yet, with the filling where it has a gap. Who has heard them all hears them
/// again.
std::string chooseWords(Lord& player, const Sentences& sentences, std::string_view filling = {});
/// Where lords talk: the whole realm, or an alliance for itself.
enum Channel { kRealmChannel = 4, kAllianceChannel = 5 };
/// Nobody tells the player how a fight has ended before he has seen it.
enum class Moment : uint8_t { Now, FightIsSeen };
/// The player hears it.
void say(World& world, Lord& player, const Lord& speaker, Channel channel, const std::string& text,
         Moment moment = Moment::Now);
/// Says something in his alliance's channel. False when nobody is there.
bool speakAsAlly(World& world, Lord& player, const std::string& text, Moment moment = Moment::Now);
/// An empty one at home.
TroopInfo& addTroop(World& world, Lord& lord, const char* name);
/// The kind that his house has.
int getAxemen(const Lord& lord);
