/*
 * Builds the window where a city gets another name and sends the chosen name off. It shows the
 * town hall with the present name on its plate, a line saying that the change is free, and a form
 * that starts with that same name. The form carries the length limits and isNameValid, and its
 * commit leads to callHallRename; the answer comes back later in respCityRename.
 */
#include "buildings/HallRenameLayer.h"

#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/Front.h"
#include "model/city/CityHelper.h"
#include "model/city/HallOrders.h"
#include "uikit/Screens.h"
#include "uikit/alerts/NameInput.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TextForm.h"
#include "uikit/panels/Vista.h"

namespace {

/// Within the window's frame.
constexpr float kScene = 0.95f;

}  // namespace

bool HallRenameLayer::init(const Ref<City>& city) {
    if (!Layer::init()) return false;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(Text::RenameCity), .emblem = "emblem/feather.png"}).panel;
    // As large as it has become.
    const Building* hall = CityHelper::getBuildingByType(iTYPE_TOWN_HALL);
    // The scene is drawn from the hall itself, so without one there is no picture and init reports
    // failure.
    if (hall == nullptr) return false;
    Vista* scene = Vista::addToTallWindow(panel, getVistaOf(*hall, "high_"));
    scene->setScale(kScene);
    Node* plate = scene->getPlate();
    plate->add(
        Label::create(city->getName(),
                      {.font = "Title", .size = 46, .color = kOnPanel.value, .maxWidth = 0.9f * plate->getWidth()}),
        {.at = plate->at(0.5f, 0.5f)});
    panel->add(Label::create(TranslateUI(Text::FreeOfCharge),
                             {.size = 28, .color = kOnPanel.good, .maxWidth = 0.8f * panel->getWidth()}),
               {.at = panel->at(0.5f, 0.168f)});
    TextForm::addTo(panel, {.text = city->getName(),
                            .height = 0.237f,
                            .longest = kLongestName,
                            .shortest = kShortestName,
                            .button = TranslateUI(Text::Rename),
                            .buttonHeight = 0.095f,
                            .check = isNameValid,
                            .commit = {this, &HallRenameLayer::callHallRename}});
    return true;
}

void HallRenameLayer::callHallRename(const std::string& name) {
    renameMyCity(name, {this, &HallRenameLayer::respCityRename});
}

// The answer arrives as a status. Success alone closes the window here; with another status the
// player gets the alert and this method leaves the form open.
void HallRenameLayer::respCityRename(int status) {
    status == iSUCCESS ? closeScreen(this) : alertRespInfo(status);
}
