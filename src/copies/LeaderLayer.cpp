#include "copies/LeaderLayer.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/HeroLook.h"
#include "uikit/panels/RowList.h"
#include "uikit/panels/TroopScene.h"

namespace {

// In the pixels of pictures.
/// It takes what few heroes leave.
constexpr float kGoalHeight = 132;
constexpr float kHighestGoal = 330;
constexpr float kGap = 10;
constexpr float kFoot = 30;
/// Of the window.
constexpr float kWidth = 0.92f;
constexpr const char* kRow = "zhanbaodiwen.png";

// Of a row.
constexpr float kFaceX = 0.125f;
constexpr float kFaceHeight = 0.88f;
constexpr float kWords = 0.25f;
constexpr float kNameY = 0.8f;
constexpr float kValueY = 0.46f;
constexpr float kCaptionY = 0.17f;
constexpr float kValueStep = 0.168f;
constexpr Point kGo{0.87f, 0.78f};

void fillRow(TableCell* row, const Hero& hero, bool isLeader) {
    if (isLeader) uiMarkRow(row);
    const HeroLook look(hero.getNewId());
    row->add(Sprite::create(look.getCard()), {.at = row->at(kFaceX, 0.5f), .height = kFaceHeight * row->getHeight()});
    const Label* name = row->add(Label::create(TroopScene::describe(&hero).name,
                                               {.font = "Title", .size = 36, .maxWidth = 0.24f * row->getWidth()}),
                                 {.at = row->at(kWords, kNameY), .anchor = {0, 0.5f}});
    Point star = name->getPosition() + Point{name->getWidth(), 0};
    for (int i = 0; i < look.stars; ++i) {
        const Ref<Sprite> one = Sprite::create("emblem/star.png");
        if (one == nullptr) break;
        star.x += 0.05f * row->getWidth();
        row->add(one, {.at = star, .width = 0.045f * row->getWidth()});
    }
    float x = kWords;
    for (const auto& [caption, value] : {std::pair(Text::SoldierAttack, hero.getActtack()),
                                         {Text::SoldierDefence, hero.getDefe()},
                                         {Text::RankedCommand, hero.getCommand()}}) {
        const float room = 0.96f * kValueStep * row->getWidth();
        row->add(Label::create(std::to_string(value), {.font = "Title", .size = 42, .maxWidth = room}),
                 {.at = row->at(x, kValueY), .anchor = {0, 0.5f}});
        row->add(Label::create(TranslateUI(caption), {.size = 24, .color = kOnBoard.caption, .maxWidth = room}),
                 {.at = row->at(x, kCaptionY), .anchor = {0, 0.5f}});
        x += kValueStep;
    }
}

void addGoal(Node* panel, const LeaderLayer::Goal& goal, Point top, Size size) {
    Node* plate = panel->add(NineSlice::create("SecondUIBG/zhanbaodiwen.png", size), {.at = top, .anchor = {0.5f, 1}});
    const float height = 0.94f * size.height;
    const Sprite* place =
        plate->add(Sprite::create(goal.picture), {.at = {height / 2, size.height / 2}, .height = height});
    const float left = place != nullptr ? place->getBoundingBox().right() / size.width + 0.02f : 0.05f;
    const float room = (0.97f - left) * size.width;
    plate->add(Label::create(goal.name, {.font = "Title", .size = 38, .maxWidth = room}),
               {.at = plate->at(left, 0.68f), .anchor = {0, 0.5f}});
    const std::string strength = TranslateUI(Text::StrongestGate) + " " + std::to_string(goal.strength);
    plate->add(Label::create(strength, {.size = 27, .color = kOnBoard.caption, .maxWidth = room}),
               {.at = plate->at(left, 0.34f), .anchor = {0, 0.5f}});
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
    const Ref<Sprite> row = Sprite::create(kRow);
    const float width = row->getWidth();
    const float scale = kWidth * panel->getWidth() / width;
    const float gap = BMLayout::toUnits(kGap);
    const Point top = getTitleFoot(*panel) - Point{0, gap};
    const float foot = BMLayout::toUnits(kFoot);
    const float left = top.y - gap - foot - scale * row->getHeight() * static_cast<float>(heroes.size());
    const Size plate{kWidth * panel->getWidth(),
                     std::clamp(left, BMLayout::toUnits(kGoalHeight), BMLayout::toUnits(kHighestGoal))};
    addGoal(panel, goal, top, plate);
    const Size room{width, (top.y - plate.height - gap - foot) / scale};
    Node* board = panel->add(NineSlice::create("SecondUIBG/zhanbaodiwen.png", room),
                             {.at = {panel->getWidth() / 2, foot}, .anchor = {0.5f, 0}, .scale = scale});
    const auto choose = [this, heroes, chosen](int index) {
        chosen(heroes[static_cast<size_t>(index)].get());
        closeScreen(this);
    };
    const auto fill = [heroes, leader, choose](TableCell* row, int index) {
        const Hero* hero = heroes[static_cast<size_t>(index)].get();
        fillRow(row, *hero, hero == leader);
        uiAddButton(row, TranslateUI(Text::Go), kGo.x, kGo.y, {row, [choose, index] { choose(index); }}, ButtonSize::M,
                    ButtonRank::Main);
    };
    RowList::addTo(board, {.hasBar = false, .fill = {this, fill}, .touched = {this, choose}, .picture = kRow})
        ->reload(static_cast<int>(heroes.size()));
    return true;
}
