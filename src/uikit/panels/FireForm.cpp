#include "uikit/panels/FireForm.h"

#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/controls/EditBox.h"
#include "engine/visuals/NineSlice.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "model/world/Fires.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/ReverseTimeLayer.h"
#include "uikit/widgets/Sliders.h"

namespace {

// Heights on the panel, from its top.

constexpr float kFireHowTo = 0.46f;
constexpr float kFireFacts = 0.407f;
constexpr float kFireBar = 0.37f;
constexpr float kFirePotsY = 0.296f;
constexpr float kFireExtinguishersY = 0.192f;
constexpr float kFireAloneY = 0.25f;
constexpr Size kFirePlate{0.89f, 0.101f};
/// From the middle of a tool to its name, and to what there is of it.
constexpr float kFireAside = 0.0245f;

constexpr float kFireLeft = 0.13f;
constexpr float kFireDurabilityX = 0.48f;
constexpr float kFireBox = 0.655f;
constexpr float kFirePicture = 0.125f;
constexpr float kFireTexts = 0.19f;
/// Its knob stays beside the picture.
constexpr float kFireSlider = 0.215f;
constexpr float kFireSliderScale = 0.9f;
constexpr float kFireBoxScale = 0.85f;
/// Of a slider without anything to choose.
constexpr uint8_t kFirePale = 90;
/// In pixels.
constexpr float kFirePictureSize = 64;

constexpr int kFireMostDigits = 4;

}  // namespace

FireForm* FireForm::addTo(Node* panel, const FireFormOptions& options) {
    return panel->add(make<FireForm>(panel->getContentSize(), options));
}

bool FireForm::init(Size size, const FireFormOptions& options) {
    setContentSize(size);
    addFire();
    const bool areBoth = options.pots && options.extinguishers;
    if (options.pots)
        m_pPots = addCount({kFirePot, Text::FirePots, *options.pots, options.potsAtFirst},
                           areBoth ? kFirePotsY : kFireAloneY, options);
    if (options.extinguishers)
        m_pExtinguishers =
            addCount({kExtinguisher, Text::Extinguishers, *options.extinguishers, options.extinguishersAtFirst},
                     areBoth ? kFireExtinguishersY : kFireAloneY, options);
    return true;
}

void FireForm::addFire() {
    Node* plate = Vista::addToWindow(this, "vista/card_siege.png")->getPlate();
    const float width = 0.94f * plate->getWidth();
    m_pState =
        plate->add(Label::create("", {.font = "Title", .size = 32, .box = {width, 0}}), {.at = plate->at(0.5f, 0.7f)});
    const Label* time = uiAddValue(plate, TranslateUI(Text::FireTimeLeft), "", 0.03f, 0.2f, kOnBoard, 0.5f);
    m_pTimeLeft = plate->add(ReverseTimeLayer::create(0, {.font = "Title", .size = 36, .color = kOnBoard.rare[2]}),
                             {.at = time->getPosition(), .anchor = {0, 0.5f}});
    add(Label::create(TranslateUI(Text::HowToBurnOrSave),
                      {.size = 23, .color = kOnPanel.caption, .box = {0.84f * getWidth(), 0}}),
        {.at = at(0.5f, kFireHowTo)});
    m_pPower = uiAddValue(this, TranslateUI(Text::FirePower), "0", kFireLeft, kFireFacts);
    m_pDurability = uiAddValue(this, TranslateUI(Text::FireDurability), "0 / 0", kFireDurabilityX, kFireFacts);
    Node* groove = add(Sprite::create("SecondUIBG/jindutiaodi04.png"), {.at = at(0.5f, kFireBar), .scale = 0.95f});
    m_pBar = groove->add(ProgressBar::create("SecondUIBG/jindutiao04.png"), {.at = groove->at(0.5f, 0.5f)});
}

EditBox* FireForm::addCount(const Supply& supply, float height, const FireFormOptions& options) {
    // Feeding the fire and fighting it lie apart.
    add(NineSlice::create("SecondUIIcon/danchukuangliebiao.png",
                          {kFirePlate.width * getWidth(), kFirePlate.height * getHeight()}),
        {.at = at(0.5f, height)});
    if (const Ref<Sprite> picture = createRewardPicture({supply.prop, supply.held}))
        add(picture,
            {.at = at(kFirePicture, height), .scale = BMLayout::toUnits(kFirePictureSize) / picture->getHeight()});
    uiAddCaption(this, TranslateUI(supply.name), kFireTexts, height + kFireAside)
        ->setMaxWidth((kFireBox - kFireTexts) * getWidth());
    const auto first = static_cast<float>(supply.atFirst);
    Slider* slider = add(makeSlider({.maximum = static_cast<float>(supply.held), .value = first}),
                         {.at = at(kFireSlider, height - kFireAside), .anchor = {0, 0.5f}, .scale = kFireSliderScale});
    slider->setEnabled(supply.held > 0);
    slider->setPassesOpacity(true);
    if (supply.held == 0) slider->setOpacity(kFirePale);
    // More than there are can be typed: the rest is bought.
    const auto typed = [slider, changed = options.changed](EditBox* box) {
        changed(box);
        slider->setValue(static_cast<float>(string2int(box->getText())));
    };
    auto* box = add(EditBox::create({.background = "SecondUIBG/shurukuang05.png",
                                     .text = supply.atFirst > 0 ? std::to_string(supply.atFirst) : "",
                                     .placeholder = "0",
                                     .fontSize = 32,
                                     .maxLength = kFireMostDigits,
                                     .mode = InputMode::Number,
                                     .changed = {this, typed},
                                     .ended = options.ended}),
                    {.at = at(kFireBox, height), .anchor = {0, 0.5f}, .scale = kFireBoxScale});
    slider->setChanged({this, [box, changed = options.changed](Slider* moved) {
                            // What is being typed moves it, too.
                            if (EditBox::getEdited() == box) return;
                            box->setText(std::to_string(static_cast<int>(moved->getValue())));
                            changed(box);
                        }});
    uiAddPlainText(this, "/ " + num2str(supply.held), box->getBoundingBox().right() / getWidth() + 0.015f, height);
    return box;
}

void FireForm::tell(std::string_view state, Color color) const {
    m_pState->setText(state);
    m_pState->setColor(color);
}

void FireForm::showPower(int power) const {
    m_pPower->setText(std::to_string(power));
}

void FireForm::showDurability(int left, int most) const {
    m_pDurability->setText(formatStr("%d / %d", left, most));
    m_pBar->setPercent(most > 0 ? 100 * static_cast<float>(left) / static_cast<float>(most) : 0);
}
