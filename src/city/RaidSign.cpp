#include "city/RaidSign.h"

#include <utility>

#include "base/Search.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "model/DataModel.h"
#include "model/battle/BattleValue.h"
#include "model/city/City.h"
#include "model/troops/Troop.h"
#include "model/world/RebelFight.h"
#include "model/world/WildNode.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/BMLayout.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/OddsBar.h"
#include "uikit/panels/RewardIcon.h"

namespace {

// In the pixels of pictures.
constexpr float kPrize = 56;
constexpr float kLetters = 28;
/// On the camp's corner, which leaves the camp and its neighbours in sight.
constexpr Point kPrizePlace{52, 38};
constexpr float kLooks = 0.5f;

}  // namespace

bool RaidSign::init(int prize, const Ref<WildNode>& wild) {
    m_pWild = wild;
    const Ref<Sprite> loot = createRewardPicture({prize});
    if (loot == nullptr) return false;
    const Ref<Sprite> frame = Sprite::create(getRewardFrame({prize}));
    if (frame != nullptr) loot->add(frame, {.at = loot->at(0.5f, 0.5f), .scale = loot->getWidth() / frame->getWidth()});
    const float scale = BMLayout::toUnits(kPrize) / loot->getWidth();
    add(loot, {.at = {BMLayout::toUnits(kPrizePlace.x), BMLayout::toUnits(kPrizePlace.y)}, .z = 2, .scale = scale});
    loot->run(forever(sequence(delay(1.6f), sineOut(scaleTo(0.15f, 1.15f * scale)), sineIn(scaleTo(0.2f, scale)))));
    schedule({this, &RaidSign::judge}, {.every = kLooks});
    judge();
    return true;
}

void RaidSign::judge() {
    const auto isFormed = [](const Troop& troop) { return troop.getType() == TroopType::Formed; };
    const City* city = getMyCity();
    const Troop* troop = city != nullptr ? findFirst(city->getTroopArray(), isFormed) : nullptr;
    if (troop == nullptr) return;
    // A fight is gone through only for a troop or a mission that hasn't been judged yet.
    const std::string fight = std::to_string(getRebelMission()) + describeTroop(*troop).SerializeAsString();
    if (std::exchange(m_oStrJudged, fight) == fight) return;
    const OddsBar::Verdict verdict = OddsBar::judge(*troop, *m_pWild);
    if (std::exchange(m_eWord, verdict.word) == verdict.word) return;
    if (m_pPlate != nullptr) m_pPlate->removeFromParent();
    m_pPlate = add(NamePlate::create(TranslateUI(verdict.word), {.size = kLetters, .color = verdict.color}), {.z = 1});
}
