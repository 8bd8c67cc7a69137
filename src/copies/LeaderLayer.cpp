#include "copies/LeaderLayer.h"

#include "engine/render/Sprite.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/HeroLook.h"
#include "uikit/panels/LordParts.h"
#include "uikit/panels/RowList.h"
#include "uikit/panels/TroopScene.h"

namespace {

// Of the window.
constexpr float kWidth = 0.92f;
constexpr float kHeight = 0.64f;
constexpr float kFoot = 0.05f;

constexpr const char* kRow = "zhanbaodiwen.png";

void fillRow(TableCell* row, const Hero& hero, bool isLeader) {
    if (isLeader) uiMarkRow(row);
    const HeroLook look(hero.getNewId());
    uiAddPerson(row, {.picture = Sprite::create(look.getCard()),
                      .name = TroopScene::describe(&hero).name,
                      .facts = {{.value = std::to_string(hero.getActtack()), .sign = "emblem/swords.png"},
                                {.value = std::to_string(hero.getDefe()), .sign = "emblem/shield.png"},
                                {.value = std::to_string(hero.getCommand()), .sign = "emblem/people.png"},
                                {.value = std::to_string(look.stars), .sign = "emblem/star.png"}}});
}

}  // namespace

bool LeaderLayer::init(const std::vector<Ref<Hero>>& heroes, const Hero* leader, const Callback<Hero*>& chosen) {
    if (!Layer::init()) return false;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(Text::ChooseHero),
                                     .emblem = "emblem/swords.png",
                                     .tone = WindowTone::War,
                                     .size = WindowSize::Low})
                      .panel;
    const float width = Sprite::create(kRow)->getWidth();
    const float scale = kWidth * panel->getWidth() / width;
    Node* board =
        panel->add(NineSlice::create("SecondUIBG/zhanbaodiwen.png", {width, kHeight * panel->getHeight() / scale}),
                   {.at = panel->at(0.5f, kFoot), .anchor = {0.5f, 0}, .scale = scale});
    const auto choose = [this, heroes, chosen](int index) {
        chosen(heroes[static_cast<size_t>(index)].get());
        closeScreen(this);
    };
    const auto fill = [heroes, leader, choose](TableCell* row, int index) {
        const Hero* hero = heroes[static_cast<size_t>(index)].get();
        fillRow(row, *hero, hero == leader);
        uiAddButton(row, TranslateUI(Text::Go), 0.85f, 0.69f, {row, [choose, index] { choose(index); }}, ButtonSize::M,
                    ButtonRank::Main);
    };
    RowList::addTo(board, {.hasBar = false, .fill = {this, fill}, .touched = {this, choose}, .picture = kRow})
        ->reload(static_cast<int>(heroes.size()));
    return true;
}
