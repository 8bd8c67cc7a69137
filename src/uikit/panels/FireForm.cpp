/*
 * Builds the form for a burning place: a scene with the state and the time left, the fire's power
 * and durability, and a card for each supply that the options offer. On a card a text box and a
 * slider set the same number, and the box is what the options' changed function receives. The
 * numbers at the top start as placeholders; tell, showPower and showDurability fill them later
 * through the members that addFire sets, so they need a finished init.
 */
#include "uikit/panels/FireForm.h"

#include <algorithm>

#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/controls/EditBox.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "model/world/Fires.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/widgets/ReverseTimeLayer.h"
#include "uikit/widgets/Sliders.h"

namespace {

/// From the upper edge of a window to the foot of its title, of its width.
constexpr float kFireTop = 0.2475f;
constexpr float kFireWidth = 0.958f;
/// Of the scene: how it will end stands at its foot.
constexpr float kFireStrip = 0.29f;

// Heights on the panel, from its top.

constexpr float kFireFacts = 0.474f;
constexpr float kFireBar = 0.435f;
constexpr float kFireCardY = 0.306f;
constexpr float kFireHowTo = 0.165f;

constexpr float kFireLeft = 0.06f;
constexpr float kFireDurabilityX = 0.54f;

/// Feeding the fire and fighting it lie apart, each on a card.
constexpr Size kFireCard{0.455f, 0.212f};
// From the panel's left edge. Two cards 0.455 wide reach from 0.0385 to 0.4935 and from 0.5065 to
// 0.9615, so they stay just clear of each other.
constexpr float kFireCardX = 0.266f;
// In pixels: what a card is for, above the tool and its number.
constexpr float kFireHeading = 34;
constexpr float kFirePictureSize = 80;
constexpr float kFireTexts = 104;
/// From the middle of the picture to its name, and to the number.
constexpr float kFireAside = 22;
constexpr float kFireSliderUp = 25;
constexpr float kFireSliderScale = 0.86f;
constexpr float kFireBoxScale = 0.78f;
constexpr ColorAlpha kFireFeeds{150, 32, 26, 255};
constexpr ColorAlpha kFireFights{30, 74, 146, 255};
/// Of a slider without anything to choose.
constexpr uint8_t kFirePale = 90;
constexpr int kFireMostDigits = 4;

}  // namespace

FireForm* FireForm::addTo(Node* panel, const FireFormOptions& options) {
    return panel->add(make<FireForm>(panel->getContentSize(), options));
}

bool FireForm::init(Size size, const FireFormOptions& options) {
    setContentSize(size);
    addFire();
    // A supply that the options leave out gets no card, and the other one then moves to the
    // middle.
    const bool areBoth = options.pots && options.extinguishers;
    if (options.pots)
        m_pPots = addCount({kFirePot, Text::FeedFire, Text::FirePots, kFireFeeds, *options.pots, options.potsAtFirst},
                           areBoth ? kFireCardX : 0.5f, options);
    if (options.extinguishers)
        m_pExtinguishers = addCount({kExtinguisher, Text::PutFireOut, Text::Extinguishers, kFireFights,
                                     *options.extinguishers, options.extinguishersAtFirst},
                                    areBoth ? 1 - kFireCardX : 0.5f, options);
    return true;
}

void FireForm::addFire() {
    // Hangs by its upper edge. The distance from the top goes by the panel's width and not its
    // height, as kFireTop is measured that way.
    Sprite* scene = add(Sprite::create("siege/blaze.png"),
                        {.at = {getWidth() / 2, getHeight() - kFireTop * getWidth()}, .anchor = {0.5f, 1}});
    scene->setScale(kFireWidth * getWidth() / scene->getWidth());
    // In the scene's own units, before its scale: the plate is a child of the scene and shrinks or
    // grows with it, along with the texts on it.
    const Size strip{scene->getWidth(), kFireStrip * scene->getHeight()};
    Node* plate = scene->add(NineSlice::create("SecondUIBG/zhanbaodiwen.png", strip),
                             {.at = {strip.width / 2, strip.height / 2}});
    // Centred at 0.34 with a width of 0.62, the state ends at 0.65 of the strip. The time's
    // caption, 0.28 wide around 0.84, begins at 0.70.
    const TextStyle state{.font = "Title", .size = 27, .box = {0.62f * strip.width, 0}};
    m_pState = plate->add(Label::create("", state), {.at = plate->at(0.34f, 0.5f)});
    const TextStyle caption{.size = 21, .color = kOnBoard.caption, .maxWidth = 0.28f * strip.width};
    plate->add(Label::create(TranslateUI(Text::FireTimeLeft), caption), {.at = plate->at(0.84f, 0.78f)});
    m_pTimeLeft = plate->add(ReverseTimeLayer::create(0, {.font = "Title", .size = 38, .color = kOnBoard.rare[2]}),
                             {.at = plate->at(0.84f, 0.34f), .anchor = {0.5f, 0.5f}});
    add(Label::create(TranslateUI(Text::HowToBurnOrSave),
                      {.size = 22, .color = kOnPanel.caption, .box = {0.88f * getWidth(), 0}}),
        {.at = at(0.5f, kFireHowTo)});
    m_pPower = uiAddValue(this, TranslateUI(Text::FirePower), "0", kFireLeft, kFireFacts);
    m_pDurability = uiAddValue(this, TranslateUI(Text::FireDurability), "0 / 0", kFireDurabilityX, kFireFacts);
    Node* groove = add(Sprite::create("SecondUIBG/jindutiaodi04.png"), {.at = at(0.5f, kFireBar), .scale = 0.95f});
    m_pBar = groove->add(ProgressBar::create("SecondUIBG/jindutiao04.png"), {.at = groove->at(0.5f, 0.5f)});
}

EditBox* FireForm::addCount(const Supply& supply, float x, const FireFormOptions& options) {
    const Size size{kFireCard.width * getWidth(), kFireCard.height * getHeight()};
    // The constants in pixels are multiplied by this; those that are fractions go with the size of
    // the card.
    const float unit = BMLayout::toUnits(1);
    Node* card = add(NineSlice::create("SecondUIIcon/danchukuangliebiao.png", size), {.at = at(x, kFireCardY)});
    const float heading = kFireHeading * unit;
    card->add(ColorLayer::create(supply.color, {0.97f * size.width, heading}),
              {.at = {0.015f * size.width, size.height - heading - 4 * unit}});
    card->add(Label::create(TranslateUI(supply.purpose), {.font = "Title", .size = 23, .maxWidth = 0.92f * size.width}),
              {.at = {size.width / 2, size.height - heading / 2 - 4 * unit}});
    // The middle of the picture. With a unit of 1, a card 220 high gives 220 - 34 - 46 = 140, so
    // the picture's top is at 180, two below the coloured strip that ends at 182.
    const float middle = size.height - heading - (6 + kFirePictureSize / 2) * unit;
    // Without a picture the texts stay where they are, as their left edge comes from kFireTexts.
    // Scaling by the longer side fits any shape into the square.
    if (const Ref<Sprite> picture = createRewardPicture({supply.prop, supply.held}))
        card->add(picture, {.at = {kFireTexts * unit / 2, middle},
                            .scale = kFirePictureSize * unit / std::max(picture->getWidth(), picture->getHeight())});
    const Point aside{0, kFireAside * unit};
    const Point left{kFireTexts * unit, middle};
    const TextStyle style{.size = 23, .color = kOnPanel.caption, .maxWidth = 0.95f * size.width - left.x};
    card->add(Label::create(TranslateUI(supply.name), style), {.at = left + aside, .anchor = {0, 0.5f}});
    const auto first = static_cast<float>(supply.atFirst);
    // Created before the box, whose function moves it. Its own function needs the box and is
    // therefore set further down.
    Slider* slider =
        card->add(makeSlider({.maximum = static_cast<float>(supply.held), .value = first}),
                  {.at = {size.width / 2, kFireSliderUp * unit}, .anchor = {0.5f, 0.5f}, .scale = kFireSliderScale});
    // With nothing held the slider is off and pale, but the box still takes a number.
    slider->setEnabled(supply.held > 0);
    slider->setPassesOpacity(true);
    if (supply.held == 0) slider->setOpacity(kFirePale);
    // More than there are can be typed: the rest is bought.
    const auto typed = [slider, changed = options.changed](EditBox* box) {
        changed(box);
        // The slider ends at what is held. With 5 held and 8 typed, changed has already got the
        // box with its 8, and the slider has no place beyond 5.
        slider->setValue(static_cast<float>(string2int(box->getText())));
    };
    // A first number of 0 leaves the box empty, so the placeholder shows and the player needn't
    // delete a 0 before typing. Four digits limit the number to 9999.
    auto* box = card->add(EditBox::create({.background = "SecondUIBG/shurukuang05.png",
                                           .text = supply.atFirst > 0 ? std::to_string(supply.atFirst) : "",
                                           .placeholder = "0",
                                           .fontSize = 32,
                                           .maxLength = kFireMostDigits,
                                           .mode = InputMode::Number,
                                           .changed = {this, typed},
                                           .ended = options.ended}),
                          {.at = left - aside, .anchor = {0, 0.5f}, .scale = kFireBoxScale});
    slider->setChanged({this, [box, changed = options.changed](Slider* moved) {
                            // What is being typed moves it, too.
                            if (EditBox::getEdited() == box) return;
                            // The cast drops the fraction, so a slider between 3 and 4 counts as
                            // 3.
                            box->setText(std::to_string(static_cast<int>(moved->getValue())));
                            changed(box);
                        }});
    card->add(Label::create("/ " + num2str(supply.held), {.size = 26, .color = kOnPanel.value}),
              {.at = {box->getBoundingBox().right() + 8 * unit, left.y - aside.y}, .anchor = {0, 0.5f}});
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
    // Divides as floats, since 30 / 40 in whole numbers would be 0 instead of 75 percent. A most
    // of 0 shows an empty bar rather than dividing by it.
    m_pBar->setPercent(most > 0 ? 100 * static_cast<float>(left) / static_cast<float>(most) : 0);
}
