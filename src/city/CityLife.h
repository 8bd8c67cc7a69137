#pragma once

#include <span>

#include "engine/core/Geometry.h"

class Node;
class Sprite;

// What moves on a map by itself: nobody can touch it. Places are told as they lie on the picture of the ground when it
// is 1024 high, from its upper left corner.

/// Of pictures of people who stand at this place of the map.
float getPeopleScale(const Node& map, Point ofMap);
/// Rises from a chimney.
void addSmoke(Node& map, Point chimney);
enum class Walker { Man, Woman, OldMan, Girl };
/// Somebody who walks along a path and back.
void addWalker(Node& map, std::span<const Point> path, Walker who = Walker::Man);
/// A soldier with these looks runs along a path once, after so many seconds.
void addRunner(Node& map, std::span<const Point> path, int looks, float wait);
/// Sails along a path and back.
void addBoat(Node& map, std::span<const Point> path);
/// People at work, who do the same again and again in two pictures: "life/forge_%d.png". Null when there are none.
Sprite* addScene(Node& map, Point at, const char* pictures, float secondsPerPicture);
/// Somebody runs after a beast, to the right and back; two pictures as above.
void addChase(Node& map, Point from, Point to, const char* pictures);
/// Of the lord of this town.
void addOwnBanner(Node& map, Point at);
/// Has apples, and birds in its crown.
void addTree(Node& map, Point at);
/// Where people grow something; its middle lies there.
void addGarden(Node& map, Point at, const char* picture);
/// They come wherever somebody touches the ground near them.
void addGeese(Node& map, Point at);
/// Sits there, and hops when it has seen something.
void addCat(Node& map, Point at);
/// Crosses the sky again and again.
void addPigeon(Node& map, Point from, Point to, float seconds);
/// The shadow of a cloud that drifts over the land, again and again.
void addCloud(Node& map, Point from, Point to, float seconds);
/// The sun glitters on water, now here and now there.
void addGlitter(Node& map, std::span<const Point> water);
