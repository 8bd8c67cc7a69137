#include "city/RaidSign.h"

#include <algorithm>
#include <utility>

#include "base/Search.h"
#include "engine/scene/Stage.h"
#include "engine/text/Label.h"
#include "model/DataModel.h"
#include "model/battle/BattleValue.h"
#include "model/city/City.h"
#include "model/troops/Troop.h"
#include "model/world/RebelFight.h"
#include "model/world/WildNode.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr float kNameLetters = 22;
constexpr float kOddsLetters = 23;
/// In the pixels of pictures.
constexpr float kWindowEdge = 8;
constexpr float kLooks = 0.5f;
constexpr float kRecommended = 1.12f;

}  // namespace

bool RaidSign::init(std::string_view name, const Ref<WildNode>& wild) {
    m_pWild = wild;
    setAnchor({0.5f, 1});
    m_pPlate = add(NamePlate::create(name, {.size = kNameLetters, .color = kOnBoard.caption}));
    fitPlate();
    schedule({this, &RaidSign::judge}, {.every = kLooks});
    schedule({this, &RaidSign::stayInSight});
    judge();
    return true;
}

void RaidSign::fitPlate() {
    setContentSize(m_pPlate->getContentSize());
    m_pPlate->setPosition(at(0.5f, 0.5f));
}

void RaidSign::stayInSight() {
    const float window = stage().size().width;
    const float width = getWorldTransform().apply(Rect{0, 0, getWidth(), getHeight()}).width;
    const float room = std::max(window / 2 - BMLayout::toUnits(kWindowEdge) - width / 2, 0.0f);
    const float camp = getParent()->toWorld(getPosition()).x;
    const float shift = std::clamp(camp, window / 2 - room, window / 2 + room) - camp;
    // It never leaves its camp.
    setAnchor({0.5f - std::clamp(shift / width, -0.5f, 0.5f), 1});
}

void RaidSign::recommend(bool isBest) {
    setScale(isBest ? kRecommended : 1);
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
    m_pPlate->setGround(verdict.plate);
    m_pPlate->setSecondLine(
        Label::create(TranslateUI(verdict.word), {.font = "Title", .size = kOddsLetters, .color = kOnBoard.value}));
    fitPlate();
}
