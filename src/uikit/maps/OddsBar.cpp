#include "uikit/maps/OddsBar.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/Soldier.h"
#include "model/battle/BattleValue.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/maps/VerdictSign.h"
#include "uikit/panels/Explained.h"
#include "uikit/widgets/EvenLetters.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Reading.h"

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
// Of its width, for the verdict and for who comes home.
constexpr float kLowVerdictRoom = 0.44f;
constexpr float kLowHomecomingRoom = 0.54f;
/// On the bar.
constexpr float kCaptionX = 0.035f;
constexpr float kCaption = 22;
constexpr float kCaptionWidth = 0.93f;
/// Between the names of both sides.
constexpr float kBestKind = 24;
constexpr float kBesideNames = 0.03f;
/// A finger that asks for it may lie beside the bar.
constexpr float kStrengthTouched = 0.5f;
constexpr float kClimbSeconds = 0.7f;
/// Of the width, for the strength of one side.
constexpr float kSideRoom = 0.26f;
constexpr float kVerdictRoom = 0.46f;

}  // namespace

const OddsBar::Verdict& OddsBar::judge(const Forecast& forecast) {
    static constexpr Verdict kFromBest[] = {
        {kEasyLoss, Text::EasyWin, kOnBoard.good, kOnPanel.good, "map/plate_safe.png", "map/odds_5.png"},
        {kFairLoss, Text::Win, kOnBoard.good, kOnPanel.good, "map/plate_safe.png", "map/odds_4.png"},
        {1, Text::CostlyWin, kOnBoard.rare[2], kOnPanel.rare[2], "map/plate_hard.png", "map/odds_3.png"},
        {1.25f, Text::CloseDefeat, kOnBoard.bad, kOnPanel.bad, "map/plate_grave.png", "map/odds_2.png"},
        {std::numeric_limits<float>::max(), Text::SureDefeat, kOnBoard.bad, kOnPanel.bad, "map/plate_grave.png",
         "map/odds_1.png", true}};
    const float price = forecast.isWon() ? forecast.getLoss() : 1 / forecast.odds;
    return *std::ranges::find_if(kFromBest, [price](const Verdict& one) { return price < one.price; });
}

OddsBar::Verdict OddsBar::judge(const Troop& troop, const Opponent& foe, const std::vector<int>& props) {
    const Verdict& verdict = judge(foe.foresee(troop, props));
    if (!foe.mayHideMore() || verdict.isWarning) return verdict;
    return {1, Text::Ambush, kOnBoard.rare[2], kOnPanel.rare[2], "map/plate_hard.png", ""};
}

void OddsBar::Verdict::mark(NamePlate& sign) const {
    sign.setGround(plate);
    sign.setSign(dial);
}

OddsBar::Homecoming OddsBar::getHomecoming(const Forecast& forecast) {
    // By tenths, at which the verdicts change, too.
    constexpr int kSteps = 10;
    const int sent = std::max(forecast.sent, 1);
    const int left = kSteps - (sent - forecast.back) * kSteps / sent;
    const int most = sent * left / kSteps;
    const int fewest = std::max(std::min(sent * (left - 1) / kSteps + 1, most - 1), 0);
    // Within them so narrowly that whatever saves a few men shows, and that nobody expects to lose more than there are
    // foes who could strike.
    const int aside = std::max(sent / 30, 1);
    const int worse = std::clamp((sent - forecast.back) / 2, 1, aside);
    return {std::max(fewest, forecast.back - worse), std::min(most, forecast.back + aside)};
}

std::string OddsBar::describeHomecoming(const Forecast& forecast, bool staysThere) {
    if (!forecast.isWon()) return {};
    const Homecoming range = getHomecoming(forecast);
    return formatStr(TranslateUI(staysThere ? Text::GuardsRange : Text::HomecomingRange), range.fewest, range.most,
                     forecast.sent);
}

float OddsBar::getShare(float strength) {
    // Whoever is a little stronger wins clearly, and so the bar leans.
    const float weight = strength * strength * strength;
    return std::clamp(100 * weight / (1 + weight), 4.0f, 96.0f);
}

bool OddsBar::init(const Ref<Troop>& troop, const Opponent& foe, bool isLow) {
    m_pTroop = troop;
    m_oFoe = foe;
    m_bIsLow = isLow;
    setContentSize({BMLayout::toUnits(kSize.width), BMLayout::toUnits(kSize.height)});
    // A low one stands on a page of parchment.
    const ValueLook& look = isLow ? kOnPanel : kOnBoard;
    // The player comes from the left in all languages, as in the scene above and in the battle.
    if (!isLow) setMirrored(*this, false);
    const float verdictRoom = isLow ? kLowVerdictRoom : kVerdictRoom;
    m_pVerdict = add(VerdictSign::create({.font = "Title", .size = 40, .maxWidth = verdictRoom * getWidth()}),
                     {.at = at(0.5f, isLow ? kLowVerdict : kVerdict)});
    followReading(m_pVerdict);
    const TextStyle side{.font = "Title",
                         .size = isLow ? 32.0f : 24.0f,
                         .color = look.value,
                         .maxWidth = (isLow ? 0.48f : kSideRoom) * getWidth()};
    const float strengths = isLow ? kLowStrengths : kVerdict;
    // Whoever is still away isn't the one who would go now.
    const std::string& name = canSetOut(*troop) ? TranslateUI(Text::You) : troop->getName();
    Label* own = add(Label::create(name, side), {.at = at(0, strengths), .anchor = {0, 0.5f}});
    Label* theirs = add(Label::create(foe.getName() + (foe.mayHideMore() ? " + ?" : ""), side),
                        {.at = at(1, strengths), .anchor = {1, 0.5f}});
    evenLetters(std::array{own, theirs});
    m_pHomecoming = add(Label::create("", {.font = "Title",
                                           .size = isLow ? 26.0f : 30.0f,
                                           .maxWidth = (isLow ? kLowHomecomingRoom : 1) * getWidth()}),
                        {.at = isLow ? at(1, kLowVerdict) : at(0.5f, kHomecoming), .anchor = {isLow ? 1 : 0.5f, 0.5f}});
    m_iAlone = calcTroopBattleValue(*troop).attack;
    m_fShown = static_cast<float>(m_iAlone);
    const float alone = foe.foresee(*troop).getStrength();
    m_fFoe = static_cast<float>(m_iAlone) / alone;
    if (Sprite* groove = add(Sprite::create("vista/gain.png"), {.at = at(0.5f, isLow ? kLowBar : kBar), .z = -1})) {
        groove->setScale(getWidth() / groove->getWidth(), kBarHeight);
        groove->add(Sprite::create("vista/odds_foe.png"), {.at = groove->at(0.5f, 0.5f)});
        m_pWithProps = groove->add(ProgressBar::create("vista/odds_gain.png"), {.at = groove->at(0.5f, 0.5f)});
        m_pOwn = groove->add(ProgressBar::create("vista/odds_own.png"), {.at = groove->at(0.5f, 0.5f)});
        if (m_pOwn != nullptr) m_pOwn->setPercent(getShare(alone));
        Label* caption = add(Label::create(TranslateUI(Text::Strength),
                                           {.font = "Name", .size = kCaption, .maxWidth = kCaptionWidth * getWidth()}),
                             {.at = at(kCaptionX, isLow ? kLowBar : kBar), .anchor = {0, 0.5f}});
        addOutline(*caption);
        const float height = kStrengthTouched * getHeight();
        explain(*this, {0, caption->getPosition().y - height / 2, getWidth(), height}, Text::Strength);
        if (!isLow) m_pBestKind = caption;
    }
    if (isLow) {
        const float left = own->getBoundingBox().right() + kBesideNames * getWidth();
        const float right = theirs->getBoundingBox().x - kBesideNames * getWidth();
        m_pBestKind = add(Label::create("", {.size = kBestKind, .color = look.value, .maxWidth = right - left}),
                          {.at = {(left + right) / 2, strengths * getHeight()}});
    }
    show({});
    schedule({this, &OddsBar::climb});
    return true;
}

void OddsBar::show(const std::vector<int>& props) {
    const Forecast forecast = m_oFoe->foresee(*m_pTroop, props);
    const Verdict verdict = judge(*m_pTroop, *m_oFoe, props);
    const bool isTrap = verdict.word == Text::Ambush;
    m_pVerdict->show(TranslateUI(verdict.word), m_bIsLow ? verdict.onPanel : verdict.color, verdict.dial);
    m_iStrength = calcTroopBattleValue(*m_pTroop, props).attack;
    showStrength();
    showBestKind(!forecast.isGood());
    // Whoever doesn't see all his foes can't count those who come back.
    m_pHomecoming->setVisible(forecast.isWon() && !isTrap);
    // On a low one they share a line.
    const float x = m_bIsLow && m_pHomecoming->isVisible() ? 0 : 0.5f;
    m_pVerdict->setAnchor({x, 0.5f});
    m_pVerdict->setPosition({x * getWidth(), m_pVerdict->getPosition().y});
    if (!m_bIsLow) m_pVerdict->setPositionY((m_pHomecoming->isVisible() ? kVerdict : kVerdictBelow) * getHeight());
    if (!m_pHomecoming->isVisible()) return;
    m_pHomecoming->setText(describeHomecoming(forecast, m_oFoe->needsGuards()));
    m_pHomecoming->setColor(m_bIsLow ? verdict.onPanel : verdict.color);
}

void OddsBar::showBestKind(bool isHard) {
    if (m_pBestKind == nullptr) return;
    const Soldier* best = isHard ? rowsOf<Soldier>().find(m_oFoe->findBestKind(*m_pTroop)) : nullptr;
    m_pBestKind->setText(best != nullptr ? formatStr(TranslateUI(Text::BestKindHere), best->getName())
                         : m_bIsLow      ? std::string()
                                         : TranslateUI(Text::Strength));
    if (!m_bIsLow) addOutline(*m_pBestKind);
}

void OddsBar::climb(float seconds) {
    const auto goal = static_cast<float>(m_iStrength);
    if (m_fShown == goal) return;
    const float step = std::abs(goal - static_cast<float>(m_iAlone)) * seconds / kClimbSeconds;
    m_fShown = m_fShown < goal && step > 0 ? std::min(m_fShown + step, goal) : goal;
    showStrength();
}

void OddsBar::showStrength() {
    if (m_pWithProps != nullptr) m_pWithProps->setPercent(getShare(m_fShown / m_fFoe));
}
