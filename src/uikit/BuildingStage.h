#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/render/SpriteFrame.h"

class Sprite;

/// How often a building has become larger until it has this level.
int getStage(int level);
/// The picture of a building that has grown to this level: "inner_storage.png", then "inner_storage_1.png" and so on.
/// The town hall has one for each level.
std::string getStageOf(std::string_view picture, int level);
/// Farms and smelters that stand side by side aren't all alike, and still grow when houses no longer do.
std::string getFieldOf(std::string picture, int64_t place, int level);
/// Whether snow lies on one of the seven lands, and on that of the player's city.
bool liesInSnow(int land);
bool liesInSnow();
/// The same in one of the seven lands: "inner_storage_1~winter.png" where snow lies.
std::string inSeason(std::string picture, int land);
/// Where the player's city lies.
std::string inSeason(std::string picture);
/// The same as one sees it who stands before it.
std::string getFrontOf(std::string_view picture, int level);
/// As large as that, only the light around what is new there.
std::string getGainOf(std::string_view picture, int level);
/// The same on the map.
std::string getGainOnMap(std::string_view picture, int level);
/// It; the first one where there is none of its stage.
Ref<SpriteFrame> findStage(std::string_view picture, int level);
/// Shows it.
void showStage(Sprite& building, std::string_view picture, int level);
