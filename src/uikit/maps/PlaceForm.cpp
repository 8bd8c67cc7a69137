/*
 * Lets the player choose a cell of a land, by a tap on a chart or by typing two numbers, with the
 * lands to choose from beside it. The two boxes hold the choice: a tap writes into them, typing
 * moves the mark on the chart, and both ways end in the same call to the owner. The chart may be
 * missing, and then the numbers and the lands still work.
 */
#include "uikit/maps/PlaceForm.h"

#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/controls/EditBox.h"
#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/maps/LandChart.h"
#include "uikit/panels/Frames.h"
#include "uikit/widgets/Choice.h"
#include "uikit/widgets/RadioMenu.h"

namespace {

constexpr Text kLandNames[] = {Text::SnowLand, Text::GreenPlains, Text::Wasteland};

/// On the sea.
constexpr Color kInk{10, 26, 60};

// Of the window's panel.
constexpr float kLandsX = 0.158f;
constexpr float kLandsTitle = 0.79f;
constexpr float kFirstLand = 0.695f;
constexpr float kLandStep = 0.151f;
constexpr Size kLandTile{0.238f, 0.143f};
constexpr Point kChart{0.63f, 0.55f};
constexpr float kTextMiddle = 0.245f;
constexpr float kWidestText = 0.86f;
constexpr float kFormLeft = 0.09f;
constexpr float kCoordinateHeight = 0.178f;
constexpr float kBoxWidth = 0.33f;

}  // namespace

PlaceForm* PlaceForm::addTo(Node* panel, const Options& options) {
    return panel->add(make<PlaceForm>(options, panel->getContentSize()));
}

bool PlaceForm::init(const Options& options, Size size) {
    setContentSize(size);
    add(Sprite::create("map/sea.png"), {.at = getTitleFoot(*this), .anchor = {0.5f, 1}});
    // The owner's call is copied, since this outlives the options. Both boxes are made further
    // down, so the chart may not call this before init is through.
    const auto choose = [this, typed = options.typed](Point cell) {
        // Without the cast the text would be that of a float, 12.000000 instead of 12.
        m_pX->setText(std::to_string(static_cast<int>(cell.x)));
        m_pY->setText(std::to_string(static_cast<int>(cell.y)));
        refreshMark();
        // The X box stands for both here, so whoever listens has to read Y as well.
        typed(m_pX);
    };
    m_pChart = add(LandChart::create(options.land, {this, choose}), {.at = at(kChart.x, kChart.y)});
    if (m_pChart != nullptr && options.findsWonders) m_pChart->findWonders();
    addLands(options);
    const TextStyle style{.size = 24, .color = kOnPanel.caption, .box = {kWidestText * getWidth(), 0}};
    add(Label::create(options.text, style), {.at = at(0.5f, kTextMiddle)});
    m_pX = addCoordinate(options, 'X', kFormLeft);
    m_pY = addCoordinate(options, 'Y', 0.52f);
    return true;
}

void PlaceForm::addLands(const Options& options) {
    const Size size{kLandTile.width * getWidth(), kLandTile.height * getHeight()};
    add(Label::create(TranslateUI(Text::ChooseLand),
                      {.font = "Title", .size = 24, .color = kInk, .maxWidth = size.width}),
        {.at = at(kLandsX, kLandsTitle)});
    RadioMenu* menu = add(RadioMenu::create());
    const auto choose = [this, chosen = options.landChosen](int land) {
        if (m_pChart != nullptr) m_pChart->showLand(land);
        chosen(land);
    };
    // Lands count from 1, in the picture's name and in the call, while the names count from 0. The
    // tiles go down from 0.695 by 0.151 each, the third to 0.393.
    for (int land = 1; land <= static_cast<int>(std::size(kLandNames)); ++land) {
        const float y = kFirstLand - kLandStep * static_cast<float>(land - 1);
        MenuItem* tile = menu->add(makeTile(formatStr("map/land_%d.png", land), TranslateUI(kLandNames[land - 1]), size,
                                            {this, [choose, land] { choose(land); }}),
                                   {.at = at(kLandsX, y)});
        // A land outside this range leaves no tile chosen.
        if (land == options.land) menu->setSelectedRadioItem(tile);
    }
}

EditBox* PlaceForm::addCoordinate(const Options& options, char name, float left) {
    const Label* caption = uiAddLbl(this, formatStr("%c = ", name), left, kCoordinateHeight, kOnPanel.value);
    const auto typed = [this, call = options.typed](EditBox* box) {
        // The mark comes after the call, so it shows what the boxes hold once the owner is done
        // with them.
        call(box);
        refreshMark();
    };
    return add(EditBox::create({.background = "SecondUIBG/shurukuang01.png",
                                .size = {kBoxWidth * getWidth(), BMLayout::toUnits(68)},
                                .placeholder = name == 'X' ? options.x : options.y,
                                .fontSize = 28,
                                .color = kOnPanel.value,
                                .placeholderColor = kOnPanel.wanted,
                                .maxLength = 3,
                                .mode = InputMode::Number,
                                .changed = {this, typed},
                                .ended = options.ended}),
               {.at = {caption->getBoundingBox().right(), kCoordinateHeight * getHeight()}, .anchor = {0, 0.5f}});
}

void PlaceForm::refreshMark() {
    // Both numbers are read whichever box has changed, so both boxes have to exist.
    if (m_pChart != nullptr) m_pChart->mark({static_cast<float>(getX()), static_cast<float>(getY())});
}

int PlaceForm::getX() const {
    return string2int(m_pX->getText());
}

int PlaceForm::getY() const {
    return string2int(m_pY->getText());
}
