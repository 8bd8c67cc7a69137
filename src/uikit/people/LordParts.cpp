/*
 * Turns a lord's name into a number and the number into the file names of his pictures, and fills
 * panels, cards and rows with such pictures and texts. Arms, figure and head of one lord belong
 * together because the getters that take his name all ask getLordNumber. Followers of an alliance,
 * who are known by a number instead of a name, go through getFollowersNumber. The functions that
 * build nodes add children to the node they are given, and addCrown and addLand reckon from a
 * label's box, so its text and place must be set before.
 */
#include "uikit/people/LordParts.h"

#include <algorithm>
#include <array>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/GradientLayer.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/BMLayout.h"
#include "uikit/people/Crest.h"
#include "uikit/people/ItemCards.h"
#include "uikit/people/SoldierLooks.h"

namespace {

// removeByTag in addCrown takes away what carries this tag, so no other child of such a panel may
// use it.
constexpr int kLordCrownTag = 566;
constexpr int kLordLandTag = 666;

Point behindText(const Label& text) {
    const Rect box = text.getBoundingBox();
    return {box.right() + BMLayout::toUnits(24), box.y + box.height / 2};
}

/// Nobody tells it of others: their names have to.
bool soundsLikeWoman(std::string_view lord) {
    // The case counts, and one match is enough: "Edda" ends in "a" and is a woman, "Harald"
    // matches none and is a man, like an empty name.
    constexpr std::string_view kEndings[] = {"a", "e", "nn", "ild", "eth", "aren"};
    return std::ranges::any_of(kEndings, [lord](std::string_view ending) { return lord.ends_with(ending); });
}

/// So many men and as many women lead the other houses.
constexpr int kLords = 110;
/// Behind the player's own.
constexpr int kVarn = 252;
// The player's own numbers stay below both as long as a house's value is below 16: house 15 gives
// 250 and 251, and 16 would already give 252.
constexpr int kCaptainOfVarn = 294;

// Even for a man and odd for a woman, as in getLordNumber: a woman of house 3 gets 2 * (110 + 3) +
// 1 = 227.
int getOwnNumber(SexType sex, RaceType house) {
    return 2 * (kLords + static_cast<int>(house)) + (sex == SexType::Female ? 1 : 0);
}

/// The same face for the same name; behind them all come the player's own, two for each house, and his great foes.
int getLordNumber(std::string_view lord) {
    // The fixed names come first, so they win even if the player bears the same one.
    if (lord == kVarnsName || lord == TranslateUI(Text::LordVarn)) return kVarn;
    if (lord == TranslateUI(Text::VarnsCaptain)) return kCaptainOfVarn;
    // The ally of the first lessons is a neighbour later.
    if (lord == TranslateUI(Text::LadyEdda)) lord = "Edda";
    // Before there is a role this is skipped, and the name is treated like anybody else's.
    const Role* self = getMyRole();
    if (self != nullptr && self->getName() == lord) return getOwnNumber(self->getSexType(), self->getRaceType());
    // Doubling leaves the last bit for the sex: 40 gives 80 for a man and 81 for a woman. Another
    // kLords would renumber the pictures of nearly all.
    return 2 * getNumberOf(lord, kLords) + (soundsLikeWoman(lord) ? 1 : 0);
}

// Number 12 of "Wolves" is looked up as "Wolves12". The range is twice kLords because no name
// tells the sex here: men's and women's pictures are drawn from together.
int getFollowersNumber(std::string_view alliance, int number) {
    return getNumberOf(std::string(alliance) + std::to_string(number), 2 * kLords);
}

}  // namespace

std::string getLordPicture(const Role& lord) {
    const char* who = lord.getSexType() == SexType::Male ? "himself" : "herself";
    return formatStr("lord/%s_%d.png", who, static_cast<int>(lord.getRaceType()));
}

// Without a role he counts as a man. The house comes from getMyHouse and not from the role, so
// that it needs no check here.
std::string getOwnLook() {
    const Role* self = getMyRole();
    const bool isWoman = self != nullptr && self->getSexType() == SexType::Female;
    return formatStr("%s_%d", isWoman ? "lady" : "lord", static_cast<int>(getMyHouse()));
}

std::string getArms(std::string_view lord) {
    return formatStr("lord/arms_%d.png", getLordNumber(lord));
}

std::string getFigure(std::string_view lord) {
    return formatStr("lord/alone_%d.png", getLordNumber(lord));
}

std::string getWriter(std::string_view lord) {
    return formatStr("lord/writes_%d.png", getLordNumber(lord));
}

std::string getBeaten(std::string_view lord) {
    return formatStr("lord/beaten_%d.png", getLordNumber(lord));
}

std::string getCaller(std::string_view lord) {
    return formatStr("lord/caller_%d.png", getLordNumber(lord));
}

std::string getListener(std::string_view lord) {
    return formatStr("lord/listens_%d.png", getLordNumber(lord));
}

std::string getListener(std::string_view alliance, int number) {
    return formatStr("lord/listens_%d.png", getFollowersNumber(alliance, number));
}

std::string getFramed(std::string_view lord) {
    return formatStr("moment/lord_%d.png", getLordNumber(lord));
}

std::string getHost(std::string_view leader) {
    return formatStr("lord/welcomes_%d.png", getLordNumber(leader));
}

std::string getHead(std::string_view lord) {
    return formatStr("lord/head_%d.png", getLordNumber(lord));
}

// Takes sex and house from the caller and not from the role, so it also works for a choice that
// isn't made yet.
std::string getOwnHead(SexType sex, RaceType house) {
    return formatStr("lord/head_%d.png", getOwnNumber(sex, house));
}

std::string getFollowersHead(std::string_view alliance, int number) {
    return formatStr("lord/head_%d.png", getFollowersNumber(alliance, number));
}

Node* uiAddHallTo(Node* card, int office) {
    constexpr float kRim = 8;
    const float rim = BMLayout::toUnits(kRim);
    Node* window = card->add(Node::create(), {.at = {rim, rim}});
    window->setContentSize({card->getWidth() - 2 * rim, card->getHeight() - 2 * rim});
    window->setClipping(true);
    // Scaled by the width alone: what is too high is cut off by the window's clipping.
    if (const Ref<Sprite> place = Sprite::create(formatStr("alliance/place_%d.png", office)))
        window->add(place, {.at = window->at(0.5f, 0.5f), .scale = window->getWidth() / place->getWidth()});
    // The rim is as large as the card, so it hangs on the card: inside the window its edges would
    // be clipped.
    card->add(NineSlice::create("alliance/place_rim.png", card->getContentSize()), {.at = card->at(0.5f, 0.5f)});
    return window;
}

// The window is in the panel's own units, not in fractions. Without a picture it stays an empty
// window with its gradient.
Node* uiAddLikeness(Node* panel, const Ref<Sprite>& picture, std::string_view name, const Rect& window) {
    constexpr int kPlaces = 6;
    /// Arms hang there.
    constexpr int kHall = 1;
    constexpr float kOfHeight = 2.3f;
    constexpr float kOfWidth = 2.5f;
    /// His face is in the middle, whatever he wears on it.
    constexpr float kAbove = 0.26f;
    constexpr float kArmsShare = 0.9f;
    // Only the shape tells a figure from a coat of arms: 120 by 100 is a figure, 105 by 100 still
    // counts as arms.
    const bool isFigure = picture != nullptr && picture->getHeight() > 1.1f * picture->getWidth();
    Node* inner = panel->add(Node::create(), {.at = {window.x, window.y}});
    inner->setContentSize({window.width, window.height});
    inner->setClipping(true);
    inner->add(GradientLayer::create({62, 80, 124, 255}, {20, 28, 52, 255}, inner->getContentSize()));
    if (picture == nullptr) return inner;
    const int number = isFigure ? getNumberOf(name, kPlaces) + 1 : kHall;
    if (const Ref<Sprite> place = Sprite::create(formatStr("lord/place_%d.png", number))) {
        // The larger ratio covers the whole window: for 200 by 100 and a place of 400 by 400 it is
        // 0.5, and 50 are cut off above and below.
        const float scale = std::max(window.width / place->getWidth(), window.height / place->getHeight());
        inner->add(place, {.at = inner->at(0.5f, 0.5f), .scale = scale});
    }
    if (isFigure) {
        // His head has room, and his shoulders fill the window.
        const float high = std::min(kOfHeight * window.height, kOfWidth * window.width);
        // Hung by its upper edge, which lies above the window. In one of 100 by 100 the figure is
        // 230 high and begins 59.8 above it, so the clipping shows the part from 26 to about 70
        // percent of its height.
        inner->add(picture,
                   {.at = {window.width / 2, window.height + kAbove * high}, .anchor = {0.5f, 1}, .height = high});
    } else {
        inner->add(picture,
                   {.at = inner->at(0.5f, 0.5f), .height = kArmsShare * std::min(window.width, window.height)});
    }
    return inner;
}

void addWayOn(Node* row) {
    const Ref<Sprite> arrow = Sprite::create("vista/arrow.png");
    if (arrow != nullptr) row->add(arrow, {.at = row->at(0.97f, 0.5f), .scale = 0.55f});
}

// The name comes first in the result, then one value for each fact in their order; captions are
// not among them, so fact i is at i + 1.
std::vector<Label*> uiAddPerson(Node* row, const PersonOptions& options) {
    constexpr float kHigh = 0.86f;
    constexpr float kGap = 16;
    constexpr float kSign = 34;
    // A low row has less room for them.
    const bool isHigh = row->getHeight() > BMLayout::toUnits(110);
    const float side = kHigh * row->getHeight();
    const float gap = BMLayout::toUnits(kGap);
    const float left = options.left * row->getWidth();
    if (options.picture != nullptr) {
        row->add(options.picture, {.at = {left + side / 2, row->getHeight() / 2}, .height = side});
    }
    // The picture's square is kept free even if there is none, so names begin at the same place in
    // all rows of one size.
    const float begin = left + side + gap;
    const float end = options.right * row->getWidth();
    const float height = options.facts.empty() ? 0.5f : 0.7f;
    std::vector<Label*> texts{row->add(
        Label::create(
            options.name,
            {.font = "Title", .size = isHigh ? 34.0f : 28.0f, .color = options.color, .maxWidth = end - begin}),
        {.at = {begin, height * row->getHeight()}, .anchor = {0, 0.5f}})};
    float x = begin;
    const float y = 0.28f * row->getHeight();
    const auto write = [&](const std::string& text, const char* font, Color color) {
        Label* label = row->add(
            Label::create(text, {.font = font, .size = isHigh ? 26.0f : 24.0f, .color = color, .maxWidth = end - x}),
            {.at = {x, y}, .anchor = {0, 0.5f}});
        // Moves on by the text's real width, not by maxWidth. The next text begins there, so the
        // calls must come in reading order.
        x = label->getBoundingBox().right() + gap / 2;
        return label;
    };
    for (const auto& [caption, value, sign] : options.facts) {
        // A sign that is empty or can't be loaded takes no room.
        if (const Ref<Sprite> picture = sign.empty() ? nullptr : Sprite::create(sign)) {
            const float size = BMLayout::toUnits(kSign);
            row->add(picture, {.at = {x + size / 2, y}, .height = size});
            x += size + gap / 2;
        }
        if (!caption.empty()) write(caption, "Helvetica", kOnPanel.caption);
        texts.push_back(write(value, "Helvetica-Bold", kOnPanel.value));
        x += gap;
    }
    return texts;
}

void addCrown(Node* panel, bool isGuardian, const Label& name) {
    // Taken away first in any case: a second call leaves one crown, and a call for somebody who is
    // no guardian leaves none.
    panel->removeByTag(kLordCrownTag);
    if (isGuardian) addShuHuIconToNode(panel, {.at = behindText(name), .tag = kLordCrownTag, .scale = 0.3f});
}

void addLand(Node* panel, const Role& lord, const Label& alliance) {
    // Without an alliance the land counts as 0, whatever type the role holds.
    const int land = lord.getAllianceName().empty() ? 0 : lord.getZhuHouType();
    addZhuHouIconToNode(panel, land, {.at = behindText(alliance), .tag = kLordLandTag, .scale = 0.4f});
}
