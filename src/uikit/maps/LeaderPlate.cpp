/*
 * Tells who leads a troop and, where there is cause, why it is that one. The hero of the last
 * march is kept for the session by rememberLeader, and explainLeader compares the troop's hero
 * with him. Once the new hero has been remembered the two are the same and no reason is found, so
 * a plate that should explain the change has to be made before that.
 */
#include "uikit/maps/LeaderPlate.h"

#include <algorithm>

#include "base/Format.h"
#include "base/Lifetime.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/HeroRules.h"
#include "model/troops/Team.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopOrders.h"
#include "model/world/RebelFight.h"
#include "model/world/Wonders.h"
#include "uikit/TextLook.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr int kCavalry = 3;
constexpr float kNameLetters = 27;
constexpr float kWhyLetters = 23;

// Handed out by reference, so that rememberLeader writes the very value which explainLeader reads.
int64_t& lastLeader() {
    static int64_t& id = ofSession<int64_t>();
    return id;
}

}  // namespace

std::string getLeaderName(const Troop& troop) {
    const Hero* leader = HeroHelper::getHeroById(troop.getHeroId());
    return leader != nullptr ? getHeroName(leader->getNewId()) : troop.getName();
}

// A troop without a hero leaves the former leader as he was.
void rememberLeader(const Troop& troop) {
    if (troop.getHeroId() != 0) lastLeader() = troop.getHeroId();
}

// The first reason that fits is given: a guarded wonder, whoever leads there; then skill with
// riders; then what became of the former leader's troop.
std::string explainLeader(const Troop& troop) {
    const BaseWonderLoc* guarded = isLastThere(troop) ? getBaseWonderLocByNodeId(troop.getNodeId()) : nullptr;
    if (guarded != nullptr) return formatStr(TranslateUI(Text::NamedStaysYours), guarded->getWonderName());
    const Hero* leader = HeroHelper::getHeroById(troop.getHeroId());
    const Hero* before = HeroHelper::getHeroById(lastLeader());
    const Ref<Troop> best = getStrongestTroop();
    // Whom the player has chosen needs no reason, nor does one who can't go himself.
    if (leader == nullptr || before == nullptr || leader == before || !canSetOut(troop)) return {};
    // Skill with riders is a reason only if the troop has some and the former leader lacks that
    // skill.
    if (hasRiders(troop) && leadsWell(*leader, kCavalry) && !leadsWell(*before, kCavalry))
        return TranslateUI(Text::KnowsRiders);
    // The reasons below speak for the strongest troop, so no other troop gets one.
    if (best == nullptr || best->getId() != troop.getId()) return {};
    const auto& troops = getMyCity()->getTroopArray();
    // The former leader is looked for among the city's troops: he may lead none, be away, or be
    // ready with fewer soldiers. If he is ready with 1000 and the strongest troop has 900, the
    // text stays empty, as a claim of strength would puzzle the player.
    const auto led = std::ranges::find(troops, before->getId(), [](const Ref<Troop>& one) { return one->getHeroId(); });
    if (led == troops.end()) return formatStr(TranslateUI(Text::LeadsNobody), getHeroName(before->getNewId()));
    if (!canSetOut(**led)) return formatStr(TranslateUI(Text::IsAway), getHeroName(before->getNewId()));
    // Everybody counts heads.
    return countSoldiers(troop) > countSoldiers(**led) ? TranslateUI(Text::HasStrongestTroop) : std::string();
}

// The second line is set only when there is a reason; otherwise the plate shows the name alone.
Ref<NamePlate> createLeaderPlate(const Troop& troop) {
    const Hero* leader = HeroHelper::getHeroById(troop.getHeroId());
    if (leader == nullptr) return nullptr;
    Ref<NamePlate> plate = NamePlate::create(getHeroName(leader->getNewId()), {.size = kNameLetters});
    if (const std::string reason = explainLeader(troop); !reason.empty())
        plate->setSecondLine(Label::create(reason, {.size = kWhyLetters, .color = kOnBoard.good}));
    return plate;
}
