/*
 * Builds cards, badges, numbers and roads from pictures, and takes most measures from the pictures
 * themselves. A card carries its frame or bar as children, and a number is a label that is shrunk
 * to fit what holds it. Badges on a node are found again by their tag, and the old one goes before
 * a new one comes. A road takes two steps: drawRoad bends and spaces the points, then drawPathNode
 * sets the steps between them.
 */
#include "uikit/people/ItemCards.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "base/BMLog.h"
#include "engine/core/Curve.h"
#include "engine/render/RenderTexture.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/SoldierLooks.h"

namespace {

// Share of a digit's cell from one digit to the next, so neighbours overlap by a fifth of a cell.
constexpr float kDigitStep = 0.8f;
constexpr float kNumberWidth = 0.96f;
/// The bar on a soldier's card.
constexpr float kInFrame = 0.9f;
// Height of the bar's centre, as a share of the card's height.
constexpr float kAboveFrame = 0.135f;

Point centre(const Node& node) {
    return {node.getWidth() / 2, node.getHeight() / 2};
}

/// Small enough for the badge or the bar that it stands on.
Ref<Label> makeNumber(const std::string& text, const char* font, float size, Color color, float holder) {
    const Ref<Label> number = Label::create(text, {.font = font, .size = size, .color = color});
    // Only ever shrinks. A text 120 wide on a holder of 100 gets 96 / 120 = 0.8, while a short one
    // keeps its size.
    number->setScale(std::min(1.0f, kNumberWidth * holder / number->getWidth()));
    return number;
}

/// The dark bar at the foot of a card.
Sprite* addBar(Sprite& card, float width) {
    Sprite* bar = card.add(Sprite::create("SpecialUI/buduiyingxiongkuangyatiao.png"));
    if (bar == nullptr) return nullptr;
    bar->setScale(width / bar->getWidth());
    // Half of the scaled height, so the bar's lower edge lies on the card's foot.
    bar->setPosition({card.getWidth() / 2, bar->getHeight() * bar->getScale() / 2});
    return bar;
}

Sprite* addBadge(Node* node, const char* picture, const BadgePlace& place) {
    if (node == nullptr) return nullptr;
    // Goes before the picture is looked at, so a call without a picture just clears the badge.
    node->removeByTag(place.tag);
    if (picture == nullptr) return nullptr;
    return node->add(Sprite::create(picture),
                     {.at = place.at, .tag = place.tag, .anchor = {0, 0.5f}, .scale = place.scale});
}

// Shared by showMessageCount and showDot, so a count takes the place of a dot on the same button,
// and the other way round.
constexpr int kBadgeTag = 998'807;

Ref<Sprite> makeCount(const char* picture, int count) {
    Ref<Sprite> badge = Sprite::create(picture);
    if (badge != nullptr) {
        badge->add(makeNumber(std::to_string(count), "Helvetica-Bold", 25, kWhite, badge->getWidth()),
                   {.at = centre(*badge)});
    }
    return badge;
}

}  // namespace

// Null without the card's picture. Without the frame the bare card comes back, with neither number
// nor stars, since these hang on the frame.
Ref<Sprite> getHeroSprite(const HeroLook& look, int number) {
    Ref<Sprite> card = Sprite::create(look.getCard());
    const Ref<Sprite> frame = Sprite::create(look.getFrame());
    if (card == nullptr || frame == nullptr) return card;

    // The frame keeps the card's size, so that it fits however large the card is shown.
    card->add(frame, {.at = centre(*card), .width = card->getWidth()});
    // Shows the card as wide as the frame's own picture. With a frame of 200 and a card of 400 the
    // card gets 0.5 and the frame inside it 2, so whatever hangs on the frame appears in its
    // natural size.
    card->setScale(frame->getWidth() / card->getWidth());
    const Size size = frame->getContentSize();
    // Three digits take a wider badge, which stays clear of the frame, also of a chosen card.
    const bool isLong = number > 99;
    // Stretches the badge's height, which the quarter turn below makes its breadth on the card.
    const float breadth = isLong ? 2.5f : 1.6f;
    const Point corner{(isLong ? 0.32f : 0.26f) * size.width, 0.88f * size.height};
    if (Sprite* badge = frame->add(Sprite::create("SecondUIBG/xianshishuzidi.png"), {.at = corner})) {
        badge->setScaleY(breadth);
        badge->setRotation(90);
        // The limit stays at 1.6 heights for the wide badge too, so three digits keep space at
        // both sides.
        frame->add(makeNumber(std::to_string(number), "Helvetica-Bold", isLong ? 32 : 35, kOnCloth.caption,
                              1.6f * badge->getHeight()),
                   {.at = corner});
    }
    if (Sprite* bar = frame->add(Sprite::create("SpecialUI/buduiyingxiongkuangyatiao.png"))) {
        bar->setPosition({0.5f * size.width, 0.67f * bar->getHeight()});
        bar->setScaleX(0.95f * size.width / bar->getWidth());
    }
    // The first star stands at 0.27 of the width, and each further one 0.12 to the right.
    for (int i = 1; i <= HeroLook::kMostStars; ++i) {
        frame->add(Sprite::create(look.getStar(i)),
                   {.at = {(0.15f + 0.12f * static_cast<float>(i)) * size.width, 0.11f * size.height}});
    }
    return card;
}

Ref<Sprite> getSoldierPicture(int soldierType) {
    return Sprite::create("CardSoldier/s_" + std::to_string(getUsualLooks(soldierType)) + ".pvr.ccz");
}

// Null without the soldier's picture. If only the frame or the bar is missing, the card comes
// without it, and without a bar there is no number either.
Ref<Sprite> getSoldierSprite(int soldierType, int number, bool hideNumber) {
    Ref<Sprite> card = getSoldierPicture(soldierType);
    if (card == nullptr) return card;
    // The same frame as common heroes have.
    if (const Ref<Sprite> frame = Sprite::create(HeroLook(10).getFrame()))
        card->add(frame, {.at = centre(*card)})
            ->setScale(card->getWidth() / frame->getWidth(), card->getHeight() / frame->getHeight());
    Sprite* bar = addBar(*card, kInFrame * card->getWidth());
    if (bar == nullptr) return card;
    // Lifts the bar from the foot, where addBar puts it, into the frame.
    bar->setPositionY(kAboveFrame * card->getHeight());
    bar->add(makeNumber(hideNumber ? "? ? ?" : std::to_string(number), "Helvetica-Bold", 34, kWhite, bar->getWidth()),
             {.at = centre(*bar)});
    return card;
}

Ref<Sprite> getMessageCount(int count) {
    return makeCount("SecondUIBG/xianshishuzidi.png", count);
}

void showMessageCount(Node* button, int count, float x, bool isRed) {
    // Removed before the count is checked, so 0 clears an earlier badge.
    button->removeByTag(kBadgeTag);
    if (count == 0) return;
    button->add(isRed ? makeCount("vista/count.png", count) : getMessageCount(count),
                {.at = button->at(x, 0.8f), .tag = kBadgeTag});
}

void showDot(Node* button, bool isOn, float x) {
    button->removeByTag(kBadgeTag);
    if (isOn) button->add(Sprite::create("vista/dot.png"), {.at = button->at(x, 0.8f), .tag = kBadgeTag});
}

// The strip holds the digits 0 to 9 in ten cells of equal width. Numbers below 0 are painted as 0.
Ref<Texture> createTextureNumber(int number) {
    const Ref<Sprite> strip = Sprite::create("SpecialUI/heroLevel_1.png");
    if (strip == nullptr) return nullptr;
    const std::string digits = std::to_string(std::max(number, 0));
    const float cell = strip->getWidth() / 10;
    const float height = strip->getHeight();
    std::vector<Ref<Node>> sprites;
    for (size_t i = 0; i < digits.size(); ++i) {
        const Ref<Sprite> digit = Sprite::create(strip->getFrame());
        digit->setTextureRect({static_cast<float>(digits[i] - '0') * cell, 0, cell, height});
        // Centres lie at 0.4, 1.2 and 2 cells for three digits in a picture 2.4 cells wide, so a
        // tenth of a cell is cut off at each outer end. Digits need that much empty margin in
        // their cells.
        digit->setPosition({kDigitStep * cell * (static_cast<float>(i) + 0.5f), height / 2});
        sprites.emplace_back(digit);
    }
    // Whole pixels, rounded down.
    const auto picture =
        RenderTexture::create({std::floor(kDigitStep * cell * static_cast<float>(digits.size())), std::floor(height)});
    picture->draw(sprites);
    return picture->getTexture();
}

Ref<Node> GetPropDesc(std::string_view name, std::string_view description, float width) {
    if (name.empty() && description.empty()) {
        LOG_ERROR("The prop has no name");
        return nullptr;
    }
    const TextStyle style{.font = "Helvetica-Bold", .size = 23, .box = {width, 0}, .align = Align::Left};
    const Ref<Label> title = Label::create(name, style);
    const Ref<Label> text = Label::create(description, style);
    // Leaves 10 on each side of the texts. A title 30 high and a text 60 high make a panel of 110.
    // Their common edge then lies at 70: the title stands on it and the text hangs from it.
    const Size size{width + 20, title->getHeight() + text->getHeight() + 20};
    const Ref<NineSlice> panel = NineSlice::create("SecondUIBG/xialaliebiaodi.png", size, Insets::all(5));
    if (panel == nullptr) return nullptr;
    const float middle = size.height - title->getHeight() - 10;
    panel->add(title, {.at = {10, middle}, .anchor = {0, 0}});
    panel->add(text, {.at = {10, middle}, .anchor = {0, 1}});
    return panel;
}

Sprite* addShuHuIconToNode(Node* node, const BadgePlace& place) {
    return addBadge(node, "uiEffects/wangguan.png", place);
}

Sprite* addLeaderCrown(Node* node, const BadgePlace& place) {
    return addBadge(node, "uiEffects/wangguan_mengzhu.png", place);
}

Sprite* addZhuHouIconToNode(Node* node, int landType, const BadgePlace& place) {
    static constexpr const char* kLands[] = {"uiEffects/zhuhou_xuejing.png", "uiEffects/zhuhou_pinyuan.png",
                                             "uiEffects/zhuhou_hy.png"};
    // Land types count from 1 and the table from 0. Any other type gives no picture, which removes
    // the badge that was there.
    return addBadge(node, landType >= 1 && landType <= 3 ? kLands[landType - 1] : nullptr, place);
}

Node* drawRoad(Node* node, const std::vector<Point>& stops, size_t gone, float size) {
    const Ref<Sprite> step = Sprite::create("BattleMap/pathnode.png");
    if (step == nullptr || gone == 0) return nullptr;
    Node* road = node->add(Node::create());
    // Divided here and multiplied again by the scale, so the road covers just the node's own area.
    road->setContentSize(node->getContentSize() / size);
    road->setScale(size);
    // A little more than a step needs, so that none is left out.
    constexpr float kApart = 1.04f;
    std::vector<Point> line = soften(stops);
    // Each stretch between two stops has kBendPieces pieces, and one more point closes the last.
    // For gone = 2 that keeps 2 * kBendPieces + 1 points. The minimum keeps resize from adding
    // empty points when gone is beyond the last stop.
    line.resize(std::min(line.size(), gone * kBendPieces + 1));
    std::vector<Point> places = walk(line, kApart * size * step->getWidth());
    // The points were spaced in the node's units, and the road has its own, which are size times
    // as large. After this, neighbours lie about 1.04 step widths apart, which makes drawPathNode
    // set one step for each.
    for (Point& place : places) place = place / size;
    drawPathNode(road, places);
    return road;
}

// Steps end on each point but the first, which gets none. A stretch of 100 with steps 30 wide
// takes 3, at a third, two thirds and the end. A stretch shorter than one step stays empty.
void drawPathNode(Node* node, const std::vector<Point>& points) {
    const float side = isMirrored(*node) ? -1 : 1;
    for (size_t i = 1; i < points.size(); ++i) {
        const Point way = points[i] - points[i - 1];
        const Ref<Sprite> first = Sprite::create("BattleMap/pathnode.png");
        if (first == nullptr) return;
        const int count = static_cast<int>(way.length() / first->getWidth());
        // In degrees, with the sign that setRotation takes. A way of (1, 1) gives -45, and -135 on
        // a mirrored node, where left and right are swapped.
        const float angle = -std::atan2(way.y, side * way.x) * 180 / std::numbers::pi_v<float>;
        for (int j = 1; j <= count; ++j) {
            const float done = static_cast<float>(j) / static_cast<float>(count);
            Sprite* dot = node->add(Sprite::create(first->getFrame()), {.at = points[i - 1] + way * done, .z = 1});
            dot->setRotation(angle);
        }
    }
}
