#include "chat/ChatBarLayer.h"

#include <algorithm>
#include <utility>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"
#include "localdb/Texts.h"
#include "model/social/MessageSequenceMgr.h"
#include "net/Notices.h"
#include "session/results/BattleNews.h"
#include "uikit/TextLook.h"
#include "uikit/panels/MessageText.h"

namespace {

constexpr float kLineTextSize = 25;
/// Of the strip that it lies on.
constexpr float kLineWidth = 0.85f;
/// A line that fits in such letters stands still, to be read.
constexpr float kSmallest = 0.75f;
/// Units a second.
constexpr float kLineSpeed = 50;
constexpr float kLineRest = 1.5f;

}  // namespace

bool ChatBarLayer::init() {
    const Ref<Sprite> strip = Sprite::create("mainBg/zjmdituxia02.png");
    if (strip == nullptr || !Layer::init()) return false;
    setPlacedByAnchor(true);
    setContentSize({kLineWidth * strip->getWidth(), strip->getHeight()});
    setClipping(true);
    return true;
}

void ChatBarLayer::onEnter() {
    Layer::onEnter();
    // Others may speak of a battle that he hasn't seen yet.
    const auto refresh = [this] { happenAfterBattle(Callback<>{this, &ChatBarLayer::refreshChatMessage}); };
    observe(this, "event_message_taken", refresh);
    refresh();
}

void ChatBarLayer::refreshChatMessage() {
    const Ref<MessageInfo>& message = MessageSequenceMgr::sharedInstance().getCurrentMsgInfo();
    std::vector<RichElement> words;
    if (message != nullptr) words = getMessageLine(*message, kLineTextSize);
    // What has nothing to say leaves the last line.
    if (words.empty() && !getChildren().empty()) return;
    removeAll();
    if (words.empty()) {
        add(Label::create(TranslateUI(Text::Chat), {.size = 24, .color = kOnBoard.caption}),
            {.at = at(0, 0.5f), .anchor = {0, 0.5f}});
        return;
    }
    Node* line = add(RichText::create(std::move(words)), {.at = at(0, 0.5f), .anchor = {0, 0.5f}});
    const float width = line->getWidth();
    if (getWidth() >= kSmallest * width) return line->setScale(std::min(1.0f, getWidth() / width));
    line->setDecoration(true);
    line->run(forever(sequence(moveBy(width / kLineSpeed, {-width, 0}), placeAt(at(0, 0.5f)), delay(kLineRest))));
}
