#include "replay/TeamCard.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/text/Label.h"

namespace {

constexpr float kTeamInFrame = 0.9f;
constexpr float kBarY = 0.11f;
constexpr int kMany = 10;

/// The card shows whether one fights, a few or many.
std::string getPicture(int soldierType, int count) {
    const char* strength = count < 2 ? "one_" : count < kMany ? "few_" : "many_";
    return "CardSoldier/" + (strength + std::to_string(soldierType)) + ".pvr.ccz";
}
/// As small as the cards of the queue.
constexpr float kScaleInQueue = 0.4f;

}  // namespace

bool TeamCard::init(const ItemPiece& team) {
    if (!Sprite::init() || !setPicture("SecondUIBG/buduibingkuangl.png")) return false;
    setPassesOpacity(true);
    m_iSoldierType = getLooks(team, team.soldierType);
    const Ref<Sprite> soldier = Sprite::create(getPicture(m_iSoldierType, team.countBefore));
    putIntoFrame(this, soldier, kTeamInFrame);
    m_pSoldier = soldier.get();
    Sprite* bar = add(Sprite::create("SpecialUI/buduiyingxiongkuangyatiao.png"), {.at = at(0.5f, kBarY)});
    bar->setScale(kTeamInFrame * getWidth() / bar->getWidth());
    m_pCount = add(Label::create("", {.font = "Arial", .size = 28, .maxWidth = 0.8f * getWidth()}),
                   {.at = bar->getPosition()});
    setCount(team.countBefore);
    return true;
}

void TeamCard::grow(float wait, float seconds) {
    constexpr float kLarger = 1.8f;
    setScale(kScaleInQueue);
    run(sequence(delay(wait), scaleTo(seconds, 1)));
    m_pCount->setScale(std::min(kLarger, kTeamInFrame * getWidth() / m_pCount->getWidth()));
    m_pCount->run(sequence(delay(wait), scaleTo(seconds, 1)));
}

void TeamCard::setCount(int count) {
    m_pCount->setText(std::to_string(count));
    if (m_pSoldier != nullptr) m_pSoldier->setPicture(getPicture(m_iSoldierType, count));
}

void TeamCard::turnRound() {
    if (m_pSoldier != nullptr) m_pSoldier->setFlipX(!m_pSoldier->isFlipX());
    add(Sprite::create("shot/whiteFlag.png"), {.at = at(0.5f, 0.88f), .z = -1, .anchor = {0.1f, 0}});
}
