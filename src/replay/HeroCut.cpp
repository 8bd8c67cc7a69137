/*
 * Builds a slanted band with a leader at one end and a title, a text and a framed sign at the
 * other, and plays it once. init() lays out all parts by shares of the band and mirrors them for
 * the defenders. It then starts three sequences, for the leader, the band and the whole node; they
 * share wait and seconds, so a change to one has to be matched in the others. The node removes
 * itself at the end.
 */
#include "replay/HeroCut.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/text/Label.h"
#include "engine/visuals/GradientLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/panels/PanelTitle.h"

namespace {

constexpr float kSlant = -5;
/// Of the window: its ends lie beyond both sides.
constexpr float kBandWidth = 1.24f;

// Of the band.
constexpr float kCutHeroX = 0.27f;
constexpr float kCutHeroHeight = 1.2f;
constexpr float kSkillX = 0.7f;
constexpr float kSkillNameY = 0.82f;
constexpr float kEffectY = 0.53f;
constexpr float kSkillIconY = 0.24f;
constexpr float kSkillIconHeight = 0.43f;
/// Its lower edge is as thick.
constexpr float kHeroFoot = 0.036f;
// The edge reaches from 0.024 to 0.054 of the band's height and so covers the line at 0.036 where
// the leader's picture ends.
constexpr float kEdgeFoot = 0.024f;
constexpr float kEdgeHeight = 0.03f;
constexpr Color kEdge{246, 184, 74};

constexpr float kComes = 0.14f;
constexpr float kLeaves = 0.14f;
/// In the pixels of pictures.
constexpr float kDrift = 34;

/// As large as one line allows; only the smallest letters stand in two.
Ref<PanelTitle> makeWords(const std::string& text, float room) {
    // The first size whose single line fits is taken. If even 38 is too wide, the words are made
    // once more at that size with a greatest width, so that they can wrap.
    for (const float size : {54.0f, 46.0f, 38.0f}) {
        Ref<PanelTitle> words = PanelTitle::create(text, {.size = size});
        if (words->getWidth() <= room) return words;
    }
    return PanelTitle::create(text, {.size = 38, .maxWidth = room});
}

}  // namespace

bool HeroCut::init(const Options& options) {
    const auto& [side, colours, figure, title, text, sign, wait, seconds] = options;
    const float width = BMLayout::size().width;
    setVisible(false);
    setRotation(forward(side, kSlant));
    Sprite* band = add(createInColours("cut", colours));
    band->setPassesOpacity(true);
    band->setFlipX(side == BattleSide::Defence);
    // Everything inside the band is measured in its unscaled pixels, and this factor brings it to
    // 1.24 of the window's width.
    const float scale = kBandWidth * width / band->getWidth();
    band->setScale(scale);
    // He looks at his foe.
    if (Sprite* leader = band->add(Sprite::create(figure),
                                   {.at = band->at(mirror(side, kCutHeroX), kHeroFoot), .anchor = {0.5f, 0}})) {
        leader->setScale(kCutHeroHeight * band->getHeight() / leader->getHeight());
        leader->setFlipX(side == BattleSide::Defence);
        // A way of 0.4 of the window, divided by the scale because he moves within the scaled
        // band.
        const float far = forward(side, 0.4f * width / scale);
        leader->setPosition(leader->getPosition() - Point{far, 0});
        // He starts 0.04 seconds after the band, so that he seems to catch up with it. His slow
        // drift then lasts a little beyond the node's own time, so he doesn't come to a halt while
        // he is seen.
        leader->run(sequence(delay(wait + 0.04f), sineOut(moveBy(kComes, {far, 0})),
                             moveBy(seconds - kComes, {forward(side, BMLayout::toUnits(kDrift)), 0})));
    }
    // Its edge runs softly over his.
    band->add(GradientLayer::create({kEdge.red, kEdge.green, kEdge.blue, 0}, {kEdge.red, kEdge.green, kEdge.blue, 255},
                                    {band->getWidth(), kEdgeHeight * band->getHeight()}),
              {.at = {0, kEdgeFoot * band->getHeight()}});
    const float room = 0.36f * band->getWidth();
    band->add(makeWords(title, room), {.at = band->at(mirror(side, kSkillX), kSkillNameY)});
    band->add(Label::create(text, {.font = "Title", .size = 30, .maxWidth = room}),
              {.at = band->at(mirror(side, kSkillX), kEffectY)});
    band->add(makeRays(0.5f * band->getWidth(), 40), {.at = band->at(mirror(side, kSkillX), kSkillIconY)});
    Sprite* frame = band->add(Sprite::create("SecondUIBG/zhuangbeikuang04.png"),
                              {.at = band->at(mirror(side, kSkillX), kSkillIconY)});
    frame->setScale(kSkillIconHeight * band->getHeight() / frame->getHeight());
    putIntoFrame(frame, Sprite::create(sign), 0.8f);
    // A whole band's width back on its own side, so that nothing of it is in the window before it
    // comes.
    const Point start{forward(side, -kBandWidth * width), 0};
    band->setPosition(start);
    // Coming, standing and leaving add up to seconds: for 1 they are 0.14, 0.72 and 0.14. Less
    // than 0.28 would make the delay negative. It leaves by folding its height to nothing at full
    // width.
    band->run(sequence(delay(wait), sineOut(moveTo(kComes, {0, 0})), delay(seconds - kComes - kLeaves),
                       // All of it can be read to the last.
                       sineIn(scaleTo(kLeaves, scale, 0))));
    // This has the same length as the band's sequence, so the node goes just when the band has
    // folded up.
    run(sequence(delay(wait), ::show(), delay(seconds), removeSelf()));
    return true;
}
