#include "buildings/QueueOffer.h"

#include <utility>

#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/Screens.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/PriceButton.h"
#include "uikit/panels/QueueLine.h"
#include "uikit/panels/WindowMedal.h"

namespace {

constexpr float kCaptionSize = 26;
constexpr float kLeft = 0.08f;
constexpr float kLineScale = 1.2f;
/// Each button has above it what it is for.
constexpr float kPayX = 0.28f;
constexpr float kHelpX = 0.72f;
constexpr float kReasonRow = 0.4f;

}  // namespace

QueueOffer* QueueOffer::show(const Options& options) {
    Node* popup = getPopupLayer();
    return popup != nullptr ? popup->add(make<QueueOffer>(options), {.z = iZ_BOX}) : nullptr;
}

bool QueueOffer::init(const Options& options) {
    if (!PanelBox::init()) return false;
    addTitle(TranslateUI(Text::SpeedUp));
    uiAddMedal(getPanel(), Sprite::create("emblem/hammer.png"));
    getPanel()
        ->add(QueueLine::create(QueueLine::Kind::Build, kOnPanel, kOnPanel.value),
              {.at = getPanel()->at(kLeft, 0.645f), .scale = kLineScale})
        ->setMaxWidth((1 - 2 * kLeft) / kLineScale * getPanel()->getWidth());
    const TextStyle style{
        .font = "Arial", .size = 24, .color = kOnPanel.value, .box = {0.41f * getPanel()->getWidth(), 0}};
    const Text help = options.help ? Text::PayOrAskAlliance : Text::HelpNeedsLongRest;
    for (const auto& [text, x] : {std::pair{Text::QueueIsBusy, kPayX}, {help, kHelpX}}) {
        getPanel()->add(Label::create(TranslateUI(text), style), {.at = getPanel()->at(x, kReasonRow)});
    }
    MenuItem* pay =
        addButton(TranslateUI(Text::PayForQueue), kCaptionSize, kPayX, {this, [clear = options.clear] { clear(); }});
    setRank(pay, ButtonRank::Main, ButtonSize::LL);
    setPricedCaption(pay, TranslateUI(Text::PayForQueue), RsType::Diamond, options.cost,
                     getMyRole()->getMoney() >= options.cost);
    addHelp(options.help);
    addCloseButton({this, &Node::removeFromParent});
    return true;
}

void QueueOffer::addHelp(const Callback<>& help) {
    const auto act = [this, help] {
        help();
        removeFromParent();
    };
    MenuItem* button = addButton(TranslateUI(Text::AskAllianceForHelp), kCaptionSize, kHelpX, {this, act});
    setRank(button, ButtonRank::Act, ButtonSize::LL);
    setCaption(button, TranslateUI(Text::AskAllianceForHelp))->setPosition(button->at(0.5f, 0.5f));
    if (!help) ashing(button);
}
