#include "buildings/QueueOffer.h"

#include "localdb/Texts.h"
#include "uikit/Screens.h"
#include "uikit/panels/PanelParts.h"

namespace {

constexpr float kCaptionSize = 26;

}  // namespace

QueueOffer* QueueOffer::show(const Options& options) {
    Node* popup = getPopupLayer();
    return popup != nullptr ? popup->add(make<QueueOffer>(options), {.z = iZ_BOX}) : nullptr;
}

bool QueueOffer::init(const Options& options) {
    if (!PanelBox::init()) return false;
    addTitle(TranslateUI(Text::SpeedUp));
    addPrice(
        {.before = TranslateUI(Text::QueueIsBusy), .amount = options.cost, .after = TranslateUI(Text::ToFinishNow)},
        0.66f, 0.6f);
    addText(TranslateUI(Text::AllBuildersAtWork), {.font = "Arial", .size = kCaptionSize, .color = kOnPanel.bad}, 0.5f);
    addText(TranslateUI(Text::PayOrAskAlliance), {.font = "Arial", .size = kCaptionSize, .color = kOnPanel.value},
            0.36f);
    addButton(TranslateUI(Text::PayForQueue), kCaptionSize, 0.3f, {this, [clear = options.clear] { clear(); }});
    addHelp(options.help);
    addCloseButton({this, &Node::removeFromParent});
    return true;
}

void QueueOffer::addHelp(const Callback<>& help) {
    const auto act = [this, help] {
        help();
        removeFromParent();
    };
    MenuItem* button = addButton(TranslateUI(Text::AskAllianceForHelp), kCaptionSize, 0.7f, {this, act});
    if (!help) ashing(button);
}
