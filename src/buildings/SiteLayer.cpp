/*
 * Shows which building a site will hold and which level of the town hall it takes. Everything is
 * looked up and laid out once in init, which fails if a table row or the hall level is missing, so
 * that no half-filled window appears. The one button added here goes to callHall, which swaps this
 * screen for the hall's upgrade screen.
 */
#include "buildings/SiteLayer.h"

#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "model/city/CityHelper.h"
#include "uikit/BuildingStage.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/OpenStage.h"
#include "uikit/panels/Vista.h"

namespace {

// On the panel.
constexpr float kDescription = 0.6f;
constexpr float kHallY = 0.37f;
constexpr float kHallHeight = 0.24f;
constexpr float kHallX = 0.19f;
constexpr float kNeedX = 0.29f;
constexpr float kNeedRoom = 0.74f;
constexpr float kButtonY = 0.13f;

}  // namespace

bool SiteLayer::init(const Ref<Building>& site) {
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(site->getType());
    const BaseBuilding* hallKind = rowsOf<BaseBuilding>().find(iTYPE_TOWN_HALL);
    // A level of 0 counts as no hall bringing this building, and init then fails.
    const int hall = CityHelper::getHallThatBrings(site->getType());
    if (!Layer::init() || kind == nullptr || hallKind == nullptr || hall == 0) return false;
    Node* panel =
        uiAddWindow(this, {.title = kind->getBuildingName(), .emblem = nullptr, .size = WindowSize::Low}).panel;
    // The new building is shown as it looks at level 1, but the hall further down as it looks at
    // the level that is needed.
    OpenStage::addTo(panel, getLandOf(site->getType()))->stand(getFrontOf(kind->getModelName(), 1));
    const float room = 0.86f * panel->getWidth();
    panel->add(Label::create(kind->getBuildingDesc(), {.size = 27, .color = kOnPanel.caption, .box = {room, 0}}),
               {.at = panel->at(0.5f, kDescription)});
    panel->add(Sprite::create(getFrontOf(hallKind->getModelName(), hall)),
               {.at = panel->at(kHallX, kHallY), .height = kHallHeight * panel->getHeight()});
    // Two texts are nested: the level goes into the first, and the result of that into the second.
    const std::string needed = formatStr(TranslateUI(Text::LevelBuilds), hall);
    // At most 0.74 * 0.86 = 0.64 of the panel's width. Begun at 0.29, the words end at 0.93 at the
    // latest.
    panel->add(Label::create(formatStr(TranslateUI(Text::NeededOf), needed),
                             {.font = "Title", .size = 36, .color = kOnPanel.value, .maxWidth = kNeedRoom * room}),
               {.at = panel->at(kNeedX, kHallY), .anchor = {0, 0.5f}});
    uiAddButton(panel, TranslateUI(Text::GoThere), 0.5f, kButtonY, {this, &SiteLayer::callHall}, ButtonSize::LLL,
                ButtonRank::Main);
    return true;
}

void SiteLayer::callHall() {
    // Held in a local, because the layer may be gone once closeScreen has run; nothing after that
    // may use a member.
    const Ref<Building> hall(CityHelper::getBuildingByType(iTYPE_TOWN_HALL));
    closeScreen(this);
    openScreen("BuildUpgradeLayer", hall);
}
