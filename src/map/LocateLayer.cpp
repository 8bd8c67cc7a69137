/*
 * Lets the player choose a land and type coordinates, then shows that node on the map. The form
 * reports a newly chosen land through a callback into m_iLand, while the coordinates are read from
 * it only when the button is pressed.
 */
#include "map/LocateLayer.h"

#include "base/NodeId.h"
#include "base/NumberText.h"
#include "engine/controls/EditBox.h"
#include "localdb/Texts.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/maps/LandChart.h"
#include "uikit/maps/PlaceForm.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/panels/Frames.h"

namespace {

// Corrects a field as it is typed in. A leading zero empties it, so "07" is dropped whole and not
// read as 7, and a number beyond the last cell becomes that cell.
void keepOnMap(EditBox* box) {
    if (box->getText().starts_with('0')) box->setText("");
    if (string2int(box->getText()) > LandChart::kCells) box->setText(std::to_string(LandChart::kCells));
}

}  // namespace

bool LocateLayer::init() {
    if (!Layer::init()) return false;
    Node* panel =
        uiAddWindow(this, {.title = TranslateUI(Text::GoTo), .emblem = "emblem/map.png", .size = WindowSize::Tall})
            .panel;
    const int current = ShownLand::sm_eLandType;
    // Lands 1 and 2 are kept as the starting choice; every other value starts the form at 3.
    m_iLand = current == 1 || current == 2 ? current : 3;
    m_pPlace = PlaceForm::addTo(panel, {.land = m_iLand,
                                        .text = TranslateUI(Text::Coordinates),
                                        .x = TranslateUI(Text::RangeOfX),
                                        .y = TranslateUI(Text::RangeOfY),
                                        .landChosen = {this, [this](int land) { m_iLand = land; }},
                                        .typed = {this, keepOnMap},
                                        .findsWonders = true});
    uiAddButton(m_pPlace, TranslateUI(Text::Locate), 0.5f, 0.075f, {this, &LocateLayer::callLocate}, ButtonSize::LLL,
                ButtonRank::Main);
    return true;
}

void LocateLayer::callLocate() {
    showNode(combine(m_iLand, m_pPlace->getX(), m_pPlace->getY()));
    closeScreen(this);
}
