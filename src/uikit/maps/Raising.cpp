/*
 * Plays the raising of a building as a row of timed steps. init shows the scaffold at once and
 * gives the later steps to after, which runs each when its delay has passed. setUp swaps one
 * standing picture for the next through m_pStep, while roof and flags are added around it and stay
 * until uncover clears them. Which steps there are depends on the Plan, and readAhead has to
 * choose by the same conditions as init.
 */
#include "uikit/maps/Raising.h"

#include <string_view>
#include <utility>

#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/Animation.h"
#include "uikit/widgets/Shake.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

constexpr std::string_view kWorks = "works/";
/// How far the works have come, as their pictures are numbered.
enum Works { Scaffold = 1, Walls, Rafters, Roof, Flags };

/// When each of them comes.
constexpr float kWallsStand = 0.25f;
constexpr float kRaftersStand = 0.5f;
// The roof falls for 0.24 s, so it lands at 1.02 s and has stopped bouncing at 1.14 s. The flags
// start at 1.3 s and need 0.12 s: the last movement ends at 1.42 s, within kSeconds.
constexpr float kRoofDrops = 0.78f;
constexpr float kFlagsRise = 1.3f;

// Shares of the frame.
constexpr float kDust = 0.7f;
/// Where clouds rise from the roof.
constexpr Point kEaves[] = {{0.34f, 0.44f}, {0.46f, 0.4f}, {0.58f, 0.36f}};
constexpr float kDustOfRoof = 0.14f;
/// In the pixels of pictures.
constexpr float kThump = 7;
constexpr float kDrop = 0.34f;
constexpr float kBounce = 0.02f;
/// Flags are hidden behind the roof until then.
constexpr float kFlagRise = 0.16f;

/// Where buildings stand in their pictures, from below.
constexpr Point kFoot{0.5f, 0.2f};

// With "a" before and "b" after, the scaffold is works/1/a and the walls are works/2/b: only the
// scaffold surrounds the old look.
std::string getPicture(int works, const Raising::Plan& plan) {
    return std::string(kWorks) + std::to_string(works) + "/" + (works == Scaffold ? plan.before : plan.after);
}

}  // namespace

bool Raising::init(const Plan& plan, const Rect& frame) {
    m_oFrame = frame;
    addDust(*this, kDust * frame.width, 1);
    if (!plan.before.empty()) setUp(getPicture(Scaffold, plan));
    // Without an old look there is no scaffold to look at first, so the walls needn't wait.
    if (!plan.keepsWalls) after(plan.before.empty() ? 0 : kWallsStand, &Raising::setUp, getPicture(Walls, plan));
    if (plan.isField) return true;
    // Walls that stay leave their moment free, and the rafters take it: 0.25 s instead of 0.5 s.
    after(plan.keepsWalls ? kWallsStand : kRaftersStand, &Raising::setUp, getPicture(Rafters, plan));
    after(kRoofDrops, &Raising::dropRoof, getPicture(Roof, plan));
    after(kFlagsRise, &Raising::raiseFlags, getPicture(Flags, plan));
    return true;
}

void Raising::readAhead(const Plan& plan) {
    for (int works = Scaffold; works <= Flags; ++works) {
        if (plan.isField && works > Walls) break;
        const bool isShown = works == Scaffold ? !plan.before.empty() : works != Walls || !plan.keepsWalls;
        if (isShown) pictures().readAhead(getPicture(works, plan));
    }
    pictures().readAhead(plan.after);
}

void Raising::onExit() {
    // Nobody else shows them.
    pictures().dropFolder(kWorks);
    Node::onExit();
}

Sprite* Raising::addPicture(const std::string& name, int z) {
    Sprite* picture = add(Sprite::create(name), {.z = z, .anchor = kFoot});
    if (picture == nullptr) return nullptr;
    // The anchor is the same share of the picture as this point is of the frame, so all steps lie
    // exactly over each other once their widths are scaled to the frame's.
    picture->setPosition(m_oFrame.origin() + Point{kFoot.x * m_oFrame.width, kFoot.y * m_oFrame.height});
    picture->setScale(m_oFrame.width / picture->getWidth());
    return picture;
}

void Raising::after(float wait, void (Raising::*step)(const std::string& name), const std::string& name) {
    run(sequence(delay(wait), call({this, [this, step, name] { (this->*step)(name); }})));
}

void Raising::setUp(const std::string& name) {
    Sprite* step = addPicture(name);
    if (step == nullptr) return;
    // Swapped only once the new picture is there; if there is none, the last one stays.
    remove(std::exchange(m_pStep, step));
    const float scale = step->getScale();
    // It starts at 94% of its height, stretches to 103% and settles at 100%; its width stays the
    // same.
    step->setScale(scale, 0.94f * scale);
    step->run(sequence(sineOut(scaleTo(0.08f, scale, 1.03f * scale)), sineInOut(scaleTo(0.08f, scale))));
}

void Raising::dropRoof(const std::string& name) {
    // In front of the walls and rafters, and not kept in m_pStep, so it is added to them and
    // replaces nothing.
    Sprite* roof = addPicture(name, 1);
    if (roof == nullptr) return;
    const auto up = [this](float share) { return Point{0, share * m_oFrame.height}; };
    roof->setPosition(roof->getPosition() + up(kDrop));
    roof->run(sequence(sineIn(moveBy(0.24f, up(-kDrop))), call({this, &Raising::land}),
                       sineOut(moveBy(0.06f, up(kBounce))), sineIn(moveBy(0.06f, up(-kBounce)))));
}

void Raising::land() {
    for (const Point eaves : kEaves) {
        const Point place{eaves.x * m_oFrame.width, eaves.y * m_oFrame.height};
        addDust(*add(Node::create(), {.at = m_oFrame.origin() + place, .z = 2}), kDustOfRoof * m_oFrame.width, 1);
    }
    run(shake(kThump));
}

void Raising::raiseFlags(const std::string& name) {
    Sprite* flags = addPicture(name, -1);
    if (flags == nullptr) return;
    const Point rise{0, kFlagRise * m_oFrame.height};
    flags->setPosition(flags->getPosition() - rise);
    flags->run(sineOut(moveBy(0.12f, rise)));
}

void Raising::uncover() {
    removeAll();
    // Its picture went with the others. The dust has to come after the clearing, or it would go
    // too.
    m_pStep = nullptr;
    addDust(*this, kDust * m_oFrame.width, 1);
}

void addDust(Node& place, float width, int times) {
    constexpr float kRoom = 1.7f;
    constexpr float kStep = 0.07f;
    const Ref<Animation> rolls = getSheetAnimation("chuchang");
    if (rolls == nullptr) return;
    Sprite* dust = place.add(Sprite::create(rolls->getFrames().front()), {.anchor = {0.5f, 0.18f}});
    // The whole picture is made 1.7 times as wide as was asked for.
    dust->setScale(kRoom * width / dust->getWidth());
    rolls->setTimes(times);
    rolls->setSecondsPerFrame(kStep);
    dust->run(sequence(animate(rolls), removeSelf()));
}
