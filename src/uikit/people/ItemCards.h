#pragma once

#include <vector>

#include "engine/render/Sprite.h"
#include "localdb/rows/Soldier.h"
#include "uikit/people/HeroLook.h"

// Cards of heroes and soldiers. A hero's variant tells picture, quality and stars: picture × 100 + quality × 10 +
// stars.

/// The card of a hero, with a number.
Ref<Sprite> getHeroSprite(const HeroLook& look, int number);
/// The card of a soldier kind alone.
Ref<Sprite> getSoldierPicture(int soldierType);
/// The card of a soldier kind with their number, or with question marks.
Ref<Sprite> getSoldierSprite(int soldierType, int number, bool hideNumber);

/// A small badge with a count.
Ref<Sprite> getMessageCount(int count);
/// Puts one on a button's corner, in the place of the last; none for 0. It stands at this part of the button's width.
void showMessageCount(Node* button, int count, float x = 0.9f, bool isRed = true);
/// A red dot in its place: there is something behind it, however much.
void showDot(Node* button, bool isOn, float x = 0.9f);
/// A number in painted digits.
Ref<Texture> createTextureNumber(int number);

/// A panel that tells what an item is; null when there is nothing to tell.
Ref<Node> GetPropDesc(std::string_view name, std::string_view description, float width);

// Badges beside a player's name: the crown of a guardian, and the land that his alliance is lord of (1 to 3). Each
// takes the place of the badge that had its tag.
struct BadgePlace {
    Point at;
    int tag;
    float scale = 1;
};
Sprite* addShuHuIconToNode(Node* node, const BadgePlace& place);
/// Of the leader of an alliance that rules a land.
Sprite* addLeaderCrown(Node* node, const BadgePlace& place);
Sprite* addZhuHouIconToNode(Node* node, int landType, const BadgePlace& place);

/// Draws a march as a line of steps through the points.
void drawPathNode(Node* node, const std::vector<Point>& points);
/// The same along a road that bends softly from stop to stop, as far as it is gone, and so much larger. Gives back the
/// node of its steps; null without any.
Node* drawRoad(Node* node, const std::vector<Point>& stops, size_t gone, float size);
