#include "uikit/boxes/MessageAlertLayer.h"

#include <algorithm>

#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/LordParts.h"
#include "uikit/panels/WindowMedal.h"

namespace {

constexpr float kAlertCaptionSize = 24;
// Who asks, of the panel.
constexpr size_t kMostLords = 3;
constexpr float kLordY = 0.475f;
constexpr float kLordStep = 0.28f;
constexpr float kBanner = 112;

}  // namespace

bool MessageAlertLayer::init(const AlertOptions& options) {
    if (!PanelBox::init()) return false;
    m_oClosed = options.closed;
    const auto answer = [answered = options.answered](bool agrees) { return [=] { answered(agrees); }; };
    addTitle();
    uiAddMedal(getPanel(), Sprite::create(options.emblem));
    addButton(options.agree, kAlertCaptionSize, 0.3f, {this, answer(true)}, ButtonRank::Main);
    addButton(options.refuse, kAlertCaptionSize, 0.7f, {this, answer(false)}, ButtonRank::Quiet);
    addCloseButton({this, &MessageAlertLayer::callClose});
    addText(options.text, {.font = "Arial", .size = 28, .color = kOnPanel.value}, options.lords.empty() ? 0.5f : 0.7f);
    addLords(options.lords);
    return true;
}

void MessageAlertLayer::addLords(const std::vector<std::string>& names) {
    const size_t shown = std::min(names.size(), kMostLords);
    for (size_t i = 0; i < shown; ++i) {
        const float fromMiddle = static_cast<float>(i) - static_cast<float>(shown - 1) / 2;
        const Point place = getPanel()->at(0.5f + kLordStep * fromMiddle, kLordY);
        Node* lord = getPanel()->add(Node::create(), {.at = place, .anchor = {0.5f, 0.5f}});
        lord->setContentSize({kLordStep * getPanel()->getWidth(), BMLayout::toUnits(kBanner)});
        if (const Ref<Sprite> banner = Sprite::create(getArms(names[i])))
            lord->add(banner, {.at = lord->at(0.5f, 0.5f), .scale = lord->getHeight() / banner->getHeight()});
        lord->add(
            Label::create(names[i],
                          {.font = "Title", .size = 28, .color = kOnPanel.value, .maxWidth = 0.9f * lord->getWidth()}),
            {.at = lord->at(0.5f, -0.14f)});
    }
}

void MessageAlertLayer::callClose() {
    Node* around = getParent() != nullptr ? getParent()->getParent() : nullptr;
    removeFromParent();
    if (around != nullptr) around->setTouchEnabled(true);
    m_oClosed();
}
