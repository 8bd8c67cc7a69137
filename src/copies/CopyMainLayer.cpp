#include "copies/CopyMainLayer.h"

#include <algorithm>
#include <tuple>

#include "base/BMLog.h"
#include "base/Format.h"
#include "copies/ChallengeReport.h"
#include "copies/Enemies.h"
#include "copies/MercenaryCard.h"
#include "copies/RoundFace.h"
#include "engine/scene/Mirror.h"
#include "engine/visuals/NineSlice.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBoss.h"
#include "localdb/rows/BaseVip.h"
#include "localdb/rows/CopyDataCfg.h"
#include "localdb/rows/Soldier.h"
#include "model/Front.h"
#include "model/Records.h"
#include "model/battle/SoldierCard.h"
#include "model/city/CoolingManager.h"
#include "model/guide/Mission.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "net/Notices.h"
#include "uikit/Screens.h"
#include "uikit/SortOrders.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/DialogBoxLayer.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/BattleSides.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/HeroListLayer.h"
#include "uikit/panels/HeroLook.h"
#include "uikit/panels/OddsBar.h"
#include "uikit/panels/PriceButton.h"
#include "uikit/panels/ResTagLayer.h"
#include "uikit/panels/TroopScene.h"
#include "uikit/widgets/RadioMenu.h"

namespace {

constexpr int kSweepSeconds = 5;
constexpr int kNotOpenYet = 10022;
constexpr int kLimitReached = 10033;
/// From this mission on soldiers tell about themselves.
constexpr int kSoldiersKnown = 17008;

/// Enemies who are so many times as strong can't be beaten.
constexpr int kHopeless = 4;

// Places on the board, by fractions of its size.

constexpr float kBoardLeft = 0.05f;
/// The way to the master, up to the board's edge.
constexpr float kRoadTop = 0.99f;
constexpr float kRoadFoot = 0.57f;
constexpr float kRoadWidth = 0.965f;
/// What there is to say of the land lies over its foot, with room around it.
constexpr float kWordsHeight = 0.215f;
constexpr float kWordsWidth = 0.86f;
/// Below that, who is stronger: what decides whether to go.
constexpr float kStrengthHeight = 0.125f;
/// Of its width, for the number of one side.
constexpr float kSideRoom = 0.27f;
constexpr float kDifficultyY = 0.403f;
constexpr float kTroopTextY = 0.354f;
/// Whom he leads stands beside the hero.
constexpr float kPartyY = 0.26f;
constexpr float kPartyHeight = 0.134f;
constexpr float kHeroesWidth = 0.235f;
constexpr float kPricesY = 0.174f;
constexpr float kAttemptsY = 0.128f;
constexpr float kButtonsY = 0.052f;
constexpr float kChallengeX = 0.36f;
constexpr float kSweepX = 0.79f;
constexpr float kFirstKind = 0.375f;
constexpr float kKindStep = 0.172f;

/// On the picture of the road: from where they set out to the master's home.
constexpr Point kRoad[] = {{0.565f, 0.26f}, {0.58f, 0.28f}, {0.44f, 0.41f}, {0.57f, 0.53f}, {0.5f, 0.63f}};
constexpr float kGateSize = 0.15f;
constexpr float kFaceSize = 0.19f;
constexpr float kFewGates = 5;
/// The two who face each other across it, by its height and width.
constexpr float kLeaderHeight = 0.68f;
constexpr float kLeaderX = 0.17f;

/// A place on the road, by a share of its length. Those farther away are smaller.
Point getRoadPlace(float share) {
    float length = 0;
    for (size_t i = 1; i < std::size(kRoad); ++i) length += (kRoad[i] - kRoad[i - 1]).length();
    float way = share * length;
    for (size_t i = 1; i < std::size(kRoad); ++i) {
        const Point leg = kRoad[i] - kRoad[i - 1];
        if (way <= leg.length() || i + 1 == std::size(kRoad)) return kRoad[i - 1] + leg * (way / leg.length());
        way -= leg.length();
    }
    return kRoad[0];
}

float getKindX(size_t kind) {
    return kFirstKind + kKindStep * static_cast<float>(kind);
}

int getStrength(int soldierType, int count) {
    const Soldier* soldier = rowsOf<Soldier>().find(soldierType);
    return soldier != nullptr ? count * soldier->getPopulation() : 0;
}

int getStrength(const CopyDataCfg& gate) {
    return getStrength(gate.getEnemyId(), gate.getEnemyCount()) + getStrength(gate.getEnemySize(), gate.getTroopSize());
}

/// Whether spearmen alone are too few.
bool isHardForSpearmen(int zone, int difficulty) {
    return (zone == 1 && difficulty == 2) || ((zone == 2 || zone == 3) && difficulty <= 2);
}

bool maySweep() {
    const BaseVip* vip = getMyBaseVip();
    return vip != nullptr && vip->getAutoChallengeCopy();
}

int getAttempts() {
    return CoolingManager::sharedInstance()->getAttCopyCount();
}

}  // namespace

bool CopyMainLayer::init(const Ref<BaseCopy>& zone, int difficulty) {
    if (zone == nullptr || !Layer::init()) return false;
    m_pZone = zone;
    m_iDifficulty = difficulty;
    const Page page = uiAddPage(this, {.cover = Cover::War, .title = zone->getName(), .help = Text::HelpOnCopies});
    m_pBoard = page.board;
    m_pBack = page.back;
    addZone();
    addCopyData();
    addRadioButton();
    initHeroList();
    initTroop();
    addButtons();
    refreshCopyDifficulty();
    refershCopyCount();
    refershSoldierData();
    observe(this, "event_refresh_copy_coun", &CopyMainLayer::refershCopyCount);
    observe(this, "event_refresh_by_force", &CopyMainLayer::refershCopyCount);
    return true;
}

void CopyMainLayer::showProgress(const CopyRun::Progress& zones) {
    const auto index = static_cast<size_t>(m_pZone->getId() - 1);
    if (index >= zones.size()) return;
    m_iDifficulty = zones[index];
    refreshCopyDifficulty();
}

void CopyMainLayer::addZone() {
    const Ref<Sprite> land = Sprite::create(formatStr("AdrMain/copyroad%02d.png", m_pZone->getId()));
    const float width = kRoadWidth * m_pBoard->getWidth();
    // Low boards have less room for it.
    const Size size{
        width, std::min(width * land->getHeight() / land->getWidth(), (kRoadTop - kRoadFoot) * m_pBoard->getHeight())};
    m_pRoad = m_pBoard->add(Node::create(), {.at = m_pBoard->at(0.5f, kRoadTop), .anchor = {0.5f, 1}});
    m_pRoad->setContentSize(size);
    // They set out from the left in all languages.
    setMirrored(*m_pRoad, false);
    land->setScale(size.width / land->getWidth(), size.height / land->getHeight());
    m_pRoad->add(land, {.at = m_pRoad->at(0.5f, 0.5f)});
    const Size words{m_pRoad->getWidth(), kWordsHeight * m_pRoad->getHeight()};
    m_pRoad->add(NineSlice::create("SecondUIBG/zhanbaodiwen.png", words),
                 {.at = m_pRoad->at(0.5f, kWordsHeight / 2), .z = 3});
    const TextStyle style{.size = 24, .color = kOnBoard.value, .box = {kWordsWidth * words.width, 0}};
    m_pRoad->add(Label::create(m_pZone->getDesc(), style), {.at = m_pRoad->at(0.5f, kWordsHeight / 2), .z = 4});
    const std::vector<Ref<CopyDataCfg>> gates = CopyDataCfg::createAll(m_pZone->getId(), 1);
    const BaseBoss* master = gates.empty() ? nullptr : getBoss(*gates.back());
    if (master != nullptr) addLeader(BattleSide::Defence, master->getHeroId(), getBossName(*gates.back()));
    // The first gate is where he sets out.
    for (size_t i = 1; i + 1 < gates.size(); ++i) {
        const Point place = getRoadPlace(static_cast<float>(i) / static_cast<float>(gates.size() - 1));
        const bool defends = SoldierKind{gates[i]->getEnemyId()}.grade() != 0;
        Ref<Node> sign = createFace(*gates[i]);
        // Many have less room.
        const float size = (sign != nullptr ? kFaceSize : kGateSize) * (1.2f - 0.7f * place.y) *
                           std::min(1.0f, kFewGates / static_cast<float>(gates.size()));
        if (sign == nullptr)
            sign =
                Sprite::create(defends ? "SpecialUI/zhandoudianfangyuxing.png" : "SpecialUI/zhandoudiangongjixing.png");
        m_pRoad->add(sign,
                     {.at = m_pRoad->at(place.x, place.y), .scale = size * m_pRoad->getHeight() / sign->getHeight()});
    }
}

Node* CopyMainLayer::addLeader(BattleSide side, int picture, const std::string& name) {
    Node* leader = m_pRoad->add(Node::create(), {.at = m_pRoad->at(mirror(side, kLeaderX), kWordsHeight), .z = 2});
    if (Sprite* figure = leader->add(Sprite::create(HeroLook(100 * picture).getFigure(HeroLook::Mood::Fierce)),
                                     {.anchor = {0.5f, 0.06f}})) {
        figure->setScale(kLeaderHeight * m_pRoad->getHeight() / figure->getHeight());
        figure->setFlipX(side == BattleSide::Defence);
    }
    leader->add(NamePlate::create(name, {.size = 25, .maxWidth = 0.26f * m_pRoad->getWidth()}),
                {.at = {0, 0.075f * m_pRoad->getHeight()}, .z = 1});
    return leader;
}

void CopyMainLayer::showHero() {
    m_pRoad->remove(m_pLeader);
    m_pLeader = nullptr;
    if (m_pHero != nullptr)
        m_pLeader = addLeader(BattleSide::Attack, HeroLook(m_pHero->getNewId()).picture,
                              TroopScene::describe(m_pHero.get()).name);
}

void CopyMainLayer::addCopyData() {
    m_pCount = uiAddValue(m_pBoard, TranslateUI(Text::Attempts), "", kBoardLeft, kAttemptsY, kOnBoard);
    m_pBuy = uiAddButton(m_pBoard, TranslateUI(Text::BuyAttempt), 0.41f, kAttemptsY,
                         {this, &CopyMainLayer::callBuyCount}, ButtonSize::S);
}

void CopyMainLayer::addRadioButton() {
    constexpr Text kNames[kCopyDifficulties] = {Text::Easy, Text::Normal, Text::Hard};
    constexpr float kFirst = 0.19f;
    constexpr float kStep = 0.31f;
    m_pDifficulties = m_pBoard->add(RadioMenu::create());
    for (int i = 0; i < kCopyDifficulties; ++i) {
        const int difficulty = i + 1;
        const auto tab =
            makeButton({.normal = "SecondUIBtn/fenyesweixuanzhong.png", .pressed = "SecondUIBtn/fenyesxuanzhong.png"},
                       {this, [this, difficulty] { callChangeRadio(difficulty); }});
        tab->closeAutoMoveLabel();
        setCaption(tab.get(), TranslateUI(kNames[i]), 24);
        m_pDifficulties->add(
            tab, {.at = m_pBoard->at(kFirst + kStep * static_cast<float>(i), kDifficultyY), .tag = difficulty});
    }
    m_pDifficulties->setSelectedRadioItem(m_pDifficulties->child<MenuItem>(m_iChosenDifficulty));
}

void CopyMainLayer::initHeroList() {
    uiAddLbl(m_pBoard, TranslateUI(Text::ChooseHero), kBoardLeft, kTroopTextY, kOnBoard.caption)
        ->setMaxWidth(0.9f * kHeroesWidth * m_pBoard->getWidth());
    std::vector<Ref<Hero>> heroes = all<Hero>(&DataModel::getHeroArray);
    std::ranges::stable_sort(heroes, attLess);
    m_pHeroes = m_pBoard->add(
        HeroListLayer::create(kHeroesWidth * m_pBoard->getWidth(), {this, &CopyMainLayer::callSelectHero}));
    const float scale = kPartyHeight * m_pBoard->getHeight() / m_pHeroes->getHeight();
    m_pHeroes->setScale(scale);
    m_pHeroes->setPosition(m_pBoard->at(kBoardLeft, kPartyY) - Point{0, scale * m_pHeroes->getHeight() / 2});
    m_pHeroes->setNothing(TranslateUI(Text::NoHeroesYet));
    m_pHeroes->show(heroes);
    if (heroes.empty()) return;
    m_pHero = heroes.front();
    m_pHeroes->choose(m_pHero.get());
    showHero();
}

void CopyMainLayer::initTroop() {
    uiAddLbl(m_pBoard, TranslateUI(Text::HireMercenaries), kFirstKind - kKindStep / 2, kTroopTextY, kOnBoard.caption)
        ->setMaxWidth(0.33f * m_pBoard->getWidth());
    for (size_t kind = 0; kind < kMercenaryKinds; ++kind) {
        const auto card = MercenaryCard::create({this, [this, kind] { callSelectTroop(kind); }},
                                                {this, [this, kind] { callSoldierInfo(kind); }});
        uiAddButton(m_pBoard, card, getKindX(kind), kPartyY)
            ->setScale(kPartyHeight * m_pBoard->getHeight() / card->getHeight());
        m_arrKinds[kind] = card.get();
    }
}

void CopyMainLayer::addButtons() {
    m_pChallenge = uiAddButton(m_pBoard, TranslateUI(Text::Challenge), kChallengeX, kButtonsY,
                               {this, [this] { callReadyAction(false); }}, ButtonSize::LLL, ButtonRank::Main);
    m_pSweep =
        uiAddButton(m_pBoard, TranslateUI(Text::Sweep), kSweepX, kButtonsY, {this, [this] { callReadyAction(true); }});
}

void CopyMainLayer::refershCopyCount() {
    const int count = getAttempts();
    LOG_DEBUG("Refresh attack copy times to [%d]!", count);
    m_pCount->setText(formatStr("%d/%d", count, kMostCopyAttempts));
    m_pBuy->setVisible(count != kMostCopyAttempts);
}

void CopyMainLayer::refreshCopyDifficulty() {
    constexpr int kLock = 1;
    for (int difficulty = 1; difficulty <= kCopyDifficulties; ++difficulty) {
        auto* tab = m_pDifficulties->child<MenuItem>(difficulty);
        const bool isOpen = difficulty <= m_iDifficulty;
        setUsable(tab, isOpen);
        tab->removeByTag(kLock);
        if (isOpen) continue;
        tab->add(Sprite::create("state/locked.png"), {.at = tab->at(0.94f, 0.6f), .tag = kLock, .scale = 0.5f});
    }
}

void CopyMainLayer::refershSoldierData() {
    const Ref<BaseLansquenet> offer = BaseLansquenet::createWithId(m_pZone->getId(), m_iChosenDifficulty);
    if (offer == nullptr) {
        LOG_ERROR("No mercenaries for zone %d, difficulty %d", m_pZone->getId(), m_iChosenDifficulty);
    } else {
        m_pOffer = offer;
        const auto kinds = getMercenaries(*offer);
        for (size_t kind = 0; kind < kinds.size(); ++kind) {
            const bool isLast = kind + 1 == kinds.size();
            m_arrKinds[kind]->show(kinds[kind]);
            m_pBoard->remove(m_arrPrices[kind]);
            m_arrPrices[kind] =
                m_pBoard->add(ResTagLayer::create(isLast ? RsType::Diamond : RsType::Coin, kinds[kind].price, 26),
                              {.at = m_pBoard->at(getKindX(kind), kPricesY)});
        }
    }
    showGains();
    m_oHired = Hiring();
    refreshButtons();
}

void CopyMainLayer::showGains() {
    Rewards gains{{RsType::Coin, 0}, {RsType::Soul, 0}};
    for (const Ref<CopyDataCfg>& gate : CopyDataCfg::createAll(m_pZone->getId(), m_iChosenDifficulty)) {
        gains[0].amount += gate->getCoin();
        gains[1].amount += gate->getSoul();
    }
    m_pBoard->remove(m_pGains);
    m_pGains = m_pBoard->add(Node::create(), {.at = m_pBoard->at(0, kAttemptsY)});
    m_pGains->add(Label::create(TranslateUI(Text::StageRewards),
                                {.size = 26, .color = kOnBoard.caption, .maxWidth = 0.13f * m_pBoard->getWidth()}),
                  {.at = {0.52f * m_pBoard->getWidth(), 0}, .anchor = {0, 0.5f}});
    float x = 0.75f;
    for (const Reward& gain : gains) {
        m_pGains->add(ResTagLayer::create(gain, 28), {.at = {x * m_pBoard->getWidth(), 0}});
        x += 0.155f;
    }
}

void CopyMainLayer::refreshButtons() {
    for (size_t kind = 0; kind < kMercenaryKinds; ++kind) m_arrKinds[kind]->setHired(m_oHired.has(kind));
    showOdds();
    const bool isReady = m_pHero != nullptr && m_pOffer != nullptr && !m_oHired.isEmpty();
    setUsable(m_pChallenge, isReady);
    // Whoever may not sweep is told why.
    setUsable(m_pSweep, isReady);
}

void CopyMainLayer::showOdds() {
    m_pBoard->remove(m_pTotal);
    m_pTotal = nullptr;
    m_pBoard->remove(m_pStrength);
    m_pStrength = nullptr;
    if (m_pOffer == nullptr) return;
    int own = 0;
    const auto kinds = getMercenaries(*m_pOffer);
    for (size_t kind = 0; kind < kinds.size(); ++kind) {
        if (m_oHired.has(kind)) own += getStrength(kinds[kind].soldierType, kinds[kind].count);
    }
    const std::vector<Ref<CopyDataCfg>> gates = CopyDataCfg::createAll(m_pZone->getId(), m_iChosenDifficulty);
    const auto hardest = std::ranges::max_element(gates, {}, [](const auto& gate) { return getStrength(*gate); });
    const int enemies = hardest != gates.end() ? getStrength(**hardest) : 0;
    const bool isHopeless = own > 0 && kHopeless * own < enemies;
    showStrength(own, enemies);
    showPrice(isHopeless);
}

void CopyMainLayer::showStrength(int own, int enemies) {
    const Size size{m_pRoad->getWidth(), kStrengthHeight * m_pBoard->getHeight()};
    m_pStrength = m_pBoard->add(Node::create(),
                                {.at = m_pRoad->getPosition() - Point{0, m_pRoad->getHeight()}, .anchor = {0.5f, 1}});
    m_pStrength->setContentSize(size);
    m_pStrength->add(NineSlice::create("SecondUIBG/zhanbaodiwen.png", size), {.at = m_pStrength->at(0.5f, 0.5f)});
    const float odds = static_cast<float>(own) / static_cast<float>(std::max(enemies, 1));
    const OddsBar::Verdict& verdict = OddsBar::judge(odds);
    // Each number stands below its leader.
    setMirrored(*m_pStrength, false);
    const TextStyle style{
        .font = "Title", .size = 44, .color = verdict.color, .maxWidth = (0.94f - 2 * kSideRoom) * size.width};
    if (own > 0)
        m_pStrength->add(Label::create(TranslateUI(verdict.word), style), {.at = m_pStrength->at(0.5f, 0.64f)});
    Sprite* groove = m_pStrength->add(Sprite::create("vista/gain.png"), {.at = m_pStrength->at(0.5f, 0.16f)});
    groove->setScale(0.94f * size.width / groove->getWidth(), 1.2f);
    groove->add(Sprite::create("vista/odds_foe.png"), {.at = groove->at(0.5f, 0.5f)});
    groove->add(ProgressBar::create("vista/odds_own.png"), {.at = groove->at(0.5f, 0.5f)})
        ->setPercent(OddsBar::getShare(odds));
    for (const auto& [side, strength, caption] : {std::tuple{BattleSide::Attack, own, Text::YourStrength},
                                                  {BattleSide::Defence, enemies, Text::StrongestGate}}) {
        const float x = mirror(side, 0.03f + kSideRoom / 2);
        const float room = kSideRoom * size.width;
        m_pStrength->add(Label::create(std::to_string(strength), {.font = "Title", .size = 46, .maxWidth = room}),
                         {.at = m_pStrength->at(x, 0.75f)});
        m_pStrength->add(Label::create(TranslateUI(caption), {.size = 23, .color = kOnBoard.caption, .maxWidth = room}),
                         {.at = m_pStrength->at(x, 0.42f)});
    }
}

void CopyMainLayer::showPrice(bool isHopeless) {
    const HiringPrice price = getHiringPrice(*m_pOffer, m_oHired);
    const Role& role = *getMyRole();
    // Nobody is called into a fight that can't be won.
    setRank(m_pChallenge, isHopeless ? ButtonRank::Quiet : ButtonRank::Main, ButtonSize::LLL);
    setRank(m_pSweep, isHopeless ? ButtonRank::Quiet : ButtonRank::Act);
    // Only one kind fits into the button.
    const bool isMixed = price.coins > 0 && price.diamonds > 0;
    if (price.diamonds == 0 || isMixed) {
        setPricedCaption(m_pChallenge, TranslateUI(Text::Challenge), RsType::Coin, isMixed ? 0 : price.coins,
                         role.getCoin() >= price.coins);
    } else {
        setPricedCaption(m_pChallenge, TranslateUI(Text::Challenge), RsType::Diamond, price.diamonds,
                         role.getMoney() >= price.diamonds);
    }
    if (!isMixed) return;
    m_pTotal = m_pBoard->add(Node::create(), {.at = m_pBoard->at(0.8f, kTroopTextY)});
    const Rewards costs{{RsType::Coin, price.coins}, {RsType::Diamond, price.diamonds}};
    const float step = 0.17f * m_pBoard->getWidth();
    float x = -step / 2 * static_cast<float>(std::ssize(costs) - 1);
    for (const Reward& cost : costs) {
        m_pTotal->add(ResTagLayer::create(cost, 24), {.at = {x, 0}});
        x += step;
    }
}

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

void CopyMainLayer::callSelectHero(Hero* hero) {
    if (isSweeping()) return;
    m_pHero = hero;
    m_pHeroes->choose(hero);
    showHero();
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
    if (getAttempts() <= 0) return showWarning(TranslateUI(Text::NoAttemptsLeft));
    if (isSweeping()) return showWarning(TranslateUI(Text::SweepGoesOn));
    if (sweeps && !maySweep()) return showWarning(TranslateUI(Text::SweepNeedsVip));
    m_bSweeps = sweeps;
    const bool isRisky =
        m_oHired.getCode() == Hiring::kFirstKind && isHardForSpearmen(m_pZone->getId(), m_iChosenDifficulty);
    std::string question = TranslateUI(isRisky  ? Text::AskBeforeWeakMercenaries
                                       : sweeps ? Text::AskBeforeSweep
                                                : Text::AskStartStage);
    if (sweeps) question += "\n" + TranslateUI(Text::SweepBrings);
    BMMessageBox::show({.text = question, .ok = {this, &CopyMainLayer::checkUseMoenyPay}});
}

void CopyMainLayer::checkUseMoenyPay() {
    const HiringPrice price = getHiringPrice(*m_pOffer, m_oHired);
    const Role& role = *getMyRole();
    m_bPaysDiamonds = role.getCoin() < price.coins;
    if (!m_bPaysDiamonds) {
        if (checkDiamonds(price.diamonds)) send();
        return;
    }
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
    closeScreen(this, ExitDirection::None);
}

void CopyMainLayer::respAutoAction(int status, const SweepResult& result) {
    if (status != iSUCCESS) return alertRespInfo(status);
    m_oSwept = result;
    m_iSecondsLeft = kSweepSeconds;
    refershCopyCount();
    setUsable(m_pBack, false);
    setUsable(m_pBuy, false);
    m_pDifficulties->setTouchEnabled(false);
    setCaption(m_pSweep, formatStr(TranslateUI(Text::Seconds), m_iSecondsLeft));
    schedule({this, &CopyMainLayer::timeUpdate}, {.every = 1, .repeats = kSweepSeconds - 1});
}

void CopyMainLayer::timeUpdate() {
    --m_iSecondsLeft;
    if (isSweeping()) return (void)setCaption(m_pSweep, formatStr(TranslateUI(Text::Seconds), m_iSecondsLeft));
    setCaption(m_pSweep, TranslateUI(Text::Sweep));
    setUsable(m_pBack, true);
    setUsable(m_pBuy, true);
    m_pDifficulties->setTouchEnabled(true);
    const ChallengeResult result{.end = m_oSwept.stars > 0 ? ChallengeResult::Passed : ChallengeResult::Failed,
                                 .place = m_pZone->getName(),
                                 .coins = m_oSwept.coins,
                                 .souls = m_oSwept.souls,
                                 .experience = m_oSwept.experience,
                                 .stars = m_oSwept.stars,
                                 .hero = m_pHero->getNewId(),
                                 .isSweep = true};
    openScreen(ChallengeReport::create(result), {.in = this, .closed = {this, &CopyMainLayer::endSweep}});
}

void CopyMainLayer::endSweep() {
    const bool isHardest = m_iChosenDifficulty == m_iDifficulty && m_iDifficulty < kCopyDifficulties;
    if (m_oSwept.stars > 0 && isHardest) ++m_iDifficulty;
    refreshCopyDifficulty();
}

void CopyMainLayer::callBuyCount() {
    if (getAttempts() >= kMostCopyAttempts) return showToast(TranslateUI(Text::HaveAllAttempts));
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
    refershCopyCount();
    if (status == iSUCCESS) return showToast(TranslateUI(Text::AttemptBought));
    if (status != kLimitReached) return alertRespInfo(status);
    if (getMyRole()->getVipLevel() >= kHighestVip) return showWarning(TranslateUI(Text::NoMoreAttemptsToday));
    BMMessageBox::offerRecharge({}, TranslateUI(Text::NoMoreAttemptsAtVipLevel));
}
