#include "buildings/QueueOffer.h"

#include "localdb/Texts.h"
#include "uikit/Screens.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/QueueLine.h"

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
    getPanel()
        ->add(QueueLine::create(QueueLine::Kind::Build, kOnPanel, kOnPanel.value), {.at = getPanel()->at(0.08f, 0.68f)})
        ->setMaxWidth(0.85f * getPanel()->getWidth());
    addPrice({.before = TranslateUI(Text::QueueIsBusy), .amount = options.cost}, 0.53f, 0.47f);
    addText(TranslateUI(options.help ? Text::PayOrAskAlliance : Text::HelpNeedsLongRest),
            {.font = "Arial", .size = 24, .color = kOnPanel.value}, 0.36f);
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
