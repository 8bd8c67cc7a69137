#include "buildings/QueueOffer.h"

#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/Screens.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/PriceButton.h"
#include "uikit/panels/QueueLine.h"

namespace {

constexpr float kCaptionSize = 26;
constexpr float kLeft = 0.08f;

}  // namespace

QueueOffer* QueueOffer::show(const Options& options) {
    Node* popup = getPopupLayer();
    return popup != nullptr ? popup->add(make<QueueOffer>(options), {.z = iZ_BOX}) : nullptr;
}

bool QueueOffer::init(const Options& options) {
    if (!PanelBox::init()) return false;
    addTitle(TranslateUI(Text::SpeedUp));
    getPanel()
        ->add(QueueLine::create(QueueLine::Kind::Build, kOnPanel, kOnPanel.value), {.at = getPanel()->at(kLeft, 0.67f)})
        ->setMaxWidth(0.85f * getPanel()->getWidth());
    const TextStyle style{.font = "Arial",
                          .size = 24,
                          .color = kOnPanel.value,
                          .box = {(1 - 2 * kLeft) * getPanel()->getWidth(), 0},
                          .align = Align::Left};
    getPanel()->add(Label::create(TranslateUI(options.help ? Text::PayOrAskAlliance : Text::HelpNeedsLongRest), style),
                    {.at = getPanel()->at(kLeft, 0.5f), .anchor = {0, 0.5f}});
    uiAddCaption(getPanel(), TranslateUI(Text::QueueIsBusy), kLeft, 0.335f);
    MenuItem* pay =
        addButton(TranslateUI(Text::PayForQueue), kCaptionSize, 0.3f, {this, [clear = options.clear] { clear(); }});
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
    MenuItem* button = addButton(TranslateUI(Text::AskAllianceForHelp), kCaptionSize, 0.7f, {this, act});
    setRank(button, ButtonRank::Act, ButtonSize::LL);
    setCaption(button, TranslateUI(Text::AskAllianceForHelp))->setPosition(button->at(0.5f, 0.5f));
    if (!help) ashing(button);
}
