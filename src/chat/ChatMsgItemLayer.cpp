#include "chat/ChatMsgItemLayer.h"

#include <algorithm>

#include "base/SceneTable.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/LordParts.h"
#include "uikit/panels/MessageText.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/MenuEx.h"

namespace {

constexpr const char* kRowPicture = "SecondUIBG/wenzididi.png";
/// What the player himself has said, on the other side.
constexpr const char* kOwnPicture = "chat/own.png";
constexpr uint8_t kRestingRow = 100;
constexpr uint8_t kChosenRow = 220;
/// Of the row.
constexpr float kRowLeft = 0.025f;
constexpr float kOwnLeft = 0.14f;
constexpr float kOthersRight = 0.93f;
/// A lord's banner stands before his words.
constexpr float kFace = 0.057f;
constexpr float kBehindFace = 0.11f;
constexpr float kFaceSize = 60;
constexpr float kAroundText = 5;
constexpr float kNewsSize = 22;
/// Only lords speak in a frame.
constexpr uint8_t kRestingNews = 0;
/// In the pixels of pictures.
constexpr float kLeastLink = 60;

/// News are quieter than what lords say: small and pale, but for a place that can be tapped. They begin with where they
/// come from, and end with their time.
void frameNews(std::vector<RichElement>& words, const std::string& time, bool hasPlace) {
    for (RichElement& word : words) {
        auto* piece = std::get_if<RichPiece>(&word);
        if (piece == nullptr) continue;
        piece->size = kNewsSize;
        if (!hasPlace) piece->color = kAway;
    }
    words.insert(words.begin(), RichPiece{TranslateUI(Text::FromSystem) + " ", "Helvetica-Bold", kNewsSize, kAway});
    words.emplace_back(RichPiece{.text = "  " + time, .size = kNewsSize, .color = kAway});
}

}  // namespace

bool ChatMsgItemLayer::init(const Ref<MessageInfo>& message, float width, const Calls& calls) {
    MessageText text = getMessageText(*message);
    const Ref<SpriteFrame> picture = pictures().find(kRowPicture);
    if (!Node::init() || text.speaker == MessageSpeaker::Nobody || picture == nullptr) return false;
    m_pMessage = message;
    m_bIsChat = text.isChat;
    m_bIsNews = text.speaker == MessageSpeaker::System;
    const bool isLord = text.speaker == MessageSpeaker::Lord;
    // The header takes the upper half of the picture, which grows with the text. News have none.
    const float half = isLord ? picture->getSize().height / 2 : 0;
    if (!isLord) frameNews(text.words, message->getMsgTime(), text.nodeId != 0);
    const bool isOwn = isLord && message->getRoleId() == getMyRoleId();
    const float from = isOwn ? kOwnLeft * width : 0;
    const float to = isLord && !isOwn ? kOthersRight * width : width;
    const float left = from + (isLord && !isOwn ? kBehindFace : kRowLeft) * width;
    const Ref<RichText> words =
        RichText::create(std::move(text.words), {.box = {to - left - kRowLeft * width, 0}, .keepsWords = true});
    const float below = words->getHeight();
    setContentSize(
        {width, std::max(isLord ? 2 * half : BMLayout::toUnits(kLeastLink), half + below + 2 * kAroundText)});
    m_pMenu = add(MenuEx::create({.priority = iTOUCH_ROW_BUTTONS}));
    addBackground(isOwn ? kOwnPicture : kRowPicture, from, to, calls.tapped);
    if (isLord) addHeader(RichText::create(getSender(*message)), {left, getHeight() - half / 2});
    if (isLord && !isOwn) {
        const Ref<Sprite> arms = Sprite::create(getArms(message->getRoleName()));
        add(arms,
            {.at = {kFace * width, getHeight() - half}, .scale = BMLayout::toUnits(kFaceSize) / arms->getHeight()});
    }
    const Point body{left, getHeight() - half - kAroundText - below / 2};
    if (text.nodeId == 0) {
        add(words, {.at = body, .anchor = {0, 0.5f}});
    } else {
        addLink(words, body, {this, [located = calls.located, node = text.nodeId] { located(node); }});
    }
    return true;
}

void ChatMsgItemLayer::addBackground(const char* picture, float from, float to,
                                     const Callback<ChatMsgItemLayer*>& tapped) {
    const auto makeLook = [=, height = getHeight()] { return NineSlice::create(picture, {to - from, height}); };
    const auto tap = [this, tapped] { tapped(this); };
    m_pBackground = m_pMenu->add(makeButton({.normal = makeLook(), .pressed = makeLook()}, {this, tap}),
                                 {.at = {(from + to) / 2, getHeight() / 2}});
    highlight(false);
}

void ChatMsgItemLayer::addHeader(const Ref<Node>& speaker, Point place) {
    add(speaker, {.at = place, .anchor = {0, 0.5f}});
    add(Label::create(m_pMessage->getMsgTime(), {.size = 22, .color = kOnBoard.caption}),
        {.at = place + Point{speaker->getWidth() + 2 * kAroundText, 0}, .anchor = {0, 0.5f}});
}

void ChatMsgItemLayer::addLink(const Ref<Node>& words, Point at, const MenuItem::Call& locate) {
    // A single line is too low for a finger.
    MenuItem* link = m_pMenu->add(makeButton({.normal = words}, locate));
    link->setContentSize({words->getWidth(), std::max(words->getHeight(), BMLayout::toUnits(kLeastLink))});
    link->setAnchor({0, 0.5f});
    link->setPosition(at);
}

void ChatMsgItemLayer::highlight(bool isChosen) {
    m_pBackground->setOpacity(isChosen ? kChosenRow : m_bIsNews ? kRestingNews : kRestingRow);
}
