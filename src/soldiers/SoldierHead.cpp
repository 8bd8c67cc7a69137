/*
 * Draws what a window or a cell tells of a soldier kind: his picture in the field or on the wall,
 * his main strengths and the one thing he is good at. The public functions take a plate or panel
 * from their caller and add children to it, keeping no state of their own. Much depends on whether
 * the mission against the riders is open: then archers and infantry get a different feature text,
 * and countGuardsNeeded tells how many are still wanted. getFeature is the common source of that
 * text for cells and windows.
 */
#include "soldiers/SoldierHead.h"

#include <algorithm>
#include <array>
#include <span>
#include <utility>
#include <vector>

#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/ModelTypes.h"
#include "model/city/City.h"
#include "model/guide/MissionIds.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "model/world/RebelFight.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/TextLook.h"
#include "uikit/panels/Vista.h"
#include "uikit/people/Guards.h"
#include "uikit/people/TroopScene.h"

namespace {

// In pixels.
constexpr float kStrengthGap = 5;
constexpr float kFeatureSign = 32;
/// Of the plate, for three.
constexpr float kStrengthsEnd = 0.98f;
/// A window as tall as this, by its width, has room for a large scene.
constexpr float kTallWindow = 1.25f;
constexpr float kHeadLeft = 0.05f;

/// So high in pixels. Gives back where a text begins behind it.
float addSign(Node* plate, const char* picture, Point at, float height) {
    // If no sign was added, the text begins where the sign would have stood.
    const Sprite* sign =
        plate->add(Sprite::create(picture), {.at = at, .anchor = {0, 0.5f}, .height = BMLayout::toUnits(height)});
    return sign != nullptr ? sign->getBoundingBox().right() + BMLayout::toUnits(kStrengthGap) : at.x;
}

struct Strength {
    const char* sign;
    int value;
};

std::array<Strength, 3> getStrengths(const Soldier& soldier) {
    // One number stands for four defences, the highest of them: 40, 90, 30 and 20 are shown as 90.
    const int defence = std::max(
        {soldier.getDefendInfantry(), soldier.getDefendArchers(), soldier.getDefendCavalry(), soldier.getDefendMage()});
    return {{{"emblem/swords.png", soldier.getAttackDamage()},
             {"emblem/shield.png", defence},
             {"emblem/boots.png", soldier.getSpeed()}}};
}

// The same numbers of classes by which getCampType sorts kinds into the tabs for archers and
// infantry.
constexpr int kArcherClass = 4;
constexpr int kInfantryClass = 5;

/// Whether the player chooses whom he trains against the riders, and this is one of them.
bool isChoice(const Soldier& soldier) {
    const int kind = SoldierKind{soldier.getType()}.soldierClass();
    return isMissionOpen(kStopRiders) && (kind == kArcherClass || kind == kInfantryClass);
}

/// What a kind is good for. Whoever chooses reads what will become of it.
std::string getFeature(const Soldier& soldier) {
    if (!isChoice(soldier)) return soldier.getFeatureName();
    const int kind = SoldierKind{soldier.getType()}.soldierClass();
    // The text for archers is a format that takes the number of horses; the one for infantry is
    // used as it is.
    return kind == kArcherClass ? formatStr(TranslateUI(Text::CatchHorses), kHorsesCaught)
                                : TranslateUI(Text::FewInjured);
}

void addTallHead(Node* panel, const Soldier& soldier) {
    const bool isDefence = SoldierKind{soldier.getType()}.isWallDefend();
    Vista* vista =
        Vista::addToTallWindow(panel, inSeason(formatStr("vista/broad_%s.png", getTrainingGround(isDefence))));
    vista->addFigure(TroopScene::getSoldierPicture(soldier.getType()), isDefence ? 0.95f : 1.02f);
    Node* plate = vista->getPlate();
    // The margin is kept on both sides, which leaves 0.9 of the plate.
    const float width = (1 - 2 * kHeadLeft) * plate->getWidth();
    plate->add(
        Label::create(
            getFeature(soldier),
            {.font = "Title", .size = 40, .color = kOnPanel.value, .align = Align::Left, .maxWidth = 0.94f * width}),
        {.at = plate->at(kHeadLeft, 0.88f), .anchor = {0, 0.5f}});
    // Hung by its upper left corner, so a longer description grows downwards, away from the title.
    plate->add(Label::create(soldier.getDesc(),
                             {.size = 30, .color = kOnPanel.caption, .box = {width, 0}, .align = Align::Left}),
               {.at = plate->at(kHeadLeft, 0.75f), .anchor = {0, 1}});
}

/// They hold the gate, too.
int countMenAtHome() {
    // Men of all kinds count, not just the kind that is asked about. Formed troops count only
    // while they can set out.
    int soldiers = countSoldiers(countGuards());
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) {
        if (troop->getType() == TroopType::Formed && canSetOut(*troop)) soldiers += countSoldiers(*troop);
    }
    return soldiers;
}

}  // namespace

int countGuardsNeeded(const Soldier& soldier) {
    if (!isChoice(soldier)) return 0;
    // How many are wanted depends on the class, but whoever is at home already is taken off. If 50
    // were needed, 30 at home would leave 20, and 60 at home leave 0, never a negative number.
    const int alone = SoldierKind{soldier.getType()}.soldierClass() == kArcherClass ? kArchersNeeded : kSpearmenNeeded;
    return std::max(alone - countMenAtHome(), 0);
}

// The result becomes part of file names, after broad_, card_ and recruit_, so a new place needs a
// picture for each use. On the wall the mission makes no difference.
const char* getTrainingGround(bool isDefence) {
    return isDefence ? "glacis" : isMissionOpen(kStopRiders) ? "alarm" : "drill";
}

void uiAddMainStrengths(Node* plate, const Soldier& soldier, Point place) {
    constexpr float kSign = 50;
    constexpr float kNumber = 52;
    // What follows picks by position: the first two are attack and defence, the last is speed. The
    // span points into this array, so it has to stay a named local.
    const std::array<Strength, 3> all = getStrengths(soldier);
    // Only scouts live by their legs.
    const auto main = SoldierKind{soldier.getType()}.isSpy() ? std::span(all).last(1) : std::span(all).first(2);
    const Point first = plate->at(place.x, place.y);
    // Half of what is left up to 0.98 of the plate: from x = 0 each strength gets 0.49 of the
    // width. A scout's single number keeps to one half, too.
    const float room = (kStrengthsEnd * plate->getWidth() - first.x) / 2;
    for (size_t i = 0; i < main.size(); ++i) {
        const float left = first.x + static_cast<float>(i) * room;
        const float x = addSign(plate, main[i].sign, {left, first.y}, kSign);
        plate->add(
            Label::create(std::to_string(main[i].value),
                          {.font = "Title", .size = kNumber, .color = kOnPanel.value, .maxWidth = left + room - x}),
            {.at = {x, first.y}, .anchor = {0, 0.5f}});
    }
}

void uiAddFeature(Node* plate, const Soldier& soldier, float x, float y) {
    const std::pair<const char*, int> foes[] = {{"AdrMain/bubing.png", soldier.getDefendInfantry()},
                                                {"AdrMain/gongbing.png", soldier.getDefendArchers()},
                                                {"AdrMain/qibing.png", soldier.getDefendCavalry()},
                                                {"AdrMain/fashi.png", soldier.getDefendMage()}};
    // Of equal defences the first in the table wins, so infantry goes before archers.
    const auto* foe = std::ranges::max_element(foes, {}, &std::pair<const char*, int>::second);
    // The defence has to exceed the attack: with 90 against 90 he gets the star and not the sign
    // of a foe. Scouts get the star in any case.
    const bool isDefender = foe->second > soldier.getAttackDamage() && !SoldierKind{soldier.getType()}.isSpy();
    const float left = addSign(plate, isDefender ? foe->first : "emblem/star.png", plate->at(x, y), kFeatureSign);
    // The width measured here is carried over when the style is replaced below, since the new one
    // reads it before it is assigned.
    TextStyle style{.size = 25, .color = kOnPanel.caption, .maxWidth = kStrengthsEnd * plate->getWidth() - left};
    // It decides.
    if (isChoice(soldier)) style = {.font = "Title", .size = 30, .color = kOnPanel.good, .maxWidth = style.maxWidth};
    plate->add(Label::create(getFeature(soldier), style), {.at = {left, y * plate->getHeight()}, .anchor = {0, 0.5f}});
}

void uiAddSoldierHead(Node* panel, const Soldier& soldier) {
    // A panel 800 wide counts as tall from just above 1000.
    if (panel->getHeight() > kTallWindow * panel->getWidth()) return addTallHead(panel, soldier);
    const bool isDefence = SoldierKind{soldier.getType()}.isWallDefend();
    Vista* vista = Vista::addToWindow(panel, inSeason(formatStr("vista/card_%s.png", getTrainingGround(isDefence))));
    vista->addFigure(TroopScene::getSoldierPicture(soldier.getType()), isDefence ? 1.0f : 1.12f);
    vista->writeOnStrip(getFeature(soldier), soldier.getDesc());
}
