/*
 * Tells the player that soldiers have come. Kinds that defend walls get only a toast; the others
 * get a moment with their picture and a sound, and then an event that carries a Team of their kind
 * and number. The text names a leader only when one is given.
 */
#include "uikit/people/Recruits.h"

#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/troops/SoldierKinds.h"
#include "model/troops/Team.h"
#include "net/Notices.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/Toast.h"
#include "uikit/moments/Moment.h"
#include "uikit/people/TroopScene.h"

namespace {

/// In pixels.
constexpr float kTall = 430;
constexpr float kBroad = 700;

/// They stand side by side, broader than their place.
Ref<Node> createCompany(int soldierType, int count) {
    const float height = BMLayout::toUnits(kTall);
    Ref<Node> company = Node::create();
    // The node claims a square of 430 pixels, while the soldiers get a breadth of 700 centred on
    // its foot. So their scene reaches 135 pixels beyond it on either side.
    company->setContentSize({height, height});
    company->add(TroopScene::createSoldiers(soldierType, count, {BMLayout::toUnits(kBroad), height}),
                 {.at = company->at(0.5f, 0), .anchor = {0.5f, 0}});
    return company;
}

}  // namespace

std::string describeJoining(int count, std::string_view leader) {
    return count == 1 ? formatStr(TranslateUI(Text::SoldierJoinsHero), leader)
                      : formatStr(TranslateUI(Text::SoldiersJoinHero), count, leader);
}

void showRecruits(int soldierType, int count, std::string_view leader) {
    if (count <= 0) return;
    const std::string gain = formatStr("%s ×%d", getSoldierNameByType(soldierType), count);
    if (SoldierKind{soldierType}.isWallDefend()) return showToast(gain);
    showMoment({.thing = createCompany(soldierType, count),
                .text = leader.empty() ? gain : describeJoining(count, leader),
                .sound = &AudioMgr::musicTroopReady,
                .height = kTall});
    letRecruitsRun(soldierType, count);
}

void letRecruitsRun(int soldierType, int count) {
    // Checked here as well, because this can be called without showRecruits.
    if (SoldierKind{soldierType}.isWallDefend()) return;
    const auto soldiers = Team::create();
    soldiers->setSoldierType(soldierType);
    soldiers->setQuantity(count);
    post("event_soldiers_come", soldiers);
}
