/*
 * Shows the current main-line mission as a banner that leads to its place or claims its reward.
 * init() builds the parts once; refreshMissionDesc() then derives texts, signs and visibility from
 * the primary mission and its table row, and ends its layout with fitBanner(), which measures what
 * is visible by then. Notices trigger that refresh, and so do followFirst() once a second, a
 * claimed reward and the end of a slide. A tap runs through callCheckMission(), which claims a
 * finished mission and otherwise follows the link that MissionLinks finds. m_bMoves, m_bIsShown
 * and m_bCameToCall together decide when the banner slides in or out by itself.
 */
#include "missions/MissionHintLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "base/GameConfigs.h"
#include "engine/actions/Actions.h"
#include "engine/core/Utf8.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/touch/TouchDispatcher.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "missions/MissionClaim.h"
#include "missions/MissionLinks.h"
#include "missions/MissionProgress.h"
#include "model/DataModel.h"
#include "model/city/Building.h"
#include "model/city/BuildingSites.h"
#include "model/city/CityHelper.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "uikit/MissionDetour.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr const char* kPlate = "SecondUIBG/missionbg.png";
constexpr float kSlideSeconds = 0.5f;
/// Whoever taps a reward twice means only that.
constexpr float kTakenSeconds = 0.6f;
/// Whoever has touched nothing for so long since he took a reward may be shown where the next one is earned.
constexpr float kCalmSeconds = 2.5f;
/// Until a new scene stands.
constexpr float kSettledSeconds = 0.1f;
// Widths and positions here are shares of the banner's size. The words end at 0.74 and may be
// 0.795 wide, so the longest ones begin 0.055 of the width left of the banner's own edge.
constexpr float kHintWidth = 0.795f;
constexpr float kHintRight = 0.74f;
constexpr float kHintEdge = 0.05f;
constexpr float kGiftX = 0.84f;
constexpr float kGiftHeight = 0.75f;
/// On the banner it lies larger, in the arrow's place.
constexpr float kLargeGiftX = 0.9f;
constexpr float kArrowHeight = 1.1f;
// The chest is built this much larger than kGiftHeight, and setShort() scales the whole gift by 1
// / 1.4 to bring it back to that height.
constexpr float kLargeGift = 1.4f;
/// From the chest's middle to the end of a button that has only a few words.
constexpr float kHalfChest = 0.11f;
/// It is as wide as the main buttons of pages, whatever it says.
constexpr float kButtonEdge = 0.13f;
/// Of the words above it.
constexpr float kTakeRise = 0.72f;
constexpr float kTickHeight = 0.7f;
constexpr float kPlaceHeight = 1.15f;
/// It goes on below the arrow.
constexpr float kEnd = 1.07f;
/// Of the gift.
constexpr float kGlow = 1.5f;
const TextStyle kHintStyle{.font = "Arial", .size = 26};
/// Of what stands on a green button.
constexpr float kTakeSize = 32;

/// English hints end with "..." where they don't fit. Others become smaller.
std::string fitHint(std::string hint, const std::string& progress, float width) {
    // The progress is measured along with the words, because it is appended uncut: shortening
    // takes from the hint alone.
    const auto fits = [&](const std::string& text) {
        return Label::create(text + progress, kHintStyle)->getWidth() <= width;
    };
    // The limit that init() sets on the label takes care of the other languages. In English the
    // loop takes the end off through utf8::cut, so that no character is split, and an empty hint
    // ends it even where the progress alone is too wide.
    if (!GameConfigs::shareConfigs().isEnglish() || fits(hint)) return hint + progress;
    while (!hint.empty() && !fits(hint + "...")) hint.resize(utf8::cut(hint, hint.size() - 1).size());
    return hint + "..." + progress;
}

// Empty for a type without a row. describeFirst() passes that on without looking for an errand,
// and the banner then shows the mission's own hint.
std::string describeSite(const Building& site) {
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(site.getType());
    return kind != nullptr ? formatStr(TranslateUI(Text::BuildIt), kind->getBuildingName()) : std::string();
}

// Names the level to reach, not the present one: if the lowest building of the type has level 4,
// the text says 5. Empty if the city has none of that type.
std::string describeRaising(int type) {
    const Building* first = CityHelper::getLowestBuilding(type);
    const BaseBuilding* kind = first != nullptr ? rowsOf<BaseBuilding>().find(type) : nullptr;
    if (kind == nullptr) return {};
    return formatStr(TranslateUI(Text::FirstRaise), kind->getBuildingName(), first->getLevel() + 1);
}

/// Missions that ask for the same.
constexpr std::pair<Errand, int> kLikeMissions[] = {{Errand::Levy, kFirstLevy},
                                                    {Errand::JoinAlliance, kJoinAlliance},
                                                    {Errand::FightRebels, kWinNextBattle},
                                                    {Errand::DrawPrizes, kDrawFirstPrize}};

/// What has to be done before the mission can be; empty without anything.
std::string describeFirst(const MissionPrimaryCfg& mission) {
    // An open site goes before all errands, so the order of these checks decides what the player
    // is told first.
    if (const Building* site = getNextSite()) return describeSite(*site);
    const Errand errand = findDetour(mission).errand;
    if (errand == Errand::None) return {};
    if (errand == Errand::RaiseHall) return describeRaising(iTYPE_TOWN_HALL);
    if (errand == Errand::RaiseHouse) return describeRaising(iTYPE_TOWN_HOUSE);
    const auto first = [](const std::string& deed) { return formatStr(TranslateUI(Text::FirstOnRoad), deed); };
    if (errand == Errand::HealSoldiers) return first(TranslateUI(Text::TreatSoldiers));
    if (errand == Errand::TrainSoldiers) return first(TranslateUI(Text::TrainForHero));
    if (errand == Errand::UseSupplies) return first(TranslateUI(Text::OpenBag));
    // These errands borrow the hint of a mission that asks for the same deed: Errand::Levy is told
    // in the words of kFirstLevy.
    const auto* like = std::ranges::find(kLikeMissions, errand, &std::pair<Errand, int>::first);
    const Ref<MissionPrimaryCfg> row =
        like != std::end(kLikeMissions) ? rowsOf<MissionPrimaryCfg>().find(like->second) : nullptr;
    // Errands without a like mission are named by their link. Errand::TakeFarm, for example, leads
    // to kToWildFarm, whose place is Text::TakeWildFarm.
    return row != nullptr ? first(row->getHint()) : describeWay(getMissionLink(mission));
}

}  // namespace

bool MissionHintLayer::init() {
    if (!Layer::init()) return false;
    const auto banner =
        makeButton({.normal = kPlate, .pressedOpacity = 153}, {this, &MissionHintLayer::callCheckMission});
    // The size has to be set before the parts are added, as their heights and positions are
    // computed from it.
    setContentSize(banner->getContentSize());
    // The top bar puts its middle down.
    setPlacedByAnchor(true);
    // Everything hangs on this one node, so sliding it moves the banner with all its signs, while
    // the layer itself keeps its place.
    m_pAll = add(Node::create());
    m_pAll->setContentSize(getContentSize());
    m_pBanner = uiAddButton(m_pAll, banner, 0.5f, 0.5f);
    nameThing(*m_pBanner, Thing::Banner);
    m_pDone =
        m_pAll->add(Sprite::create("SecondUIBG/InputCorrectMark.png"), {.z = 2, .height = kTickHeight * getHeight()});
    m_pPlace = m_pAll->add(Sprite::create("emblem/scroll.png"), {.z = 2});
    m_pArrow = m_pAll->add(Sprite::create("uiEffects/menuDown.png"),
                           {.at = at(kLargeGiftX, 0.5f), .z = 1, .height = kArrowHeight * getHeight()});
    m_pArrow->setRotation(90);
    addGift();
    addTroop();
    m_pHint = m_pAll->add(Label::create("", kHintStyle), {.z = 1, .anchor = {1, 0.5f}});
    m_bIsShown = getMyRole()->getLevel() <= kLastGuidedLevel;
    // The same 1.1 widths that changeMoveState() moves by; if the two differed, the banner would
    // come to rest beside its place.
    if (!m_bIsShown) m_pAll->setPositionX(1.1f * getWidth());
    m_pAll->setVisible(m_bIsShown);
    m_pHint->setMaxWidth(kHintWidth * getWidth());
    refreshMissionDesc();
    // It goes on falling below zero. callCheckMission() asks whether it is above zero, and claim()
    // starts a new span by setting it.
    schedule({this, "taken", [this](float seconds) { m_fTaken -= seconds; }});
    schedule({this, &MissionHintLayer::followFirst}, {.every = 1});
    for (const Notice notice : {Notice("event_refresh_troops"), Notice("event_local_mission_is_change"),
                                Notice("event_local_mission_is_finish"), Notice("refresh_main_task_finish"),
                                Notice("event_refresh_by_force"), Notice("event_refresh_building_level")}) {
        observe(this, notice, &MissionHintLayer::refreshMissionDesc);
    }
    // Takes up the step that follow() left behind when a link had to change between town and
    // country first.
    scheduleOnce({this, [] { goOnToMission(); }}, kSettledSeconds);
    return true;
}

// The chest lies at the origin of m_pGift, so that setShort() can move and scale it about its
// middle. The words get an empty node as their look until refreshMissionDesc() gives them a plate.
void MissionHintLayer::addGift() {
    m_pGift = m_pAll->add(Node::create(), {.at = at(kLargeGiftX, 0.5f), .z = 1});
    m_pScroll = m_pAll->add(Sprite::create("SecondUIBG/portrait_selected.png"),
                            {.at = at(kGiftX, 0.5f), .z = 1, .height = kGiftHeight * getHeight()});
    // Some tap the words, others the chest.
    m_pTake = uiAddButton(m_pGift, makeButton({.normal = Node::create()}, {this, &MissionHintLayer::claim}), 0, 0);
    m_pTake->setPosition({0, kTakeRise * getHeight()});
    Sprite* chest = m_pGift->add(Sprite::create("SecondUIIcon/box_gold.png"),
                                 {.at = {0, 0}, .height = kLargeGift * kGiftHeight * getHeight()});
    // Without its picture the gift still has the button with the words.
    if (chest == nullptr) return;
    chest->add(Sprite::create("moment/burst6.png"),
               {.at = chest->at(0.5f, 0.5f), .z = -1, .height = kGlow * chest->getHeight()});
    // The turns add up to zero (-12 + 24 - 12), so the chest stands upright again after 0.4
    // seconds and doesn't drift from round to round.
    chest->run(forever(sequence(rotateBy(0.1f, -12), rotateBy(0.2f, 24), rotateBy(0.1f, -12), delay(0.8f))));
}

void MissionHintLayer::addTroop() {
    const float size = kTickHeight * getHeight();
    m_pLacksHero = m_pAll->add(Node::create(), {.z = 2, .anchor = {0.5f, 0.5f}});
    // Two squares side by side: the men are centred in the left one at a quarter of the width, the
    // helmet in the right one at three quarters. The small mark lies over the men's lower right.
    m_pLacksHero->setContentSize({2 * size, size});
    m_pLacksHero->add(Sprite::create("emblem/people.png"), {.at = m_pLacksHero->at(0.25f, 0.5f), .height = size});
    m_pLacksHero->add(Sprite::create("state/there.png"), {.at = m_pLacksHero->at(0.4f, 0.25f), .height = size / 2});
    Sprite* helmet =
        m_pLacksHero->add(Sprite::create("emblem/helmet.png"), {.at = m_pLacksHero->at(0.75f, 0.5f), .height = size});
    if (helmet != nullptr) helmet->run(forever(sequence(sineInOut(fadeTo(0.6f, 70)), sineInOut(fadeTo(0.6f, 255)))));
}

// There is no way back to the long form. The flag must be set before the refresh, which chooses
// texts, font and signs by it.
void MissionHintLayer::setShort() {
    m_bIsShort = true;
    m_pGift->setPosition(at(kGiftX, 0.5f));
    m_pGift->setScale(1 / kLargeGift);
    refreshMissionDesc();
}

void MissionHintLayer::refreshMissionDesc() {
    const Ref<Mission> mission = Mission::getMissionPrimary();
    const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(mission->getId());
    // The main line is over.
    setVisible(row != nullptr);
    // The button is switched off together with the layer. The texts below keep their last state,
    // as there is no row to fill them from.
    m_pBanner->setEnabled(row != nullptr);
    if (row == nullptr) return;
    const bool isFulfilled = mission->getStatus() == MissionStatus::Finished;
    // An open site outranks the missing hero, and the short form has no room for this sign.
    const bool lacksHero = !isFulfilled && !m_bIsShort && getNextSite() == nullptr && lacksOnlyHero(*row);
    const std::string hint = lacksHero ? TranslateUI(Text::TroopLacksHero) : row->getHint();
    // m_sFirst keeps what describeFirst() said even where the banner shows something else, as in
    // the short form. followFirst() compares against it; if the blanked text were kept instead, it
    // would refresh every second.
    m_sFirst = isFulfilled ? "" : describeFirst(*row);
    const std::string first = m_bIsShort || lacksHero ? "" : m_sFirst;
    m_pGift->setVisible(isFulfilled);
    const std::string take = TranslateUI(Text::TakeReward);
    m_pHint->setFont(m_bIsShort ? "Title" : kHintStyle.font, m_bIsShort ? kTakeSize : kHintStyle.size);
    const float room = kHintWidth * getWidth();
    if (m_bIsShort) {
        m_pHint->setText(isFulfilled ? take : TranslateUI(Text::GoOn));
    } else {
        // Progress belongs to the mission's own hint. What has to be done before it is shown
        // without any.
        m_pHint->setText(first.empty() ? fitHint(hint, describeProgress(*mission, *row), room)
                                       : fitHint(first, "", room));
    }
    // The plate is rebuilt when its words have changed, not at each refresh.
    if (std::exchange(m_sTake, take) != take) m_pTake->setNormal(NamePlate::create(take, {.size = 24}));
    m_pTake->setVisible(!m_bIsShort);
    m_pLacksHero->setVisible(lacksHero);
    m_pDone->setVisible(isFulfilled && !m_bIsShort);
    // At most one of the three signs is visible: the tick when fulfilled, the troop when its hero
    // is missing, otherwise the place. The short form shows none of them.
    m_pPlace->setVisible(!isFulfilled && !lacksHero && !m_bIsShort);
    m_pPlace->setPicture(first.empty() ? getMissionSign(*row) : getMissionSign(getMissionLink(*row)));
    // Pictures differ in size, so the scale is worked out anew after each change: on a banner 60
    // high, a picture of 138 gets 1.15 * 60 / 138 = 0.5.
    m_pPlace->setScale(kPlaceHeight * getHeight() / m_pPlace->getHeight());
    m_pScroll->setVisible(m_bIsShort && !isFulfilled);
    m_pArrow->setVisible(!m_bIsShort && !isFulfilled);
    // Must come after all texts and visibilities above, since it measures them.
    fitBanner();
    const bool isNew = std::exchange(m_iMission, mission->getId()) != mission->getId();
    // A grown lord's city stays where he has drawn it.
    const bool isPointed = getMyRole()->getLevel() <= kLastPointedLevel;
    // The wait is as long as the rest that showPlace() asks for, so a touch during it keeps the
    // view where it is.
    if (isNew && isRunning() && !isFulfilled && isPointed)
        scheduleOnce({this, &MissionHintLayer::showPlace}, kCalmSeconds);
    // Whoever has put it aside sees that a reward waits.
    if (isFulfilled && !m_bMoves && !m_bIsShown) {
        // Remembers that the banner came out by itself, so that it goes again once the reward is
        // taken.
        m_bCameToCall = true;
        changeMoveState();
    } else if (!isFulfilled && !m_bMoves && std::exchange(m_bCameToCall, false) && m_bIsShown) {
        // During a slide the condition stops before the exchange, so the flag survives, and the
        // refresh at the end of the slide gets here.
        changeMoveState();
    }
}

void MissionHintLayer::showPlace() {
    // He is looking at something else.
    if (touches().getRest() < kCalmSeconds || findWayOut() != nullptr) return;
    // Fetched anew, because the mission may have changed or been fulfilled since the call was
    // scheduled.
    const Ref<Mission> mission = Mission::getMissionPrimary();
    const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(mission->getId());
    if (row != nullptr && mission->getStatus() != MissionStatus::Finished) showMissionPlace(getMissionLink(*row));
}

// Compares the wording of what comes first with the wording last stored, so a refresh happens when
// the text would differ. Finished missions are skipped, as their m_sFirst is empty.
void MissionHintLayer::followFirst() {
    const Ref<Mission> mission = Mission::getMissionPrimary();
    const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(mission->getId());
    const bool isOpen = row != nullptr && mission->getStatus() != MissionStatus::Finished;
    if (isOpen && describeFirst(*row) != m_sFirst) refreshMissionDesc();
}

// The right end of the words is fixed and everything grows to the left. With a width of 400 in the
// long form, words of 160 and a sign of 40, the words begin at 296 - 160 = 136, the button at 136
// - 48 - 20 = 68, and it ends at 428: it is 360 wide with its middle at 248.
void MissionHintLayer::fitBanner() {
    const float right = kHintRight * getWidth();
    m_pHint->setPosition({right, getHeight() / 2});
    const float words = right - m_pHint->getBoundingBox().width;
    Node& sign = m_pLacksHero->isVisible() ? *m_pLacksHero : m_pPlace->isVisible() ? *m_pPlace : *m_pDone;
    const float width = sign.isVisible() ? sign.getBoundingBox().width : 0;
    // Half the sign plus a tenth of its width as a gap. The 1.2 widths below leave the same gap on
    // its other side.
    sign.setPosition({words - 0.6f * width, getHeight() / 2});
    const ButtonRank rank = m_pGift->isVisible() ? ButtonRank::Main : ButtonRank::Act;
    // The look has to be changed before the scale is computed, since the button's own width and
    // height enter into it.
    m_pBanner->setNormal(m_bIsShort ? looksOf(rank, ButtonSize::M).normal : kPlate);
    const float left = words - 1.2f * width - (m_bIsShort ? kButtonEdge : kHintEdge) * getWidth();
    const float end = (m_bIsShort ? kGiftX + kHalfChest + kButtonEdge - kHintEdge : kEnd) * getWidth();
    m_pBanner->setPositionX((left + end) / 2);
    m_pBanner->setScale((end - left) / m_pBanner->getWidth(), getHeight() / m_pBanner->getHeight());
}

void MissionHintLayer::callCheckMission() {
    const Ref<Mission> mission = Mission::getMissionPrimary();
    // Asked before m_fTaken, so a next reward that is already waiting can be claimed at once.
    if (mission->getStatus() == MissionStatus::Finished) return claim();
    // After a claim the next mission is shown immediately, and a second tap would otherwise follow
    // its link.
    if (m_fTaken > 0) return;
    const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(mission->getId());
    if (row == nullptr) return;
    const int link = getMissionLink(*row);
    link != 0 ? followMissionLink(link) : (void)openScreen("MissionMainLayer", {.tag = iTAG_MISSIONS});
}

void MissionHintLayer::claim() {
    // The pause and the refresh start when claimMission() calls back, not at the tap.
    claimMission({this, [this] {
                      m_fTaken = kTakenSeconds;
                      refreshMissionDesc();
                  }});
}

void MissionHintLayer::changeMoveState() {
    // A call during a slide is dropped; otherwise two moves would add up and leave the banner off
    // its place.
    if (std::exchange(m_bMoves, true)) return;
    m_bIsShown = !m_bIsShown;
    m_pAll->setVisible(true);
    const float way = (m_bIsShown ? -1.1f : 1.1f) * getWidth();
    const auto arrived = [this] {
        m_bMoves = false;
        // Long words would reach back into the window.
        m_pAll->setVisible(m_bIsShown);
        // m_bMoves is already false here, so this refresh can start the next slide: a banner sent
        // away while a reward waits comes out again.
        refreshMissionDesc();
    };
    m_pAll->run(sequence(sineOut(moveBy(kSlideSeconds, {way, 0})), call({this, arrived})));
}
