/*
 * Builds a form with a choice of land and two boxes for coordinates. It takes the whole size of
 * the panel it is put on, so its fractions are those of the panel. The options are used only while
 * it is built: later changes go out through the callbacks taken from them, and the coordinates are
 * read from the boxes when asked for.
 */
#include "uikit/panels/PlaceForm.h"

#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/controls/EditBox.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/widgets/Choice.h"
#include "uikit/widgets/RadioMenu.h"

namespace {

constexpr Text kLandNames[] = {Text::SnowLand, Text::GreenPlains, Text::Wasteland};

// Of the window's panel.
constexpr float kFormLeft = 0.09f;
constexpr float kLandStep = 0.285f;
constexpr Size kLandTile{0.277f, 0.245f};
constexpr float kCoordinateHeight = 0.25f;
constexpr float kBoxWidth = 0.33f;

}  // namespace

PlaceForm* PlaceForm::addTo(Node* panel, const Options& options) {
    return panel->add(make<PlaceForm>(options, panel->getContentSize()));
}

bool PlaceForm::init(const Options& options, Size size) {
    setContentSize(size);
    uiAddCaption(this, TranslateUI(Text::ChooseLand), kFormLeft, 0.655f);
    addLands(options);
    uiAddCaption(this, TranslateUI(Text::Coordinates), kFormLeft, 0.335f);
    m_pX = addCoordinate(options, 'X', kFormLeft);
    m_pY = addCoordinate(options, 'Y', 0.52f);
    return true;
}

void PlaceForm::addLands(const Options& options) {
    RadioMenu* menu = add(RadioMenu::create());
    const Size size{kLandTile.width * getWidth(), kLandTile.height * getHeight()};
    // Lands count from 1, in the picture's name, in the callback and in the options; only the
    // array of names counts from 0.
    for (int land = 1; land <= static_cast<int>(std::size(kLandNames)); ++land) {
        // The middles of the tiles lie at 0.215, 0.5 and 0.785. The callback holds copies of the
        // function and the number, because neither the options nor the loop's variable need exist
        // any more when a tile is tapped.
        MenuItem* tile = menu->add(makeTile(formatStr("map/land_%d.png", land), TranslateUI(kLandNames[land - 1]), size,
                                            {this, [call = options.landChosen, land] { call(land); }}),
                                   {.at = at(0.5f + kLandStep * static_cast<float>(land - 2), 0.5f)});
        // If the options name a land outside 1 to 3, no tile is selected here.
        if (land == options.land) menu->setSelectedRadioItem(tile);
    }
}

EditBox* PlaceForm::addCoordinate(const Options& options, char name, float left) {
    const Label* caption = uiAddPlainText(this, formatStr("%c = ", name), left, kCoordinateHeight);
    // The box begins where the caption ends, so a wider letter or another font moves it instead of
    // running into it.
    const float x = caption->getBoundingBox().right();
    return add(EditBox::create({.background = "SecondUIBG/shurukuang01.png",
                                .size = {kBoxWidth * getWidth(), BMLayout::toUnits(68)},
                                .placeholder = name == 'X' ? options.x : options.y,
                                .fontSize = 28,
                                .maxLength = 3,
                                .mode = InputMode::Number,
                                .changed = options.typed,
                                .ended = options.ended}),
               {.at = {x, kCoordinateHeight * getHeight()}, .anchor = {0, 0.5f}});
}

// Converts what stands in the box at this moment, even if it is half typed. The boxes are made in
// init, so this can't be asked earlier.
int PlaceForm::getX() const {
    return string2int(m_pX->getText());
}

int PlaceForm::getY() const {
    return string2int(m_pY->getText());
}
