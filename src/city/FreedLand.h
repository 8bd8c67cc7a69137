#pragma once

#include "engine/core/Geometry.h"

class Node;
class Sprite;

// Robbers who camp on the player's land spoil it. When he has beaten them his people move in, and it turns green again.

/// No field lies on the signs of camps, and nobody walks across them.
inline constexpr int kCampsZ = 3;

/// Below those who camp on land of this kind; null without the picture.
Sprite* addBlight(Node& map, Point place, int wildId);
/// Who keeps watch beside a camp.
Sprite* addSentry(Node& map, Point camp);
/// His flag flies over what they held. No two places look alike: kFair is for the second one of a kind.
inline constexpr int kFair = 4;
Sprite* addFreedPlace(Node& map, Point place, int look);
/// Red riders come to such a place, his flag falls, and his people run.
void showLoss(Node& map, int nodeId, Point place, int look);
/// Whatever stands there then is seen from then on.
void comeAfterLoss(Node& part);
/// Shows how it came to be so. It ends by itself.
void celebrateFreedom(Sprite& place, int wildId);
