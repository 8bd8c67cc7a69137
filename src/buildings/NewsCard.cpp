/*
 * Builds one card from a frame, a picture area and a block of text. The card's proportions decide
 * in init whether the text goes beside the picture area or below it. Then showLand fills the
 * picture area with a cut of the landscape, if the news names one, and write fits the heading, the
 * name and, where there is height enough, the purpose into the place left for them. All sizes are
 * derived once from the size given to init.
 */
#include "buildings/NewsCard.h"

#include <algorithm>

#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/TextFit.h"
#include "uikit/TextLook.h"
#include "uikit/widgets/Reading.h"

namespace {

// In pixels.
constexpr float kEdge = 6;
constexpr float kTextGap = 14;
constexpr float kTextHeight = 86;
/// Of the card's height, where it has no land.
constexpr float kThing = 0.86f;
/// Of the card's width, where the name stands beside it.
constexpr float kBroadScene = 0.46f;

}  // namespace

bool NewsCard::init(const LevelNews& news, Size size) {
    setContentSize(size);
    followReading(this);
    add(NineSlice::create("SecondUIBG/tanchukuang04.png", size), {.anchor = {0, 0}});
    const float edge = BMLayout::toUnits(kEdge);
    // Its name stands beside it where there is room, else below.
    const bool isBroad = size.width > 2 * size.height;
    const float foot = isBroad ? edge : BMLayout::toUnits(kTextHeight);
    const float most = size.height - foot - edge;
    // On a broad card the scene is 1.25 times as wide as high, but no wider than 0.46 of the card.
    // With a most of 138 and a width of 400, 172.5 wins over 184.
    const Rect scene{edge, foot, isBroad ? std::min(1.25f * most, kBroadScene * size.width) : size.width - 2 * edge,
                     most};
    const bool hasLand = !news.land.empty();
    if (hasLand) showLand(news.land, scene);
    // On land the picture stands on the scene's lower edge. Without land it takes 0.86 of the
    // height and is lifted by half of the rest, 0.07, which centres it.
    add(news.picture, {.at = {scene.x + scene.width / 2, scene.y + (hasLand ? 0 : (1 - kThing) / 2 * most)},
                       .anchor = {0.5f, 0},
                       .height = (hasLand ? news.height : kThing) * most});
    const float gap = BMLayout::toUnits(kTextGap);
    write(news, isBroad ? Rect{scene.right() + gap, 0, size.width - scene.right() - 2 * gap, size.height}
                        : Rect{gap, 0, size.width - 2 * gap, foot});
    return true;
}

void NewsCard::showLand(const std::string& picture, const Rect& place) {
    const Ref<Sprite> land = Sprite::create(picture);
    if (land == nullptr) return;
    // From its houses down to the ground before them.
    constexpr float kTop = 0.28f;
    constexpr float kFoot = 0.93f;
    // The larger ratio wins, so that the cut covers the place both ways. Land of 400 by 200 in a
    // place of 200 by 130 gives 0.5 and 1: at scale 1 the cut is 200 by 130 and begins at x 100
    // and y 56, which is 0.28 of the height.
    const float scale = std::max(place.width / land->getWidth(), place.height / ((kFoot - kTop) * land->getHeight()));
    const Size seen{place.width / scale, place.height / scale};
    land->setTextureRect(
        {(land->getWidth() - seen.width) / 2, kFoot * land->getHeight() - seen.height, seen.width, seen.height});
    add(land, {.at = {place.x, place.y}, .anchor = {0, 0}, .scale = scale});
}

void NewsCard::write(const LevelNews& news, const Rect& place) {
    constexpr float kHigh = 150;
    const bool isHigh = place.height > BMLayout::toUnits(kHigh);
    const bool hasPurpose = isHigh && !news.purpose.empty();
    // The heading stands on this line and the name hangs from it, so neither can push the other
    // away.
    const Point middle{place.x, place.y + (hasPurpose ? 0.72f : 0.55f) * place.height};
    Label* title =
        add(Label::create(news.name, {.font = "Title", .size = isHigh ? 44.0f : 32.0f, .color = kOnBoard.good}),
            {.at = middle, .anchor = {0, 1}});
    // Rather two lines than small letters, but no word in two parts.
    const bool hasWords = news.name.find(' ') != std::string::npos;
    if (hasWords && title->getWidth() > place.width) {
        title->setAlign(Align::Left);
        title->setBox({place.width, 0});
    }
    // Measured after the wrapping, which changes both sizes. A single long word isn't wrapped and
    // shrinks here instead: 300 wide in a place of 200 gives 0.67.
    title->setScale(std::min({1.0f, place.width / title->getWidth(), 0.48f * place.height / title->getHeight()}));
    if (hasPurpose) {
        // What is left under the name as scaled above, so the scale has to be set first.
        const float room = middle.y - title->getBoundingBox().height - place.y - BMLayout::toUnits(kEdge);
        add(makeFittingLabel(news.purpose, {.size = 23, .box = {place.width, 0}, .align = Align::Left}, room),
            {.at = {place.x, middle.y - title->getBoundingBox().height}, .anchor = {0, 1}});
    }
    const std::string head = news.head.empty() ? TranslateUI(Text::LevelUnlocks) : news.head;
    Label* above =
        add(Label::create(head, {.size = isHigh ? 30.0f : 24.0f, .color = kOnBoard.caption, .maxWidth = place.width}),
            {.at = middle, .anchor = {0, 0}});
    // The line lies at 0.72 or 0.55 of the height, which leaves 0.28 or 0.45 above it; these
    // shares stay below that.
    above->setScale(std::min(1.0f, (hasPurpose ? 0.22f : 0.4f) * place.height / above->getHeight()));
}
