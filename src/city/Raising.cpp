#include "city/Raising.h"

#include <algorithm>

#include "city/CityLife.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "uikit/maps/BuildSprite.h"

namespace {

constexpr const char* kMason = "growth/cheer_0.png";
constexpr const char* kAdviser = "growth/cheer_8.png";

constexpr float kTowersBegin = 0.2f;
constexpr float kBetweenTowers = 0.08f;
constexpr float kRoofFalls = 0.66f;
constexpr float kMasonComes = 0.8f;
constexpr float kPutRight = 1.2f;
constexpr float kFlagsFall = 1.3f;
constexpr float kDrop = 0.12f;

/// Of the frame's height.
constexpr float kDropHeight = 0.8f;
constexpr float kMasonHigh = 0.15f;
constexpr float kAdviserHigh = 0.2f;
/// Where the ridge is in the middle, as a share of what is seen of the roof.
constexpr Point kRidge{0.52f, 0.79f};
constexpr float kAskew = 15;

/// From its foot, too high at first.
Ref<Action> shootUp(float wait, float scale) {
    return sequence(delay(wait), show(), scaleTo(0, 0.8f * scale, 0.05f * scale),
                    sineOut(scaleTo(0.11f, 0.9f * scale, 1.3f * scale)),
                    sineInOut(scaleTo(0.09f, 1.06f * scale, 0.88f * scale)), sineInOut(scaleTo(0.08f, scale)));
}

}  // namespace

bool Raising::init(const Plan& plan) {
    m_oPlan = plan;
    setFrame(plan.frame);
    addDust(*this, plan.frame.width, 1);
    if (Sprite* walls = addPart(plan.after, Walls)) walls->run(shootUp(0.05f, walls->getScale()));
    const std::vector<Sprite*> towers = addTowers();
    Sprite* roof = addPart(plan.after, Roof);
    goWrong(towers, roof);
    stickFlags();
    popLid();
    return true;
}

void Raising::readAhead(std::string_view before, std::string_view after) {
    BuildingParts::readAhead(after, Walls, Flags);
    BuildingParts::readAhead(before, Roof, Roof);
    pictures().readAhead(std::string(after));
}

void Raising::goWrong(const std::vector<Sprite*>& towers, Sprite* roof) {
    enum { TowerLeans, MasonRises, RoofLiesAskew, Mishaps };
    int mishap = m_oPlan.level % Mishaps;
    if (roof == nullptr && mishap == RoofLiesAskew) mishap = MasonRises;
    if (towers.empty()) mishap = RoofLiesAskew;
    if (roof != nullptr) mishap == RoofLiesAskew ? jumpOn(*roof) : drop(*roof);
    if (mishap == MasonRises) riseWith(*towers.front());
    if (mishap == TowerLeans)
        pushBack(
            **std::ranges::max_element(towers, {}, [](const Sprite* tower) { return getSeenPart(*tower).height; }));
}

void Raising::popLid() {
    Sprite* lid = addPart(m_oPlan.before, Roof);
    if (lid == nullptr) return;
    // It stays as a hut beside the new house.
    keep(*lid);
    lid->setVisible(true);
    const float small = 0.42f * lid->getScale();
    const float high = 1.3f * m_oPlan.frame.height;
    const Point way = Point{-0.36f * m_oPlan.frame.width, 0.065f * m_oPlan.frame.height} - lid->getPosition();
    lid->run(sequence(together(curveBy(0.9f, {{0.1f * way.x, high}, {0.8f * way.x, high + way.y}, way}),
                               rotateBy(0.9f, -360), scaleTo(0.9f, small)),
                      sineOut(scaleTo(0.07f, 1.15f * small, 0.7f * small)), sineInOut(scaleTo(0.12f, small))));
}

std::vector<Sprite*> Raising::addTowers() {
    std::vector<Sprite*> towers;
    for (int part = FirstTower; part <= LastTower; ++part) {
        Sprite* tower = addPart(m_oPlan.after, part);
        if (tower == nullptr) continue;
        tower->run(shootUp(kTowersBegin + kBetweenTowers * static_cast<float>(towers.size()), tower->getScale()));
        towers.push_back(tower);
    }
    return towers;
}

void Raising::drop(Sprite& roof) {
    const Point home = roof.getPosition();
    roof.setPosition(home + Point{0, kDropHeight * m_oPlan.frame.height});
    roof.run(sequence(delay(kRoofFalls), ::show(), sineIn(moveTo(kDrop, home)), call({this, &Raising::thud})));
}

void Raising::stickFlags() {
    Sprite* flags = addPart(m_oPlan.after, Flags);
    if (flags == nullptr) return;
    const Point home = flags->getPosition();
    flags->setPosition(home + Point{0, kDropHeight * m_oPlan.frame.height});
    flags->run(sequence(delay(kFlagsFall), show(), sineIn(moveTo(kDrop, home)), rotateTo(0.03f, 14),
                        rotateTo(0.05f, -8), rotateTo(0.04f, 0)));
}

Sprite* Raising::addPerson(const char* picture, float high, Point at) {
    Sprite* person = add(Sprite::create(picture), {.at = at, .z = 1, .anchor = {0.5f, 0.05f}});
    if (person != nullptr) person->setScale(high * m_oPlan.frame.height / person->getHeight());
    return person;
}

void Raising::jumpOn(Sprite& roof) {
    const Point home = roof.getPosition();
    const Point askew = home + Point{0.02f, 0.05f} * m_oPlan.frame.height;
    roof.setPosition(home + Point{0, kDropHeight * m_oPlan.frame.height});
    roof.run(sequence(delay(kRoofFalls), ::show(), sineIn(moveTo(kDrop, askew))));
    roof.run(sequence(delay(kRoofFalls), rotateTo(kDrop, 1.3f * kAskew), rotateTo(0.07f, 0.7f * kAskew),
                      rotateTo(0.07f, kAskew), delay(kPutRight - kRoofFalls - kDrop - 0.14f),
                      together(moveTo(0.04f, home), rotateTo(0.04f, 0)), call({this, &Raising::thud})));
    const Rect seen = getSeenPart(roof);
    const Point ridge = home + Point{(kRidge.x - 0.5f) * seen.width, kRidge.y * seen.height} * roof.getScale();
    const Point start = Point{-0.32f, 0.12f} * m_oPlan.frame.width;
    const Point way = ridge - start;
    const Point high{0, 0.75f * m_oPlan.frame.height};
    if (Sprite* mason = addPerson(kMason, kMasonHigh, start))
        mason->run(sequence(delay(kMasonComes),
                            curveBy(kPutRight - kMasonComes, {way * 0.2f + high, way * 0.85f + high, way})));
}

void Raising::pushBack(Sprite& tower) {
    tower.run(sequence(delay(kRoofFalls), sineInOut(rotateTo(0.14f, 1.5f * kAskew)), rotateTo(0.1f, 1.1f * kAskew),
                       sineInOut(rotateTo(0.14f, 1.5f * kAskew)), delay(kPutRight - kRoofFalls - 0.38f),
                       rotateTo(0.05f, -3), call({this, &Raising::thud}), rotateTo(0.06f, 0)));
    const float reach = 0.09f * m_oPlan.frame.width;
    const Point way{-0.3f * m_oPlan.frame.width, 0};
    Sprite* mason = addPerson(kMason, kMasonHigh, tower.getPosition() + Point{reach, 0} - way);
    if (mason == nullptr) return;
    mason->setFlipX(true);
    mason->run(sequence(delay(kMasonComes - 0.1f), moveBy(0.25f, way), delay(kPutRight - kMasonComes - 0.15f),
                        moveBy(0.05f, {-0.4f * reach, 0})));
}

void Raising::riseWith(const Sprite& tower) {
    const float high = getSeenPart(tower).height * tower.getScale();
    Sprite* adviser = addPerson(kAdviser, kAdviserHigh, tower.getPosition());
    if (adviser == nullptr) return;
    const Point top = tower.getPosition() + Point{0, 0.94f * high};
    adviser->run(
        sequence(delay(kTowersBegin), sineOut(moveTo(0.11f, top + Point{0, 0.5f * high})), sineIn(moveTo(0.16f, top))));
}

void Raising::thud(Node* /*part*/) {
    run(sequence(sineOut(scaleTo(0.06f, 1.07f, 0.86f)), sineInOut(scaleTo(0.1f, 0.97f, 1.07f)),
                 sineInOut(scaleTo(0.08f, 1))));
}
