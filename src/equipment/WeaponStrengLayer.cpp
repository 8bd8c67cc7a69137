#include "equipment/WeaponStrengLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "equipment/ForgePrices.h"
#include "equipment/ForgeScene.h"
#include "equipment/PieceChange.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/heroes/EquipmentRules.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/DoneCard.h"
#include "uikit/panels/EquipmentLook.h"
#include "uikit/panels/Frames.h"

namespace {

constexpr size_t kAttempts = 2;

/// No piece outgrows its lord.
int getLimit() {
    return std::min(getMyRole()->getLevel(), kHighestReinforcement);
}

}  // namespace

bool WeaponStrengLayer::init(const Ref<Weapon>& weapon) {
    if (!Layer::init() || !isAtHand(*weapon)) return false;
    m_pWeapon = weapon;
    const Page page = uiAddPage(this, {.title = TranslateUI(Text::Reinforce)});
    m_pScene = ForgeScene::addTo(page.board, "uiEffects/weapon/zhuangbei_qianghua_mofazhen.png");
    Node* plate = m_pScene->getPlate();
    const auto write = [plate](std::string_view text, float size, Color color, float y) {
        return plate->add(Label::create(text, {.size = size, .color = color, .box = {0.92f * plate->getWidth(), 0}}),
                          {.at = plate->at(0.5f, y)});
    };
    write(m_pWeapon->getBaseWeapon()->getDesc(), 24, kOnBoard.value, 0.56f);
    m_pAboutLimit = write("", 20, kOnBoard.caption, 0.25f);
    m_pAboutFailure = write(TranslateUI(Text::FailureCostsItsPrice), 20, kOnBoard.caption, 0.08f);
    // What lies below the smithy shares the height that is left.
    const float prices = ForgePrices::getShare(kAttempts);
    const float foot = m_pScene->getFoot(*this);
    const float gap = (foot - kForgeFoot - prices - PieceChange::kHeight) / 3;
    m_pLevels = PieceChange::addTo(this, foot - gap - PieceChange::kHeight / 2);
    const float middle = kForgeFoot + gap + prices / 2;
    m_pPrices = ForgePrices::addTo(
        this, middle,
        {{TranslateUI(Text::ReinforceOnce), {this, [this](bool byDiamonds) { callWeaponStreng(byDiamonds, false); }}},
         {std::string(), {this, [this](bool byDiamonds) { callWeaponStreng(byDiamonds, true); }}}});
    const float room = foot - gap - kForgeFoot - gap;
    m_pHighest = uiAddDoneCard(this, Text::PieceAtHighestLevel, {0.5f, kForgeFoot + gap + room / 2},
                               {0.925f * getWidth(), room * getHeight()});
    // It stands on that card, too.
    m_pLevels->setZOrder(1);
    updateLabel();
    observe(this, "event_refresh_equipment", &WeaponStrengLayer::updateLabel);
    observe(this, "event_refresh_role_info", &WeaponStrengLayer::updateLabel);
    return true;
}

void WeaponStrengLayer::updateLabel() {
    if (!isAtHand(*m_pWeapon)) return closeScreen(this);
    const int level = m_pWeapon->getLevel();
    m_pScene->show(*m_pWeapon);
    const bool isHighest = level >= kHighestReinforcement;
    m_pHighest->setVisible(isHighest);
    m_pPrices->setVisible(!isHighest);
    for (Label* about : {m_pAboutLimit, m_pAboutFailure}) about->setVisible(!isHighest);
    if (isHighest) return m_pLevels->show(*m_pWeapon);
    m_pLevels->show(*m_pWeapon, *makePiece(m_pWeapon->getBaseId(), level + 1));
    const bool isPossible = level < getMyRole()->getLevel();
    m_pAboutLimit->setText(isPossible ? formatStr(TranslateUI(Text::AboutReinforcingToLimit), getLimit())
                                      : formatStr(TranslateUI(Text::NeedsLordLevel), level + 1));
    m_pAboutLimit->setColor(isPossible ? kOnBoard.caption : kOnBoard.bad);
    m_pPrices->setAttempt(1, formatStr(TranslateUI(Text::ReinforceToLimit), getLimit()));
    m_pPrices->show(getReinforcePrices(*m_pWeapon));
    m_pPrices->setPossible(isPossible);
}

void WeaponStrengLayer::callWeaponStreng(bool byDiamonds, bool toLimit) {
    const int level = m_pWeapon->getLevel();
    if (!m_pPrices->checkPurse(byDiamonds)) return;
    if (level >= getMyRole()->getLevel()) return showWarning(TranslateUI(Text::PieceCantOutgrowLord));
    AudioMgr::sharedInstance().musicWeaponStreng();
    m_pScene->play("uiEffects/weapon/zhuangbei_texiao_qianghua0%d.png", 9);
    (toLimit ? reinforceToLimit : reinforceWeapon)(m_pWeapon, byDiamonds, {this, &WeaponStrengLayer::respWeaponStreng});
}

void WeaponStrengLayer::respWeaponStreng(int status) {
    if (status == kForgingFailed) return showWarning(TranslateUI(Text::ReinforcingFailed));
    status == iSUCCESS ? showToast(TranslateUI(Text::Reinforced)) : alertRespInfo(status);
}
