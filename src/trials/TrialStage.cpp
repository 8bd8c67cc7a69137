/*
 * Shows one army of a tower floor with the player's odds against it, the prize and the button for
 * the fight. init builds what stays: ground, texts and button. setStair then fills them for a
 * floor, replaces army and prize, and has showOdds judge the strongest troop. If that troop can't
 * set out, showReturn takes over the same labels and counts down once a second. m_bCanGo,
 * m_bIsLost and m_lGuard carry the outcome to advise, which dresses the button and so has to
 * follow setStair.
 */
#include "trials/TrialStage.h"

#include <algorithm>
#include <array>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseTrial.h"
#include "model/battle/BattleValue.h"
#include "model/troops/Troop.h"
#include "model/world/WildNode.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/Screens.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/maps/Sending.h"
#include "uikit/maps/VerdictSign.h"
#include "uikit/panels/Explained.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/people/TroopScene.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/EvenLetters.h"
#include "uikit/widgets/NamePlate.h"

namespace {

struct ModeLook {
    /// The floor that they stand on, by the screen.
    const char* ground;
    const char* highGround;
    const char* lowGround;
    /// What the player does there.
    Text deed;
    Text strength;
};
// In the order of TrialMode, which lookOf uses as the index: defence is 0 and attack is 1.
constexpr ModeLook kModes[] = {
    {"vista/storey_defend.png", "vista/high_storey_defend.png", "vista/low_storey_defend.png", Text::Defend,
     Text::TrialDefenceStrength},
    {"vista/storey_attack.png", "vista/high_storey_attack.png", "vista/low_storey_attack.png", Text::Attack,
     Text::TrialAttackStrength},
};
const ModeLook& lookOf(TrialMode mode) {
    return kModes[static_cast<size_t>(mode)];
}

// Places on the stage, by fractions of its size.

constexpr float kHeroX = 0.395f;
constexpr float kHeroHeight = 0.98f;
constexpr float kHeroWidth = 0.37f;
constexpr float kLevelY = 0.09f;
/// They stand behind him.
constexpr float kSoldiersX = 0.15f;
constexpr Size kSoldiersRoom{0.29f, 0.7f};
constexpr float kSoldiersFoot = 0.07f;
constexpr float kFoot = 0.02f;

constexpr float kTextX = 0.522f;
constexpr float kTextWidth = 0.455f;
constexpr float kVerdictY = 0.875f;
constexpr float kBarY = 0.745f;
constexpr float kHomecomingY = 0.672f;
constexpr float kStrengthY = 0.585f;
constexpr float kRewardY = 0.4f;
/// In pixels.
constexpr float kRewardSize = 88;
constexpr float kRewardGap = 12;
constexpr float kRewardCaptionUp = 22;
constexpr float kRewardCountDown = 16;
constexpr float kFightY = 0.155f;
/// As wide as the texts.
constexpr float kFightScale = 0.94f;
/// Both sides are seen on the bar.
constexpr float kBarScale = 1.5f;

}  // namespace

bool TrialStage::init(TrialMode mode, const MenuItem::Call& fight) {
    m_eMode = mode;
    const ModeLook& look = lookOf(mode);
    const Ref<Sprite> ground = Sprite::create(BMLayout::choose(look.ground, look.highGround, look.lowGround));
    // The stage takes its size from the ground, and the places on it are fractions of that size.
    // So this fails before anything is added.
    if (ground == nullptr) return false;
    setContentSize(ground->getContentSize());
    // Before the army lie texts and button.
    add(ground, {.at = at(0.5f, 0.5f), .z = -2});
    addTexts();
    m_pFight = uiAddButton(this, TranslateUI(look.deed), kTextX + kTextWidth / 2, kFightY, fight, ButtonSize::LLL);
    m_pFight->setScale(kFightScale);
    // Keeps the countdown moving. While the troop can go, showReturn leaves at once.
    schedule({this, &TrialStage::showReturn}, {.every = 1});
    return true;
}

void TrialStage::addTexts() {
    const float width = kTextWidth * getWidth();
    if (Sprite* groove = add(Sprite::create("vista/odds_foe.png"), {.at = at(kTextX + kTextWidth / 2, kBarY)})) {
        groove->setScale(width / groove->getWidth(), kBarScale);
        m_pOdds = groove->add(ProgressBar::create("vista/odds_own.png"), {.at = groove->at(0.5f, 0.5f)});
    }
    m_pVerdict = add(VerdictSign::create({.font = "Title", .size = 44, .maxWidth = width}),
                     {.at = at(kTextX, kVerdictY), .anchor = {0, 0.5f}});
    // Each side gets just under half of the width, so the two strengths, written from opposite
    // ends, can't meet.
    const TextStyle side{.size = 24, .color = kOnPanel.caption, .maxWidth = 0.49f * width};
    m_pOwnStrength = add(Label::create("", side), {.at = at(kTextX, kStrengthY), .anchor = {0, 0.5f}});
    m_pStrength = add(Label::create("", side), {.at = at(kTextX + kTextWidth, kStrengthY), .anchor = {1, 0.5f}});
    explain(*this, {kTextX * getWidth(), kStrengthY * getHeight(), width, (kBarY - kStrengthY) * getHeight()},
            Text::Strength);
    m_pHomecoming = add(Label::create("", {.font = "Title", .size = 23, .maxWidth = width}),
                        {.at = at(kTextX, kHomecomingY), .anchor = {0, 0.5f}});
}

// Reckons with the strongest troop, whether or not it can set out now. Without a trial or a troop
// the odds are 0. The leading :: is needed because this method hides the free function of the same
// name.
Forecast TrialStage::foresee(int stair, TrialMode mode) {
    const BaseTrial* trial = BaseTrial::find(stair, static_cast<int>(mode));
    const Ref<Troop> troop = getStrongestTroop();
    return trial != nullptr && troop != nullptr ? ::foresee(*troop, *trial) : Forecast{.odds = 0};
}

// Comes from the last setStair, which didn't ask whether the troop can set out. So it may be above
// 0 while the bar is empty.
float TrialStage::getChance() const {
    return m_oForecast.getStrength();
}

void TrialStage::setStair(int stair) {
    const BaseTrial* trial = BaseTrial::find(stair, static_cast<int>(m_eMode));
    if (trial == nullptr) LOG_ERROR("Stair %d has no trial of mode %d", stair, m_eMode);
    const bool isThere = trial != nullptr;
    // Must be set before addArmy, which draws the soldiers from it. callSoldierInfo hands it on
    // later.
    m_oArmy = isThere ? describeArmy(*trial) : SoldierCard{};
    remove(m_pArmy);
    m_pArmy = isThere ? addArmy(*trial) : nullptr;
    m_oForecast = foresee(stair, m_eMode);
    m_pStrength->setText(isThere ? formatStr("%s %d", TranslateUI(lookOf(m_eMode).strength), getStrengthOf(*trial))
                                 : "");
    if (isThere) showOdds(*trial);
    remove(m_pReward);
    m_pReward = isThere ? addReward({trial->getPropId(), trial->getPropCt()}) : nullptr;
    // The button is only hidden on a floor without a trial, since the next floor may need it
    // again.
    m_pFight->setVisible(isThere);
}

void TrialStage::showOdds(const BaseTrial& trial) {
    const Ref<Troop> troop = getStrongestTroop();
    m_bCanGo = troop != nullptr && canSetOut(*troop);
    setGuard(0);
    const Forecast forecast = m_bCanGo ? ::foresee(*troop, trial) : Forecast{};
    const OddsBar::Verdict& verdict = OddsBar::judge(forecast);
    m_bIsLost = m_bCanGo && verdict.getRank() == ButtonRank::Grave;
    const BattleValue own = m_bCanGo ? calcTroopBattleValue(*troop) : BattleValue{};
    // What meets the enemy's strength. Where the kinds of soldiers decide, it is what they are worth against these.
    const int enemy = getStrengthOf(trial);
    int strength = m_eMode == TrialMode::Attack ? own.attack : own.defence;
    // The number shown must not contradict the forecast. With 1200 against 1000, but a lost
    // forecast of strength 0.8, it becomes 800. The product is taken in double because a float
    // can't hold every large int exactly.
    if ((strength > enemy) != forecast.isWon()) strength = toInt(double{forecast.getStrength()} * enemy);
    m_pOwnStrength->setText(m_bCanGo ? formatStr(TranslateUI(Text::OwnStrength), strength) : "");
    // Needs both texts, so setStair writes the enemy's strength before it calls showOdds.
    evenLetters(std::array{m_pOwnStrength, m_pStrength});
    if (m_pOdds != nullptr) m_pOdds->setPercent(m_bCanGo ? OddsBar::getShare(forecast.getStrength()) : 0);
    m_pHomecoming->setColor(verdict.onPanel);
    if (!m_bCanGo) return showReturn();
    m_pVerdict->show(TranslateUI(verdict.word), verdict.onPanel, verdict.dial);
    m_pHomecoming->setText(describeMen(OddsBar::getCasualties(*troop, forecast)));
}

void TrialStage::showReturn() {
    if (m_bCanGo) return;
    const Ref<Troop> best = getStrongestTroop();
    const Return first = best != nullptr ? findReturn(*best) : Return{};
    // If there is a troop to call back, the button reads Recall and isn't pale. With none, the
    // guard is 0 and the button turns pale.
    setGuard(first.resting);
    setPale(*m_pFight, m_lGuard == 0);
    // A time of 0 means that none is known. The words then come from describe, and no countdown is
    // written.
    const bool isKnown = first.millis != 0;
    const std::string troop = isKnown ? first.troop : first.describe();
    m_pVerdict->show(first.troop.empty() ? TranslateUI(Text::FormTroopFirst) : troop, kOnPanel.value);
    m_pHomecoming->setColor(kOnPanel.value);
    // Whole seconds, rounded down, and 0 once the time has passed: 5900 milliseconds give 5.
    const int64_t left = std::max<int64_t>(first.millis - getMillisServer(), 0) / 1000;
    m_pHomecoming->setText(isKnown ? formatStr(TranslateUI(Text::HomeIn), getDuration(left)) : "");
}

// Guard and caption change together here, so that the button's word fits m_lGuard. 0 stands for no
// troop to recall.
void TrialStage::setGuard(int64_t troop) {
    m_lGuard = troop;
    setCaption(m_pFight, TranslateUI(troop != 0 ? Text::Recall : lookOf(m_eMode).deed));
}

// A lost fight overrides the advice. This is also where a pale button recovers once the troop can
// go, because showReturn leaves early then.
void TrialStage::advise(bool on) {
    const ButtonRank won = on ? ButtonRank::Main : ButtonRank::Act;
    // What is hopeless isn't offered loudly.
    setRank(m_pFight, m_bIsLost ? ButtonRank::Grave : won, m_bIsLost ? ButtonSize::M : ButtonSize::LLL);
    // The guard stays the same; this writes the caption again after the change of rank.
    setGuard(m_lGuard);
    // A tap tells why, and what can be done.
    setPale(*m_pFight, !m_bCanGo && m_lGuard == 0);
}

// The whole army hangs on one node, so setStair can remove it at one stroke. The node has the
// stage's size, so places from the stage's at() hold on it too.
Node* TrialStage::addArmy(const BaseTrial& trial) {
    Node* army = add(Node::create(), {.z = -1});
    army->setContentSize(getContentSize());
    const Size room{kSoldiersRoom.width * getWidth(), kSoldiersRoom.height * getHeight()};
    const Ref<Node> soldiers = TroopScene::createSoldiers(getLooks(m_oArmy), trial.getSoldierCt(), room);
    MenuItem* button = uiAddButton(army, makeButton({.normal = soldiers}, {this, &TrialStage::callSoldierInfo}),
                                   kSoldiersX, kSoldiersFoot);
    button->setAnchor({0.5f, 0});
    button->closeAutoMoveLabel();
    button->add(NamePlate::create(std::to_string(trial.getSoldierCt()), {.size = 30, .maxWidth = room.width}),
                {.at = button->at(0.36f, 0.06f)});
    army->add(Sprite::create(HeroLook(trial.getHeroId()).getWhole()), {.at = at(kHeroX, kFoot),
                                                                       .z = 1,
                                                                       .anchor = {0.5f, 0},
                                                                       .width = kHeroWidth * getWidth(),
                                                                       .height = kHeroHeight * getHeight()});
    army->add(NamePlate::create(formatStr("Lv %d", trial.getHeroLv()), {.size = 28}),
              {.at = at(kHeroX, kLevelY), .z = 1});
    return army;
}

Node* TrialStage::addReward(const Reward& reward) {
    const Ref<RewardIcon> icon = RewardIcon::create({reward.what, 1});
    const float side = BMLayout::toUnits(kRewardSize);
    const float textX = side + BMLayout::toUnits(kRewardGap);
    const float width = kTextWidth * getWidth() - textX;
    // The line lies level with the icon's middle, and its children count from there: the caption
    // 22 pixels up, the amount 16 down.
    Node* line = add(Node::create(), {.at = at(kTextX, kRewardY)});
    line->add(icon, {.at = {side / 2, 0}, .anchor = {0.5f, 0.5f}, .scale = side / icon->getHeight()});
    const auto write = [&](const std::string& text, const TextStyle& style, float y) {
        line->add(Label::create(text, style), {.at = {textX, BMLayout::toUnits(y)}, .anchor = {0, 0.5f}});
    };
    write(TranslateUI(Text::TrialReward), {.size = 24, .color = kOnPanel.caption, .maxWidth = width}, kRewardCaptionUp);
    write(std::to_string(reward.amount), {.font = "Title", .size = 36, .color = kOnPanel.value, .maxWidth = width},
          -kRewardCountDown);
    return line;
}

// Reached from the soldiers' button, which exists only on a floor with a trial, so m_oArmy has
// been filled by then.
void TrialStage::callSoldierInfo() {
    openScreen("ItemInfoLayer", m_oArmy);
}
