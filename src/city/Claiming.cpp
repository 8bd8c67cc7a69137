/*
 * Turns an old hall into the player's own by laying parts of the new hall's picture over those of
 * the old one. init keeps the frame first, since the flag and the tiles measure their moves by its
 * height. Everything is then set going at once and ordered by delays alone: the flag is up at 0.45
 * seconds, when the wave begins, and the last tile lies by 1.42.
 */
#include "city/Claiming.h"

#include <algorithm>
#include <cmath>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "uikit/BuildingStage.h"
#include "uikit/maps/BuildSprite.h"

namespace {

constexpr std::string_view kOldHall = "inner_hall_free_1.png";

constexpr float kFlagRises = 0.1f;
constexpr float kWaveBegins = 0.45f;
constexpr float kWaveSeconds = 0.85f;
/// In the part's picture.
constexpr float kTile = 13;
/// Of the frame's height.
constexpr float kTileHop = 0.05f;
/// Where the first and the last tile lie: to the right and, half as much, down, as shares of the picture.
constexpr float kWaveFrom = 0.35f;
constexpr float kWaveTo = 0.95f;

std::string getOwnLook() {
    return getStageOf("inner_hall.png", 1);
}

}  // namespace

void Claiming::readAhead() {
    BuildingParts::readAhead(kOldHall, Walls, FirstTower);
    BuildingParts::readAhead(kOldHall, Roof, Roof);
    BuildingParts::readAhead(getOwnLook(), FirstTower, FirstTower);
    BuildingParts::readAhead(getOwnLook(), Roof, Flags);
}

bool Claiming::init(const Rect& frame) {
    setFrame(frame);
    showOldHall();
    raiseFlag();
    layTiles(FirstTower);
    layTiles(Roof);
    return true;
}

void Claiming::showOldHall() {
    for (const int part : {Walls, FirstTower, Roof}) {
        if (Sprite* old = addPart(kOldHall, part)) old->setVisible(true);
    }
}

void Claiming::raiseFlag() {
    Sprite* flag = addPart(getOwnLook(), Flags);
    if (flag == nullptr) return;
    // It comes out behind the tower's tip.
    flag->setZOrder(-1);
    const Point home = flag->getPosition();
    const float high = 0.14f * getFrame().height;
    flag->setPosition(home - Point{0, high});
    flag->run(sequence(delay(kFlagRises), ::show(), sineOut(moveTo(0.35f, home)), rotateTo(0.06f, 7),
                       rotateTo(0.08f, -5), rotateTo(0.06f, 0)));
}

void Claiming::layTiles(int part) {
    Sprite* whole = addPart(getOwnLook(), part);
    if (whole == nullptr) return;
    whole->setVisible(true);
    // The picture must stay visible because the tiles are its children; without opacity it does
    // not show the new roof before they do.
    whole->setOpacity(0);
    const Rect seen = getSeenPart(*whole);
    const float height = whole->getHeight();
    const Point hop{0, kTileHop * getFrame().height / whole->getScale()};
    int number = 0;
    for (float x = seen.x; x < seen.right(); x += kTile) {
        for (float up = seen.y; up < seen.top(); up += kTile) {
            const Size size{std::min(kTile, seen.right() - x), std::min(kTile, seen.top() - up)};
            Sprite* tile = whole->add(Sprite::create(whole->getFrame()), {.at = Point{x, up} + hop, .anchor = {0, 0}});
            // The cut-out counts down from the picture's top, while up counts from its foot: with
            // a height of 100, the lowest tile starts at 100 - 0 - 13 = 87.
            tile->setTextureRect({x, height - up - size.height, size.width, size.height});
            tile->setVisible(false);
            // From the tower down to the last corner, but never in a straight line.
            const float way = (x / whole->getWidth() + 0.5f * (1 - up / height) - kWaveFrom) / (kWaveTo - kWaveFrom);
            // Luck adds less than 0.14 to 0.86 of the way, so a way of 1 stays within 1. In the
            // middle of the picture the way is (0.5 + 0.25 - 0.35) / 0.6 = 0.67, and the tile
            // comes between 0.94 and 1.06 seconds.
            const float luck = 0.14f * std::fmod(0.618f * static_cast<float>(number++), 1.0f);
            tile->run(sequence(delay(kWaveBegins + kWaveSeconds * std::clamp(0.86f * way + luck, 0.0f, 1.0f)), ::show(),
                               sineIn(moveBy(0.12f, hop * -1))));
        }
    }
}
