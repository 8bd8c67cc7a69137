#include "chat/ChatMsgItemLayer.h"

#include <algorithm>

#include "base/SceneTable.h"
#include "engine/render/Pictures.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/TextConfig.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/MessageText.h"
#include "uikit/panels/Reading.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/MenuEx.h"

namespace {

constexpr const char* kRowPicture = "SecondUIBG/wenzididi.png";
constexpr uint8_t kRestingRow = 100;
constexpr uint8_t kChosenRow = 220;
/// Of the row.
constexpr float kRowLeft = 0.025f;
constexpr float kRowTextWidth = 0.95f;
constexpr float kAroundText = 5;
/// In the pixels of pictures.
constexpr float kLeastLink = 50;

Ref<RichText> makeHeader(const MessageInfo& message, MessageSpeaker speaker) {
    if (speaker == MessageSpeaker::Lord) return RichText::create(getSender(message));
    return RichText::create({RichPiece{TranslateUI(1), "Helvetica-Bold", 28, kOnBoard.bad}});
}

}  // namespace

bool ChatMsgItemLayer::init(const Ref<MessageInfo>& message, float width, const Calls& calls) {
    MessageText text = getMessageText(*message);
    const Ref<SpriteFrame> picture = pictures().find(kRowPicture);
    if (!Node::init() || text.speaker == MessageSpeaker::Nobody || picture == nullptr) return false;
    m_pMessage = message;
    m_bIsChat = text.isChat;
    // The header takes the upper half of the picture, which grows with the text.
    const float half = picture->getSize().height / 2;
    const Ref<RichText> words =
        RichText::create(std::move(text.words), {.box = {kRowTextWidth * width, 0}, .keepsWords = true});
    setContentSize({width, std::max(2 * half, half + words->getHeight() + 2 * kAroundText)});
    followReading(this);

    const auto makeLook = [size = getContentSize()] { return NineSlice::create(kRowPicture, size); };
    auto* menu = add(MenuEx::create({.priority = iTOUCH_ROW_BUTTONS}));
    const auto tap = [this, tapped = calls.tapped] { tapped(this); };
    m_pBackground =
        menu->add(makeButton({.normal = makeLook(), .pressed = makeLook()}, {this, tap}), {.at = at(0.5f, 0.5f)});
    highlight(false);

    const Point header{kRowLeft * width, getHeight() - half / 2};
    const Node* speaker = add(makeHeader(*message, text.speaker), {.at = header, .anchor = {0, 0.5f}});
    add(Label::create(message->getMsgTime(), {.color = kOnBoard.caption}),
        {.at = {header.x + speaker->getWidth() + 2 * kAroundText, header.y}, .anchor = {0, 0.5f}});

    const Point body{header.x, getHeight() - half - kAroundText - words->getHeight() / 2};
    if (text.nodeId == 0) {
        add(words, {.at = body, .anchor = {0, 0.5f}});
        return true;
    }
    const auto locate = [located = calls.located, node = text.nodeId] { located(node); };
    MenuItem* link = menu->add(makeButton({.normal = words}, {this, locate}));
    // A single line is too low for a finger.
    link->setContentSize({words->getWidth(), std::max(words->getHeight(), BMLayout::toUnits(kLeastLink))});
    link->setAnchor({0, 0.5f});
    link->setPosition(body);
    return true;
}

void ChatMsgItemLayer::highlight(bool isChosen) {
    m_pBackground->setOpacity(isChosen ? kChosenRow : kRestingRow);
}
