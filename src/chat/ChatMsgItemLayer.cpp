/*
 * Builds one row of the chat list from a message, once, when it is created. init asks
 * getMessageText who speaks and takes one of two ways: a lord's words go to addSaid, which lays
 * out a bubble with sender, time and banner, all else to addNews, which centres a small plate.
 * Both measure the text first, since the row's height comes from it, and then hand ground and
 * words to addGround and addWords. What can be tapped sits in one menu of the row and answers
 * through Calls; highlight later tints the ground that addGround has kept.
 */
#include "chat/ChatMsgItemLayer.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/SceneTable.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/MessageText.h"
#include "uikit/people/LordParts.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/MenuEx.h"

namespace {

// How words lie on the board: on a bubble that belongs to who says them, or on a narrow plate in the middle.
struct Ground {
    const char* picture;
    /// Between the words and its edges, in pixels.
    Size margin;
};
constexpr Ground kOthers{"vista/said.png", {22, 14}};
constexpr Ground kOwn{"vista/said_own.png", {22, 14}};
constexpr Ground kNews{"vista/told.png", {22, 6}};
constexpr Color kChosen{255, 226, 170};

// In pixels: a lord's banner beside his bubble, and the bubble's distance from the board's edge.
constexpr float kFace = 116;
constexpr float kBesideFace = 124;
constexpr float kLeastBubble = 116;
constexpr float kBelowSender = 6;
/// The bubble's tip is a part of its picture.
constexpr float kTip = 15;
constexpr float kBeforeTime = 24;
/// Of the row.
constexpr float kWidestBubble = 0.77f;
constexpr float kWidestNews = 0.92f;
constexpr float kNewsSize = 24;
constexpr float kTimeSize = 17;
/// For a finger.
constexpr float kLeastLink = 60;

/// News are quieter than what lords say: small and golden, but for a place that can be tapped. They begin with where
/// they come from, and end with their time.
void frameNews(std::vector<RichElement>& words, const std::string& time, bool hasPlace) {
    // Only pieces of text are changed. With a place they shrink but keep their colours.
    for (RichElement& word : words) {
        auto* piece = std::get_if<RichPiece>(&word);
        if (piece == nullptr) continue;
        piece->size = kNewsSize;
        if (!hasPlace) piece->color = kOnBoard.caption;
    }
    // Goes in after the loop, which would otherwise give it the caption's colour when there is no
    // place.
    words.insert(words.begin(),
                 RichPiece{TranslateUI(Text::FromSystem) + " ", "Helvetica-Bold", kNewsSize, kOnBoard.value});
    words.emplace_back(RichPiece{.text = "  " + time, .size = kNewsSize, .color = kOnBoard.caption});
}

/// The same words on a light ground.
std::vector<RichElement> onPaper(std::vector<RichElement> words) {
    // A piece in any colour but these two keeps it.
    const std::pair<Color, Color> inks[] = {{kWhite, kOnPanel.value}, {kOnBoard.ofQuality(5), kOnPanel.ofQuality(5)}};
    for (RichElement& word : words) {
        auto* piece = std::get_if<RichPiece>(&word);
        if (piece == nullptr) continue;
        const auto* ink = std::ranges::find(inks, piece->color, &std::pair<Color, Color>::first);
        if (ink != std::end(inks)) piece->color = ink->second;
    }
    return words;
}

/// Who says it, on a light ground: the higher his VIP level, the nobler the colour of his name.
std::vector<RichElement> getRankedSender(const MessageInfo& message) {
    // Pairs of least VIP level and quality, highest level first, because the first match wins:
    // level 7 fails 9, meets 6 and gets quality 4. Level 0 meets none, and the name keeps the
    // colour from onPaper.
    constexpr std::pair<int, int> kQualities[] = {{9, 5}, {6, 4}, {3, 3}, {1, 2}};
    std::vector<RichElement> words = onPaper(getSender(message));
    const auto* rank = std::ranges::find_if(
        kQualities, [vip = message.getVipLeve()](int least) { return vip >= least; }, &std::pair<int, int>::first);
    // His name comes last.
    auto* name = words.empty() ? nullptr : std::get_if<RichPiece>(&words.back());
    if (name != nullptr && rank != std::end(kQualities)) name->color = kOnPanel.ofQuality(rank->second);
    return words;
}

/// As narrow as what it says.
Ref<RichText> write(std::vector<RichElement> words, float width, Align align = Align::Left) {
    // Laid out at the full width first, to learn how long the lines become; then the box shrinks
    // to that and 2 units more, but never beyond width. At a width of 300, lines of 120 get a box
    // of 122, lines of 299 one of 300.
    const auto text = RichText::create(std::move(words), {.box = {width, 0}, .align = align, .keepsWords = true});
    text->setBox({std::min(width, text->getRealLineWidth() + 2), 0});
    return text;
}

/// Heights that add up exactly, so that rows stay where they are when others come; the least one in pixels.
float wholeHeight(float height, float least) {
    return std::ceil(std::max(height, BMLayout::toUnits(least)));
}

}  // namespace

bool ChatMsgItemLayer::init(const Ref<MessageInfo>& message, float width, const Calls& calls) {
    MessageText text = getMessageText(*message);
    // Ends before menu and ground exist, so highlight may only be called on a row whose init has
    // succeeded.
    if (!Node::init() || text.speaker == MessageSpeaker::Nobody) return false;
    m_pMessage = message;
    m_bIsChat = text.isChat;
    m_pMenu = add(MenuEx::create({.priority = iTOUCH_ROW_BUTTONS}));
    // Copied, since calls is only a reference and the tap comes after init is over.
    const Callback<int64_t> located = calls.located;
    const MenuItem::Call locate{this, [located, node = text.nodeId] { located(node); }};
    if (text.speaker == MessageSpeaker::Lord) {
        // An empty call stands for a message without a place; addWords then leaves the words
        // plain.
        addSaid(std::move(text.words), width, calls, text.nodeId != 0 ? locate : MenuItem::Call{});
    } else {
        frameNews(text.words, message->getMsgTime(), text.nodeId != 0);
        addNews(std::move(text.words), width, calls.tapped, text.nodeId != 0 ? locate : MenuItem::Call{});
    }
    return true;
}

// Works from the inside out: the words are wrapped, the bubble grows to the wider of words and
// header line, and the row takes the bubble's height. Places are counted from the row's lower left
// corner.
void ChatMsgItemLayer::addSaid(std::vector<RichElement> said, float width, const Calls& calls,
                               const MenuItem::Call& locate) {
    const bool isOwn = m_pMessage->getRoleId() == getMyRoleId();
    const Ground& ground = isOwn ? kOwn : kOthers;
    const Size margin{BMLayout::toUnits(ground.margin.width), BMLayout::toUnits(ground.margin.height)};
    // The widest bubble includes margins and tip, so they come off before the text is wrapped.
    const Ref<RichText> words = write(isOwn ? std::move(said) : onPaper(std::move(said)),
                                      kWidestBubble * width - 2 * margin.width - BMLayout::toUnits(kTip));
    const Ref<RichText> sender = RichText::create(isOwn ? getSender(*m_pMessage) : getRankedSender(*m_pMessage));
    const Ref<Label> time = Label::create(m_pMessage->getMsgTime(),
                                          {.size = kTimeSize, .color = isOwn ? kOnCloth.caption : kOnPanel.caption});

    const float header = sender->getWidth() + BMLayout::toUnits(kBeforeTime) + time->getWidth();
    const float below = BMLayout::toUnits(kBelowSender);
    const float tip = BMLayout::toUnits(kTip);
    const Size bubble{std::max(words->getWidth(), header) + 2 * margin.width + tip,
                      wholeHeight(sender->getHeight() + below + words->getHeight() + 2 * margin.height, kLeastBubble)};
    setContentSize({width, bubble.height});
    const float beside = BMLayout::toUnits(kBesideFace);
    const float left = isOwn ? width - beside - bubble.width : beside;
    // The tip is on the banner's side, so only in others' bubbles does the text start behind it.
    // With margin 10, tip 5, beside 60 and a bubble 200 wide, another's text begins at 75 and the
    // time ends at 250.
    const float from = left + margin.width + (isOwn ? 0 : tip);
    addGround(ground.picture, {left, 0, bubble.width, bubble.height}, calls.tapped);

    const Ref<Sprite> arms = Sprite::create(getArms(m_pMessage->getRoleName()));
    // The banner's middle lies half the least height below the bubble's top. As that height equals
    // kFace, the banner fits even beside the lowest bubble.
    const Place place{
        .at = {isOwn ? width - beside / 2 : beside / 2, bubble.height - BMLayout::toUnits(kLeastBubble) / 2},
        .scale = BMLayout::toUnits(kFace) / arms->getHeight()};
    const auto meet = [this, met = calls.met] { met(m_pMessage->getRoleId()); };
    // His own banner is only a picture; another lord's is a button that reports the role id.
    isOwn ? void(add(arms, place)) : void(m_pMenu->add(makeButton({.normal = arms}, {this, meet}), place));
    const float line = bubble.height - margin.height - sender->getHeight() / 2;
    add(sender, {.at = {from, line}, .anchor = {0, 0.5f}});
    add(time, {.at = {from + bubble.width - 2 * margin.width - tip, line}, .anchor = {1, 0.5f}});
    // What the least height adds to a low bubble is left over below the words.
    addWords(words, {from, line - sender->getHeight() / 2 - below - words->getHeight() / 2}, locate);
}

void ChatMsgItemLayer::addNews(std::vector<RichElement> news, float width, const Tapped& tapped,
                               const MenuItem::Call& locate) {
    const Size margin{BMLayout::toUnits(kNews.margin.width), BMLayout::toUnits(kNews.margin.height)};
    const Ref<RichText> words = write(std::move(news), kWidestNews * width - 2 * margin.width, Align::Center);
    const float least = locate ? kLeastLink : 0;
    const Size plate{words->getWidth() + 2 * margin.width, wholeHeight(words->getHeight() + 2 * margin.height, least)};
    setContentSize({width, plate.height});
    addGround(kNews.picture, {(width - plate.width) / 2, 0, plate.width, plate.height}, tapped);
    addWords(words, {(width - words->getWidth()) / 2, plate.height / 2}, locate);
}

void ChatMsgItemLayer::addGround(const char* picture, const Rect& area, const Tapped& tapped) {
    // Called twice, so that each state of the button has a picture of its own.
    const auto makeLook = [=] { return NineSlice::create(picture, {area.width, area.height}); };
    const auto tap = [this, tapped] { tapped(this); };
    m_pGround = m_pMenu->add(makeButton({.normal = makeLook(), .pressed = makeLook()}, {this, tap}),
                             {.at = {area.x + area.width / 2, area.y + area.height / 2}});
}

// The place is the middle of the words' left edge, for plain text and link alike.
void ChatMsgItemLayer::addWords(const Ref<Node>& words, Point place, const MenuItem::Call& locate) {
    if (!locate) return void(add(words, {.at = place, .anchor = {0, 0.5f}}));
    // A single line is too low for a finger.
    MenuItem* link = m_pMenu->add(makeButton({.normal = words}, locate));
    // With the anchor at half height, the added height spreads evenly above and below the place.
    link->setContentSize({words->getWidth(), std::max(words->getHeight(), BMLayout::toUnits(kLeastLink))});
    link->setAnchor({0, 0.5f});
    link->setPosition(place);
}

// White stands for the picture without a tint.
void ChatMsgItemLayer::highlight(bool isChosen) {
    m_pGround->setColor(isChosen ? kChosen : kWhite);
}
