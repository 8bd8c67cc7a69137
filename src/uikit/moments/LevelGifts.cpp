/*
 * Lays out what a level brings as one centred row of pictures with name plates. The row is
 * measured first: the shares of all gains and of the arrows between them are summed, and from this
 * comes the width of one whole share. Lineup then walks from left to right and moves m_fX on with
 * each thing and arrow, so the gains have to be added in the order in which they were measured.
 */
#include "uikit/moments/LevelGifts.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Reading.h"

namespace {

using When = LevelGain::When;

/// Of what is new: how large the others are, and how much room an arrow between two of them takes.
constexpr float kOthers = 0.75f;
constexpr float kArrow = 0.2f;
/// Of the room's height, with what its picture leaves free.
constexpr float kBuilding = 1.42f;
// In the pixels of pictures.
constexpr float kPlate = 54;
constexpr float kWidest = 400;
constexpr float kHalo = 1.3f;
constexpr float kFlash = 1.4f;
constexpr Color kUntilNow{190, 196, 214};

/// Things in a row from the left on, each in its share of the width.
class Lineup {
public:
    // Half of the width that the row leaves free lies before its first thing, which centres it.
    Lineup(Node& place, float width, float step)
        : m_rPlace(place), m_fX((place.getWidth() - width) / 2), m_fStep(step) {}

    // The room is used up even when the picture yields no sprite, so the plates and the things
    // after it keep their places.
    void add(const LevelGain& gain) {
        const float share = gain.when == When::Now ? 1 : kOthers;
        const float width = share * m_fStep;
        const Point foot{m_fX + width / 2, BMLayout::toUnits(kPlate)};
        m_fX += width;
        // A building that isn't new thus gets 0.75 * 1.42 = 1.065 of the height above the plates.
        const float height = share * (gain.isBuilding ? kBuilding : 1) * (m_rPlace.getHeight() - foot.y);
        Sprite* thing = m_rPlace.add(Sprite::create(gain.picture),
                                     {.at = foot, .z = 1, .anchor = {0.5f, 0}, .width = width, .height = height});
        const bool isNew = gain.when == When::Now;
        if (thing != nullptr) {
            if (!isNew) thing->setColor(kUntilNow);
            if (isNew) gain.isBuilding ? hammerAt(*thing) : reveal(*thing);
        }
        if (!gain.name.empty()) addName(gain, {foot.x, foot.y / 2}, 0.97f * width);
    }
    void addArrow() {
        const float width = kArrow * m_fStep;
        m_rPlace.add(Sprite::create("vista/arrow.png"),
                     {.at = {m_fX + width / 2, 0.4f * m_rPlace.getHeight()}, .z = 2, .width = width});
        m_fX += width;
    }

private:
    void addName(const LevelGain& gain, Point place, float width) {
        const bool isNew = gain.when == When::Now;
        const TextStyle style{.size = isNew ? 42.0f : 30.0f, .color = isNew ? kOnBoard.good : kOnBoard.value};
        const bool hasHeading = !gain.heading.empty();
        NamePlate* plate = m_rPlace.add(
            hasHeading ? NamePlate::create(gain.heading, {.size = 27}) : NamePlate::create(gain.name, style),
            {.at = place, .z = 2});
        // The heading has taken the first line, so the name moves to the second and keeps the size
        // and colour it would have had alone.
        if (hasHeading) plate->setSecondLine(Label::create(gain.name, {"Name", style.size, style.color}));
        plate->fit(width);
    }
    /// It waits to be built.
    static void hammerAt(Sprite& building) {
        constexpr float kWidth = 0.3f;
        Sprite* hammer = building.add(
            Sprite::create("emblem/hammer.png"),
            {.at = building.at(0.82f, 0.3f), .anchor = {0.5f, 0.2f}, .width = kWidth * building.getWidth()});
        if (hammer != nullptr)
            hammer->run(forever(sequence(sineOut(rotateTo(0.4f, 24)), powerIn(rotateTo(0.14f, -22), 2), delay(0.2f))));
    }
    /// It grows into the light.
    void reveal(Sprite& thing) {
        constexpr float kWaits = 0.35f;
        constexpr float kShines = 12;
        // The final scale has to be read before the thing is shrunk below. The lights are measured
        // in pixels of pictures, hence the division, and the middle is half a height up because
        // the thing is anchored at its foot.
        const float full = thing.getScale();
        const float side = full * std::max(thing.getWidth(), thing.getHeight()) / BMLayout::toUnits(1);
        const Point middle = thing.getPosition() + Point{0, full * thing.getHeight() / 2};
        for (const Ref<Sprite>& light : {makeRays(kHalo * side, kShines), makeLightBurst(kFlash * side, kWaits)}) {
            if (m_rPlace.add(light, {.at = middle}) != nullptr) light->setBlend(Blend::Add);
        }
        // After the wait it overshoots to 1.2 and settles at its full scale, 0.35 + 0.16 + 0.12 =
        // 0.63 seconds in all.
        thing.setScale(0.3f * full);
        thing.run(sequence(delay(kWaits), scaleTo(0.16f, 1.2f * full), scaleTo(0.12f, full)));
    }

    Node& m_rPlace;
    float m_fX;
    /// What is new is so wide.
    float m_fStep;
};

}  // namespace

Ref<Node> createLevelGifts(const std::vector<LevelGain>& gains, Size size) {
    Ref<Node> place = Node::create();
    place->setContentSize(size);
    place->setAnchor({0.5f, 0.5f});
    place->setPassesOpacity(true);
    followReading(place.get());
    float shares = 0;
    for (size_t i = 0; i < gains.size(); ++i) {
        // These sums have to match what add() and addArrow() use up, or the row is no longer
        // centred. The present hall and the next one make 0.75 + 0.2 + 1 = 1.95; two things of the
        // same time have no arrow between them.
        shares += gains[i].when == When::Now ? 1 : kOthers;
        if (i > 0 && gains[i].when != gains[i - 1].when) shares += kArrow;
    }
    // A whole share is at most 400 pixels wide, so a single gain doesn't fill the window. Without
    // gains the division gives infinity, this bound is taken, and an empty place comes back.
    const float step = std::min(size.width / shares, BMLayout::toUnits(kWidest));
    Lineup lineup(*place, shares * step, step);
    for (size_t i = 0; i < gains.size(); ++i) {
        if (i > 0 && gains[i].when != gains[i - 1].when) lineup.addArrow();
        lineup.add(gains[i]);
    }
    return place;
}
