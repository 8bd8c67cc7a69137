#pragma once

#include <string>
#include <vector>

#include "engine/render/Sprite.h"

class Building;
class Buildings;

/// A line that ends with its number, as "Levy: 980", and a sign for it.
struct LevelEffect {
    const char* sign;
    std::string text;
};
/// What a level of a building brings.
std::vector<LevelEffect> describeLevel(const Buildings& level);
/// By how much one level is better than another, each thing with its sign: "Levy: +1659".
std::vector<LevelEffect> describeGains(const Buildings& then, const Buildings& now);
/// What a building has gained since it had another level, in a line: "Beds for soldiers: +90". Empty where that can't
/// be told.
std::string describeGain(const Building& building, int before);
/// "New building:" above a name. Among a level's effects it begins a line.
std::string getNewBuildingHead();

struct LevelNews {
    Ref<Sprite> picture;
    std::string name;
    /// Where it stands, if it is a building or a soldier.
    std::string land = {};
    /// Of its land: pictures of buildings leave room around them.
    float height = 1.36f;
    /// What stands above its name; that the next level opens it, if nothing is said.
    std::string head = {};
    /// What a new building is for, where there is room for it.
    std::string purpose = {};
};
/// The buildings, the technology or the soldiers that a level opens.
std::vector<LevelNews> getNews(const Buildings& level);
/// The same of the first level after it that opens anything; empty where that is far away.
std::vector<LevelNews> getNewsAfter(const Buildings& level);
