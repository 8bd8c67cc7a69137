#include "equipment/WeaponStrengLayer.h"

#include "base/BMLog.h"
#include "base/Format.h"
#include "equipment/ForgePrices.h"
#include "equipment/ForgeScene.h"
#include "equipment/TextPlate.h"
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

constexpr Size kLevelPlate{0.42f, 0.13f};
constexpr float kLevelX = 0.265f;
constexpr size_t kAttempts = 2;

// What is written about the present level, and about the next one.

struct LevelTexts {
    Text level;
    /// By the attribute.
    std::array<Text, 4> attributes;
};
constexpr LevelTexts kPresent{Text::LevelNow, {Text::AttackNow, Text::DefenceNow, Text::CommandNow, Text::SpeedNow}};
constexpr LevelTexts kNext{Text::LevelAfter,
                           {Text::AttackAfter, Text::DefenceAfter, Text::CommandAfter, Text::SpeedAfter}};

std::vector<std::string> describe(const BaseWeapon& kind, int level, const LevelTexts& texts) {
    std::vector<std::string> lines = {formatStr(TranslateUI(texts.level), level)};
    for (const AttributeValue& each : getAttributes(kind, level)) {
        const Text text = texts.attributes.at(static_cast<size_t>(each.attribute));
        lines.push_back(formatStr(TranslateUI(text), each.value));
    }
    return lines;
}

}  // namespace

bool WeaponStrengLayer::init(const Ref<Weapon>& weapon) {
    if (!Layer::init() || !isAtHand(*weapon)) return false;
    m_pWeapon = weapon;
    const Page page = uiAddPage(this, {.title = TranslateUI(Text::Reinforce)});
    m_pScene = ForgeScene::addTo(page.board, "uiEffects/weapon/zhuangbei_qianghua_mofazhen.png");
    Node* plate = m_pScene->getPlate();
    const TextStyle style{.size = 26, .color = kOnBoard.caption, .box = {0.86f * plate->getWidth(), 0}};
    plate->add(Label::create(m_pWeapon->getBaseWeapon()->getDesc(), style), {.at = plate->at(0.5f, 0.45f)});
    // What lies below the smithy shares the height that is left.
    const float prices = ForgePrices::getShare(kAttempts);
    const float foot = m_pScene->getFoot(*this);
    const float gap = (foot - kForgeFoot - prices - kLevelPlate.height) / 3;
    addLevels(foot - gap - kLevelPlate.height / 2);
    const float middle = kForgeFoot + gap + prices / 2;
    m_pPrices = ForgePrices::addTo(
        this, middle,
        {{Text::ReinforceOnce, {this, [this](bool byDiamonds) { callWeaponStreng(byDiamonds, false); }}},
         {Text::ReinforceToLimit, {this, [this](bool byDiamonds) { callWeaponStreng(byDiamonds, true); }}}});
    m_pHighest =
        uiAddDoneCard(this, Text::PieceAtHighestLevel, {0.5f, middle}, {0.925f * getWidth(), prices * getHeight()});
    updateLabel();
    observe(this, "event_refresh_equipment", &WeaponStrengLayer::updateLabel);
    return true;
}

void WeaponStrengLayer::addLevels(float height) {
    const Size size{kLevelPlate.width * getWidth(), kLevelPlate.height * getHeight()};
    m_pLevel = add(TextPlate::create(size), {.at = at(kLevelX, height)});
    m_pNextLevel = add(TextPlate::create(size), {.at = at(0.735f, height)});
    m_pArrow = add(Sprite::create("uiEffects/weapon/zhuangbei_zhixiang_qianghua.png"), {.at = at(0.5f, height)});
}

void WeaponStrengLayer::updateLabel() {
    if (!isAtHand(*m_pWeapon)) return closeScreen(this);
    const BaseWeapon& kind = *m_pWeapon->getBaseWeapon();
    const int level = m_pWeapon->getLevel();
    m_pScene->show(*m_pWeapon);
    const bool isHighest = level >= kHighestReinforcement;
    m_pLevel->write(describe(kind, level, kPresent));
    m_pLevel->setPositionX((isHighest ? 0.5f : kLevelX) * getWidth());
    m_pHighest->setVisible(isHighest);
    for (Node* part : {m_pArrow, static_cast<Node*>(m_pNextLevel), static_cast<Node*>(m_pPrices)})
        part->setVisible(!isHighest);
    if (isHighest) return;
    m_pNextLevel->write(describe(kind, level + 1, kNext));
    m_pPrices->show(getReinforcePrices(*m_pWeapon));
    m_pPrices->setPromising(level < getMyRole()->getLevel());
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
