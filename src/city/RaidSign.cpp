#include "city/RaidSign.h"

#include <algorithm>
#include <utility>

#include "base/Search.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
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
#include "uikit/prizes/RewardIcon.h"

namespace {

// In the pixels of pictures.
constexpr float kSignHeight = 58;
constexpr float kSignPrize = 48;
constexpr float kSignEdge = 10;
constexpr float kSignName = 20;
constexpr float kSignOdds = 26;
constexpr float kWindowEdge = 8;
// Of the plate.
constexpr float kNameY = 0.75f;
constexpr float kOddsY = 0.34f;
constexpr float kLooks = 0.5f;
constexpr float kRecommended = 1.12f;

}  // namespace

bool RaidSign::init(std::string_view name, int prize, const Ref<WildNode>& wild) {
    m_oStrName = name;
    m_iPrize = prize;
    m_pWild = wild;
    setAnchor({0.5f, 1});
    write(kOnBoard.value);
    schedule({this, &RaidSign::judge}, {.every = kLooks});
    schedule({this, &RaidSign::stayInSight});
    judge();
    return true;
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
    if (std::exchange(m_eWord, verdict.word) != verdict.word) write(verdict.color);
}

void RaidSign::write(Color color) {
    removeAll();
    const bool isJudged = m_eWord != Text::None;
    const Ref<Label> name = Label::create(m_oStrName, {.font = "Name", .size = kSignName, .color = kOnBoard.value});
    const Ref<Label> odds =
        Label::create(isJudged ? TranslateUI(m_eWord) : "", {.font = "Title", .size = kSignOdds, .color = color});
    const float edge = BMLayout::toUnits(kSignEdge);
    const float left = addPrize() + edge;
    const float room = std::max(name->getWidth(), odds->getWidth());
    setContentSize({left + room + edge, BMLayout::toUnits(kSignHeight)});
    add(NineSlice::create("SpecialUI/tile.png", getContentSize()),
        {.at = at(0.5f, 0.5f), .z = -1, .anchor = {0.5f, 0.5f}});
    add(name, {.at = {left + room / 2, (isJudged ? kNameY : 0.5f) * getHeight()}});
    add(odds, {.at = {left + room / 2, kOddsY * getHeight()}});
}

float RaidSign::addPrize() {
    const Ref<Sprite> loot = m_iPrize != 0 ? createRewardPicture({m_iPrize}) : nullptr;
    if (loot == nullptr) return 0;
    const Ref<Sprite> frame = Sprite::create(getRewardFrame({m_iPrize}));
    if (frame != nullptr) loot->add(frame, {.at = loot->at(0.5f, 0.5f), .scale = loot->getWidth() / frame->getWidth()});
    const float side = BMLayout::toUnits(kSignPrize);
    const float scale = side / loot->getWidth();
    const float edge = BMLayout::toUnits(kSignEdge);
    add(loot, {.at = {edge + side / 2, BMLayout::toUnits(kSignHeight) / 2}, .scale = scale});
    loot->run(forever(sequence(delay(1.6f), sineOut(scaleTo(0.15f, 1.1f * scale)), sineIn(scaleTo(0.2f, scale)))));
    return edge + side;
}
