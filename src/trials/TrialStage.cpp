#include "trials/TrialStage.h"

#include <cmath>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/visuals/NineSlice.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseTrial.h"
#include "model/battle/BattleValue.h"
#include "model/troops/Troop.h"
#include "model/world/RebelFight.h"
#include "model/world/WildNode.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/OddsBar.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/panels/SoldierLooks.h"

namespace {

struct ModeLook {
    const char* picture;
    const char* icon;
    Text name;
    Text strength;
};
constexpr ModeLook kModes[] = {
    {"SecondUIIcon/mode_defend.png", "SecondUIIcon/icon_fangyu.png", Text::TrialDefenceTitle,
     Text::TrialDefenceStrength},
    {"SecondUIIcon/mode_attack.png", "SecondUIIcon/icon_gongji.png", Text::TrialAttackTitle, Text::TrialAttackStrength},
};
const ModeLook& lookOf(TrialMode mode) {
    return kModes[static_cast<size_t>(mode)];
}

// Places on the panel's width and the stage's height.

constexpr float kMiddle = 0.5f;
constexpr float kStageLeft = 0.046f;
constexpr float kHeroX = 0.295f;
constexpr float kSoldiersX = 0.421f;
constexpr float kTextX = 0.495f;
constexpr float kTextWidth = 0.455f;
constexpr float kRewardWidth = 0.275f;
/// Both sides are read on the bar.
constexpr float kBarScale = 2;
constexpr float kOwnWidth = 0.17f;
constexpr float kFoeWidth = 0.245f;
constexpr float kOwnX = 0.51f;
constexpr float kFoeX = 0.935f;
constexpr float kFightX = 0.865f;
constexpr float kFightY = 0.27f;
constexpr float kStrengthY = 0.8f;
constexpr float kBarY = 0.575f;
constexpr float kRewardY = 0.27f;
constexpr float kRewardSize = 0.36f;
constexpr float kRewardCaptionUp = 0.12f;
constexpr float kRewardCountDown = 0.07f;
/// Between a reward and its number, on the panel's width.
constexpr float kRewardGap = 0.015f;

/// Puts the card into its slot, in the place of the last one.
void showCard(Node* slot, const Ref<Sprite>& card) {
    constexpr int kCard = 1;
    slot->removeByTag(kCard);
    if (card == nullptr) return;
    slot->add(card, {.at = slot->at(0.5f, 0.5f), .tag = kCard, .scale = slot->getWidth() / card->getWidth()});
}

/// Whom the player attacks withstands him, and who attacks him strikes.
int getStrength(const SoldierCard& army, int count, TrialMode mode) {
    const SoldierValue one = calcSoldierValue(army);
    return toInt(double{(mode == TrialMode::Attack ? one.defence : one.attack) * static_cast<float>(count)});
}

}  // namespace

bool TrialStage::init(TrialMode mode, Size size, const MenuItem::Call& fight) {
    setContentSize(size);
    m_eMode = mode;
    add(NineSlice::create("SecondUIBG/danchukuangliebiao.png", {0.94f * getWidth(), 0.97f * getHeight()}),
        {.at = at(0.5f, kMiddle)});
    addMode();
    addArmy();
    addTexts();
    m_pFight = uiAddButton(this, TranslateUI(Text::TrialFight), kFightX, kFightY, fight, ButtonSize::S);
    m_pFight->setScale(1.05f);
    return true;
}

void TrialStage::addMode() {
    const ModeLook& look = lookOf(m_eMode);
    Sprite* picture =
        add(Sprite::create(look.picture), {.at = at(kStageLeft, kMiddle), .anchor = {0, 0.5f}, .scale = 0.57f});
    picture->add(Sprite::create(look.icon), {.at = picture->at(0.15f, 0.76f)});
    const TextStyle style{.font = "Helvetica-Bold", .size = 38, .maxWidth = 0.86f * picture->getWidth()};
    picture->add(Label::create(TranslateUI(look.name), style), {.at = picture->at(0.5f, 0.22f)});
}

void TrialStage::addArmy() {
    m_pHero = add(Sprite::create("SecondUIBG/buduiyingxiongkuangs.png"), {.at = at(kHeroX, kMiddle)});
    const MenuItemLooks slot{.normal = "SecondUIBG/buduibingkuangs.png"};
    m_pSoldiers = uiAddButton(this, makeButton(slot, {this, &TrialStage::callSoldierInfo}), kSoldiersX, kMiddle);
    m_pSoldiers->closeAutoMoveLabel();
}

void TrialStage::addTexts() {
    const float width = kTextWidth * getWidth();
    Sprite* groove = add(Sprite::create("vista/odds_foe.png"), {.at = at(kTextX + kTextWidth / 2, kBarY)});
    groove->setScale(width / groove->getWidth(), kBarScale);
    m_pOdds = groove->add(ProgressBar::create("vista/odds_own.png"), {.at = groove->at(0.5f, 0.5f)});
    m_pStrength = add(Label::create("", {.size = 24, .maxWidth = kFoeWidth * getWidth()}),
                      {.at = at(kFoeX, kBarY), .anchor = {1, 0.5f}});
    m_pOwn = add(Node::create());
    m_pOwn->setContentSize(getContentSize());
    m_pVerdict = m_pOwn->add(Label::create("", {.font = "Title", .size = 36, .maxWidth = width}),
                             {.at = at(kTextX, kStrengthY), .anchor = {0, 0.5f}});
    m_pOwnStrength = m_pOwn->add(Label::create("", {.size = 24, .maxWidth = kOwnWidth * getWidth()}),
                                 {.at = at(kOwnX, kBarY), .anchor = {0, 0.5f}});
}

void TrialStage::setStair(int stair) {
    const BaseTrial* trial = BaseTrial::find(stair, static_cast<int>(m_eMode));
    if (trial == nullptr) LOG_ERROR("Stair %d has no trial of mode %d", stair, m_eMode);
    const bool isThere = trial != nullptr;
    m_oArmy = isThere ? SoldierCard{.soldierType = trial->getSoldierId(),
                                    .type = SoldierItemType::Boss,
                                    .heroNewId = trial->getHeroId(),
                                    .heroLevel = trial->getHeroLv()}
                      : SoldierCard{};
    showCard(m_pHero, isThere ? getHeroSprite(trial->getHeroId(), trial->getHeroLv()) : nullptr);
    showCard(m_pSoldiers, isThere ? getSoldierSprite(getLooks(m_oArmy), trial->getSoldierCt(), false) : nullptr);
    const int foe = isThere ? getStrength(m_oArmy, trial->getSoldierCt(), m_eMode) : 0;
    m_pStrength->setText(isThere ? formatStr("%s %d", TranslateUI(lookOf(m_eMode).strength), foe) : "");
    const Ref<Troop> troop = getStrongestTroop();
    m_pOwn->setVisible(isThere && troop != nullptr);
    m_pOdds->setPercent(0);
    if (m_pOwn->isVisible()) {
        const float odds = getOdds(*troop, *trial);
        const OddsBar::Verdict& verdict = OddsBar::judge(odds);
        m_pOdds->setPercent(OddsBar::getShare(odds));
        m_pOwnStrength->setText(formatStr("%s %d", TranslateUI(Text::You), toInt(std::round(double{odds} * foe))));
        m_pVerdict->setText(TranslateUI(verdict.word));
        m_pVerdict->setColor(verdict.onPanel);
        setRank(m_pFight,
                verdict.isWarning   ? ButtonRank::Grave
                : verdict.from >= 2 ? ButtonRank::Main
                                    : ButtonRank::Act,
                ButtonSize::S);
    }
    remove(m_pReward);
    m_pReward = isThere ? addReward({trial->getPropId(), trial->getPropCt()}) : nullptr;
    m_pSoldiers->setEnabled(isThere);
    m_pFight->setVisible(isThere);
}

Node* TrialStage::addReward(const Reward& reward) {
    const Ref<RewardIcon> icon = RewardIcon::create({reward.what, 1});
    const float scale = kRewardSize * getHeight() / icon->getHeight();
    const float textX = scale * icon->getWidth() + kRewardGap * getWidth();
    const float width = kRewardWidth * getWidth() - textX;
    Node* line = add(Node::create(), {.at = at(kTextX, kRewardY)});
    line->add(icon, {.at = {scale * icon->getWidth() / 2, 0}, .anchor = {0.5f, 0.5f}, .scale = scale});
    const auto write = [&](const std::string& text, const TextStyle& style, float y) {
        line->add(Label::create(text, style), {.at = {textX, y * getHeight()}, .anchor = {0, 0.5f}});
    };
    write(TranslateUI(Text::TrialReward), {.size = 22, .color = kOnPanel.caption, .maxWidth = width}, kRewardCaptionUp);
    write(std::to_string(reward.amount), {.font = "Title", .size = 32, .color = kOnPanel.value, .maxWidth = width},
          -kRewardCountDown);
    return line;
}

void TrialStage::callSoldierInfo() {
    openScreen("ItemInfoLayer", m_oArmy);
}
