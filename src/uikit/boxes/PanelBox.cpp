/*
 * Builds the common parts of a box: a dimmed, modal layer with one panel, and a menu on it that
 * holds the buttons. init() must come first, as every other method adds to that panel or menu.
 * Heights and places are fractions of the panel. A long text makes addText() stretch the panel,
 * which reshapes the parts already there, so titles and buttons belong before it.
 */
#include "uikit/boxes/PanelBox.h"

#include <algorithm>

#include "base/SceneTable.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/TextFit.h"
#include "uikit/Things.h"
#include "uikit/boxes/ScrollableText.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/people/LordParts.h"
#include "uikit/widgets/Reading.h"
#include "uikit/widgets/TapBeside.h"

namespace {

constexpr float kTitleHeight = 0.904f;
constexpr float kButtonHeight = 0.14f;
/// Below the title.
constexpr float kTextTop = 0.77f;
// A text higher than this stretches the panel; what lies on it keeps about its size.
constexpr float kTextHeight = 0.3f;
constexpr float kStretch = 1.2f;
constexpr float kStretchedPart = 0.8f;

/// What the player has, below a price.
constexpr float kPurse = 0.1f;
constexpr float kAboveButtons = 0.04f;

constexpr float kLarger = 1.2f;
/// Of a line's width, what comes to two lines at most.
constexpr float kFewLines = 1.8f;

// Lords whom a box is about, of the panel.
constexpr size_t kMostLords = 3;
constexpr float kLordName = 0.46f;
constexpr float kLordFacts = 0.35f;
constexpr float kLordStep = 0.3f;
// In the pixels of pictures: how tall they are, and how much of that the panel hides.
constexpr float kFigure = 330;
/// Of one who asks alone.
constexpr float kLargeFigure = 450;
constexpr float kHidden = 34;

// An empty title becomes the general word for a notice, so no box stands without one.
std::string orNotice(std::string_view title) {
    return title.empty() ? TranslateUI(Text::Notice) : std::string(title);
}

}  // namespace

bool PanelBox::init() {
    if (!Layer::init()) return false;
    followReading(this);
    setModal(true);
    takeTouches(iTOUCH_BOX);

    uiDim(this);
    m_pPanel = uiAddPanel(this, "tanchukuang02.png");
    // The buttons sit in a menu with a touch priority of its own, apart from that of the modal
    // layer, which takes touches itself.
    m_pMenu = m_pPanel->add(Menu::create({.priority = iTOUCH_BOX_BUTTONS}));
    return true;
}

MenuItem* PanelBox::addButton(std::string_view caption, float fontSize, float x, const MenuItem::Call& act,
                              ButtonRank rank) {
    MenuItem* button =
        m_pMenu->add(makeButton(looksOf(rank, rank == ButtonRank::Main ? ButtonSize::LL : ButtonSize::L), act));
    button->setPosition(m_pPanel->at(x, kButtonHeight));
    setCaption(button, caption, fontSize);
    return button;
}

MenuItem* PanelBox::addCloseButton(const MenuItem::Call& act) {
    MenuItem* button =
        m_pMenu->add(makeButton({.normal = "SecondUIBtn/guanbin.png", .pressed = "SecondUIBtn/guanbip.png"}, act),
                     {.at = m_pPanel->at(0.93f, 0.95f)});
    nameThing(*button, Thing::Close);
    // Set one before the box's own priority, so that it is asked before the box takes the touch.
    TapBeside::addTo(*this, {m_pPanel}, *button, iTOUCH_BOX - 1);
    return button;
}

void PanelBox::addTitle(std::string_view text) {
    uiAddTitleSub(m_pPanel, orNotice(text), 0.5f, kTitleHeight);
}

void PanelBox::addPlainTitle(std::string_view text, const TextStyle& style) {
    m_pPanel->add(Label::create(orNotice(text), style), {.at = m_pPanel->at(0.5f, kTitleHeight)})
        ->setMaxWidth(kTextWidth * m_pPanel->getWidth());
}

Label* PanelBox::addText(std::string_view text, const TextStyle& style, float height) {
    const float width = kTextWidth * m_pPanel->getWidth();
    const Ref<Label> label = Label::create(text, style);
    // A few words have room for larger letters.
    label->setFontSize(kLarger * style.size);
    // Tries letters 1.2 times as large and goes back if they need more than 1.8 lines. With a
    // width of 500 the limit is 900: a text 600 wide grows to about 720 and stays large, one of
    // 800 would reach about 960 and returns to its own size, still brief.
    if (label->getWidth() > kFewLines * width) label->setFontSize(style.size);
    const bool isBrief = label->getWidth() <= kFewLines * width;
    if (isBrief) {
        breakEvenly(*label, width);
        return m_pPanel->add(label, {.at = m_pPanel->at(0.5f, height)});
    }
    label->setAlign(Align::Left);
    // The width is fixed and the height left open, so that getHeight() then tells how much the
    // wrapped text needs.
    label->setBox({width, 0});
    const bool isHigh = label->getHeight() > kTextHeight * m_pPanel->getHeight();
    if (!isHigh) return m_pPanel->add(label, {.at = m_pPanel->at(0.5f, height)});
    // Must come before the text is added, as stretch() changes all parts that are there; the text
    // brings its own scale instead.
    stretch();
    // Divided by the scale that is set on it below, so that after shrinking it fills just the
    // space between kTextTop and kTextBottom.
    const float room = (kTextTop - kTextBottom) * m_pPanel->getHeight() / kStretchedPart;
    m_pPanel
        ->add(makeScrollable(label, {width, room}, iTOUCH_BOX_BUTTONS, "vista/dusk.png"),
              {.at = m_pPanel->at(0.5f, (kTextTop + kTextBottom) / 2), .anchor = {0.5f, 0.5f}})
        ->setScaleY(kStretchedPart);
    return label.get();
}

// Shows three lords at most and ignores further names. One stands at 0.5, two at 0.275 and 0.725,
// three at 0.2, 0.5 and 0.8. Facts belong to names by their index, may be fewer, and are left out
// when areNamed is false.
void PanelBox::addLords(const std::vector<std::string>& names, const std::vector<std::string>& facts, bool areNamed) {
    const size_t shown = std::min(names.size(), kMostLords);
    const bool isAlone = shown == 1;
    // Two stand against each other.
    const float step = kLordStep * (shown == 2 ? 1.5f : 1);
    for (size_t i = 0; i < shown; ++i) {
        const float fromMiddle = static_cast<float>(i) - static_cast<float>(shown - 1) / 2;
        const float x = 0.5f + step * fromMiddle;
        // Stands behind the panel, with the feet a little below its top edge, so that the panel
        // hides them.
        m_pPanel->add(Sprite::create(getFigure(names[i])),
                      {.at = m_pPanel->at(x, 1) - Point{0, BMLayout::toUnits(kHidden)},
                       .z = -1,
                       .anchor = {0.5f, 0},
                       .height = BMLayout::toUnits(isAlone ? kLargeFigure : kFigure)});
        if (!areNamed) continue;
        const float width = (isAlone ? 0.9f : 0.94f * step) * m_pPanel->getWidth();
        m_pPanel->add(
            Label::create(
                names[i],
                {.font = "Title", .size = isAlone ? 56.0f : 38.0f, .color = kOnBoard.value, .maxWidth = width}),
            {.at = m_pPanel->at(x, kLordName)});
        if (i < facts.size())
            m_pPanel->add(Label::create(facts[i], {.size = 26, .color = kOnBoard.caption, .maxWidth = width}),
                          {.at = m_pPanel->at(x, kLordFacts)});
    }
}

// Places the price near the wanted height but between lowest and kTextTop, and shrinks it if it is
// too tall. From 0.2 at the lowest there is room for 0.57: a text of 0.6 is scaled by 0.95 and
// centred at 0.485, even if 0.5 was asked for. A purse raises the lower limit by 0.14, for itself
// and the gap above the buttons.
void PanelBox::addPrice(const PriceText& price, float height, float lowest) {
    const Ref<Node> purse = createPurse(price);
    if (purse != nullptr) {
        lowest += kPurse + kAboveButtons;
        height += kPurse / 2;
    }
    // Laid out narrower by kLarger, so that it still fits the text width after it has been
    // enlarged.
    const Ref<RichText> text = createPriceText(price, kTextWidth * m_pPanel->getWidth() / kLarger);
    const float needed = text->getHeight() / m_pPanel->getHeight();
    const float scale = std::min(kLarger, (kTextTop - lowest) / needed);
    const float half = scale * needed / 2;
    const float middle = std::min(std::max(height, lowest + half), kTextTop - half);
    m_pPanel->add(text, {.at = m_pPanel->at(0.5f, middle), .scale = scale});
    if (purse != nullptr)
        m_pPanel->add(purse,
                      {.at = m_pPanel->at(0.5f, middle - half - kPurse / 2), .anchor = {0.5f, 0.5f}, .scale = 1.1f});
}

// To be called once: the panel's scale is set, but that of its parts is divided each time. The
// menu is passed over because its buttons were already corrected, to 1.2 * 0.8 = 0.96 of their
// height; all other parts return to exactly their old one.
void PanelBox::stretch() {
    m_pPanel->setScaleY(kStretch);
    for (const Ref<Node>& button : m_pMenu->getChildren()) button->setScaleY(kStretchedPart);
    // Its title and its medal keep their shape.
    for (const Ref<Node>& part : m_pPanel->getChildren()) {
        if (part != m_pMenu) part->setScaleY(part->getScaleY() / kStretch);
    }
}
