#include "soldiers/SoldierHead.h"

#include <algorithm>
#include <tuple>
#include <vector>

#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "localdb/rows/Soldier.h"
#include "model/ModelTypes.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/TroopScene.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/EvenLetters.h"

namespace {

// In pixels.
constexpr float kStrengthSign = 40;
constexpr float kStrengthGap = 5;
constexpr float kStrengthNameUp = 37;
/// Of the plate, for three.
constexpr float kStrengthsEnd = 0.98f;
/// A window as tall as this, by its width, has room for a large scene.
constexpr float kTallWindow = 1.25f;
constexpr float kHeadLeft = 0.05f;

Node* addTallHead(Node* panel, const Soldier& soldier, std::string_view headline) {
    const bool isDefence = SoldierKind{soldier.getType()}.isWallDefend();
    Vista* vista = Vista::addToTallWindow(panel, isDefence ? "vista/broad_glacis.png" : "vista/broad_drill.png");
    vista->addFigure(TroopScene::getSoldierPicture(soldier.getType()), isDefence ? 0.95f : 1.02f);
    Node* plate = vista->getPlate();
    const float width = (1 - 2 * kHeadLeft) * plate->getWidth();
    plate->add(Label::create(headline, {.font = "Title", .size = 36, .align = Align::Left, .maxWidth = 0.94f * width}),
               {.at = plate->at(kHeadLeft, 0.88f), .anchor = {0, 0.5f}});
    plate->add(Label::create(soldier.getDesc(),
                             {.size = 27, .color = kOnBoard.caption, .box = {width, 0}, .align = Align::Left}),
               {.at = plate->at(kHeadLeft, 0.75f), .anchor = {0, 1}});
    return plate;
}

}  // namespace

void uiAddStrengths(Node* plate, const Soldier& soldier, float x, float y) {
    const int defence = std::max(
        {soldier.getDefendInfantry(), soldier.getDefendArchers(), soldier.getDefendCavalry(), soldier.getDefendMage()});
    const std::tuple<const char*, Text, int> strengths[] = {
        {"emblem/swords.png", Text::SoldierAttack, soldier.getAttackDamage()},
        {"emblem/shield.png", Text::SoldierDefence, defence},
        {"emblem/boots.png", Text::SoldierSpeed, soldier.getSpeed()}};
    const float step = (kStrengthsEnd - x) / std::size(strengths) * plate->getWidth();
    const float size = BMLayout::toUnits(kStrengthSign);
    const float gap = BMLayout::toUnits(kStrengthGap);
    Point middle = plate->at(x, y) + Point{step / 2, 0};
    std::vector<Label*> names;
    for (const auto& [picture, name, value] : strengths) {
        names.push_back(
            plate->add(Label::create(TranslateUI(name), {.size = 21, .color = kOnBoard.caption, .maxWidth = step}),
                       {.at = middle + Point{0, BMLayout::toUnits(kStrengthNameUp)}}));
        const auto number =
            Label::create(std::to_string(value), {.font = "Title", .size = 32, .maxWidth = step - size - 2 * gap});
        // The sign and its number stand below the middle of their name.
        const float left = middle.x - (size + gap + number->getWidth()) / 2;
        plate->add(Sprite::create(picture), {.at = {left, middle.y}, .anchor = {0, 0.5f}, .height = size});
        plate->add(number, {.at = {left + size + gap, middle.y}, .anchor = {0, 0.5f}});
        middle.x += step;
    }
    evenLetters(names);
}

Node* uiAddSoldierHead(Node* panel, const Soldier& soldier, std::string_view headline) {
    if (headline.empty()) headline = soldier.getFeatureName();
    if (panel->getHeight() > kTallWindow * panel->getWidth()) return addTallHead(panel, soldier, headline);
    const bool isDefence = SoldierKind{soldier.getType()}.isWallDefend();
    Vista* vista = Vista::addToWindow(panel, isDefence ? "vista/card_glacis.png" : "vista/card_drill.png");
    vista->addFigure(TroopScene::getSoldierPicture(soldier.getType()), isDefence ? 1.0f : 1.12f);
    vista->writeOnStrip(headline, soldier.getDesc());
    return vista->getPlate();
}
