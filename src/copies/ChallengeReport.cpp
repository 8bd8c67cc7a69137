/*
 * Shows how a challenge ended: passed, won or failed. init keeps the result, lays the field behind
 * everything and calls one of three methods, which all begin with addFrame. That creates m_pPanel,
 * and lines, stars, spoils and advice take their places or their size from it, so none of them may
 * come earlier. After a win the panel is a bare node at the window's foot with cheering men above
 * it; after a defeat it is a framed picture with the beaten behind its upper edge. listGains
 * supplies what was won in all three cases.
 */
#include "copies/ChallengeReport.h"

#include <ranges>

#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/outcomes/Spoils.h"
#include "uikit/outcomes/VictoryParts.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/prizes/RewardIcon.h"

namespace {

constexpr int kMostStars = 5;
constexpr float kStarSize = 1.9f;
/// An empty place for one.
constexpr Color kNoStar{96, 88, 92};
/// Between two stars, in their widths.
constexpr float kStarStep = 1.05f;
constexpr float kHeroHeight = 470;
/// Above the panel, hidden by the ribbon.
constexpr float kHeroFoot = 106;
/// Of the field: the ribbon hides those who stand on it.
constexpr float kFieldUp = 0.08f;
/// Who was beaten kneels on it.
constexpr float kLostFieldUp = 0.2f;
/// Below the letters' middle.
constexpr float kRibbonDepth = 20;
/// Of rewards, in their usual size.
constexpr float kGainSize = 1.27f;
/// Of the window: what was won stands there, and money may heap up to so high above it.
constexpr float kGateSpoils = 0.238f;
constexpr float kZoneSpoils = 0.25f;
constexpr float kHeapHeight = 0.165f;
/// Of the window: who cheers on both sides of him, where the ribbon hides their feet.
constexpr float kCheering = 0.2f;
// One man for each entry, with a gap in the middle for the hero. Those beyond 0.5 are mirrored.
constexpr float kFlanks[] = {0.06f, 0.17f, 0.27f, 0.74f, 0.84f, 0.95f};
/// How much higher every other one stands, of a man's height.
constexpr float kSecondRank = 0.1f;
constexpr float kReportLeft = 0.1f;
/// Who was beaten sits behind the window's upper edge, in the rain.
constexpr float kLostEdge = 0.865f;
constexpr float kLostMen = 0.16f;
constexpr float kLostFeet = -0.012f;
// Of the room above it.
constexpr float kLostHeroHeight = 0.6f;
constexpr float kLostWord = 0.76f;
constexpr Color kInTheRain{184, 190, 212};
/// The ribbon lies on it, and the foot of a "y" ends above it.
constexpr float kRibbonUp = 69;
/// Below the middle of the screen, where somebody was beaten.
constexpr float kPanelDepth = 84;
// Of the window: where he has won, all stands free below the ribbon.
constexpr float kWonWidth = 0.94f;
/// Below the ribbon, of the panel.
constexpr float kStripTop = 0.985f;
constexpr float kGateRoom = 0.5f;
constexpr float kZoneRoom = 0.6f;

}  // namespace

bool ChallengeReport::init(const ChallengeResult& result) {
    if (!Layer::init()) return false;
    // Must come before addField, which reads the land from it.
    m_oResult = result;
    const bool hasWon = result.end != ChallengeResult::Failed;
    addField(hasWon);
    AudioMgr& audio = AudioMgr::sharedInstance();
    hasWon ? audio.musicBattleWin() : audio.musicBattleFailed();
    switch (result.end) {
        case ChallengeResult::Passed:
            challengePassGate();
            break;
        case ChallengeResult::Won:
            challengeSuccessed();
            break;
        case ChallengeResult::Failed:
            challengeFailed();
            break;
    }
    return true;
}

void ChallengeReport::addField(bool hasWon) {
    const std::string won = formatStr("victory/won_%d.png", static_cast<int>(m_oResult.land));
    const float up = hasWon ? kFieldUp : kLostFieldUp;
    Sprite* field = add(Sprite::create(hasWon ? won : "victory/lost.png"), {.at = at(0.5f, 0.5f + up), .z = -3});
    if (field == nullptr) return;
    // Moved up by a share of the window, the field has to grow by twice that share to reach the
    // lower edge still. At 0.08 it is 1.16 times as high as needed: half of that is 0.58, just as
    // far as its middle lies above the edge.
    field->setScale((1 + 2 * up) * std::max(getWidth() / field->getWidth(), getHeight() / field->getHeight()));
    if (!hasWon) return field->setColor(kInTheRain);
    // Grass grows before the panel's foot.
    add(Sprite::create(formatStr("battle/near_%d.png", static_cast<int>(m_oResult.land))),
        {.at = at(0.5f, 0), .z = -1, .anchor = {0.5f, 0}, .width = getWidth()});
}

std::vector<Sprite*> ChallengeReport::addMen(const char* pose, float height, float foot) {
    constexpr int kMen = std::size(kFlanks);
    constexpr int kKinds[] = {50, 40, 150};
    // For a house of 1 the loop asks for 121050, 121040 and 121150 in turn, so neighbours differ
    // in kind.
    const int house = 1000 * (120 + static_cast<int>(getMyHouse()));
    std::vector<Sprite*> men;
    for (int i = 0; i < kMen; ++i) {
        const int looks = asNeighbour(getLooks(getMyRole()->getName(), house + kKinds[i % 3], Colours::Own), i);
        const bool isBehind = i % 2 == 1;
        // Every other man stands behind and a little higher. In a window 1000 high, men of 0.2 are
        // 200 tall and the second rank is raised by 20.
        const float y = foot + (isBehind ? kSecondRank * height * getHeight() : 0);
        Sprite* man = add(Sprite::create(formatStr("battle/%s_%d.png", pose, looks)),
                          {.at = {kFlanks[i] * getWidth(), y}, .z = isBehind ? -2 : -1, .anchor = {0.46f, 0.05f}});
        // Whoever has no picture is left out of the list too, so callers needn't test for null.
        if (man == nullptr) continue;
        man->setScale(height * getHeight() / man->getHeight());
        man->setFlipX(kFlanks[i] > 0.5f);
        men.push_back(man);
    }
    return men;
}

void ChallengeReport::addWinners() {
    // The same height at which addFrame puts the word.
    const float foot = m_pPanel->getBoundingBox().top() + BMLayout::toUnits(kRibbonUp);
    int i = 0;
    for (Sprite* man : addMen("cheer", kCheering, foot)) {
        leapForJoy(*man, i, i % 2 == 1 ? 10 : 16);
        ++i;
    }
}

float ChallengeReport::getLostEdge() const {
    // In the layer's coordinates: a panel 600 high whose foot is at 100 has this edge at 619. It
    // depends on where the panel is now, so the panel must be lowered before anything is placed by
    // it.
    return m_pPanel->getBoundingBox().y + kLostEdge * m_pPanel->getHeight();
}

void ChallengeReport::addBeaten() {
    // kLostFeet is negative, so the feet come to stand slightly above the edge: by 12 in a window
    // 1000 high.
    const float foot = getLostEdge() - kLostFeet * getHeight();
    for (Sprite* man : addMen("fallen", kLostMen, foot)) man->setColor(kInTheRain);
    // Without a hero his men sit there alone.
    if (m_oResult.hero == 0) return;
    Sprite* hero = add(Sprite::create(getOwnLook(m_oResult.hero).getLoser()),
                       {.at = {getWidth() / 2, foot}, .z = -1, .anchor = {0.5f, 0.05f}});
    if (hero == nullptr) return;
    // He takes a share of the room from his feet to the window's upper edge, so a low window makes
    // him smaller instead of cutting him off.
    hero->setScale(kLostHeroHeight * (getHeight() - foot) / hero->getHeight());
    hero->setColor(kInTheRain);
}

void ChallengeReport::addFrame(const Frame& frame) {
    const bool hasWon = m_oResult.end != ChallengeResult::Failed;
    // Created before the panel, but placed only further down, as its height depends on the panel.
    // The hero is hung on it meanwhile and moves along with it.
    Node* word =
        add(hasWon ? createVictoryWord(TranslateUI(frame.result)) : createDefeatWord(TranslateUI(frame.result)));
    if (hasWon) {
        m_pPanel = add(Node::create(), {.at = at(0.5f, 0), .anchor = {0.5f, 0}});
        m_pPanel->setContentSize({kWonWidth * getWidth(), frame.room * getHeight()});
        addStrip(frame.stripFoot);
        addWinners();
        addHero(word);
    } else {
        m_pPanel = uiAddPanel(this, "copyLost.png");
        m_pPanel->setPositionY(m_pPanel->getPosition().y - BMLayout::toUnits(kPanelDepth));
        addBeaten();
    }
    // After a win the word rests just above the panel. After a defeat it hangs in the room over
    // the edge: with the edge at 619 in a window 1000 high, at 619 + 0.76 * 381, about 909.
    const float wordY = hasWon ? m_pPanel->getBoundingBox().top() + BMLayout::toUnits(kRibbonUp)
                               : getLostEdge() + kLostWord * (getHeight() - getLostEdge());
    word->setPosition({getWidth() / 2, wordY});
    uiAddTitleSub(m_pPanel, m_oResult.place, 0.5f, frame.titleHeight);
    uiAddButton(m_pPanel, TranslateUI(frame.button), 0.5f, frame.buttonHeight, {this, [this] { closeScreen(this); }},
                ButtonSize::LLL, ButtonRank::Main);
}

void ChallengeReport::addStrip(float foot) {
    // The strip hangs from its upper edge down to the foot given: a foot of 0.755 makes it 0.23 of
    // the panel's height.
    const float height = (kStripTop - foot) * m_pPanel->getHeight();
    m_pPanel->add(NineSlice::create("SecondUIBG/tanchukuang04.png", Size{m_pPanel->getWidth(), height}),
                  {.at = m_pPanel->at(0.5f, kStripTop), .z = -1, .anchor = {0.5f, 1}});
}

void ChallengeReport::addHero(Node* word) {
    const Ref<Sprite> hero = Sprite::create(getOwnLook(m_oResult.hero).getFigure(HeroLook::Mood::Triumphant));
    if (m_oResult.hero == 0 || hero == nullptr) return;
    const float top = m_pPanel->getBoundingBox().top();
    // He is never taller than the room left above his feet, whatever the window's shape.
    const float height = std::min(BMLayout::toUnits(kHeroHeight), getHeight() - top - BMLayout::toUnits(kHeroFoot));
    // His place counts from the word, which itself is 69 above the panel: another 37 bring his
    // feet to 106.
    word->add(hero, {.at = {0, BMLayout::toUnits(kHeroFoot - kRibbonUp)},
                     .z = -1,
                     .anchor = {0.5f, 0},
                     .scale = height / hero->getHeight()});
    // Added only together with a hero; without one the method has already returned.
    word->add(createRibbon(), {.at = {0, -BMLayout::toUnits(kRibbonDepth)}, .z = -1});
}

void ChallengeReport::challengePassGate() {
    addFrame({Text::Victory, 0.945f, Text::Ok, 0.197f, kZoneRoom, 0.755f});
    addStars(0.866f);
    // One alone brings nothing more.
    constexpr int kFirstBonus = 2;
    if (!m_oResult.isSweep && m_oResult.stars >= kFirstBonus && m_oResult.stars <= kMostStars) {
        // Two stars make 120%, three 140% and five 180%.
        const std::string share = std::to_string(80 + 20 * m_oResult.stars) + "%";
        addLine(formatStr(TranslateUI(Text::StarsGiveRewards), m_oResult.stars, share), 0.79f, kOnBoard.good);
    }
    addSpoils(kZoneSpoils);
    // The next star is promised only where one can still be won: not after a sweep, not with all
    // five, and not when the result names no gain for it.
    const bool couldBeMore = !m_oResult.isSweep && m_oResult.stars < kMostStars && m_oResult.nextStar > 0;
    const std::string next =
        couldBeMore ? "\n" + formatStr(TranslateUI(Text::NextStarBrings), res2str(m_oResult.nextStar)) : "";
    addLine(TranslateUI(Text::WhatBringsStars) + next, 0.09f, kOnBoard.value);
}

void ChallengeReport::addLine(const std::string& text, float height, Color color) {
    m_pPanel->add(
        Label::create(text, {.size = 26, .color = color, .maxWidth = (1 - 2 * kReportLeft) * m_pPanel->getWidth()}),
        {.at = m_pPanel->at(0.5f, height)});
}

void ChallengeReport::addStars(float height) {
    Label* caption = uiAddLbl(m_pPanel, TranslateUI(Text::Rating), 0, height, kOnBoard.caption);
    std::vector<Ref<Sprite>> stars;
    for (int i = 1; i <= kMostStars; ++i) {
        const bool isWon = i <= m_oResult.stars;
        const Ref<Sprite> star = Sprite::create(isWon ? "SpecialUI/jinxingl.png" : "SpecialUI/yinxingl.png");
        // Nothing has been added to the panel yet but the caption, and the measuring below needs a
        // first star.
        if (star == nullptr) return;
        if (!isWon) star->setColor(kNoStar);
        stars.push_back(star);
    }
    // From one star's middle to the next, at the size in which they are shown.
    const float step = kStarStep * kStarSize * stars.front()->getWidth();
    Point place = m_pPanel->at(0.5f, height);
    // Caption and stars are centred as one group. With a caption of 100 and steps of 40 it is 300
    // wide and begins 150 left of the middle.
    place.x -= (caption->getWidth() + kMostStars * step) / 2;
    caption->setPosition(place);
    // The loop adds a whole step before it sets a star, so taking back a quarter puts the first
    // star's middle three quarters of a step behind the caption. In the example above that is 130
    // from the group's beginning.
    place.x += caption->getWidth() - step / 4;
    for (const Ref<Sprite>& star : stars) {
        place.x += step;
        m_pPanel->add(star, {.at = place, .scale = kStarSize});
    }
}

void ChallengeReport::challengeSuccessed() {
    addFrame({Text::GateTaken, 0.925f, Text::NextGate, 0.24f, kGateRoom, 0.8f});
    addLine(formatStr(TranslateUI(Text::MenAfterGate), m_oResult.men.back, m_oResult.men.sent), 0.845f, kOnBoard.value);
    addSpoils(kGateSpoils);
}

void ChallengeReport::challengeFailed() {
    // Room and strip are left out, as addFrame reads them only after a win.
    addFrame({Text::Defeat, 0.815f, Text::Ok, 0.1f});
    // Beside the only one.
    uiAddLbl(m_pPanel, TranslateUI(Text::StageRewards), 0.22f, 0.66f, kOnPanel.caption);
    // Gains are listed by name here; the heap of addSpoils belongs to the two kinds of victory.
    uiAddNamedRewards(m_pPanel, listGains(), 0.5f, 0.665f, kOnPanel.caption, kGainSize);
    uiAddSpSpliter(m_pPanel, 0.51f);
    addAdvice();
}

void ChallengeReport::addAdvice() {
    constexpr size_t kMost = 3;
    constexpr Size kAdvice{0.84f, 0.084f};
    // Without advice the heading would stand over nothing, so it is left out as well.
    if (m_oResult.advice.empty()) return;
    uiAddLbl(m_pPanel, TranslateUI(Text::EnemyWasStronger), kReportLeft, 0.475f, kOnPanel.caption);
    float height = 0.4f;
    // The report waits until he comes back.
    for (const Advice& advice : m_oResult.advice | std::views::take(kMost)) {
        // The middles lie at 0.4, 0.305 and 0.21 of the panel. The third button ends at 0.168,
        // above the middle of the one that closes the report, at 0.1; a fourth would run into
        // that.
        advice.addButton(m_pPanel, m_pPanel->at(0.5f, height),
                         {kAdvice.width * m_pPanel->getWidth(), kAdvice.height * m_pPanel->getHeight()}, this);
        height -= 0.095f;
    }
}

Rewards ChallengeReport::listGains() const {
    // Coins are listed even when there are none, so the list is never empty; souls and experience
    // appear only if there are some.
    Rewards gains{{RsType::Coin, m_oResult.coins}};
    if (m_oResult.souls != 0) gains.push_back({RsType::Soul, m_oResult.souls});
    if (m_oResult.experience != 0) gains.push_back({RsType::Experience, m_oResult.experience});
    return gains;
}

void ChallengeReport::addSpoils(float foot) {
    // Only the width comes from the panel. Foot and height are shares of the window, so the spoils
    // keep their place when the panel's room changes.
    add(Spoils::create(listGains(), {m_pPanel->getWidth(), kHeapHeight * getHeight()}),
        {.at = at(0.5f, foot), .z = -1});
}
