/*
 * Builds the box that is offered while the builders are busy: a scene with the resting crew, a
 * button with the price and, if a help callback is given, a second button beside it. The box
 * clears nothing itself but passes taps on to the callbacks. A tap on help closes it, while a tap
 * on the price leaves it open, so whoever gives the clear callback also has to close the box.
 */
#include "buildings/QueueOffer.h"

#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/Screens.h"
#include "uikit/panels/WindowMedal.h"
#include "uikit/prizes/CrewSign.h"
#include "uikit/prizes/PriceButton.h"

namespace {

constexpr float kCaptionSize = 26;
constexpr float kButtons = 0.125f;
constexpr float kSceneTop = 0.829f;
constexpr float kSceneWidth = 0.953f;
// Of the scene, where a pale band holds their strength.
constexpr float kCrewY = 0.19f;
constexpr float kRestLeft = 0.05f;

}  // namespace

QueueOffer* QueueOffer::show(const Options& options) {
    // Null without a popup layer, so callers have to allow for a missing box.
    Node* popup = getPopupLayer();
    return popup != nullptr ? popup->add(make<QueueOffer>(options), {.z = iZ_BOX}) : nullptr;
}

bool QueueOffer::init(const Options& options) {
    if (!PanelBox::init()) return false;
    addTitle(TranslateUI(Text::BuildersRest));
    uiStandOnBox(getPanel(), Sprite::create("emblem/hammer.png"));
    addRest();
    // The price button stands in the middle when alone. With help both shrink to LL and stand at
    // 0.28 and 0.72, equally far from the middle.
    const float x = options.help ? 0.72f : 0.5f;
    MenuItem* pay =
        addButton(TranslateUI(Text::PayForQueue), kCaptionSize, x, {this, [clear = options.clear] { clear(); }});
    setRank(pay, ButtonRank::Main, options.help ? ButtonSize::LL : ButtonSize::LLL);
    setPricedCaption(pay, TranslateUI(Text::PayForQueue), RsType::Diamond, options.cost,
                     getMyRole()->getMoney() >= options.cost);
    pay->setPosition(getPanel()->at(x, kButtons));
    if (options.help) addHelp(options.help);
    addCloseButton({this, &Node::removeFromParent});
    return true;
}

void QueueOffer::addRest() {
    const Ref<Sprite> scene = Sprite::create("raise/rest.png");
    // The crew sign and its words hang on the scene, so without the picture all three are left
    // out.
    if (scene == nullptr) return;
    getPanel()->add(scene, {.at = getPanel()->at(0.5f, kSceneTop),
                            .anchor = {0.5f, 1},
                            .scale = kSceneWidth * getPanel()->getWidth() / scene->getWidth()});
    // In the scene's own units, because the sign is its child and is scaled with it. Margins of
    // 0.05 on both sides leave 0.9 of the width.
    const float width = (1 - 2 * kRestLeft) * scene->getWidth();
    scene->add(CrewSign::create(QueueKind::Build, width), {.at = scene->at(kRestLeft, kCrewY)})
        ->say(TranslateUI(Text::BuildersYawn));
}

void QueueOffer::addHelp(const Callback<>& help) {
    const auto act = [this, help] {
        // Before the removal, which may free the box and this closure with it.
        help();
        removeFromParent();
    };
    MenuItem* button = addButton("", kCaptionSize, 0.28f, {this, act});
    button->setPosition(getPanel()->at(0.28f, kButtons));
    setRank(button, ButtonRank::Act, ButtonSize::LL);
    setCaption(button, TranslateUI(Text::AskAllianceForHelp));
}
