#include "uikit/moments/LevelGifts.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/TextFit.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/PassingLayer.h"

namespace {

// In the pixels of pictures.
constexpr float kFootHeight = 62;
constexpr float kFootEdge = 8;
constexpr float kFootBar = 48;
constexpr float kNextPicture = 50;
constexpr float kNextGap = 10;
constexpr float kGiftEdge = 16;
/// So far the picture reaches over the panel's upper edge.
constexpr float kLeapsOut = 46;

/// Of a gift's width, for its picture.
constexpr float kPictureShare = 0.34f;
/// Of the picture.
constexpr float kHalo = 1.3f;
constexpr float kFlash = 1.4f;
constexpr Color kWrapped{24, 34, 78};

/// It waits in the dark, and then grows into the light.
void addPicture(Node& panel, const std::string& name, Point middle, Size room) {
    constexpr float kWaits = 0.35f;
    constexpr float kShines = 12;
    Sprite* picture =
        panel.add(Sprite::create(name), {.at = middle, .z = 2, .width = room.width, .height = room.height});
    if (picture == nullptr) return;
    const float full = picture->getScale();
    const float side = full * std::max(picture->getWidth(), picture->getHeight()) / BMLayout::toUnits(1);
    for (const Ref<Sprite>& light : {makeRays(kHalo * side, kShines), makeLightBurst(kFlash * side, kWaits)}) {
        if (panel.add(light, {.at = middle, .z = 1}) != nullptr) light->setBlend(Blend::Add);
    }
    picture->setColor(kWrapped);
    picture->setScale(0.6f * full);
    picture->run(sequence(delay(kWaits),
                          call({picture,
                                [picture] {
                                    picture->setColor({255, 255, 255});
                                }}),
                          scaleTo(0.16f, 1.2f * full), scaleTo(0.12f, full)));
}

/// Where words stand beside a picture.
Rect getWords(const Rect& gift) {
    const float edge = BMLayout::toUnits(kGiftEdge);
    const float left = 2 * edge + kPictureShare * gift.width;
    return {gift.x + left, gift.y, gift.width - left - edge, gift.height};
}

/// In its part of the panel; its words keep clear of the lowest strip, which is so high.
void addGift(Node& panel, const LevelGain& gain, const Rect& place, float strip) {
    const float edge = BMLayout::toUnits(kGiftEdge);
    const Size picture{kPictureShare * place.width, place.height + BMLayout::toUnits(kLeapsOut) - edge};
    addPicture(panel, gain.picture,
               Point{place.x, place.y} + Point{edge, edge} + Point{picture.width, picture.height} / 2, picture);
    const Rect words = getWords(place);
    const float x = words.x + words.width / 2;
    const float foot = words.y + strip;
    const float height = words.height - strip;
    panel.add(Label::create(gain.head, {.size = 28, .color = kOnBoard.caption, .maxWidth = words.width}),
              {.at = {x, foot + 0.86f * height}, .z = 3});
    const TextStyle style{.font = "Title", .size = 44, .color = kOnBoard.good, .box = {words.width, 0}};
    panel.add(makeFittingLabel(gain.text, style, 0.62f * height),
              {.at = {x, foot + 0.4f * height}, .z = 3, .anchor = {0.5f, 0.5f}});
}

/// What he needs for it, and then each thing with its picture, in the order in which he reads.
std::vector<Ref<Node>> getNextThings(const std::vector<LevelGain>& gains) {
    std::vector<Ref<Node>> things;
    const Ref<Label> head = Label::create(gains.front().head, {.size = 26, .color = kOnBoard.caption});
    things.emplace_back(head);
    const float side = BMLayout::toUnits(kNextPicture);
    for (const LevelGain& gain : gains) {
        if (const Ref<Sprite> picture = Sprite::create(gain.picture)) {
            picture->setScale(side / std::max(picture->getWidth(), picture->getHeight()));
            things.emplace_back(picture);
        }
        things.emplace_back(Label::create(gain.text, {.font = "Title", .size = 26, .color = kOnBoard.value}));
    }
    if (head->isReadFromRight()) std::ranges::reverse(things);
    return things;
}

/// In one line, so wide at most.
Ref<Node> createNextLine(const std::vector<LevelGain>& gains, float width) {
    Ref<Node> line = Node::create();
    const float gap = BMLayout::toUnits(kNextGap);
    float x = 0;
    for (const Ref<Node>& thing : getNextThings(gains)) {
        line->add(thing, {.at = {x, 0}, .anchor = {0, 0.5f}});
        x += thing->getScale() * thing->getWidth() + gap;
    }
    line->setContentSize({x - gap, 0});
    line->setAnchor({0.5f, 0.5f});
    line->setPassesOpacity(true);
    line->setScale(std::min(1.0f, width / line->getWidth()));
    return line;
}

}  // namespace

Ref<Node> createLevelGifts(const std::vector<LevelGain>& gains, Size size) {
    Ref<Node> panel = Node::create();
    panel->setContentSize(size);
    panel->setAnchor({0.5f, 0.5f});
    panel->setPassesOpacity(true);
    panel->add(NineSlice::create("SpecialUI/tile.png", size), {.at = panel->at(0.5f, 0.5f)});
    const auto next = std::ranges::find_if(gains, &LevelGain::isAhead);
    const std::vector<LevelGain> now(gains.begin(), next);
    const std::vector<LevelGain> ahead(next, gains.end());
    const float strip = ahead.empty() ? 0 : BMLayout::toUnits(kFootHeight);
    // A single picture has all the height, and a single next thing stands beside it.
    const bool isBeside = now.size() == 1 && ahead.size() < 2;
    const float foot = isBeside ? 0 : strip;
    Rect place{0, foot, size.width / static_cast<float>(std::max<size_t>(now.size(), 1)), size.height - foot};
    const Rect below = isBeside ? getWords(place) : Rect{0, 0, size.width, strip};
    for (const LevelGain& gain : now) {
        addGift(*panel, gain, place, strip - foot);
        place.x += place.width;
    }
    if (ahead.empty()) return panel;
    // The light of the picture ends above what comes next.
    const float bar = BMLayout::toUnits(kFootBar);
    const Point middle{below.x + below.width / 2, 0.5f * bar + BMLayout::toUnits(kFootEdge)};
    const float edge = isBeside ? 0 : BMLayout::toUnits(kGiftEdge);
    if (!isBeside)
        panel->add(NineSlice::create("vista/price.png", {below.width - 1.5f * edge, bar}), {.at = middle, .z = 3});
    panel->add(createNextLine(ahead, below.width - 3 * edge), {.at = middle, .z = 4});
    return panel;
}
