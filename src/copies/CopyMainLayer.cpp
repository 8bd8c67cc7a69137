/*
 * Runs the screen of one zone, where the player picks a difficulty, a leader and mercenaries, and
 * then fights or sweeps. Each choice ends in refreshButtons, which works out anew how many gates
 * would fall, the price, the help and which buttons work. Both ways to fight go through
 * callReadyAction, checkUseMoenyPay and send, where the plan is made from the current choice. A
 * fight closes the screen; a sweep has its result at once but holds it back in m_oSwept while a
 * countdown locks the choices, then opens the report and perhaps the next difficulty.
 */
#include "copies/CopyMainLayer.h"

#include <algorithm>
#include <utility>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/Lifetime.h"
#include "copies/ChallengeReport.h"
#include "copies/CopyDialogLayer.h"
#include "copies/Enemies.h"
#include "copies/Forecast.h"
#include "copies/LeaderLayer.h"
#include "copies/MercenaryCard.h"
#include "copies/ZoneLook.h"
#include "copies/ZoneScene.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseVip.h"
#include "localdb/rows/CopyDataCfg.h"
#include "model/Front.h"
#include "model/Records.h"
#include "model/battle/SoldierCard.h"
#include "model/city/CoolingManager.h"
#include "model/guide/Mission.h"
#include "model/heroes/Hero.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "model/troops/TroopOrders.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/Missing.h"
#include "uikit/Screens.h"
#include "uikit/SortOrders.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/DialogBoxLayer.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/lists/TabBar.h"
#include "uikit/panels/Frames.h"
#include "uikit/prizes/HeldBehindTitle.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/prizes/ResTagLayer.h"

namespace {

constexpr int kSweepSeconds = 5;
constexpr int kNotOpenYet = 10022;
constexpr int kLimitReached = 10033;
/// From this mission on soldiers tell about themselves.
constexpr int kSoldiersKnown = 17008;

// Places on the board, by fractions of its size. The scene takes what is above them.

constexpr float kBoardLeft = 0.05f;
constexpr float kChoices = 0.436f;
constexpr float kTroopTextY = 0.42f;
/// What helps, beside it.
constexpr float kAdviceX = 0.7f;
constexpr float kAdviceWidth = 0.52f;
/// In pixels.
constexpr float kAdviceHeight = 40;
constexpr float kKindsY = 0.284f;
constexpr Size kKind{0.224f, 0.22f};
constexpr float kFirstKind = 0.137f;
// Cards are 0.224 wide, which leaves 0.018 of the board between them.
constexpr float kKindStep = 0.242f;
constexpr float kChallengeY = 0.113f;
/// The broadest button isn't broad enough for it.
constexpr float kChallengeScale = 1.32f;
constexpr float kFootY = 0.04f;

float getKindX(size_t kind) {
    return kFirstKind + kKindStep * static_cast<float>(kind);
}

/// Whether spearmen alone are too few.
bool isHardForSpearmen(int zone, int difficulty) {
    // So zone 1 counts as hard at difficulty 2 only, zones 2 and 3 at 1 and 2, and the rest at
    // none.
    return (zone == 1 && difficulty == 2) || ((zone == 2 || zone == 3) && difficulty <= 2);
}

bool maySweep() {
    const BaseVip* vip = getMyBaseVip();
    return vip != nullptr && vip->getAutoChallengeCopy();
}

/// How many of the foes at a gate would fall, in percent, as the player last saw it.
std::map<int, int>& getSeenCloseness() {
    // Kept outside the layer, so that the next visit to the screen can compare with this one. A
    // gate not seen yet reads as 0.
    static auto& seen = ofSession<std::map<int, int>>();
    return seen;
}

std::string describeAway(const Hero& hero) {
    return formatStr(TranslateUI(Text::IsAway), getHeroName(hero.getNewId()));
}

int getAttempts() {
    return CoolingManager::sharedInstance()->getAttCopyCount();
}

}  // namespace

bool CopyMainLayer::init(const Ref<BaseCopy>& zone, int difficulty) {
    if (zone == nullptr || !Layer::init()) return false;
    m_pZone = zone;
    m_iDifficulty = difficulty;
    const Page page = uiAddPage(this, {.title = zone->getName(), .help = Text::HelpOnCopies, .ground = kPaperGround});
    m_pBoard = page.board;
    m_pBack = page.back;
    // The order matters: addZone shows the chosen hero and measures its room by the tabs, and the
    // refreshes below write to cards and buttons that initTroop and addButtons make.
    loadHeroes();
    addRadioButton();
    addZone();
    initTroop();
    addButtons();
    refreshCopyDifficulty();
    // This one runs refreshButtons before any offer is loaded, so the code there has to bear a
    // missing m_pOffer.
    refershCopyCount();
    refershSoldierData();
    observe(this, "event_refresh_copy_coun", &CopyMainLayer::refershCopyCount);
    observe(this, "event_refresh_by_force", &CopyMainLayer::refershCopyCount);
    observe(this, "event_refresh_heroes", &CopyMainLayer::refreshHeroes);
    return true;
}

void CopyMainLayer::loadHeroes() {
    m_vecHeroes = all<Hero>(&DataModel::getHeroArray);
    std::ranges::stable_sort(m_vecHeroes, attLess);
    // Taken before the next step moves those who are away to the back, so it can be a hero who
    // isn't at home.
    m_pStrongest = m_vecHeroes.empty() ? nullptr : m_vecHeroes.front();
    std::ranges::stable_partition(m_vecHeroes, [](const Ref<Hero>& hero) { return !isUnderWay(*hero); });
    const bool isMissed = m_pHero == nullptr || isUnderWay(*m_pHero);
    // The player's choice is kept while that hero is at home. If all are away, the first of them
    // is taken, and refreshButtons refuses the fight.
    if (isMissed && !m_vecHeroes.empty()) m_pHero = m_vecHeroes.front();
}

void CopyMainLayer::refreshHeroes() {
    loadHeroes();
    showHero();
    refreshButtons();
}

void CopyMainLayer::showProgress(const CopyRun::Progress& zones) {
    // Progress has one entry for each zone, with zone 1 at index 0. An id of 0 would wrap to a
    // huge index and be turned away as well.
    const auto index = static_cast<size_t>(m_pZone->getId() - 1);
    if (index >= zones.size()) return;
    m_iDifficulty = zones[index];
    refreshCopyDifficulty();
}

void CopyMainLayer::addRadioButton() {
    m_pDifficulties =
        TabBar::addTo(m_pBoard, {TranslateUI(Text::Easy), TranslateUI(Text::Normal), TranslateUI(Text::Hard)});
    // Tabs count from 0, difficulties from 1.
    m_pDifficulties->setChosen({this, [this](int index) { callChangeRadio(index + 1); }});
}

void CopyMainLayer::addZone() {
    const float top = m_pDifficulties->getRoom();
    const Size size{m_pBoard->getWidth(), top - kChoices * m_pBoard->getHeight()};
    m_pScene = m_pBoard->add(ZoneScene::create(m_pZone->getId(), size, {this, &CopyMainLayer::callLeader}),
                             {.at = {size.width / 2, top}, .anchor = {0.5f, 1}});
    showHero();
}

void CopyMainLayer::showHero() {
    const bool isMissed = m_pStrongest != nullptr && isUnderWay(*m_pStrongest);
    m_pScene->showLeader(m_pHero.get(), m_vecHeroes.size() > 1, isMissed ? describeAway(*m_pStrongest) : "");
}

void CopyMainLayer::initTroop() {
    // The caption gets what the advice leaves free: 0.7 - 0.52 / 2 - 0.05 = 0.39 of the board's
    // width.
    uiAddLbl(m_pBoard, TranslateUI(Text::HireMercenaries), kBoardLeft, kTroopTextY, kOnPanel.caption)
        ->setMaxWidth((kAdviceX - kAdviceWidth / 2 - kBoardLeft) * m_pBoard->getWidth());
    const Size size{kKind.width * m_pBoard->getWidth(), kKind.height * m_pBoard->getHeight()};
    for (size_t kind = 0; kind < kMercenaryKinds; ++kind) {
        const auto card = MercenaryCard::create(size, {this, [this, kind] { callSelectTroop(kind); }},
                                                {this, [this, kind] { callSoldierInfo(kind); }});
        uiAddButton(m_pBoard, card, getKindX(kind), kKindsY);
        m_arrKinds[kind] = card.get();
    }
}

void CopyMainLayer::addButtons() {
    m_pChallenge = uiAddButton(m_pBoard, TranslateUI(Text::Challenge), 0.5f, kChallengeY,
                               {this, [this] { callReadyAction(false); }}, ButtonSize::LLL, ButtonRank::Main);
    m_pChallenge->setScale(kChallengeScale);
    m_pCount = uiAddValue(m_pBoard, TranslateUI(Text::Attempts), "", kBoardLeft, kFootY, kOnPanel);
    m_pBuy = uiAddButton(m_pBoard, TranslateUI(Text::BuyAttempt), 0.43f, kFootY, {this, &CopyMainLayer::callBuyCount},
                         ButtonSize::S, ButtonRank::Quiet);
    m_pSweep = uiAddButton(m_pBoard, TranslateUI(Text::Sweep), 0.83f, kFootY, {this, [this] { callReadyAction(true); }},
                           ButtonSize::M, ButtonRank::Quiet);
}

void CopyMainLayer::refershCopyCount() {
    const int count = getAttempts();
    LOG_DEBUG("Refresh attack copy times to [%d]!", count);
    m_pCount->setText(formatStr("%d/%d", count, kMostCopyAttempts));
    m_pBuy->setVisible(count != kMostCopyAttempts);
    refreshButtons();
}

void CopyMainLayer::refreshCopyDifficulty() {
    constexpr int kLock = 1;
    for (int difficulty = 1; difficulty <= kCopyDifficulties; ++difficulty) {
        MenuItem* tab = m_pDifficulties->getTab(difficulty - 1);
        const bool isOpen = difficulty <= m_iDifficulty;
        // An open tab stays usable during a sweep only if it is the chosen one: the report still
        // needs the gates and the hiring of that difficulty.
        setUsable(tab, isOpen && (!isSweeping() || difficulty == m_iChosenDifficulty));
        tab->setRefusal({});
        // This runs again and again, so an older lock has to go before a new one is added.
        tab->removeByTag(kLock);
        if (isOpen) continue;
        const Text before = difficulty == kCopyDifficulties ? Text::Normal : Text::Easy;
        refuse(*tab, {.what = formatStr(TranslateUI(Text::WinItBefore), TranslateUI(before))});
        tab->add(Sprite::create("state/locked.png"), {.at = tab->at(0.9f, 0.5f), .tag = kLock, .scale = 0.55f});
    }
}

void CopyMainLayer::refershSoldierData() {
    const Ref<BaseLansquenet> offer = BaseLansquenet::createWithId(m_pZone->getId(), m_iChosenDifficulty);
    if (offer == nullptr) {
        LOG_ERROR("No mercenaries for zone %d, difficulty %d", m_pZone->getId(), m_iChosenDifficulty);
    } else {
        m_pOffer = offer;
        const auto kinds = getMercenaries(*offer);
        // The last kind is paid in diamonds, the others in coins; showHelp counts on the same
        // order.
        for (size_t kind = 0; kind < kinds.size(); ++kind)
            m_arrKinds[kind]->show(kinds[kind], kind + 1 == kinds.size() ? RsType::Diamond : RsType::Coin);
    }
    m_vecGates = getGates(m_pZone->getId(), m_iChosenDifficulty);
    m_pScene->showGates(m_vecGates, countTreasure(m_iDifficulty == 1));
    // A choice made for another difficulty doesn't carry over to the new offer.
    m_oHired = Hiring();
    refreshButtons();
}

void CopyMainLayer::refreshButtons() {
    for (size_t kind = 0; kind < kMercenaryKinds; ++kind) m_arrKinds[kind]->setHired(m_oHired.has(kind));
    showOdds();
    const bool isMissed = m_pHero != nullptr && isUnderWay(*m_pHero);
    // Later steps read m_pHero and m_pOffer without a check, so both buttons stay unusable until
    // these are set.
    const bool isReady = m_pHero != nullptr && !isMissed && m_pOffer != nullptr && !m_oHired.isEmpty();
    setUsable(m_pChallenge, isReady);
    if (!isReady)
        refuse(*m_pChallenge,
               {.what = isMissed ? describeAway(*m_pHero)
                                 : TranslateUI(m_pHero != nullptr ? Text::HireSomebodyFirst : Text::NoHeroesYet)});
    setUsable(m_pSweep, isReady);
    if (!isReady) return;
    // Whoever taps them is told why.
    setPale(*m_pChallenge, getAttempts() <= 0);
    setPale(*m_pSweep, getAttempts() <= 0 || !maySweep());
}

void CopyMainLayer::showOdds() {
    if (m_pOffer == nullptr) return;
    // The number of gates that fall serves below as the index of the first one that holds; when it
    // equals the count of gates, the whole zone falls.
    const size_t falling = foresee(m_oHired);
    m_pScene->showForecast(falling, describeCloseness(falling));
    showPrice();
    // showHelp marks a card and reports whether it did; advice is shown only where hiring more
    // wouldn't help.
    showAdvice(falling, showHelp(falling));
}

std::string CopyMainLayer::describeCloseness(size_t falling) {
    if (falling >= m_vecGates.size() || m_oHired.isEmpty() || m_pHero == nullptr) return {};
    const CopyDataCfg& gate = *m_vecGates[falling];
    const float odds = ::foresee(describeMyself(m_pHero.get(), listHired(m_oHired)), gate).odds;
    // Cut down to whole percent: 0.678 gives 67.
    const int now = static_cast<int>(100 * odds);
    // One number for id, type and gate: 3, 2 and 5 give (3 * 10 + 2) * 100 + 5 = 3205. Types need
    // to stay below 10 and gates below 100 to keep keys apart.
    const int key = (gate.getId() * 10 + gate.getType()) * 100 + gate.getGate();
    int& seen = getSeenCloseness()[key];
    // emplace keeps the first value this screen met, so the gain is measured from the earlier
    // visit, not from the last tap. With 40 then, 55 now tells of 15 more and 60 later of 20. A
    // first visit has 0 and gets the plain text.
    const int before = m_mapBefore.emplace(key, seen).first->second;
    seen = now;
    return before > 0 && now > before ? formatStr(TranslateUI(Text::YouBeatMoreNow), now, now - before)
                                      : formatStr(TranslateUI(Text::YouBeatSoMany), now);
}

void CopyMainLayer::showAdvice(size_t falling, bool canHire) {
    m_pBoard->remove(m_pAdvice);
    m_pAdvice = nullptr;
    if (canHire || falling >= m_vecGates.size() || m_pHero == nullptr) return;
    const auto advice = findAdvice(m_pHero, describeMyself(m_pHero.get(), listHired(m_oHired)), *m_vecGates[falling]);
    if (advice.empty()) return;
    m_pAdvice = advice.front().addButton(m_pBoard, m_pBoard->at(kAdviceX, kTroopTextY),
                                         {kAdviceWidth * m_pBoard->getWidth(), BMLayout::toUnits(kAdviceHeight)}, this);
}

size_t CopyMainLayer::foresee(const Hiring& hired) const {
    return countFalling(m_vecGates, describeMyself(m_pHero.get(), listHired(hired)));
}

std::vector<std::pair<int, int>> CopyMainLayer::listHired(const Hiring& hired) const {
    return m_pOffer != nullptr ? ::listHired(*m_pOffer, hired) : std::vector<std::pair<int, int>>();
}

// Tries each kind on top of the current hiring and marks the one that brings down most gates; on a
// tie the earlier one stays. With 3 falling and kinds that reach 4, 5, 4 and, for diamonds, 6, the
// second is marked with a gain of 2.
bool CopyMainLayer::showHelp(size_t falling) {
    std::optional<size_t> best;
    size_t farthest = falling;
    for (size_t kind = 0; kind < kMercenaryKinds; ++kind) {
        // Stays so for kinds already hired, which therefore never count as help.
        size_t reached = falling;
        if (!m_oHired.has(kind)) {
            Hiring more = m_oHired;
            more.toggle(kind);
            reached = foresee(more);
        }
        // Those for diamonds come last: coins will do where others help, too.
        if (reached <= farthest || (best.has_value() && kind + 1 == kMercenaryKinds)) continue;
        farthest = reached;
        best = kind;
    }
    // With no best kind the comparison fails for each card, and all gains are cleared to 0.
    for (size_t kind = 0; kind < kMercenaryKinds; ++kind) {
        m_arrKinds[kind]->showGain(best == kind ? static_cast<int>(farthest - falling) : 0);
    }
    return best.has_value();
}

void CopyMainLayer::showPrice() {
    const HiringPrice price = getHiringPrice(*m_pOffer, m_oHired);
    // Diamonds stand behind the title only when they are the whole price.
    showHeldBehindTitle(*this, price.coins > 0 || price.diamonds == 0 ? RsType::Coin : RsType::Diamond);
    setPricedCaption(m_pChallenge, TranslateUI(Text::Challenge),
                     {{RsType::Coin, price.coins}, {RsType::Diamond, price.diamonds}});
}

// Needs a hero, and m_bPaysDiamonds as checkUseMoenyPay has just set it.
CopyPlan CopyMainLayer::getPlan() const {
    return {.zone = m_pZone->getId(),
            .difficulty = m_iChosenDifficulty,
            .heroId = m_pHero->getId(),
            .hired = m_oHired,
            .paysDiamonds = m_bPaysDiamonds,
            .isFirstTime = m_iDifficulty == 1};
}

void CopyMainLayer::callChangeRadio(int difficulty) {
    m_iChosenDifficulty = difficulty;
    refershSoldierData();
}

void CopyMainLayer::callLeader() {
    // During a sweep the leader and the hiring stay as they are, because timeUpdate describes them
    // in its report.
    if (isSweeping() || m_vecHeroes.size() < 2) return;
    const auto choose = [this](Hero* hero) {
        m_pHero = hero;
        showHero();
        refreshButtons();
    };
    openScreen(LeaderLayer::create(m_vecHeroes, m_pHero.get(), {m_vecGates, listHired(m_oHired)}, {this, choose}),
               {.in = this});
}

void CopyMainLayer::callSelectTroop(size_t kind) {
    if (isSweeping()) return;
    m_oHired.toggle(kind);
    refreshButtons();
}

void CopyMainLayer::callSoldierInfo(size_t kind) {
    if (m_pOffer == nullptr || Mission::getMissionPrimary()->getId() < kSoldiersKnown) return;
    openScreen("ItemInfoLayer",
               SoldierCard{.soldierType = getMercenaries(*m_pOffer)[kind].soldierType, .type = SoldierItemType::Copy},
               {.in = this});
}

void CopyMainLayer::callReadyAction(bool sweeps) {
    // Pale buttons still reach this point, and these checks tell the player why nothing happens.
    if (getAttempts() <= 0) return showWarning(TranslateUI(Text::NoAttemptsLeft));
    if (isSweeping()) return showWarning(TranslateUI(Text::SweepGoesOn));
    if (sweeps && !maySweep()) return showWarning(TranslateUI(Text::SweepNeedsVip));
    m_bSweeps = sweeps;
    // Nobody is warned of gates that will fall.
    const bool isRisky = m_oHired.getCode() == Hiring::kFirstKind &&
                         isHardForSpearmen(m_pZone->getId(), m_iChosenDifficulty) &&
                         foresee(m_oHired) < m_vecGates.size();
    const std::string question = TranslateUI(isRisky ? Text::AskBeforeWeakMercenaries : Text::AskBeforeSweep);
    // A plain fight is asked about only when it is risky, a sweep always.
    if (sweeps) return askBeforeSweep(question);
    if (!isRisky) return checkUseMoenyPay();
    BMMessageBox::show({.text = question, .ok = {this, &CopyMainLayer::checkUseMoenyPay}});
}

void CopyMainLayer::askBeforeSweep(const std::string& question) {
    // Set only where isNewLand holds and a boss leads the last gate; the box then offers the fight
    // as its main way and the sweep as the quiet one.
    const BaseBoss* master = isNewLand() && !m_vecGates.empty() ? getBoss(*m_vecGates.back()) : nullptr;
    // A named string, since the box is given a bare pointer into it.
    const std::string face = master != nullptr ? getFoe(*master).getSpeaker() : "emblem/scroll.png";
    BMMessageBox* box = BMMessageBox::show({.emblem = face.c_str(),
                                            .text = question + "\n" + TranslateUI(Text::SweepBrings),
                                            .button = TranslateUI(Text::Sweep),
                                            .rank = master != nullptr ? ButtonRank::Quiet : ButtonRank::Main,
                                            .ok = {this, &CopyMainLayer::checkUseMoenyPay}});
    if (box == nullptr || master == nullptr) return;
    box->addWay(formatStr(TranslateUI(Text::NotMetYet), getBossName(*m_vecGates.back())),
                {this, [this] { callReadyAction(false); }}, TranslateUI(Text::Challenge), ButtonRank::Main);
}

void CopyMainLayer::checkUseMoenyPay() {
    const HiringPrice price = getHiringPrice(*m_pOffer, m_oHired);
    const Role& role = *getMyRole();
    // Read by getPlan, so it has to be settled before send runs.
    m_bPaysDiamonds = role.getCoin() < price.coins;
    if (!m_bPaysDiamonds) {
        if (checkDiamonds(price.diamonds)) send();
        return;
    }
    // The whole price in diamonds, coins included. If 30 diamonds are due anyway and the coins
    // come to 20, this is 50, and the offer below names the 20.
    const int all = price.inDiamonds().diamonds;
    if (role.getMoney() <= all) return (void)BMMessageBox::offerRecharge();
    offerDiamonds({.price = all - price.diamonds,
                   .after = TranslateUI(Text::Instead),
                   .reason = TranslateUI(Text::NotEnoughCoins)},
                  {this, &CopyMainLayer::send});
}

void CopyMainLayer::send() {
    CopyRun& run = *CopyRun::sharedInstance();
    if (m_bSweeps) {
        run.sweep(getPlan(), {this, &CopyMainLayer::respAutoAction});
    } else {
        run.setOut(getPlan(), {this, &CopyMainLayer::respReadyAction});
    }
}

void CopyMainLayer::respReadyAction(int status) {
    if (status == kNotOpenYet) return showWarning(TranslateUI(Text::DifficultyNotOpen));
    if (status != iSUCCESS) return alertRespInfo(status);
    // Only success closes the screen; after a refusal the choices stay for another try.
    closeScreen(this, ExitDirection::None);
}

void CopyMainLayer::respAutoAction(int status, const SweepResult& result) {
    if (status != iSUCCESS) return alertRespInfo(status);
    m_oSwept = result;
    // The refresh of the tabs below asks isSweeping, so the countdown is set first.
    m_iSecondsLeft = kSweepSeconds;
    refershCopyCount();
    setUsable(m_pBack, false);
    setUsable(m_pBuy, false);
    refreshCopyDifficulty();
    setCaption(m_pSweep, formatStr(TranslateUI(Text::Seconds), m_iSecondsLeft));
    // Whoever comes for the first time meets the master of the zone all the same.
    const bool meetsMaster = isNewLand() && result.stars > 0 && !m_vecGates.empty();
    // With a meeting the countdown starts when the dialog closes, not before.
    if (!meetsMaster) return startSweep();
    const auto men = listHired(m_oHired);
    // The dialog shows one kind of soldiers, the first that was hired; a count of 0 leaves his
    // side without men.
    openScreen(CopyDialogLayer::create(m_vecGates.back(), m_pHero.get(), men.empty() ? std::pair(0, 0) : men.front()),
               {.in = this, .closed = {this, &CopyMainLayer::startSweep}});
}

void CopyMainLayer::startSweep() {
    // One run and four repeats make five ticks, which bring the seconds from 5 to 0.
    schedule({this, &CopyMainLayer::timeUpdate}, {.every = 1, .repeats = kSweepSeconds - 1});
}

void CopyMainLayer::timeUpdate() {
    --m_iSecondsLeft;
    if (isSweeping()) return (void)setCaption(m_pSweep, formatStr(TranslateUI(Text::Seconds), m_iSecondsLeft));
    setCaption(m_pSweep, TranslateUI(Text::Sweep));
    setUsable(m_pBack, true);
    setUsable(m_pBuy, true);
    refreshCopyDifficulty();
    const Challenger men = describeMyself(m_pHero.get(), listHired(m_oHired));
    // The gates are counted again only to find advice: where all would fall, none is given.
    const size_t falling = countFalling(m_vecGates, men);
    const ChallengeResult result{
        .end = m_oSwept.stars > 0 ? ChallengeResult::Passed : ChallengeResult::Failed,
        .place = m_pZone->getName(),
        .coins = m_oSwept.coins,
        .souls = m_oSwept.souls,
        .experience = m_oSwept.experience,
        .stars = m_oSwept.stars,
        .hero = m_pHero->getNewId(),
        .isSweep = true,
        .land = getZoneLook(m_pZone->getId()),
        .advice = falling < m_vecGates.size() ? findAdvice(m_pHero, men, *m_vecGates[falling]) : std::vector<Advice>()};
    openScreen(ChallengeReport::create(result), {.in = this, .closed = {this, &CopyMainLayer::endSweep}});
}

void CopyMainLayer::endSweep() {
    // Only a win at the highest open difficulty opens another one, and the last has none after it.
    // With 2 open, a win at 2 opens 3, while a win at 1 changes nothing.
    const bool isHardest = m_iChosenDifficulty == m_iDifficulty && m_iDifficulty < kCopyDifficulties;
    if (m_oSwept.stars > 0 && isHardest) ++m_iDifficulty;
    refreshCopyDifficulty();
}

void CopyMainLayer::callBuyCount() {
    if (getAttempts() >= kMostCopyAttempts) return showWarning(TranslateUI(Text::HaveAllAttempts));
    CopyRun& run = *CopyRun::sharedInstance();
    if (run.getCopyAutoBuy()) return reqBuyCopyCount();
    DialogBoxLayer::ask({.before = TranslateUI(Text::Spend),
                         .amount = kCopyAttemptPrice,
                         .after = TranslateUI(Text::ForOneMoreAttempt)},
                        {this, &CopyMainLayer::reqBuyCopyCount},
                        {&run, [&run](bool isSilent) { run.setCopyAutoBuy(isSilent); }});
}

void CopyMainLayer::reqBuyCopyCount() {
    if (checkDiamonds(kCopyAttemptPrice))
        CopyRun::sharedInstance()->buyAttempt({this, &CopyMainLayer::respBuyCopyCount});
}

void CopyMainLayer::respBuyCopyCount(int status) {
    // Refreshed before the status is looked at, so a refusal also brings the shown count up to
    // date.
    refershCopyCount();
    if (status == iSUCCESS) return showToast(TranslateUI(Text::AttemptBought));
    if (status != kLimitReached) return alertRespInfo(status);
    if (getMyRole()->getVipLevel() >= kHighestVip) return showWarning(TranslateUI(Text::NoMoreAttemptsToday));
    // Reached only below the highest VIP level, where a higher one is still to be had.
    BMMessageBox::offerRecharge({}, TranslateUI(Text::NoMoreAttemptsAtVipLevel));
}
