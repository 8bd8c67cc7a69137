/*
 * Builds a row of tabs, one for each entry of kWays, and marks the one whose root tag it was
 * given. init measures all names first, since the margin they share depends on their total width,
 * and then lines up the tabs while the node grows with them. onEnter listens for the finished main
 * task, and refresh shows or hides the whole row by the current mission.
 */
#include "city/WayTabs.h"

#include <algorithm>
#include <vector>

#include "base/SceneTable.h"
#include "engine/controls/Menu.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/Roots.h"
#include "uikit/Things.h"
#include "uikit/widgets/Buttons.h"

namespace {

struct Way {
    int root;
    const char* screen;
    Text name;
    Thing thing;
};
// Their order is the order on the screen. init pairs names and ways by index, so both lists must
// keep it.
constexpr Way kWays[] = {{iTAG_LAYER_INNER_CITY, "InnerCityLayer", Text::HelpCity, Thing::None},
                         {iTAG_LAYER_OUTER_CITY, "OuterCityLayer", Text::ToCountry, Thing::None},
                         {iTAG_LAYER_BATTLE_MAP, "BattleMapLayer", Text::ToRegion, Thing::None},
                         {iTAG_LAYER_WORLD_MAP, "WorldMapLayer", Text::WorldChannel, Thing::WorldGate}};

constexpr float kWayNameSize = 20;
/// Around a name, in pixels.
constexpr float kWayMargin = 15;
/// On a phone a finger needs more room; elsewhere the names of buildings do.
constexpr float kWayHeightOnPhones = 58;
constexpr float kWayHeight = 38;
/// All of them, of the window: the mission's banner has the rest.
constexpr float kBroadestWays = 0.56f;

Ref<Node> makeLook(const char* picture, float width) {
    const Ref<NineSlice> look = NineSlice::create(picture);
    if (look != nullptr)
        look->setContentSize(
            {width, BMLayout::toUnits(BMLayout::choose(kWayHeightOnPhones, kWayHeightOnPhones, kWayHeight))});
    return look;
}

}  // namespace

bool WayTabs::init(int rootTag) {
    std::vector<Ref<Label>> names;
    float width = 0;
    for (const Way& way : kWays) {
        names.push_back(Label::create(TranslateUI(way.name), {.font = "Title", .size = kWayNameSize}));
        width += names.back()->getWidth();
    }
    // What the names leave of their share of the window, split evenly. In a window 1000 wide,
    // names of 400 in all leave each of four tabs (560 - 400) / 4 = 40.
    const float room = (kBroadestWays * BMLayout::size().width - width) / static_cast<float>(names.size());
    const float margin = std::min(2 * BMLayout::toUnits(kWayMargin), room);
    Menu* tabs = add(Menu::create());
    for (size_t i = 0; i < names.size(); ++i) {
        const Way& way = kWays[i];
        const bool isHere = way.root == rootTag;
        const float broad = names[i]->getWidth() + margin;
        const char* chosen = "SecondUIBtn/fenyesxuanzhong.png";
        const MenuItem::Call go(this, [screen = way.screen](MenuItem* tapped) { switchTo(tapped, screen); });
        // The tab of the present place gets an empty call, so that a tap on it leads nowhere.
        const auto tab = makeButton({.normal = makeLook(isHere ? chosen : "SecondUIBtn/fenyesweixuanzhong.png", broad),
                                     .pressed = makeLook(chosen, broad)},
                                    isHere ? MenuItem::Call{} : go);
        // The width so far is the left edge of the next tab, so it may grow only after the tab has
        // its place.
        tabs->add(tab, {.at = {getWidth(), 0}, .anchor = {0, 0}})->add(names[i], {.at = tab->at(0.5f, 0.5f)});
        nameThing(*tab, way.thing);
        setContentSize({getWidth() + broad, tab->getHeight()});
    }
    return true;
}

void WayTabs::onEnter() {
    Node::onEnter();
    observe(this, "refresh_main_task_finish", &WayTabs::refresh);
    // The mission may have moved on while the row was off the screen, so it doesn't wait for the
    // next notice.
    refresh();
}

void WayTabs::refresh() {
    setVisible(Mission::getMissionPrimary()->getId() > kWinFirstBattle);
}
