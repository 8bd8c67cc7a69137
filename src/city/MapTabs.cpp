/*
 * Lays out one tab for each entry of kMaps from left to right and marks the one whose root is on
 * show. The other tabs are buttons that lead to their root. Each tab carries its root as its tag,
 * by which countNews finds the country's tab every second to show how much is new there.
 */
#include "city/MapTabs.h"

#include <iterator>

#include "base/SceneTable.h"
#include "city/BottomMenuItemLayer.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/ModelTypes.h"
#include "uikit/BMLayout.h"
#include "uikit/Calls.h"
#include "uikit/Novelties.h"
#include "uikit/Roots.h"
#include "uikit/Things.h"
#include "uikit/widgets/Buttons.h"

namespace {

struct Map {
    int root;
    Text name;
    const char* picture;
    Thing gate;
};
constexpr Map kMaps[] = {{iTAG_LAYER_INNER_CITY, Text::HelpCity, "zjmditu03.png", Thing::None},
                         {iTAG_LAYER_OUTER_CITY, Text::ToCountry, "zjmditu01.png", Thing::CountryGate},
                         {iTAG_LAYER_BATTLE_MAP, Text::ToRegion, "zjmditu02.png", Thing::RegionGate},
                         {iTAG_LAYER_WORLD_MAP, Text::WorldChannel, "thornvale/zjmshijieditun.png", Thing::WorldGate}};

/// Beside the lord's portrait, as a share of the window, and below what he owns, in the pixels of pictures.
constexpr float kTabsLeft = 0.216f;
constexpr float kTabsFromTop = 109;
/// Of a tab.
constexpr float kPictureX = 0.15f;
constexpr float kPictureHeight = 0.8f;
constexpr float kTabNameX = 0.295f;
constexpr float kNameRoom = 0.675f;
/// Where the number of what is new there stands, so that nobody takes it for that of the next tab.
constexpr float kOnPicture = 0.1f;

// The handler keeps a copy of the root alone, not a reference to the map.
Ref<MenuItem> makeTab(Node* owner, const Map& map) {
    const auto go = [root = map.root](MenuItem* tab) { goToRoot(root, tab); };
    const Ref<MenuItem> tab = makeButton({.normal = "map/tab.png", .pressedOpacity = 178}, {owner, go});
    nameThing(*tab, map.gate);
    return tab;
}

}  // namespace

bool MapTabs::init(int rootTag) {
    if (!Menu::init()) return false;
    // The tabs share what is right of kTabsLeft: (1 - 0.216) / 4 = 0.196 of the width for each.
    const float step = (1 - kTabsLeft) * getWidth() / static_cast<float>(std::size(kMaps));
    float left = kTabsLeft * getWidth();
    for (const Map& map : kMaps) {
        const Point place{left, getHeight() - BMLayout::toUnits(kTabsFromTop)};
        // The current map gets a plain picture instead of a button, so a tap on it leads nowhere.
        // Both kinds hang from their upper left corner and get the same tag.
        Node* tab =
            add(map.root == rootTag ? Ref<Node>(Sprite::create("map/tab_here.png")) : Ref<Node>(makeTab(this, map)),
                {.at = place, .tag = map.root, .anchor = {0, 1}});
        // Moves on before the null check, so that a tab that could not be made leaves a gap and
        // the others keep their places.
        left += step;
        if (tab == nullptr) continue;
        tab->add(Sprite::create(map.picture),
                 {.at = tab->at(kPictureX, 0.5f), .height = kPictureHeight * tab->getHeight()});
        tab->add(Label::create(TranslateUI(map.name),
                               {.font = "Name", .size = getNameSize(), .maxWidth = kNameRoom * tab->getWidth()}),
                 {.at = tab->at(kTabNameX, 0.5f), .anchor = {0, 0.5f}});
    }
    schedule({this, &MapTabs::countNews}, {.every = 1, .delay = 0});
    return true;
}

void MapTabs::countNews() {
    Node* country = getChildByTag(iTAG_LAYER_OUTER_CITY);
    // Farms and smelters both stand on the country's map, so their news are added up under one
    // number.
    const size_t news = getNovelties(iTYPE_RES_FARM).size() + getNovelties(iTYPE_RES_SMELT).size();
    if (country != nullptr) showWaiting(Call::Land, country, static_cast<int>(news), kOnPicture);
}
