/*
 * Plays a building's change of look as a timed row of pictures in one frame, until cloth lies over
 * the new look. init queues the whole course at once; takePlace keeps just the latest step, while
 * the cloth is a picture of its own that no step removes. The owner ends it with uncover, once the
 * cloth is there.
 */
#include "city/Raising.h"

#include <string_view>
#include <utility>

#include "city/CityLife.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"

namespace {

constexpr std::string_view kWorks = "works/";
/// How far the works have come, as their pictures are numbered.
enum Works { Scaffold = 1, Walls, Rafters, Cloth };

constexpr float kWallsStand = 0.35f;
constexpr float kRaftersStand = 0.75f;
constexpr float kIsCovered = 1.15f;
constexpr float kClothFalls = 0.28f;

/// Of the frame's width.
constexpr float kDust = 0.7f;

/// Where buildings stand in their pictures, from below.
constexpr Point kFoot{0.5f, 0.2f};

// With before "a" and after "b" the scaffold is "works/1/a" and the walls are "works/2/b".
std::string getPicture(Works works, const Raising::Plan& plan) {
    return std::string(kWorks) + std::to_string(works) + "/" + (works == Scaffold ? plan.before : plan.after);
}

}  // namespace

bool Raising::init(const Plan& plan, const Rect& frame) {
    m_oPlan = plan;
    m_oFrame = frame;
    addDust(*this, kDust * frame.width, 1);
    takePlace(getPicture(Scaffold, plan));
    if (!plan.keepsWalls) setUp(kWallsStand, getPicture(Walls, plan));
    // Where the walls stay, their step is left out and the rafters come after 0.35 seconds instead
    // of 0.75.
    setUp(plan.keepsWalls ? kWallsStand : kRaftersStand, getPicture(Rafters, plan));
    setUp(kIsCovered, plan.after);
    run(sequence(delay(kIsCovered), call({this, &Raising::cover})));
    return true;
}

void Raising::readAhead(const Plan& plan) {
    for (const Works works : {Scaffold, Walls, Rafters, Cloth}) {
        if (works != Walls || !plan.keepsWalls) pictures().readAhead(getPicture(works, plan));
    }
    pictures().readAhead(plan.after);
}

void Raising::onExit() {
    // Nobody else shows them.
    pictures().dropFolder(kWorks);
    Node::onExit();
}

Sprite* Raising::addPicture(const std::string& name) {
    Sprite* picture = add(Sprite::create(name), {.anchor = kFoot});
    if (picture == nullptr) return nullptr;
    picture->setPosition(m_oFrame.origin() + Point{kFoot.x * m_oFrame.width, kFoot.y * m_oFrame.height});
    // Only the width is fitted: a picture 400 wide in a frame of 200 gets the scale 0.5.
    picture->setScale(m_oFrame.width / picture->getWidth());
    return picture;
}

void Raising::setUp(float wait, const std::string& name) {
    run(sequence(delay(wait), call({this, [this, name] { takePlace(name); }})));
}

void Raising::takePlace(const std::string& name) {
    Sprite* step = addPicture(name);
    if (step == nullptr) return;
    // The last step goes only after the new picture was made, so a missing picture leaves the old
    // one standing.
    remove(std::exchange(m_pStep, step));
    const float scale = step->getScale();
    step->setScale(scale, 0.94f * scale);
    step->run(sequence(sineOut(scaleTo(0.08f, scale, 1.03f * scale)), sineInOut(scaleTo(0.08f, scale))));
}

void Raising::cover() {
    m_pCloth = addPicture(getPicture(Cloth, m_oPlan));
}

void Raising::uncover() {
    remove(std::exchange(m_pStep, nullptr));
    addDust(*this, kDust * m_oFrame.width, 1);
    if (m_pCloth == nullptr) return;
    // It sinks to a tenth of its height towards its foot, where it is anchored, and then removes
    // itself.
    const float scale = m_pCloth->getScale();
    m_pCloth->run(sequence(sineIn(scaleTo(kClothFalls, 1.04f * scale, 0.1f * scale)), removeSelf()));
}
