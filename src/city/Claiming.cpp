#include "city/Claiming.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "uikit/BuildingStage.h"

namespace {

constexpr std::string_view kOldHall = "inner_hall_free_1.png";

constexpr float kFlagRises = 0.1f;
constexpr float kWaveBegins = 0.45f;
constexpr float kWaveSeconds = 0.85f;
constexpr int kStrips = 26;
/// Of the frame's height.
constexpr float kStripHop = 0.05f;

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
    whole->setOpacity(0);
    const float width = whole->getWidth() / kStrips;
    const Point hop{0, kStripHop * getFrame().height / whole->getScale()};
    for (int i = 0; i < kStrips; ++i) {
        const float x = width * static_cast<float>(i);
        Sprite* strip = whole->add(Sprite::create(whole->getFrame()), {.at = Point{x, 0} + hop, .anchor = {0, 0}});
        strip->setTextureRect({x, 0, width, whole->getHeight()});
        strip->setVisible(false);
        strip->run(sequence(delay(kWaveBegins + kWaveSeconds * static_cast<float>(i) / kStrips), ::show(),
                            sineIn(moveBy(0.12f, hop * -1))));
    }
}
