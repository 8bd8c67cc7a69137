/*
 * Builds a stage on a panel with a picture in its middle, a ribbon of words across its foot and a
 * row of values at the bottom. Everything is placed in fractions of the stage, whose size is fixed
 * first. Stars or a name take their share from the top of the picture's room. The z values keep
 * the order: the picture at 1, stars and name at 2, the ribbon at 3.
 */
#include "uikit/panels/Triumph.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/people/Crest.h"
#include "uikit/widgets/EvenLetters.h"
#include "uikit/widgets/NamePlate.h"

namespace {

/// Higher stages have a picture of their own: of their width.
constexpr float kLowStage = 0.78f;
constexpr float kHighStage = 1.05f;

// Of the stage.
constexpr float kThingFoot = 0.27f;
constexpr float kThingTop = 0.96f;
constexpr float kRibbonY = 0.245f;
constexpr float kWorthsY = 0.058f;
/// What stars take of the thing's room, and a name.
constexpr float kStarsShare = 0.14f;
constexpr float kTriumphName = 0.15f;
constexpr float kTriumphNameY = 0.905f;
/// Of the stage's width.
constexpr float kThingWidth = 0.66f;

constexpr float kWorthsWidth = 0.95f;
/// Half of a sign's width, and what else lies between two texts.
constexpr float kWorthSign = 0.025f;
constexpr float kWorthMargin = 0.09f;

/// In pixels.
constexpr float kRibbonSize = 84;
constexpr float kStarSize = 74;
constexpr float kBetweenStars = 78;
/// How much lower the outermost ones hang.
constexpr float kStarArc = 22;
/// Of the ribbon.
constexpr float kRibbonWords = 0.8f;
constexpr float kRibbonWordsY = 0.58f;

// Chooses by height against width: at a width of 600 a stage below 468 is low, one above 630 is
// high, and both limits themselves still get the middle picture.
const char* getGround(Size size) {
    return size.height < kLowStage * size.width    ? "moment/low_stage.png"
           : size.height > kHighStage * size.width ? "moment/high_stage.png"
                                                   : "moment/stage.png";
}

// The thing stands on its foot and gets the room from there up to top, so a lower top makes it
// smaller and doesn't move it. Without a thing the stage stays empty there.
void addThing(Node* stage, const Ref<Node>& thing, float top) {
    if (thing == nullptr) return;
    stage->add(thing, {.at = stage->at(0.5f, kThingFoot),
                       .z = 1,
                       .anchor = {0.5f, 0},
                       .width = kThingWidth * stage->getWidth(),
                       .height = (top - kThingFoot) * stage->getHeight()});
}

void addStars(Node* stage, int stars) {
    const float size = BMLayout::toUnits(kStarSize);
    const Point middle{stage->getWidth() / 2, kThingTop * stage->getHeight() - size / 2};
    for (int i = 0; i < stars; ++i) {
        const Ref<Sprite> star = Sprite::create("emblem/star.png");
        if (star == nullptr) return;
        const float aside = static_cast<float>(i) - static_cast<float>(stars - 1) / 2;
        // Runs from -1 to 1 across the row, and its square gives the arc: of five stars the
        // outermost hang 22 pixels lower, their neighbours 5.5, the middle one not at all. A
        // single star would divide by zero without the max.
        const float share = 2 * aside / static_cast<float>(std::max(stars - 1, 1));
        stage->add(star, {.at = middle + Point{BMLayout::toUnits(kBetweenStars) * aside,
                                               -BMLayout::toUnits(kStarArc) * share * share},
                          .z = 2,
                          .height = size});
    }
}

// Shares the width evenly and centres the row: three worths get steps of 0.317, with the first at
// 0.183. An empty list draws nothing.
void addWorths(Node* stage, const std::vector<Triumph::Worth>& worths, float size) {
    const float step = kWorthsWidth / static_cast<float>(std::max<size_t>(worths.size(), 1));
    float x = 0.5f - step * static_cast<float>(worths.size() - 1) / 2;
    std::vector<Label*> texts;
    for (const Triumph::Worth& worth : worths) {
        const TextStyle style{.font = "Title",
                              .size = size,
                              .color = kOnBoard.value,
                              .maxWidth = (step - kWorthMargin) * stage->getWidth()};
        // Moved right by half a sign, so that sign and text together look centred in their share.
        texts.push_back(stage->add(Label::create(worth.text, style), {.at = stage->at(x + kWorthSign, kWorthsY)}));
        x += step;
    }
    // One size for all texts comes first; the signs are then added to letters that no longer
    // change. texts and worths share their indices.
    evenLetters(texts);
    for (size_t i = 0; i < texts.size(); ++i) uiAddSign(*texts[i], worths[i].sign);
}

}  // namespace

Node* uiAddTriumph(Node* panel, const Triumph& triumph, const Rect& place) {
    const Size size{place.width * panel->getWidth(), place.height * panel->getHeight()};
    Node* stage = panel->add(Node::create(), {.at = panel->at(place.x, place.y)});
    stage->setContentSize(size);
    // Each direction is scaled on its own, so the picture fills the stage exactly even where the
    // proportions differ. If it is missing, the rest is still shown.
    if (Sprite* ground = stage->add(Sprite::create(getGround(size)), {.at = stage->at(0.5f, 0.5f)})) {
        ground->setScaleX(size.width / ground->getWidth());
        ground->setScaleY(size.height / ground->getHeight());
    }
    // The top of the thing's room is 0.82 with stars, 0.81 with only a name, and 0.96 with
    // neither. Stars go before a name here.
    addThing(stage, triumph.thing,
             kThingTop - (triumph.stars > 0       ? kStarsShare
                          : !triumph.name.empty() ? kTriumphName
                                                  : 0));
    if (!triumph.name.empty())
        stage->add(NamePlate::create(triumph.name, {.size = 42, .maxWidth = 0.66f * size.width}),
                   {.at = stage->at(0.5f, kTriumphNameY), .z = 2});
    addStars(stage, triumph.stars);
    // The words are a child of the ribbon and take their width from it, so they follow its place.
    // Without the ribbon picture they aren't shown either.
    if (const Ref<Sprite> ribbon = Sprite::create("moment/ribbon.png")) {
        stage->add(ribbon, {.at = stage->at(0.5f, kRibbonY), .z = 3, .height = BMLayout::toUnits(kRibbonSize)});
        const TextStyle style{
            .font = "Title", .size = 38, .color = kOnCloth.caption, .maxWidth = kRibbonWords * ribbon->getWidth()};
        ribbon->add(Label::create(triumph.text, style), {.at = ribbon->at(0.5f, kRibbonWordsY)});
    }
    addWorths(stage, triumph.worths, triumph.worthSize);
    return stage;
}
