#include "uikit/maps/OddsBar.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "model/battle/BattleValue.h"
#include "model/world/RebelFight.h"
#include "model/world/WildNode.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/maps/WildLook.h"
#include "uikit/widgets/EvenLetters.h"

namespace {

/// In pixels.
constexpr Size kSize{640, 112};
/// Between the strengths of both sides.
constexpr float kVerdict = 0.87f;
constexpr float kBar = 0.51f;
constexpr float kBarHeight = 1.5f;
constexpr float kHomecoming = 0.12f;
/// Where nobody can say who comes home, there is room for it below the bar.
constexpr float kVerdictBelow = 0.16f;
/// Of a low one, which tells the strengths below the bar.
constexpr float kLowVerdict = 0.87f;
constexpr float kLowBar = 0.45f;
constexpr float kLowStrengths = 0.14f;
/// Of those who set out.
constexpr float kRange = 0.2f;
constexpr int kLeastRange = 3;
/// In pixels.
constexpr float kGainGap = 12;
constexpr float kClimbSeconds = 0.7f;
/// Of the width, for the strength of one side.
constexpr float kSideRoom = 0.29f;
constexpr float kVerdictRoom = 0.37f;

/// Nobody can foretell a fight: between the fewest and the most of those who may come home.
struct Range {
    int fewest;
    int most;
};
/// Those who will are among them, in one fight nearer to one end and in the next nearer to the other. Opened again, or
/// with other props, it tells no more than before.
Range getRange(const Homecoming& foreseen, const WildNode& wild) {
    const int width = std::max(kLeastRange, toInt(std::round(kRange * static_cast<float>(foreseen.sent))));
    const auto seed = static_cast<uint32_t>(wild.getNodeId() * 31 + wild.getLevel() * 7 + foreseen.sent);
    const int below = static_cast<int>((seed * 2'654'435'761U >> 16U) % static_cast<uint32_t>(width + 1));
    const int most = std::min(foreseen.back - below + width, foreseen.sent);
    return {std::clamp(most - width, 0, foreseen.back), most};
}

std::string getFoesName(const WildNode& wild) {
    return TranslateUI(isVarnsCamp(wild) ? Text::LordVarn : Text::Rebels);
}

/// Nobody calls odds good after which many are missing.
float getFairOdds(const Troop& troop, const WildNode& wild, const std::vector<int>& props = {}) {
    const Homecoming foreseen = foreseeHomecoming(troop, wild, props);
    const float back = static_cast<float>(foreseen.back) / static_cast<float>(std::max(foreseen.sent, 1));
    return std::min(getOdds(troop, wild, props), OddsBar::getOddsOf(1 - back));
}

}  // namespace

const OddsBar::Verdict& OddsBar::judge(float odds) {
    static constexpr Verdict kFromBest[] = {
        {2.5f, Text::EasyWin, kOnBoard.good, kOnPanel.good, "map/plate_safe.png"},
        {1.3f, Text::GoodOdds, kOnBoard.good, kOnPanel.good, "map/plate_safe.png"},
        {1, Text::HardFight, kOnBoard.rare[2], kOnPanel.rare[2], "map/plate_hard.png"},
        {0.8f, Text::Risky, kOnBoard.bad, kOnPanel.bad, "map/plate_grave.png"},
        {0, Text::TooStrong, kOnBoard.bad, kOnPanel.bad, "map/plate_grave.png", true}};
    return *std::ranges::find_if(kFromBest, [odds](const Verdict& one) { return odds >= one.from; });
}

OddsBar::Verdict OddsBar::judge(const Troop& troop, const WildNode& wild, const std::vector<int>& props) {
    const Verdict& verdict = judge(getFairOdds(troop, wild, props));
    if (!mayHideMore(wild) || verdict.isWarning) return verdict;
    return {verdict.from, Text::Ambush, kOnBoard.rare[2], kOnPanel.rare[2], "map/plate_hard.png"};
}

float OddsBar::getOddsOf(float loss) {
    constexpr float kLeast = 0.01f;
    const float part = std::max(loss, kLeast);
    // However dear it is, what helps still shows.
    return std::max(0.27f / part, 1 + 0.03f / part);
}

float OddsBar::getShare(float strength) {
    return std::clamp(100 * strength / (1 + strength), 4.0f, 96.0f);
}

bool OddsBar::init(const Ref<Troop>& troop, const Ref<WildNode>& wild, bool isLow) {
    m_pTroop = troop;
    m_pWild = wild;
    m_bIsLow = isLow;
    setContentSize({BMLayout::toUnits(kSize.width), BMLayout::toUnits(kSize.height)});
    // A low one stands on a page of parchment.
    const ValueLook& look = isLow ? kOnPanel : kOnBoard;
    const float verdictRoom = isLow ? 0.96f : kVerdictRoom;
    m_pVerdict = add(Label::create("", {.font = "Title", .size = 40, .maxWidth = verdictRoom * getWidth()}),
                     {.at = at(0.5f, isLow ? kLowVerdict : kVerdict)});
    const TextStyle side{.font = "Title",
                         .size = isLow ? 32.0f : 24.0f,
                         .color = look.value,
                         .maxWidth = (isLow ? 0.48f : kSideRoom) * getWidth()};
    const float strengths = isLow ? kLowStrengths : kVerdict;
    m_pStrength = add(Label::create("", side), {.at = at(0, strengths), .anchor = {0, 0.5f}});
    m_pFoeStrength = add(Label::create("", side), {.at = at(1, strengths), .anchor = {1, 0.5f}});
    m_pHomecoming =
        add(Label::create("", {.font = "Title", .size = 30, .maxWidth = getWidth()}), {.at = at(0.5f, kHomecoming)});
    m_pGain = add(Label::create("", {.font = "Title", .size = side.size, .color = look.good}),
                  {.at = at(0, strengths), .anchor = {0, 0.5f}});
    // Who is stronger strikes harder and falls later: the odds grow by the square of his strength.
    m_iAlone = calcTroopBattleValue(*troop).attack;
    m_fShown = static_cast<float>(m_iAlone);
    const float alone = std::sqrt(getFairOdds(*troop, *wild));
    m_fFoe = static_cast<float>(m_iAlone) / alone;
    if (Sprite* groove = add(Sprite::create("vista/gain.png"), {.at = at(0.5f, isLow ? kLowBar : kBar), .z = -1})) {
        groove->setScale(getWidth() / groove->getWidth(), kBarHeight);
        groove->add(Sprite::create("vista/odds_foe.png"), {.at = groove->at(0.5f, 0.5f)});
        m_pWithProps = groove->add(ProgressBar::create("vista/odds_gain.png"), {.at = groove->at(0.5f, 0.5f)});
        m_pOwn = groove->add(ProgressBar::create("vista/odds_own.png"), {.at = groove->at(0.5f, 0.5f)});
        if (m_pOwn != nullptr) m_pOwn->setPercent(getShare(alone));
    }
    show({});
    schedule({this, &OddsBar::climb});
    return true;
}

int OddsBar::getGain(const std::vector<int>& props) const {
    return calcTroopBattleValue(*m_pTroop, props).attack - m_iStrength;
}

void OddsBar::show(const std::vector<int>& props) {
    const float odds = getFairOdds(*m_pTroop, *m_pWild, props);
    const Verdict verdict = judge(*m_pTroop, *m_pWild, props);
    const bool isTrap = verdict.word == Text::Ambush;
    m_pVerdict->setText(TranslateUI(verdict.word));
    m_pVerdict->setColor(m_bIsLow ? verdict.onPanel : verdict.color);
    m_iStrength = calcTroopBattleValue(*m_pTroop, props).attack;
    m_pFoeStrength->setText(
        formatStr("%s %d%s", getFoesName(*m_pWild), toInt(std::round(m_fFoe)), isTrap ? " + ?" : ""));
    showStrength(toInt(m_fShown));
    // Who expects to lose, or not to see everybody, can't count those who come back.
    m_pHomecoming->setVisible(odds >= 1 && !isTrap && !m_bIsLow);
    if (!m_bIsLow) m_pVerdict->setPositionY((m_pHomecoming->isVisible() ? kVerdict : kVerdictBelow) * getHeight());
    if (!m_pHomecoming->isVisible()) return;
    const Homecoming foreseen = foreseeHomecoming(*m_pTroop, *m_pWild, props);
    const Range range = getRange(foreseen, *m_pWild);
    m_pHomecoming->setText(formatStr(TranslateUI(Text::HomecomingRange), range.fewest, range.most, foreseen.sent));
    m_pHomecoming->setColor(verdict.color);
}

void OddsBar::climb(float seconds) {
    const auto goal = static_cast<float>(m_iStrength);
    if (m_fShown == goal) return;
    const float step = std::abs(goal - static_cast<float>(m_iAlone)) * seconds / kClimbSeconds;
    m_fShown = m_fShown < goal && step > 0 ? std::min(m_fShown + step, goal) : goal;
    showStrength(toInt(m_fShown));
}

void OddsBar::showStrength(int strength) {
    m_pStrength->setText(formatStr("%s %d", TranslateUI(Text::You), strength));
    evenLetters(std::array{m_pStrength, m_pFoeStrength});
    m_pGain->setText(strength > m_iAlone ? formatStr("+%d", strength - m_iAlone) : "");
    m_pGain->setPosition(
        {m_pStrength->getBoundingBox().right() + BMLayout::toUnits(kGainGap), m_pGain->getPosition().y});
    if (m_pWithProps != nullptr) m_pWithProps->setPercent(getShare(static_cast<float>(strength) / m_fFoe));
}
