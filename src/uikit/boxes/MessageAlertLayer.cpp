#include "uikit/boxes/MessageAlertLayer.h"

#include <algorithm>

#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/WindowMedal.h"
#include "uikit/people/LordParts.h"

namespace {

constexpr float kAlertCaptionSize = 24;
// Who asks, of the panel.
constexpr size_t kMostLords = 3;
constexpr float kLordName = 0.46f;
constexpr float kLordStep = 0.3f;
// In the pixels of pictures: how tall they are, and how much of that the panel hides.
constexpr float kFigure = 330;
/// Of one who asks alone.
constexpr float kLargeFigure = 450;
constexpr float kHidden = 34;

}  // namespace

bool MessageAlertLayer::init(const AlertOptions& options) {
    if (!PanelBox::init()) return false;
    m_oClosed = options.closed;
    const auto answer = [answered = options.answered](bool agrees) { return [=] { answered(agrees); }; };
    addTitle(TranslateUI(Text::Requests));
    if (options.lords.empty()) uiStandOnBox(getPanel(), Sprite::create(options.emblem));
    addButton(options.agree, kAlertCaptionSize, 0.3f, {this, answer(true)}, ButtonRank::Main);
    addButton(options.refuse, kAlertCaptionSize, 0.7f, {this, answer(false)}, ButtonRank::Quiet);
    addCloseButton({this, &MessageAlertLayer::callClose});
    addText(options.text, {.font = "Arial", .size = 28, .color = kOnBoard.value}, options.lords.empty() ? 0.5f : 0.7f);
    addLords(options.lords);
    return true;
}

void MessageAlertLayer::addLords(const std::vector<std::string>& names) {
    const size_t shown = std::min(names.size(), kMostLords);
    const bool isAlone = shown == 1;
    for (size_t i = 0; i < shown; ++i) {
        const float fromMiddle = static_cast<float>(i) - static_cast<float>(shown - 1) / 2;
        const float x = 0.5f + kLordStep * fromMiddle;
        getPanel()->add(Sprite::create(getFigure(names[i])),
                        {.at = getPanel()->at(x, 1) - Point{0, BMLayout::toUnits(kHidden)},
                         .z = -1,
                         .anchor = {0.5f, 0},
                         .height = BMLayout::toUnits(isAlone ? kLargeFigure : kFigure)});
        getPanel()->add(
            Label::create(names[i], {.font = "Title",
                                     .size = isAlone ? 56.0f : 38.0f,
                                     .color = kOnBoard.value,
                                     .maxWidth = (isAlone ? 0.9f : 0.94f * kLordStep) * getPanel()->getWidth()}),
            {.at = getPanel()->at(x, kLordName)});
    }
}

void MessageAlertLayer::callClose() {
    Node* around = getParent() != nullptr ? getParent()->getParent() : nullptr;
    removeFromParent();
    if (around != nullptr) around->setTouchEnabled(true);
    m_oClosed();
}
