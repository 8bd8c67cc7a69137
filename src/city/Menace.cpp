#include "city/Menace.h"

#include <algorithm>
#include <string>
#include <utility>

#include "city/CityGround.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "model/DataModel.h"
#include "model/city/City.h"

namespace {

constexpr int kMenaceZ = -1;
constexpr float kMenaceLooks = 5;
constexpr int64_t kDay = 24 * 3600 * 1000;
constexpr int kDays = 3;

/// On the picture of the town when it is 1024 high, from its upper left corner.
constexpr float kTownHeight = 1024;
constexpr Point kCampFoot{650, 154};
constexpr float kCampWidth = 400;
constexpr Point kDusk{650, 112};
constexpr float kDuskWidth = 760;
struct Smoke {
    Point foot;
    float high;
};
constexpr Smoke kSmokes[] = {{{530, 108}, 96}, {{618, 104}, 118}, {{742, 108}, 124}, {{816, 106}, 92}};
constexpr const char* kDuskPicture = "menace/dusk.png";
constexpr const char* kSmokePicture = "menace/smoke.png";

/// Until he comes; 0 while nobody is there.
int getDaysLeft() {
    const City* city = getMyCity();
    const int64_t left = city != nullptr ? city->getNewbieProtectEndTime() - getMillisServer() : 0;
    // No army camps before a wall of stones.
    return left > 0 && !hasStoneWall() ? static_cast<int>(std::min<int64_t>(left / kDay + 1, kDays)) : 0;
}

std::string getCamp(int days) {
    return "menace/camp_" + std::to_string(days) + ".png";
}

}  // namespace

void Menace::addTo(Node& map) {
    map.add(make<Menace>(map), {.z = kMenaceZ});
}

bool Menace::init(const Node& map) {
    // Its places are those of the picture.
    setScale(map.getHeight() / kTownHeight);
    setDecoration(true);
    schedule({this, &Menace::look}, {.every = kMenaceLooks});
    look();
    return true;
}

void Menace::onExit() {
    leave();
    Node::onExit();
}

bool Menace::isNear() {
    return getDaysLeft() > 0;
}

void Menace::look() {
    const int days = getDaysLeft();
    if (std::exchange(m_iDays, days) == days) return;
    leave();
    if (days > 0) gather(days);
}

void Menace::gather(int days) {
    const auto lay = [this](const std::string& picture, Point at, float width, Point anchor) {
        return add(Sprite::create(picture), {.at = {at.x, kTownHeight - at.y}, .anchor = anchor, .width = width});
    };
    if (Sprite* dusk = lay(kDuskPicture, kDusk, kDuskWidth, {0.5f, 0.5f}))
        dusk->setOpacity(static_cast<uint8_t>(255 - 60 * days));
    for (const auto& [foot, high] : kSmokes) {
        Sprite* smoke = add(Sprite::create(kSmokePicture),
                            {.at = {foot.x, kTownHeight - foot.y}, .anchor = {0.26f, 0.05f}, .height = high});
        if (smoke == nullptr) break;
        const float scale = smoke->getScale();
        const float seconds = 2.2f + 0.01f * high;
        smoke->run(forever(sequence(sineInOut(scaleTo(seconds, 1.15f * scale, 0.94f * scale)),
                                    sineInOut(scaleTo(seconds, 0.9f * scale, 1.05f * scale)))));
    }
    lay(getCamp(days), kCampFoot, kCampWidth, {0.5f, 0});
}

void Menace::leave() {
    removeAll();
    for (int days = 1; days <= kDays; ++days) pictures().dropTexture(getCamp(days));
}
