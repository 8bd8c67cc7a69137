/*
 * Lists heroes in rows, each with a forecast of how far he would get through the goal's gates.
 * init fights out the forecasts once for all heroes, then hands RowList two closures: one fills a
 * row from its hero and forecast, the other takes a choice, by a touch on the row or by its
 * button. Heroes and forecasts share one index, so both must keep the same order. A choice is
 * reported first, and then the layer closes.
 */
#include "copies/LeaderLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "copies/Forecast.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/CopyDataCfg.h"
#include "model/heroes/HeroCommand.h"
#include "model/troops/TroopOrders.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/lists/RowList.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/HeroScene.h"
#include "uikit/people/TroopScene.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// In the pixels of pictures.
constexpr float kGap = 10;
constexpr float kFoot = 30;
/// Of the window.
constexpr float kWidth = 0.92f;
/// So many heroes are seen at a time, as far as there are.
constexpr float kMostSeen = 2.3f;

constexpr const char* kRow = "di002.png";

// Of a row, which shows its hero on the right.
constexpr float kLeft = 0.045f;
constexpr float kRoom = 0.56f;
constexpr float kNameY = 0.87f;
constexpr float kForecastY = 0.7f;
constexpr float kValueY = 0.5f;
constexpr float kCaptionY = 0.39f;
// Three values take 3 * 0.185 = 0.555 of the row, which just fits into kRoom.
constexpr float kValueStep = 0.185f;
constexpr Point kGates{0.4f, 0.17f};
constexpr Point kGo{0.195f, 0.17f};
constexpr float kAwayRoom = 0.3f;

void addStars(Node* row, const HeroLook& look, Point left) {
    for (int i = 0; i < look.stars; ++i) {
        const Ref<Sprite> star = Sprite::create("emblem/star.png");
        if (star == nullptr) return;
        // Moving on before placing puts the first star's centre 0.05 of the row beyond the given
        // point, so that it does not cover the end of the name.
        left.x += 0.05f * row->getWidth();
        row->add(star, {.at = left, .width = 0.045f * row->getWidth()});
    }
}

/// How many of the gates he would take.
void addGates(Node* row, size_t taken, size_t all) {
    row->add(Sprite::create("state/won.png"), {.at = row->at(kGates.x, kGates.y), .height = 0.16f * row->getHeight()});
    row->add(Label::create(formatStr("%zu/%zu", taken, all), {.font = "Title", .size = 34, .color = kOnPanel.value}),
             {.at = row->at(kGates.x + 0.06f, kGates.y), .anchor = {0, 0.5f}});
}

void addValues(Node* row, const Hero& hero) {
    float x = kLeft;
    // Command is multiplied by kPopulationForCommand for display, while the other two are shown as
    // they are.
    for (const auto& [caption, value] : {std::pair(Text::SoldierAttack, hero.getActtack()),
                                         {Text::SoldierDefence, hero.getDefe()},
                                         {Text::RankedCommand, hero.getCommand() * kPopulationForCommand}}) {
        const float room = 0.96f * kValueStep * row->getWidth();
        row->add(Label::create(std::to_string(value),
                               {.font = "Title", .size = 32, .color = kOnPanel.value, .maxWidth = room}),
                 {.at = row->at(x, kValueY), .anchor = {0, 0.5f}});
        row->add(Label::create(TranslateUI(caption), {.size = 22, .color = kOnPanel.caption, .maxWidth = room}),
                 {.at = row->at(x, kCaptionY), .anchor = {0, 0.5f}});
        x += kValueStep;
    }
}

}  // namespace

bool LeaderLayer::init(const std::vector<Ref<Hero>>& heroes, const Hero* leader, const Goal& goal,
                       const Callback<Hero*>& chosen) {
    if (!Layer::init()) return false;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(Text::ChooseHero),
                                     .emblem = "emblem/swords.png",
                                     .tone = WindowTone::War,
                                     .size = WindowSize::Tall})
                      .panel;
    const float foot = BMLayout::toUnits(kFoot);
    const float width = Sprite::create(kRow)->getWidth();
    const float scale = kWidth * panel->getWidth() / width;
    // The board is laid out in the row picture's own pixels and scaled as a whole, so the free
    // height is divided by the scale. With a panel 1000 wide and a picture 800 wide the scale is
    // 1.15, and 1150 of free height give a room 1000 high.
    const Size room{width, (getTitleFoot(*panel).y - BMLayout::toUnits(kGap) - foot) / scale};
    Node* board =
        panel->add(Node::create(), {.at = {panel->getWidth() / 2, foot}, .anchor = {0.5f, 0}, .scale = scale});
    board->setContentSize(room);
    // Worked out here and not in the rows, so that filling a row costs no more fights.
    std::vector<size_t> falling;
    for (const Ref<Hero>& hero : heroes)
        falling.push_back(countFalling(goal.gates, describeMyself(hero.get(), goal.soldiers)));
    const auto choose = [this, heroes, chosen](int index) {
        // A touch on the row comes here too, even where the button is missing, so whoever is away
        // has to be turned down at this point.
        if (isUnderWay(*heroes[static_cast<size_t>(index)])) return;
        chosen(heroes[static_cast<size_t>(index)].get());
        closeScreen(this);
    };
    // Captures by value, so that a row can still be filled when init's reference parameters are
    // gone. The leader stays a bare pointer that is only compared by address.
    const auto fill = [=](TableCell* row, int index) {
        const Hero& hero = *heroes[static_cast<size_t>(index)];
        const size_t reached = falling[static_cast<size_t>(index)];
        addHeroScene(row, hero, {0, 0.01f, 1, 0.98f});
        if (&hero == leader) uiMarkRow(row);
        const Label* name = row->add(
            Label::create(TroopScene::describe(&hero).name,
                          {.font = "Title", .size = 38, .color = kOnPanel.value, .maxWidth = 0.4f * row->getWidth()}),
            {.at = row->at(kLeft, kNameY), .anchor = {0, 0.5f}});
        addStars(row, HeroLook(hero.getNewId()), name->getPosition() + Point{name->getWidth(), 0});
        row->add(Label::create(describeForecast(goal.gates, reached),
                               {.font = "Title",
                                .size = 28,
                                .color = reached < goal.gates.size() ? kOnPanel.bad : kOnPanel.good,
                                .maxWidth = kRoom * row->getWidth()}),
                 {.at = row->at(kLeft, kForecastY), .anchor = {0, 0.5f}});
        addGates(row, reached, goal.gates.size());
        addValues(row, hero);
        // Ends the row early, so a plate takes the place of the button.
        if (isUnderWay(hero)) {
            row->add(
                   NamePlate::create(formatStr(TranslateUI(Text::IsAway), getHeroName(hero.getNewId())), {.size = 28}),
                   {.at = row->at(kGo.x, kGo.y)})
                ->fit(kAwayRoom * row->getWidth());
            return;
        }
        // It ranks as the main button only if he takes every gate.
        uiAddButton(row, TranslateUI(Text::Go), kGo.x, kGo.y, {row, [choose, index] { choose(index); }}, ButtonSize::LL,
                    reached == goal.gates.size() ? ButtonRank::Main : ButtonRank::Act);
    };
    // One or two heroes get rows of 0.96 / 2 = 0.48 of the room. From three on it is 0.96 / 2.3,
    // about 0.42, so that part of a third row shows that the list goes on.
    const float seen = std::clamp(static_cast<float>(heroes.size()), 2.0f, kMostSeen);
    RowList::addTo(board, {.hasBar = false,
                           .fill = {this, fill},
                           .touched = {this, choose},
                           .height = [high = 0.96f * room.height / seen](int) { return high; }})
        ->reload(static_cast<int>(heroes.size()));
    return true;
}
