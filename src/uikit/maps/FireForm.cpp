/*
 * Builds the part of a window where the player follows a fire and sets how many pots or
 * extinguishers he uses. Each kind gets a card whose box and slider follow each other; when both
 * kinds are there, the cards share one place and two tiles switch between them. Changes run
 * through m_oChanged, which tells the owner and then updates the people and flames of the
 * BurningCity. Power, durability and new proposals are fed in later through the public methods.
 */
#include "uikit/maps/FireForm.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/controls/EditBox.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/world/Fires.h"
#include "uikit/BMLayout.h"
#include "uikit/maps/BurningCity.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/GroovedBar.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/Choice.h"
#include "uikit/widgets/RadioMenu.h"
#include "uikit/widgets/ReverseTimeLayer.h"
#include "uikit/widgets/Sliders.h"

namespace {

constexpr float kFireWidth = 0.958f;
/// How it will end, and when.
constexpr float kFireState = 0.15f;

// In widths of the panel from its upper edge down, so that windows of all heights show the same.

constexpr float kFireFacts = 0.447f;
constexpr float kFireBar = 0.493f;
/// First he chooses whether to feed the fire or to fight it.
constexpr float kFireChoiceY = 0.615f;
constexpr float kFireCardY = 0.817f;
/// There is nothing to choose for him.
constexpr float kFireCardAlone = 0.685f;
constexpr float kFireHowTo = 0.91f;

constexpr float kFireLeft = 0.06f;
constexpr float kFireDurabilityX = 0.53f;
/// Right below its number.
constexpr float kFireBarWidth = 0.41f;

constexpr Size kFireTile{0.455f, 0.16f};
constexpr float kFireTileX = 0.266f;
constexpr Size kFireCard{0.92f, 0.2f};
// Of the card: what he throws, how much of it, and a slider below.
constexpr float kFireNameX = 0.045f;
constexpr float kFireNumberX = 0.5f;
constexpr float kFireNumberY = 0.72f;
constexpr float kFireSliderY = 0.27f;
constexpr float kFireSliderScale = 1.6f;
constexpr int kFireFew = 10;
constexpr int kFireMostDigits = 4;

}  // namespace

// The form gets its city only after init(), so the first showPeople() has to follow here; an
// earlier call finds m_pCity null and does nothing.
FireForm* FireForm::addTo(Node* panel, const FireFormOptions& options) {
    BurningCity* city = BurningCity::addTo(panel, options.place, options.city);
    FireForm* form = panel->add(make<FireForm>(panel->getContentSize(), options));
    form->m_pCity = city;
    form->showPeople();
    return form;
}

void FireForm::showPeople() const {
    // A kind that isn't offered has no box and counts as 0.
    const auto count = [](const EditBox* box) { return box != nullptr ? string2int(box->getText()) : 0; };
    if (m_pCity != nullptr) m_pCity->show(count(getExtinguishers()), count(getPots()), m_bIsBurning);
}

bool FireForm::init(Size size, const FireFormOptions& options) {
    setContentSize(size);
    addFire();
    // The owner's callback is copied, since the options may be gone by the time a box changes. It
    // hears of the change before the city does.
    m_oChanged = {this, [this, changed = options.changed](EditBox* box) {
                      changed(box);
                      showPeople();
                  }};
    const bool areBoth = options.pots && options.extinguishers;
    const float cardY = areBoth ? kFireCardY : kFireCardAlone;
    const auto add = [&](int prop, Text name, int held, int proposed, bool isUsed) {
        // Where both kinds are there, only the preferred one starts with its number. With 20 pots
        // proposed and saves set, the pots start at 0, but the 20 are kept for use().
        return addCount({prop, name, held, proposed, isUsed ? proposed : 0}, cardY, options);
    };
    if (options.pots)
        m_oPots = add(kFirePot, Text::FirePots, *options.pots, options.potsAtFirst, !areBoth || !options.saves);
    if (options.extinguishers)
        m_oExtinguishers = add(kExtinguisher, Text::Extinguishers, *options.extinguishers, options.extinguishersAtFirst,
                               !areBoth || options.saves);
    if (areBoth) {
        addChoice(options.saves);
    } else {
        // Node:: is needed because the lambda add hides the method here.
        Node::add(Label::create(TranslateUI(Text::HowToBurnOrSave),
                                {.size = 24, .color = kOnPanel.caption, .box = {0.88f * getWidth(), 0}}),
                  {.at = at(0.5f, fromTop(kFireHowTo))});
    }
    return true;
}

void FireForm::addChoice(bool saves) {
    auto* menu = add(RadioMenu::create());
    const Size size{kFireTile.width * getWidth(), kFireTile.height * getWidth()};
    const auto addTile = [&](const char* picture, Text purpose, float x, const Count& chosen, const Count& other) {
        // The references are to members of the form, so a tile pressed later finds the proposals
        // as they are then, not as they were here.
        const auto choose = [this, &chosen, &other] { use(chosen, other); };
        return menu->add(makeTile(picture, TranslateUI(purpose), size, {this, choose}),
                         {.at = at(x, fromTop(kFireChoiceY))});
    };
    MenuItem* feed = addTile("P_15004.png", Text::FeedFire, kFireTileX, m_oPots, m_oExtinguishers);
    MenuItem* fight = addTile("P_15005.png", Text::PutFireOut, 1 - kFireTileX, m_oExtinguishers, m_oPots);
    evenTiles({feed, fight});
    // Both cards must exist by now, as the one that isn't preferred is hidden next.
    menu->setSelectedRadioItem(saves ? fight : feed);
    (saves ? m_oPots : m_oExtinguishers).card->setVisible(false);
}

// Starts over with one kind: the chosen one gets its proposal and the other 0, so that the two
// aren't used together. Whatever was typed before is replaced.
void FireForm::use(const Count& chosen, const Count& other) {
    for (const Count* count : {&other, &chosen}) {
        const int number = count == &chosen ? count->proposed : 0;
        count->card->setVisible(count == &chosen);
        count->slider->setValue(static_cast<float>(number));
        // The text is set after the slider, whose handler can write a number of its own into the
        // box; a 0 from there would stand where the placeholder belongs.
        count->box->setText(number > 0 ? std::to_string(number) : "");
    }
    m_oChanged(chosen.box);
}

// Heights are fractions measured from below: 0.45 widths in a panel 600 wide and 900 high are 270
// down, so 1 - 270 / 900 = 0.7.
float FireForm::fromTop(float widths) const {
    return 1 - widths * getWidth() / getHeight();
}

void FireForm::addFire() {
    const Size size{kFireWidth * getWidth(), kFireState * getWidth()};
    Node* plate =
        add(NineSlice::create("SecondUIBG/zhanbaodiwen.png", size), {.at = getTitleFoot(*this), .anchor = {0.5f, 1}});
    const TextStyle state{.font = "Title", .size = 28, .box = {0.6f * size.width, 0}};
    m_pState = plate->add(Label::create("", state), {.at = plate->at(0.33f, 0.5f)});
    const TextStyle caption{.size = 21, .color = kOnBoard.caption, .maxWidth = 0.3f * size.width};
    m_pTimeCaption =
        plate->add(Label::create(TranslateUI(Text::FireTimeLeft), caption), {.at = plate->at(0.83f, 0.76f)});
    m_pTimeLeft = plate->add(ReverseTimeLayer::create(0, {.font = "Title", .size = 38, .color = kOnBoard.rare[2]}),
                             {.at = plate->at(0.83f, 0.34f), .anchor = {0.5f, 0.5f}});
    m_pPower = uiAddValue(this, TranslateUI(Text::FirePower), "0", kFireLeft, fromTop(kFireFacts));
    m_pDurability = uiAddValue(this, TranslateUI(Text::FireDurability), "0 / 0", kFireDurabilityX, fromTop(kFireFacts));
    m_pBar = add(GroovedBar::create(kPlainBar, kFireBarWidth * getWidth(), 0.95f),
                 {.at = at(kFireDurabilityX + kFireBarWidth / 2, fromTop(kFireBar))});
}

// Builds one card from left to right, the name starting where the picture ends. The returned Count
// only points to the card and its children and doesn't keep them alive.
FireForm::Count FireForm::addCount(const Supply& supply, float y, const FireFormOptions& options) {
    const Size size{kFireCard.width * getWidth(), kFireCard.height * getWidth()};
    const float unit = BMLayout::toUnits(1);
    Node* card = add(NineSlice::create("SecondUIIcon/danchukuangliebiao.png", size), {.at = at(0.5f, fromTop(y))});
    float left = kFireNameX * size.width;
    if (const Ref<Sprite> picture = createRewardPicture({supply.prop, supply.held})) {
        const float side = 0.42f * size.height;
        card->add(picture, {.at = {left + side / 2, kFireNumberY * size.height}, .width = side, .height = side});
        left += side + 10 * unit;
    }
    const TextStyle style{
        .size = 28, .color = kOnPanel.caption, .maxWidth = kFireNumberX * size.width - left - 10 * unit};
    card->add(Label::create(TranslateUI(supply.name), style),
              {.at = {left, kFireNumberY * size.height}, .anchor = {0, 0.5f}});
    const auto first = static_cast<float>(supply.atFirst);
    // Who has none may buy a few.
    const int most = std::max(supply.held > 0 ? supply.held : kFireFew, supply.proposed);
    Slider* slider = card->add(makeSlider({.maximum = static_cast<float>(most), .value = first}),
                               {.at = card->at(0.5f, kFireSliderY), .anchor = {0.5f, 0.5f}, .scale = kFireSliderScale});
    // More than there are can be typed: the rest is bought.
    const auto typed = [slider, this](EditBox* box) {
        m_oChanged(box);
        slider->setValue(static_cast<float>(string2int(box->getText())));
    };
    auto* box = card->add(EditBox::create({.background = "SecondUIBG/shurukuang05.png",
                                           .text = supply.atFirst > 0 ? std::to_string(supply.atFirst) : "",
                                           .placeholder = "0",
                                           .fontSize = 38,
                                           .color = kOnPanel.value,
                                           .placeholderColor = kOnPanel.wanted,
                                           .maxLength = kFireMostDigits,
                                           .mode = InputMode::Number,
                                           .changed = {this, typed},
                                           .ended = options.ended}),
                          {.at = card->at(kFireNumberX, kFireNumberY), .anchor = {0, 0.5f}});
    // Without the early return the slider would write its own number over the one being typed and
    // report the change a second time.
    slider->setChanged({this, [this, box](Slider* moved) {
                            // What is being typed moves it, too.
                            if (EditBox::getEdited() == box) return;
                            // The slider may stop between whole numbers: 6.6 is used as 7. The
                            // text must be set before m_oChanged runs, because showPeople() reads
                            // the boxes.
                            box->setText(std::to_string(std::lround(moved->getValue())));
                            m_oChanged(box);
                        }});
    if (supply.held == 0) return {card, slider, box, supply.proposed};
    card->add(Label::create("/ " + num2str(supply.held), {.size = 32, .color = kOnPanel.value}),
              {.at = {box->getBoundingBox().right() + 10 * unit, kFireNumberY * size.height}, .anchor = {0, 0.5f}});
    return {card, slider, box, supply.proposed};
}

void FireForm::tell(std::string_view state, Color color) const {
    m_pState->setText(state);
    m_pState->setColor(color);
}

// Power above 0 is what counts as burning. Caption and clock vanish without it, and the city has
// to be updated because its flames depend on m_bIsBurning.
void FireForm::showPower(int power) {
    m_pPower->setText(std::to_string(power));
    m_bIsBurning = power > 0;
    m_pTimeCaption->setVisible(m_bIsBurning);
    m_pTimeLeft->setVisible(m_bIsBurning);
    showPeople();
}

// A new proposal replaces the number only while the box still holds the old one: from 20 to 30, a
// box with 20 follows and one with 5 stays. On a hidden card it is merely remembered, for use() to
// apply later. The form must have been made with pots, or there is no card to ask.
void FireForm::proposePots(int pots) {
    const int before = std::exchange(m_oPots.proposed, pots);
    if (before == pots || !m_oPots.card->isVisible() || string2int(m_oPots.box->getText()) != before) return;
    m_oPots.slider->setValue(static_cast<float>(pots));
    m_oPots.box->setText(std::to_string(pots));
}

void FireForm::showDurability(int left, int most) const {
    m_pDurability->setText(formatStr("%d / %d", left, most));
    // Where the most is 0 the bar is empty, which avoids a division by zero; 150 of 200 give 75.
    m_pBar->setPercent(most > 0 ? 100 * static_cast<float>(left) / static_cast<float>(most) : 0);
}
