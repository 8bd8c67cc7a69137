#include "replay/TeamCard.h"

#include "engine/text/Label.h"

namespace {

constexpr float kTeamInFrame = 0.9f;
constexpr float kBarY = 0.11f;

}  // namespace

bool TeamCard::init(const ItemPiece& team) {
    if (!Sprite::init() || !setPicture("SecondUIBG/buduibingkuangl.png")) return false;
    setPassesOpacity(true);
    const Ref<Sprite> soldier = Sprite::create("CardSoldier/s_" + std::to_string(team.soldierType) + ".pvr.ccz");
    putIntoFrame(this, soldier, kTeamInFrame);
    m_pSoldier = soldier.get();
    Sprite* bar = add(Sprite::create("SpecialUI/buduiyingxiongkuangyatiao.png"), {.at = at(0.5f, kBarY)});
    bar->setScale(kTeamInFrame * getWidth() / bar->getWidth());
    m_pCount = add(Label::create("", {.font = "Arial", .size = 28, .maxWidth = 0.8f * getWidth()}),
                   {.at = bar->getPosition()});
    setCount(team.countBefore);
    return true;
}

void TeamCard::setCount(int count) {
    m_pCount->setText(std::to_string(count));
}

void TeamCard::turnRound() {
    if (m_pSoldier != nullptr) m_pSoldier->setFlipX(!m_pSoldier->isFlipX());
    add(Sprite::create("shot/whiteFlag.png"), {.at = at(0.5f, 0.88f), .z = -1, .anchor = {0.1f, 0}});
}
