/*
 * Fills a card about one piece of wild land and lets the player attack it or, where it is his own,
 * give it up. init picks the troop that the card is about, then draws the land or the odds, the
 * story, guards, loot and finally the buttons; later steps read flags and labels that earlier ones
 * set, so their order matters. When the men or troops change in a way that matters, reopen closes
 * the card and opens a new one, which works everything out again. Timers and two events watch for
 * that, and also close the card once the land's time is over or its state has changed.
 */
#include "map/WildInfoLayer.h"

#include <algorithm>
#include <utility>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NodeId.h"
#include "base/NodeType.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWild.h"
#include "localdb/rows/Soldier.h"
#include "map/Duel.h"
#include "map/GuardCard.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/Records.h"
#include "model/battle/SoldierCard.h"
#include "model/city/CityHelper.h"
#include "model/city/Supply.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/troops/Recruits.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopHelper.h"
#include "model/world/RebelFight.h"
#include "model/world/WildLand.h"
#include "model/world/WildLoot.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"
#include "session/Responser.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/Missing.h"
#include "uikit/MoreMen.h"
#include "uikit/Screens.h"
#include "uikit/TextFit.h"
#include "uikit/Things.h"
#include "uikit/boxes/HelpLayer.h"
#include "uikit/maps/BattleProps.h"
#include "uikit/maps/Goers.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/maps/PlaceFacts.h"
#include "uikit/maps/Sending.h"
#include "uikit/maps/WildLook.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/GroovedBar.h"
#include "uikit/panels/OpenStage.h"
#include "uikit/prizes/ResourceIcons.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/Buttons.h"

namespace {

// Heights on the panel, from its top.
constexpr float kHeadings = 0.59f;
constexpr float kWildCards = 0.562f;
/// Below the cards.
constexpr float kAbout = 0.225f;
// Where there is more to tell: what decides the fight, and below it what would help.
constexpr float kHelpers = 0.212f;
/// The middle of a text, and how wide it may be.
constexpr Rect kBelowGuards{0.28f, 0.306f, 0.41f, 0};
constexpr float kWordHeight = 84;
constexpr float kWordHeightAboveHelpers = 58;
/// In pixels.
constexpr float kButtonUp = 76;
constexpr float kTimeBar = 0.25f;
// Where the land is the player's.
constexpr float kOwnLandSize = 0.96f;
constexpr float kOwnLandText = 0.61f;
constexpr float kOwnYieldY = 0.425f;
constexpr float kOwnYieldSize = 66;

constexpr float kAttackSize = 1.4f;
/// Of whoever else could come along, beside the attack.
constexpr float kMoreMenX = 0.73f;
constexpr float kPairSize = 1.15f;
/// Thousands fit into one line.
constexpr float kPairLetters = 22;
constexpr float kPairRoom = 0.86f;
/// Of the troop.
constexpr float kDearLoss = 0.5f;
constexpr float kWildLeft = 0.08f;
/// For each of the place and the time.
constexpr float kCorner = 0.42f;
constexpr float kGuardStep = 0.2f;
constexpr float kGuardScale = 1.55f;
constexpr float kLootX = 0.5f;
/// The best piece, and the others in a row below it.
constexpr float kPrizeHeight = 0.481f;
constexpr float kPrizeScale = 1.4f;
constexpr float kLootHeight = 0.341f;
constexpr float kLootWidth = 0.46f;
constexpr float kLootStep = 0.125f;
/// By the room that each has.
constexpr float kLootScale = 6.7f;
/// The picture of what the land yields.
constexpr float kYield = 0.13f;
constexpr float kYieldSize = 40;
/// Beside the coordinates, in pixels.
constexpr float kPlaceSign = 38;

/// What decides the fight for whoever goes there.
Text getDecisiveWord(const WildNode& wild, const Troop* goer) {
    // The mission comes first: while it is open, wanted land shows the captain's word whatever
    // troop would go, and riders aren't considered.
    if (isMissionOpen(kWinThirdBattle) && isWanted(wild.getWildId()))
        return sleepsCaptain(wild.getLevel()) ? Text::CaptainSleeps : Text::CaptainIsOut;
    // Nobody praises them where others do better.
    const bool areBest =
        wild.getWildId() == kVarnsOwnCamp && goer != nullptr && hasRiders(*goer) && findBestGoer(wild).get() == goer;
    // Having riders isn't enough: the goer must be the very object that findBestGoer picks for
    // this land.
    return areBest ? Text::RidersBeatArchers : Text::None;
}

/// Names those who attack where most of his men are of a kind that defends.
std::string adviseTraining(const Troop& troop) {
    constexpr int kDefence = 1;
    constexpr int kGrade = 100;
    // The team array must have at least one entry, because the result is dereferenced at once. Of
    // equally large teams the first one counts.
    const int most = (*std::ranges::max_element(troop.getTeamArray(), {}, &Team::getQuantity))->getSoldierType();
    const SoldierKind kind{most};
    // The attacker is the row whose number is 100 lower than that of the defenders. Other kinds,
    // and a number without a row, end in the general advice to train more.
    const Soldier* attacker =
        kind.isOfAnyHouse() && kind.grade() == kDefence ? rowsOf<Soldier>().find(most - kGrade) : nullptr;
    if (attacker == nullptr) return TranslateUI(Text::GuideTrainMore);
    const Building* camp = CityHelper::getBuildingByType(iTYPE_MILITARY_CAMP);
    const int needed = attacker->getPreBuildingLevel();
    // A camp that isn't built counts as locked, like one that is too low. With a needed level of 7
    // and a camp of level 5, the name is followed by the camp's caption and 7 in brackets; from
    // level 7 on it stands alone.
    const bool isLocked = camp == nullptr || camp->getLevel() < needed;
    return formatStr(
        TranslateUI(Text::GuideTrainAttackers),
        attacker->getName() + (isLocked ? formatStr(" (%s %d)", TranslateUI(Text::CampLevel), needed) : std::string()));
}

/// How many of a troop would have come home when the player last looked at this place, if that was the last he looked
/// at; else 0.
int lookAgain(const WildNode& wild, const Troop& troop, const Forecast& forecast) {
    struct Look {
        int place = 0;
        int64_t troop = 0;
        int back = 0;
    };
    static Look last;
    // The memory is static, so it outlives the card and spans a reopening. If 80 would have come
    // home and the reopened card foresees 95, this returns 80 and stores 95. It swaps on each
    // call, so a second call for the same card would get 95 back and lose the comparison. A lost
    // fight is stored as 0.
    const Look before = std::exchange(last, {wild.getId(), troop.getId(), forecast.isWon() ? forecast.back : 0});
    return before.place == wild.getId() && before.troop == troop.getId() ? before.back : 0;
}

/// Whether something that strengthens a troop would bring more of it home.
bool canBeHelped(const Troop& troop, const WildNode& wild) {
    return std::ranges::any_of(
        kStandards, [&](int prop) { return isOffered(prop) && !foreseeHelp(troop, wild, prop).text.empty(); });
}

/// Of those that can't set out now, the troop that would win here with the fewest losses. Null where whoever is at home
/// can win, too.
Ref<Troop> findAbsentWinner(const Troop& own, const WildNode& wild) {
    // Here and below, foresee is called without getTakenAlong, unlike in foreseeWith, so present
    // and absent troops are measured alike.
    if (canSetOut(own) && foresee(own, wild).isWon()) return nullptr;
    Ref<Troop> winner;
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) {
        // What remains are formed troops with at least one team that are held up at the moment.
        if (troop->getType() != TroopType::Formed || troop->getTeamArray().empty() || canSetOut(*troop)) continue;
        const Forecast forecast = foresee(*troop, wild);
        // The loss must be strictly lower, so of equals the one earlier in the city's list stays.
        // With losses of 0.4, 0.2 and 0.2 the second troop is returned.
        if (forecast.isWon() && (winner == nullptr || forecast.getLoss() < foresee(*winner, wild).getLoss()))
            winner = troop;
    }
    return winner;
}

}  // namespace

bool WildInfoLayer::init(const Ref<WildNode>& wild) {
    const BaseWild* kind = rowsOf<BaseWild>().find(wild->getWildId());
    if (kind == nullptr) LOG_ERROR("There is no wild land of kind %d", wild->getWildId());
    // A row of that kind is needed before anything is built, since the story reads it later.
    // Failing here also leaves the land unmarked as known.
    if (kind == nullptr || !Layer::init()) return false;
    LOG_DEBUG("%s", wild->toString());
    // The mark is set before the card takes its own node, so both carry it. The card's node keeps
    // the state it was opened with, which refreshWild compares with the city's list.
    wild->setIsKnown(true);
    m_pWild = WildNode::create(*wild);
    m_oStrName = getWildName(wild->getWildId());
    // A newcomer would compare its level with his own. He reads the odds.
    const bool hasLevel = getMyRole()->getLevel() > kLastPointedLevel;
    m_pPanel =
        uiAddWindow(this, {.title = hasLevel ? formatStr(TranslateUI(Text::WildTitle), wild->getLevel(), m_oStrName)
                                             : m_oStrName,
                           .emblem = nullptr,
                           .size = wild->getIsOccupied() ? WindowSize::Low : WindowSize::Full})
            .panel;
    HelpLayer::addButtonTo(m_pPanel, this, Text::HelpOnWildLand);
    // Turns a height in pixels into a share of the panel. addPlaceAndTime and addOrder place
    // things by it, so it has to be set before them.
    m_fButton = BMLayout::toUnits(kButtonUp) / m_pPanel->getHeight();
    m_pGoer = findGoer(*wild);
    // Recruits are counted too, since they would go along. refreshMen compares its later counts
    // with this number.
    if (m_pGoer != nullptr) m_iGoing = countSoldiers(*withRecruits(*m_pGoer));
    m_bNeedsTroop = !wild->getIsOccupied() && m_pGoer != nullptr && missTroops(true).isCaution;
    if (wild->getIsOccupied()) {
        showOwnLand();
    } else if (m_bNeedsTroop) {
        showLand();
        uiWriteOnPlate(uiAddPlacePlate(m_pPanel), TranslateUI(Text::FormTroopFirst),
                       formatStr(TranslateUI(Text::MenAtHome), countSoldiers(countGuards())));
    } else if (m_pGoer != nullptr) {
        // This also sets m_bIsHopeless, which decides the caption and the rank of the attack
        // button in addOrder.
        addOdds(*m_pGoer);
    } else {
        showLand();
        uiWriteOnPlate(uiAddPlacePlate(m_pPanel), TranslateUI(Text::NoTroopsYet), TranslateUI(Text::HowToBuildTroop));
    }
    // Has to come before addOrder, which may write into the label that this leaves in m_pStory and
    // takes a null there as a sign that a deciding word is shown.
    if (!wild->getIsOccupied()) addStory(kind->getDesc());
    addPlaceAndTime();
    // Without a variant for this kind and level neither guards nor loot are listed; the buttons
    // below are added all the same.
    if (getWildVariant(wild->getWildId(), wild->getLevel()) != nullptr) {
        if (!wild->getIsOccupied()) addGuards();
        addLoot();
    }
    addOrder();
    schedule({this, &WildInfoLayer::refreshTime});
    observe(this, "event_refresh_wild", &WildInfoLayer::refreshWild);
    observe(this, "event_refresh_troops", &WildInfoLayer::refreshMen);
    return true;
}

void WildInfoLayer::addStory(std::string_view usual) {
    // The helpers are added as part of this test, and only where a troop could go. If there are
    // any, the text below moves to the narrow place under the guards: 0.41 of the panel's width
    // instead of 0.84.
    m_bIsHelped = m_pGoer != nullptr && !m_bNeedsTroop &&
                  addHelper(m_pPanel, kHelpers, m_pWild->getNodeId(), *m_pGoer, *m_pWild,
                            {this, &WildInfoLayer::reopen}) != nullptr;
    const Text decisive = getDecisiveWord(*m_pWild, m_pGoer.get());
    const float width = 0.84f * m_pPanel->getWidth();
    if (decisive != Text::None) {
        // What helps takes the room below the loot: then it stands below those who guard the place.
        const TextStyle style{.font = "Title",
                              .size = 30,
                              .color = decisive == Text::RidersBeatArchers ? kOnPanel.good : kOnPanel.value,
                              .box = {m_bIsHelped ? kBelowGuards.width * m_pPanel->getWidth() : width, 0}};
        m_pPanel->add(makeFittingLabel(TranslateUI(decisive), style,
                                       BMLayout::toUnits(m_bIsHelped ? kWordHeightAboveHelpers : kWordHeight)),
                      {.at = m_bIsHelped ? m_pPanel->at(kBelowGuards.x, kBelowGuards.y) : m_pPanel->at(0.5f, kAbout),
                       .anchor = {0.5f, 0.5f}});
        // m_pStory stays null here, which protects the word: addOrder then looks for no absent
        // winner, and addMoreMen writes no advice over it.
        return;
    }
    const TextStyle style{.size = 24,
                          .color = kOnPanel.caption,
                          .box = {m_bIsHelped ? kBelowGuards.width * m_pPanel->getWidth() : width, 0}};
    // The label is made even where helpers leave no room for the usual text, because addOrder and
    // addMoreMen may still write into it.
    m_pStory =
        m_pPanel->add(Label::create(m_bIsHelped ? std::string_view() : usual, style),
                      {.at = m_bIsHelped ? m_pPanel->at(kBelowGuards.x, kBelowGuards.y) : m_pPanel->at(0.5f, kAbout),
                       .anchor = {0.5f, 0.5f}});
}

void WildInfoLayer::addOrder() {
    if (m_pWild->getIsOccupied()) {
        uiAddButton(m_pPanel, TranslateUI(Text::GiveUpWildLand), 0.5f, m_fButton,
                    {this, &WildInfoLayer::callAbandonWild}, ButtonSize::M, ButtonRank::Grave);
        return;
    }
    if (m_bNeedsTroop) return addForming();
    MenuItem* attack = uiAddButton(m_pPanel, TranslateUI(m_bIsHopeless ? Text::AttackAnyway : Text::Attack), 0.5f,
                                   m_fButton, {this, &WildInfoLayer::callAttack}, ButtonSize::LL,
                                   m_bIsHopeless ? ButtonRank::Grave : ButtonRank::Main);
    // The wait for another troop is told in the story, so without that label none is looked for.
    const Ref<Troop> absent =
        m_pGoer != nullptr && m_pStory != nullptr ? findAbsentWinner(*m_pGoer, *m_pWild) : nullptr;
    // An absent winner rules out the second button, as both would write into the same label.
    const MenuItem* more = absent == nullptr ? addMoreMen() : nullptr;
    attack->setScale(more != nullptr ? kPairSize : kAttackSize);
    if (more != nullptr) {
        // Mirrors the other button around the middle: 1 - 0.73 = 0.27 of the width.
        attack->setPositionX((1 - kMoreMenX) * m_pPanel->getWidth());
        // Only one button stays the main one, and that is the one that brings more men. A hopeless
        // attack keeps its grave rank.
        if (!m_bIsHopeless) setRank(attack, ButtonRank::Act, ButtonSize::LL);
    }
    const auto refresh = [this, attack, absent] {
        // Once the awaited troop can go, the card is rebuilt, and the return keeps the rest from
        // using labels of a closed card. While the layer takes no touches, this is left to a later
        // round.
        if (absent != nullptr && canSetOut(*absent) && isTouchEnabled()) return reopen();
        // What missTroops reports goes first. Only when it has nothing to say does the return of
        // the goer himself fill the text.
        Missing missing = missTroops(true);
        // Nobody is sent in the place of the one who is waited for.
        if (missing.what.empty() && m_pGoer != nullptr && !canSetOut(*m_pGoer))
            missing.what = findReturn(*m_pGoer).describe();
        setMissing(attack, missing, kOnPanel);
        // Its button says already whom he waits for.
        if (absent == nullptr || (!missing.what.empty() && !missing.hasAnswer)) return;
        const std::string back = findReturn(*absent).describe();
        // Beside helpers there is room for the return alone; otherwise a line that this troop
        // could win stands above it.
        m_pStory->setText(m_bIsHelped ? back : TranslateUI(Text::CouldWinHere) + "\n" + back);
        m_pStory->setColor(kOnPanel.value);
    };
    // Run once by hand, so that button and story are right from the start and don't depend on the
    // first tick.
    refresh();
    schedule({this, "march", refresh}, {.every = 1});
    // True when a tap would go straight to attackFromCard: callAttack puts the same question to
    // canMarch with the same plan. The name is settled here once and not by the timer.
    const bool isLast = more == nullptr && m_pGoer != nullptr && canMarch(*m_pGoer, makePlan()) && !m_bIsHopeless;
    nameThing(*attack, isLast ? Thing::SetOut : Thing::AttackRobbers);
}

void WildInfoLayer::addForming() {
    uiAddButton(m_pPanel, TranslateUI(Text::BuildTroop), 0.5f, m_fButton, {this, &WildInfoLayer::callForm},
                ButtonSize::LL, ButtonRank::Main)
        ->setScale(kAttackSize);
    // Somebody has come home.
    const auto refresh = [this] {
        // Asks the same question that set m_bNeedsTroop in init, so the new card takes another
        // branch instead of coming back here.
        if (isTouchEnabled() && !missTroops(true).isCaution) reopen();
    };
    schedule({this, "march", refresh}, {.every = 1});
}

MenuItem* WildInfoLayer::addMoreMen() {
    if (m_pGoer == nullptr) return nullptr;
    const Forecast forecast = foreseeWith(*m_pGoer);
    // Each offer below goes through here, so the second button has one place and size, and its
    // advice replaces the story where there is one.
    const auto add = [this](const std::string& caption, const MenuItem::Call& act, Thing thing,
                            const std::string& advice) {
        MenuItem* button = uiAddButton(m_pPanel, caption, kMoreMenX, m_fButton, act, ButtonSize::LL, ButtonRank::Main);
        button->setScale(kPairSize);
        setCaption(button, caption, kPairLetters)->setMaxWidth(kPairRoom * button->getWidth());
        nameThing(*button, thing);
        // That matters more than who lives there.
        if (m_pStory != nullptr) {
            m_pStory->setText(advice);
            m_pStory->setColor(kOnPanel.value);
        }
        return button;
    };
    if (!isDear(*m_pGoer)) return nullptr;
    const int going = countSoldiers(*withRecruits(*m_pGoer));
    // The men left over once the troop has taken its recruits. With 500 at home, a troop of 300
    // and 350 going, 450 stay idle; that is more than 350, so a further troop is offered if there
    // is a place for it.
    const int idle = countSoldiers(countGuards()) + countSoldiers(*m_pGoer) - going;
    if (idle > going && TroopHelper::hasPlaceForTroop())
        return add(TranslateUI(Text::BuildTroop), {this, &WildInfoLayer::callForm}, Thing::MoreMen,
                   formatStr(TranslateUI(Text::MenAtHome), idle));
    // Whoever brings most of them home may dare it, and so may who knows what decides the fight.
    const bool isSlaughter = !forecast.isWon() || forecast.getLoss() > kDearLoss;
    // A lost fight never counts as helped. A won one does when a deciding word has taken the
    // story's place or a standard would help. So a win at a loss of 0.6 brings a button only
    // without such help, and one at exactly 0.5 brings none.
    const bool hasHelp = forecast.isWon() && (m_pStory == nullptr || canBeHelped(*m_pGoer, *m_pWild));
    if (!isSlaughter || hasHelp) return nullptr;
    // Healing goes before training, which is offered only when healAll leads nowhere.
    if (const Callback<> heal = getWay(healAll()))
        return add(TranslateUI(Text::TreatAll), {this, heal}, Thing::WayToCamp, "");
    const Callback<> train = getWay(trainMore());
    // Beside what helps there is no room for advice.
    return train ? add(TranslateUI(Text::TrainMore), {this, train}, Thing::WayToCamp,
                       m_bIsHelped ? std::string() : adviseTraining(*m_pGoer))
                 : nullptr;
}

void WildInfoLayer::callForm() {
    openScreen("TroopGroupLayer", {.in = this, .covers = true, .closed = {this, &WildInfoLayer::reopen}});
}

void WildInfoLayer::reopen() {
    // Held in a local, since closing may release this layer and m_pWild with it. After closeScreen
    // no member may be touched.
    const Ref<WildNode> wild = m_pWild;
    closeScreen(this);
    openScreen("WildInfoLayer", wild);
}

/// It stands large above what it brings.
void WildInfoLayer::showLand() {
    OpenStage::addTo(m_pPanel, getOutlook(getFieldLook(*m_pWild)))
        ->stand(std::string("battle/") + getWildPicture(m_pWild->getWildId()), kOwnLandSize);
}

void WildInfoLayer::showOwnLand() {
    showLand();
    const TextStyle style{.size = 28, .color = kOnPanel.value, .box = {0.8f * m_pPanel->getWidth(), 0}};
    m_pPanel->add(Label::create(TranslateUI(Text::WildWorksForYou), style), {.at = m_pPanel->at(0.5f, kOwnLandText)});
}

void WildInfoLayer::addPlaceAndTime() {
    // Where there is a fight, the odds are what matters.
    if (!m_pWild->getIsOccupied()) return;
    const float width = kCorner * m_pPanel->getWidth();
    const NodePlace cell = resolve(m_pWild->getNodeId());
    const float signSize = BMLayout::toUnits(kPlaceSign);
    const Point corner = m_pPanel->at(kWildLeft, m_fButton);
    m_pPanel->add(Sprite::create("emblem/map.png"), {.at = corner, .anchor = {0, 0.5f}, .height = signSize});
    m_pPanel->add(
        Label::create(formatStr("(%d,%d)", cell.x, cell.y), {.size = 28, .color = kOnPanel.value, .maxWidth = width}),
        {.at = corner + Point{1.2f * signSize, 0}, .anchor = {0, 0.5f}});
    // How long it still works for its lord.
    m_pPanel
        ->add(GroovedBar::create({.groove = "SecondUIBG/jindutiaodi01.png", .bar = "SecondUIBG/jindutiao01.png"},
                                 (1 - 2 * kWildLeft) * m_pPanel->getWidth(), 1.5f),
              {.at = m_pPanel->at(0.5f, kTimeBar)})
        ->fillUntil(m_pWild->getMillisBorn() + m_pWild->getMillisLife(), m_pWild->getMillisLife());
    // Made only on the player's own land, so refreshTime has to check it for null. That method
    // also fills in the text.
    m_pTimeLeft = m_pPanel->add(Label::create("", {.size = 28}), {.at = m_pPanel->at(0.5f, kTimeBar)});
}

void WildInfoLayer::addOdds(Troop& own) {
    const Ref<Troop> troop(&own);
    // One verdict gives both the word in the duel and m_bIsHopeless, so the picture and the attack
    // button agree.
    const OddsBar::Verdict verdict = OddsBar::judge(*troop, *m_pWild, getTakenAlong(m_pWild->getNodeId()));
    addDuel(m_pPanel, *withRecruits(own), *m_pWild, verdict.word, makePlan(), {this, &WildInfoLayer::reopen});
    Node* plate = uiAddPlacePlate(m_pPanel);
    OddsBar* odds = plate->add(OddsBar::create(troop, *m_pWild), {.at = plate->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
    odds->showGain(getTakenAlong(m_pWild->getNodeId()), lookAgain(*m_pWild, *troop, foreseeWith(*troop)));
    m_bIsHopeless = verdict.getRank() == ButtonRank::Grave;
}

void WildInfoLayer::addGuards() {
    uiAddCaption(m_pPanel, TranslateUI(Text::Defenders), kWildLeft, kHeadings);
    float x = kWildLeft;
    for (const WildGuard& guard : getWildGuards(*m_pWild)) {
        MenuItem* card = uiAddGuard(
            m_pPanel, this, {.soldier = {.soldierType = guard.soldierType, .isRebel = true}, .count = guard.count},
            {x, kWildCards});
        if (card != nullptr) card->setScale(kGuardScale);
        // Moves on even when no card was made, so each guard keeps its own place: 0.08, 0.28, 0.48
        // of the width.
        x += kGuardStep;
    }
}

void WildInfoLayer::addLoot() {
    if (m_pWild->getIsOccupied()) return void(addYield({kWildLeft, kOwnYieldY}, kOwnYieldSize));
    const Rewards loot =
        getWildLoot(m_pWild->getWildId(), m_pWild->getLevel(), getRebelMission(), CityHelper::getHallLevel());
    uiAddCaption(m_pPanel, TranslateUI(loot.size() > 1 ? Text::PossibleLoot : Text::Loot), kLootX, kHeadings);
    // A long row is drawn closer together. Three pieces would get 0.46 / 2 = 0.23 and are held at
    // 0.125; six get 0.46 / 5 = 0.092. A single piece skips the division, which would be by zero.
    const float step = loot.size() > 1 ? std::min(kLootWidth / static_cast<float>(loot.size() - 1), kLootStep) : 0;
    for (size_t i = 0; i < loot.size(); ++i) {
        // The first entry is drawn large and the rest go below it. With a step of 0.125 the second
        // lies at 0.5 + 0.5 * 0.125 = 0.5625 and the third at 0.6875, each at a scale of 6.7 *
        // 0.125 = 0.8375.
        const bool isPrize = i == 0;
        const Point place = isPrize ? Point{kLootX + 0.095f, kPrizeHeight}
                                    : Point{kLootX + (static_cast<float>(i) - 0.5f) * step, kLootHeight};
        m_pPanel->add(RewardIcon::create(loot[i]), {.at = m_pPanel->at(place.x, place.y),
                                                    .anchor = {0.5f, 0.5f},
                                                    .scale = isPrize ? kPrizeScale : kLootScale * step});
    }
    if (!loot.empty()) {
        const TextStyle style{
            .font = "Title", .size = 28, .box = {0.23f * m_pPanel->getWidth(), 0}, .align = Align::Left};
        Label* name = m_pPanel->add(Label::create(getRewardName(loot.front()), style),
                                    {.at = m_pPanel->at(kLootX + 0.205f, kPrizeHeight), .anchor = {0, 0.5f}});
        name->setColor(kOnPanel.value);
    }
    // addYield must stand first: it draws as well as answers, and behind the other test it would
    // be skipped wherever there is loot.
    if (addYield({kLootX, kLootHeight}, kYieldSize) || !loot.empty()) return;
    const TextStyle style{
        .size = 24, .color = kOnPanel.value, .box = {0.45f * m_pPanel->getWidth(), 0}, .align = Align::Left};
    m_pPanel->add(Label::create(TranslateUI(Text::NobodyKnowsWhatHides), style),
                  {.at = m_pPanel->at(kLootX, kWildCards), .anchor = {0, 1}});
}

bool WildInfoLayer::addYield(Point from, float letters) {
    // Less than two lines, in small letters as well.
    constexpr float kLine = 1.6f;
    const WildProduction production = calcWildProduction(*m_pWild);
    for (const auto& [resource, amount] :
         {std::pair{RsType::Grain, production.grain}, {RsType::Iron, production.iron}}) {
        if (amount <= 0) continue;
        m_pPanel->add(
            Sprite::create(getResourceEmblem(resource)),
            {.at = m_pPanel->at(from.x, from.y), .anchor = {0, 0.5f}, .width = kYield * m_pPanel->getWidth()});
        // The text starts past the picture and a gap of 0.02. From 0.5 that is 0.65, which leaves
        // it 0.95 - 0.65 = 0.3 of the panel's width.
        const Point place = m_pPanel->at(from.x + kYield + 0.02f, from.y);
        const TextStyle style{.font = "Title",
                              .size = letters,
                              .color = kOnPanel.good,
                              .maxWidth = 0.95f * m_pPanel->getWidth() - place.x};
        const std::string yield = "+" + std::to_string(amount) + TranslateUI(Text::PerHour);
        m_pPanel->add(makeFittingLabel(yield, style, BMLayout::toUnits(kLine * letters)),
                      {.at = place, .anchor = {0, 0.5f}});
    }
    return production.grain + production.iron > 0;
}

void WildInfoLayer::refreshTime() {
    // Counted in whole seconds, rounded down. When 3599.4 of 3600 seconds have passed, elapsed is
    // 3599, one second is left and the card stays; at 3600 it closes.
    const int64_t elapsed = (getMillisServer() - m_pWild->getMillisBorn()) / 1000;
    const int64_t total = m_pWild->getMillisLife() / 1000;
    if (total - elapsed < 1) {
        LOG_DEBUG("Wild land %d has had its time", m_pWild->getId());
        closeScreen(this);
        // Leaves at once, so that the label below isn't used after closing.
        return post("event_get_wild_map_info_defensive");
    }
    if (m_pTimeLeft != nullptr)
        m_pTimeLeft->setText(TranslateUI(Text::WildTimeLeft) + " " + formatTimeLeft(total - elapsed));
}

/// A troop may have taken it meanwhile, or it is gone.
void WildInfoLayer::refreshWild() {
    const City* city = getMyCity();
    const auto isSame = [this](const WildNode& wild) {
        // Being in the list isn't enough: if the land was taken or lost since the card was opened,
        // its buttons no longer fit, so that counts as gone.
        return wild.getId() == m_pWild->getId() && wild.getIsOccupied() == m_pWild->getIsOccupied();
    };
    if (city == nullptr || findFirst(city->getWildNodeArray(), isSame) == nullptr) closeScreen(this);
}

void WildInfoLayer::refreshMen() {
    if (m_pGoer == nullptr || m_pWild->getIsOccupied() || !isTouchEnabled()) return;
    // An event that leaves the number alone, say 350 before and after, keeps the card. m_iGoing
    // needs no update, since the new card counts for itself.
    if (countSoldiers(*withRecruits(*m_pGoer)) != m_iGoing) reopen();
}

Forecast WildInfoLayer::foreseeWith(const Troop& troop) const {
    return foresee(troop, *m_pWild, getTakenAlong(m_pWild->getNodeId()));
}

bool WildInfoLayer::isDear(const Troop& troop) const {
    return !foreseeWith(troop).isGood();
}

MarchPlan WildInfoLayer::makePlan() const {
    // addDuel, addOrder and callAttack all get their plan from here, so the check that names the
    // attack button and the one that sends the troop can't drift apart.
    MarchPlan plan{.action = ActionType::Trial, .mode = ActionMode::Force, .isWild = true};
    plan.node.set_nodeid(m_pWild->getNodeId());
    plan.node.set_nodetype(static_cast<int>(NodeType::Wild));
    plan.node.set_cityname(m_oStrName);
    plan.node.set_rolename(m_oStrName);
    return plan;
}

void WildInfoLayer::callAttack() {
    if (getMyCity() == nullptr) return;
    const MarchPlan plan = makePlan();
    // Without a troop, or with one that can't march now, the tap still leads on: openMilitary gets
    // the same target.
    if (m_pGoer == nullptr || !canMarch(*m_pGoer, plan)) return openMilitary(plan.node, this);
    attackFromCard(this, m_pGoer, plan, *m_pWild);
}

void WildInfoLayer::callAbandonWild() {
    // The id is read before the layer closes, and the card doesn't wait for an answer.
    Responser::sharedInstance()->reqAbandonWild(m_pWild->getId());
    closeScreen(this);
}
