/*
 * Turns the forecast of a fight into a word, a bar and a row of men. init() keeps the troop and
 * the foe, and show() asks that foe again for every new set of props, so that verdict, strength
 * and casualties come from the same forecast. Three strengths drive the bar: that of the troop
 * alone, the one it should show now, and the one it shows at the moment, which climb() moves
 * towards the second. The static methods do the judging and counting without a bar, for others to
 * use.
 */
#include "uikit/maps/OddsBar.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>
#include <utility>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "model/troops/TroopOrders.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/maps/LeaderPlate.h"
#include "uikit/maps/VerdictSign.h"
#include "uikit/panels/Explained.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/widgets/EvenLetters.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Reading.h"

namespace {

/// In pixels.
constexpr float kHeight = 112;
/// Between the names of both sides.
constexpr float kVerdict = 0.87f;
constexpr float kBar = 0.51f;
constexpr float kBarHeight = 1.5f;
constexpr float kCasualties = 0.12f;
/// In pixels.
constexpr float kFace = 42;
/// Where nobody can say who comes home, there is room for it below the bar.
constexpr float kVerdictBelow = 0.16f;
/// On the bar.
constexpr float kCaptionX = 0.035f;
constexpr float kCaption = 22;
constexpr float kCaptionWidth = 0.93f;
/// A finger that asks for it may lie beside the bar.
constexpr float kStrengthTouched = 0.5f;
constexpr float kClimbSeconds = 0.7f;
/// Of the width, for the strength of one side.
constexpr float kSideRoom = 0.26f;
// The verdict has the middle. With 0.26 at either end, 0.98 of the width is given away, which
// leaves a gap of 0.01 on both sides of it.
constexpr float kVerdictRoom = 0.46f;

}  // namespace

const OddsBar::Verdict& OddsBar::judge(const Forecast& forecast) {
    // The prices must rise from row to row, since the first row above the fight's price is taken.
    // The rows are static, so the reference that is returned stays valid.
    static constexpr Verdict kFromBest[] = {
        {kEasyLoss, Text::EasyWin, kOnBoard.good, kOnPanel.good, "map/plate_safe.png", "map/odds_5.png"},
        {kFairLoss, Text::Win, kOnBoard.good, kOnPanel.good, "map/plate_safe.png", "map/odds_4.png"},
        {1, Text::CostlyWin, kOnBoard.rare[2], kOnPanel.rare[2], "map/plate_hard.png", "map/odds_3.png"},
        {1.25f, Text::CloseDefeat, kOnBoard.bad, kOnPanel.bad, "map/plate_grave.png", "map/odds_2.png"},
        {std::numeric_limits<float>::max(), Text::SureDefeat, kOnBoard.bad, kOnPanel.bad, "map/plate_grave.png",
         "map/odds_1.png", true}};
    // Puts wins and defeats on one scale. A win costs the part of the troop that is lost; a defeat
    // costs how many times as strong the troop would have to be. Odds of 0.9 give 1.11, below
    // 1.25, a close defeat; odds of 0.5 give 2, a sure one.
    const float price = forecast.isWon() ? forecast.getLoss() : 1 / forecast.odds;
    return *std::ranges::find_if(kFromBest, [price](const Verdict& one) { return price < one.price; });
}

OddsBar::Verdict OddsBar::judge(const Troop& troop, const Opponent& foe, const std::vector<int>& props) {
    const Verdict& verdict = judge(foe.foresee(troop, props));
    // A sure defeat stays what it is, because more foes can't make it better. Any other verdict
    // gives way to the ambush, whose price of 1 isn't above 1, so its button keeps the main rank.
    if (!foe.mayHideMore() || verdict.isWarning) return verdict;
    return {1, Text::Ambush, kOnBoard.rare[2], kOnPanel.rare[2], "map/plate_hard.png", ""};
}

void OddsBar::Verdict::mark(NamePlate& sign) const {
    sign.setGround(plate);
    sign.setSign(dial);
}

// Those who come back must stay the first entry, as show() compares that one with the number
// before. The whole troop is pictured by the soldiers of its first team, which is why an empty
// troop gets no row.
std::vector<MenShare> OddsBar::getCasualties(const Troop& troop, const Forecast& forecast, Text winners,
                                             const ValueLook& look) {
    if (!forecast.isWon() || troop.getTeamArray().empty()) return {};
    const int soldier = getLooks("", troop.getTeamArray().front()->getSoldierType(), Colours::Own);
    return {{formatStr("victory/home_%d.png", soldier), forecast.back, winners, look.good},
            {formatStr("victory/wounded_%d.png", soldier), forecast.injured, Text::AreWounded, look.rare[2]},
            {"victory/fallen.png", forecast.getFallen(), Text::WillFall, look.value}};
}

float OddsBar::getShare(float strength) {
    // Whoever is a little stronger wins clearly, and so the bar leans.
    const float weight = strength * strength * strength;
    // Equal strength gives 50, a strength of 1.2 gives 1.728 / 2.728, about 63, and 0.8 about 34.
    // A strength of 3 would reach 96.4 and is held at 96, so that a bit of either side can still
    // be seen.
    return std::clamp(100 * weight / (1 + weight), 4.0f, 96.0f);
}

bool OddsBar::init(const Ref<Troop>& troop, const Opponent& foe, bool isOnParchment, float width) {
    m_pTroop = troop;
    m_oFoe = foe;
    m_bIsOnParchment = isOnParchment;
    setContentSize({BMLayout::toUnits(width), BMLayout::toUnits(kHeight)});
    // The player comes from the left in all languages, as in the scene and in the battle.
    setMirrored(*this, false);
    m_pVerdict = add(VerdictSign::create({.font = "Title", .size = 40, .maxWidth = kVerdictRoom * getWidth()}),
                     {.at = at(0.5f, kVerdict), .anchor = {0.5f, 0.5f}});
    followReading(m_pVerdict);
    const TextStyle side{.font = "Title", .size = 24, .color = getLook().value, .maxWidth = kSideRoom * getWidth()};
    // Whoever is still away isn't the one who would go now.
    const std::string& name = foe.comesToGate()  ? TranslateUI(Text::YouAndWall)
                              : isAtRest(*troop) ? TranslateUI(Text::You)
                                                 : getLeaderName(*troop);
    Label* own = add(Label::create(name, side), {.at = at(0, kVerdict), .anchor = {0, 0.5f}});
    Label* theirs = add(Label::create(foe.getName() + (foe.mayHideMore() ? " + ?" : ""), side),
                        {.at = at(1, kVerdict), .anchor = {1, 0.5f}});
    evenLetters(std::array{own, theirs});
    // Both start at the strength without props, so the bar stands still until props or riseFrom()
    // change something.
    m_fAlone = m_fShown = foe.foresee(*troop).getStrength();
    if (Sprite* groove = add(Sprite::create("vista/gain.png"), {.at = at(0.5f, kBar), .z = -1})) {
        groove->setScale(getWidth() / groove->getWidth(), kBarHeight);
        groove->add(Sprite::create("vista/odds_foe.png"), {.at = groove->at(0.5f, 0.5f)});
        // The order matters: the bar with the props lies on the foe's ground, and the own bar
        // covers its beginning. What sticks out beyond the own bar is the gain.
        m_pWithProps = groove->add(ProgressBar::create("vista/odds_gain.png"), {.at = groove->at(0.5f, 0.5f)});
        m_pOwn = groove->add(ProgressBar::create("vista/odds_own.png"), {.at = groove->at(0.5f, 0.5f)});
        if (m_pOwn != nullptr) m_pOwn->setPercent(getShare(m_fAlone));
        Label* caption = add(Label::create(TranslateUI(Text::Strength),
                                           {.font = "Name", .size = kCaption, .maxWidth = kCaptionWidth * getWidth()}),
                             {.at = at(kCaptionX, kBar), .anchor = {0, 0.5f}});
        addOutline(*caption);
        const float height = kStrengthTouched * getHeight();
        explain(*this, {0, caption->getPosition().y - height / 2, getWidth(), height}, Text::Strength);
    }
    // Comes last, as it needs the verdict, the bars and the shown strength that were set up above.
    show({});
    schedule({this, &OddsBar::climb});
    return true;
}

const ValueLook& OddsBar::getLook() const {
    return m_bIsOnParchment ? kOnPanel : kOnBoard;
}

void OddsBar::show(const std::vector<int>& props) {
    const Forecast forecast = m_oFoe->foresee(*m_pTroop, props);
    const Verdict verdict = judge(*m_pTroop, *m_oFoe, props);
    m_pVerdict->show(TranslateUI(verdict.word), m_bIsOnParchment ? verdict.onPanel : verdict.color, verdict.dial);
    m_fStrength = forecast.getStrength();
    showStrength();
    // The member is emptied before the way out below, so that it doesn't point to a removed row
    // when nothing can be counted.
    remove(std::exchange(m_pCasualties, nullptr));
    // Whoever doesn't know whether he wins can't count those who come back.
    const bool canCount = forecast.isWon() && verdict.word != Text::Ambush;
    m_pVerdict->setPositionY((canCount ? kVerdict : kVerdictBelow) * getHeight());
    if (!canCount) return;
    std::vector<MenShare> men = getCasualties(*m_pTroop, forecast, m_oFoe->getWinnersWord(), getLook());
    // With 80 before and 95 now, the row learns of the 80 and can tell the gain. If no more come
    // home than before, it is left out. The number stays for later calls of show(), until
    // showGain() sets another.
    if (!men.empty() && men.front().count > m_iBefore) men.front().before = m_iBefore;
    m_pCasualties = add(createMenRow(men, {getWidth(), BMLayout::toUnits(kFace)}, getLook()),
                        {.at = at(0.5f, kCasualties), .anchor = {0.5f, 0.5f}});
    followReading(m_pCasualties);
}

void OddsBar::showGain(const std::vector<int>& props, int before) {
    m_iBefore = before;
    show(props);
}

// Takes the earlier forecast as the strength of the troop alone, and then shows the present one
// without props. So the own bar stays at the old strength while the other climbs to the new. After
// a forecast of defeat nobody counts as having come home before.
void OddsBar::riseFrom(const Forecast& before) {
    m_fAlone = m_fShown = before.getStrength();
    if (m_pOwn != nullptr) m_pOwn->setPercent(getShare(m_fAlone));
    showGain({}, before.isWon() ? before.back : 0);
}

void OddsBar::climb(float seconds) {
    if (m_fShown == m_fStrength) return;
    // The way from the troop's own strength takes 0.7 seconds, however long it is: from 1.0 to
    // 1.7, a frame of 0.1 seconds adds 0.1.
    const float step = std::abs(m_fStrength - m_fAlone) * seconds / kClimbSeconds;
    // Only a rise is gradual; a fall is shown at once. So is a target equal to the strength alone,
    // where the step would be 0 and never arrive. The minimum makes the shown value hit the target
    // exactly, which the comparison above relies on.
    m_fShown = m_fShown < m_fStrength && step > 0 ? std::min(m_fShown + step, m_fStrength) : m_fStrength;
    showStrength();
}

void OddsBar::showStrength() {
    if (m_pWithProps != nullptr) m_pWithProps->setPercent(getShare(m_fShown));
}
