/*
 * Stages the talk before a gate's battle: the evening field with both armies and their leaders,
 * and speech boxes that follow one another. init builds the scene, fills both speakers and then
 * the list of pages, whose entries point at those speaker members. startDialog shows the next page
 * or, after the last, closes the screen. goOn is the one way forward, taken by a touch and by the
 * timer that goOnAfter sets for each shown text; it turns a page inside the box while that one
 * waits, and otherwise moves to the next speaker.
 */
#include "copies/CopyDialogLayer.h"

#include "base/BMLog.h"
#include "base/Format.h"
#include "copies/Enemies.h"
#include "copies/ZoneLook.h"
#include "engine/controls/MenuItem.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "localdb/rows/BaseBoss.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/Records.h"
#include "model/role/Role.h"
#include "model/troops/SoldierKinds.h"
#include "uikit/Screens.h"
#include "uikit/people/ItemCards.h"
#include "uikit/people/Livery.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/people/TroopScene.h"
#include "uikit/widgets/Reading.h"
#include "uikit/widgets/TalkText.h"

namespace {

// Seconds for each letter as it appears: the hero talks twice as fast as his enemy.
constexpr float kEnemyPace = 0.02f;
constexpr float kHeroPace = 0.01f;
/// For a page, and for each byte on it.
constexpr float kReadSeconds = 2;
// A text of 100 bytes stays for 2 + 0.03 * 100 = 5 seconds. Bytes are counted, so letters of
// several bytes in UTF-8 give longer times.
constexpr float kReadLetter = 0.03f;
/// Of the screen.
constexpr float kTalkHeight = 0.004f;
/// One of those who can hardly wait, behind whoever speaks for them. All in parts of the screen, from his own edge.
struct Fighter {
    // The first part of a file name in battle/; the number of the look follows it.
    const char* picture;
    Point foot;
    float height;
    /// Where there are fewer, he isn't there.
    int from;
};
/// From the hills to the first rank: while their leaders talk, both sides keep their distance.
constexpr Fighter kFighters[] = {{"host", {0.17f, 0.51f}, 0.18f, 40},    {"leader", {0.05f, 0.44f}, 0.27f, 12},
                                 {"warrior", {0.32f, 0.43f}, 0.2f, 12},  {"cheer", {0.19f, 0.4f}, 0.22f, 5},
                                 {"warrior", {0.07f, 0.325f}, 0.27f, 2}, {"warrior", {0.28f, 0.305f}, 0.28f, 1}};
/// Their leaders have stepped forward.
constexpr Point kChampionFoot{0.3f, 0.205f};
constexpr float kChampionHeight = 0.36f;
/// The low sun before a fight.
constexpr Color kEvening{255, 214, 184};
/// Up to the hills on the field's picture.
constexpr float kFieldHeight = 1.06f;

}  // namespace

bool CopyDialogLayer::init(const Ref<CopyDataCfg>& gate, const Hero* hero, const std::pair<int, int>& soldiers) {
    if (!Layer::init()) return false;
    // As in the fight that follows, the player comes from the left in all languages. Boxes of speech are turned.
    followReading(this);
    // Has to be asked before the next line clears it. From here on it only decides on which side
    // the speech boxes stand.
    const bool areTurned = isMirrored(*this);
    setMirrored(*this, false);
    addField(*gate, soldiers);
    if (const BaseBoss* boss = getBoss(*gate)) {
        m_oEnemy = {getBossName(*gate), getFoe(*boss).getSpeaker()};
        addLeader(BattleSide::Defence, getFoe(*boss), getStature(*boss));
    } else {
        // Hides the parameter of the same name: here it is the kind of the enemy's soldiers, one
        // of whom speaks as no boss is there.
        const int soldiers = gate->getEnemyId();
        m_oEnemy = {getSoldierNameByType(soldiers), TroopScene::getSoldierPicture(inRags(soldiers))};
    }
    m_oEnemy.isOnRight = !areTurned;
    m_oEnemy.secondsPerCharacter = kEnemyPace;
    // The hero, his variant and its kind may each be missing; the talk then goes on with an empty
    // name.
    const BaseHeroEx* variant = hero != nullptr ? hero->getBaseHeroEx() : nullptr;
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    if (kind == nullptr) LOG_ERROR("Nobody leads the player's soldiers");
    m_oHero = {.name = kind != nullptr ? kind->getName() : "",
               .picture = hero != nullptr ? getOwnLook(*hero).getSpeaker() : "figure/nobody.png",
               .isOnRight = areTurned,
               .secondsPerCharacter = kHeroPace};
    if (hero != nullptr) addLeader(BattleSide::Attack, getOwnLook(*hero));

    // Only the second exchange can be missing, or its end.
    m_vecPages = {{&m_oEnemy, gate->getNPC1()}, {&m_oHero, gate->getPlayer1()}};
    // Without a second text of the enemy the player's second one is dropped too, so there are two,
    // three or four pages.
    if (!gate->getNPC2().empty()) {
        m_vecPages.push_back({&m_oEnemy, gate->getNPC2()});
        if (!gate->getPlayer2().empty()) m_vecPages.push_back({&m_oHero, gate->getPlayer2()});
    }
    startDialog();
    takeTouches();
    return true;
}

void CopyDialogLayer::addField(const CopyDataCfg& gate, const std::pair<int, int>& soldiers) {
    const Role& lord = *getMyRole();
    const auto look = static_cast<int>(getZoneLook(gate.getId()));
    for (const BattleSide side : kBothSides) {
        const bool isOwn = side == BattleSide::Attack;
        const Ref<Sprite> ground =
            isOwn ? createFlags("field_camp", Colours::Own, lord.getName(), lord.getRaceType(), look)
                  : createFlags("field_wilds", Colours::Foe, "", kWolves, look);
        Sprite* half = add(ground, {.at = at(mirror(side, 0.25f), 0), .anchor = {0.5f, 0}});
        if (half == nullptr) continue;
        half->setColor(kEvening);
        // Width and height are scaled apart, so that each half fills its side whatever the
        // picture's proportions are.
        half->setScale(getWidth() / 2 / half->getWidth(), kFieldHeight * getHeight() / half->getHeight());
    }
    // The pair holds the kind of soldiers first and their number second.
    if (soldiers.second > 0)
        addArmy(BattleSide::Attack, getLooks(lord.getName(), soldiers.first, Colours::Own), soldiers.second);
    addArmy(BattleSide::Defence, getLooks("", gate.getEnemyId(), Colours::Foe), gate.getEnemyCount());
}

// Draws a few men for a whole army: those whose threshold the count reaches. One soldier gives one
// figure, 12 give five and 40 all six.
void CopyDialogLayer::addArmy(BattleSide side, int looks, int count) {
    int place = 0;
    for (const Fighter& fighter : kFighters) {
        // Counts skipped places too, so that a man keeps his look when the army grows past another
        // threshold.
        ++place;
        if (count < fighter.from) continue;
        Sprite* man = add(Sprite::create(formatStr("battle/%s_%d.png", fighter.picture, asNeighbour(looks, place))),
                          {.at = at(mirror(side, fighter.foot.x), fighter.foot.y), .anchor = {0.46f, 0.05f}});
        if (man == nullptr) continue;
        const float scale = fighter.height * getHeight() / man->getHeight();
        man->setColor(kEvening);
        man->setScale(forward(side, scale), scale);
    }
}

void CopyDialogLayer::addLeader(BattleSide side, const HeroLook& look, float stature) {
    const Point foot = at(mirror(side, kChampionFoot.x), kChampionFoot.y);
    const float height = stature * kChampionHeight * getHeight();
    add(Sprite::create("battle/shadow.png"), {.at = foot, .width = 0.4f * height});
    Sprite* leader = add(Sprite::create(look.getLeader()), {.at = foot, .anchor = {0.5f, 0.03f}, .height = height});
    if (leader == nullptr) return;
    leader->setColor(kEvening);
    leader->setFlipX(side == BattleSide::Defence);
}

bool CopyDialogLayer::touchBegan(const Touch& touch) {
    goOn();
    return Layer::touchBegan(touch);
}

void CopyDialogLayer::goOn() {
    TalkText* text = m_pShown != nullptr ? m_pShown->getText() : nullptr;
    if (text == nullptr || !text->isWaiting()) return startDialog();
    text->goNextPage();
    // startDialog has already moved the index on, so the page on view is the one before it.
    goOnAfter(m_vecPages[m_iNextPage - 1].text);
}

void CopyDialogLayer::goOnAfter(const std::string& text) {
    scheduleOnce({this, &CopyDialogLayer::goOn}, kReadSeconds + kReadLetter * static_cast<float>(text.size()));
}

void CopyDialogLayer::startDialog() {
    if (m_iNextPage == m_vecPages.size()) return closeScreen(this);
    showPage(m_vecPages[m_iNextPage++]);
    // The novice guide takes each page for a button.
    if (m_iNextPage > 1) MenuItem::setActviteCount(MenuItem::getActviteCount() + 1);
}

void CopyDialogLayer::showPage(const Page& page) {
    remove(m_pShown);
    m_pShown = add(SpeechBox::create(*page.speaker), {.at = at(0, kTalkHeight), .z = 1});
    m_pShown->say(page.text, true);
    goOnAfter(page.text);
}
