#include "soldiers/TrainLayer.h"

#include <algorithm>
#include <limits>

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "base/SceneTable.h"
#include "base/Search.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseProperty.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/ModelTypes.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/ResourceMgr.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/shop/Backpack.h"
#include "model/troops/Production.h"
#include "model/troops/SoldierTraining.h"
#include "model/troops/Training.h"
#include "model/world/RebelFight.h"
#include "net/Notices.h"
#include "soldiers/SoldierHead.h"
#include "uikit/BMLayout.h"
#include "uikit/Earning.h"
#include "uikit/GameTerms.h"
#include "uikit/Missing.h"
#include "uikit/MissionNeeds.h"
#include "uikit/MoreMen.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/panels/CountPicker.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/Guards.h"
#include "uikit/prizes/PriceRow.h"
#include "uikit/widgets/Buttons.h"

namespace {

constexpr float kTrainingLeft = 0.09f;
constexpr float kCountY = 0.44f;
constexpr float kCostY = 0.307f;
constexpr float kPriceY = 0.247f;
constexpr float kLargePrices = 1.3f;
/// How long it takes, and behind that what would spare him the wait.
constexpr float kTimeY = 0.163f;
constexpr float kTickHeight = 40;
constexpr float kBehindTime = 20;
constexpr float kOkY = 0.067f;
constexpr float kOkScale = 1.18f;
/// Between the slider and what they cost.
constexpr Point kLimit{0.802f, 0.316f};
constexpr float kStockSeconds = 0.5f;
/// For each Shortage. Where nothing is short, more of them would eat more than the farms give.
constexpr Text kLimits[] = {Text::LittleGrain, Text::LittleGrain, Text::LittleIron, Text::FewBeds, Text::WallFull};

/// So many more the farms can feed for good, also while troops are on the march and eat more. Whose farms feed few can
/// train a company each time, as long as his stock feeds it for a day, and a handful in any case.
int64_t countFed(const Soldier& soldier) {
    constexpr int64_t kCompany = 60;
    constexpr int64_t kHandful = 10;
    constexpr int64_t kDay = 24;
    const int64_t people = soldier.getPopulation();
    if (SoldierKind{soldier.getType()}.isWallDefend() || people <= 0) return std::numeric_limits<int64_t>::max();
    const int64_t gain = ResourceMgr::sharedInstance()->getGrainGainPerHour();
    const int64_t forGood = gain / 2 / people;
    if (forGood >= kCompany) return forGood;
    const int64_t forDay = (getMyCity()->getTotalGrain() + kDay * gain) / (soldier.getGrainCosts() + kDay * people);
    return std::max({std::min(forDay, kCompany), forGood, kHandful});
}

/// So many of them he still lacks for the fight that he has in mind.
int countAwaited(const Soldier& soldier) {
    return SoldierKind{soldier.getType()}.isFighter() ? countAwaitedMen() : 0;
}

/// For his mission, against riders who come, or for his next fight.
int64_t countNeeded(const Soldier& soldier) {
    return std::max<int64_t>({countAskedSoldiers(soldier), countGuardsNeeded(soldier), countAwaited(soldier)});
}

/// As many as he can feed, but no fewer than he needs.
int64_t countWelcome(const Soldier& soldier) {
    return std::max(countFed(soldier), countNeeded(soldier));
}

/// So many are ready at once with one of what the player has to hurry them, as far as his farms feed them; 0 without
/// it.
int64_t countReadyAtOnce(const Soldier& soldier) {
    constexpr int kRound = 10;
    const TimeSaver saver = getTimeSavers(soldier.getType()).front();
    const float each = getProductionSeconds(soldier, 1);
    if (Backpack::sharedInstance()->getPropertyCount(saver.prop) < 1 || each <= 0) return 0;
    const int ready = toInt(static_cast<float>(saver.millis / 1000 - 1) / each) / kRound * kRound;
    return std::min<int64_t>(ready, countFed(soldier));
}

/// As many as the mission still asks for. Of scouts a handful is enough, and a few wouldn't help a grown lord.
int64_t countWanted(const Soldier& soldier) {
    constexpr int kScouts = 5;
    const int64_t asked = countAskedSoldiers(soldier);
    if (asked > 0) return asked;
    if (SoldierKind{soldier.getType()}.isSpy()) return kScouts;
    if (const int awaited = countAwaited(soldier); awaited > 0) return awaited;
    const bool isGrown = getMyRole()->getLevel() > kLastGuidedLevel;
    return std::max<int64_t>(VarMgr::sm_iDefaultTrainingCount, isGrown ? countReadyAtOnce(soldier) : 0);
}

/// Unless he needs them, he keeps something for other things. Against riders a few more never hurt.
int64_t propose(const Soldier& soldier, int64_t most) {
    const bool areNeeded = countNeeded(soldier) > 0;
    return std::min(std::max<int64_t>(countGuardsNeeded(soldier), countWanted(soldier)),
                    areNeeded ? most : (most + 1) / 2);
}

/// When so many more eat from the grain, and so much is paid, it may soon be gone; empty otherwise.
std::string warnOfHunger(int64_t people, int64_t price) {
    const int64_t gain = ResourceMgr::sharedInstance()->getGrainGainPerHour() - people;
    const int64_t left = std::max<int64_t>(getMyCity()->getTotalGrain() - price, 0);
    const int64_t seconds = people > 0 ? ResourceMgr::getSecondsToHunger(left, gain) : 0;
    return seconds > 0 ? formatStr(TranslateUI(Text::GrainLasts), getDuration(seconds)) : "";
}

/// Why he can't have more than so many, in two words.
Text nameLimit(const Soldier& soldier, int64_t most) {
    return kLimits[static_cast<size_t>(getShortage(soldier, most + 1))];
}

/// And the way that mends it.
Missing findLimit(const Soldier& soldier, int64_t most) {
    const Missing missing = findMissing(soldier, most + 1);
    return !missing.what.empty() ? missing : getMissing(TranslateUI(Text::TroopsEatAll), earnSupplies(true));
}

/// Until they are ready, or something hinders that, nobody is led to what else would help.
void setDrummed(Training& training, bool isDrummed) {
    training.setIsDrummed(isDrummed);
    post("event_refresh_military_build_layer");
}

/// Uses what he has, one after the other. Whatever hinders that leaves the choice to the player.
void drumReady(const Ref<Training>& training) {
    const int64_t left = training->getMillisEnd() - getMillisServer();
    const std::optional<Haste> haste = findHaste(training->getSoldierType(), left);
    if (!haste) return setDrummed(*training, false);
    const auto answered = [training](int status) {
        if (status != iSUCCESS) {
            setDrummed(*training, false);
            return alertRespInfo(status);
        }
        if (training->getMillisEnd() > getMillisServer()) drumReady(training);
    };
    // It goes on when he leaves the city meanwhile.
    hurryTraining(training, haste->saver, false, {training.get(), answered});
}

/// "Training Drum -2".
std::string describe(const Haste& haste) {
    const BaseProperty* prop = rowsOf<BaseProperty>().find(haste.saver.prop);
    return formatStr("%s -%d", prop != nullptr ? prop->getName() : "", haste.count);
}

/// So many he can pay, house and feed.
int64_t countPossible(const Soldier& soldier) {
    return std::min<int64_t>(getMostProduced(soldier), countWelcome(soldier));
}

/// What he has already that would spare him the wait, before it the box for the tick.
Ref<Node> makeHasteRow(std::string_view text, bool isTicked, float maxWidth) {
    constexpr float kGap = 0.3f;
    const float side = BMLayout::toUnits(kTickHeight);
    const float left = (1 + kGap) * side;
    const auto words =
        Label::create(text, {.font = "Title", .size = 27, .color = kOnPanel.good, .maxWidth = maxWidth - left});
    Ref<Node> row = Node::create();
    row->setContentSize({left + words->getWidth(), side});
    row->add(Sprite::create("SecondUIBtn/duoxuananniun02.png"), {.at = {side / 2, side / 2}, .height = side});
    if (isTicked)
        row->add(Sprite::create("SecondUIBtn/duoxuananniun01.png"), {.at = {side / 2, side / 2}, .height = side});
    row->add(words, {.at = {left, side / 2}, .anchor = {0, 0.5f}});
    return row;
}

}  // namespace

bool TrainLayer::init(const Ref<Soldier>& soldier) {
    if (!Layer::init()) return false;
    setTag(iTAG_PRODUCTION);
    m_pSoldier = soldier;
    const bool isDefence = SoldierKind{soldier->getType()}.isWallDefend();
    const std::string title = TranslateUI(isDefence ? Text::Build : Text::TrainSoldiers) + ": " + soldier->getName();
    Node* panel = uiAddWindow(this, {.title = title, .emblem = "emblem/swords.png", .size = WindowSize::Tall}).panel;
    uiAddSoldierHead(panel, *soldier);
    m_lMost = countPossible(*soldier);
    m_lProposed = propose(*soldier, m_lMost);
    m_pCount =
        CountPicker::addTo(panel, {.caption = TranslateUI(isDefence ? Text::DefencesNumber : Text::SoldiersNumber),
                                   .height = kCountY,
                                   .most = m_lMost,
                                   .count = m_lProposed,
                                   .asked = countAskedSoldiers(*soldier),
                                   .isSliderCentred = true,
                                   .changed = {this, &TrainLayer::eventRefreshLabels}});
    m_pLimit = uiAddButton(panel, "", kLimit.x, kLimit.y, {this, [this] { tell(findLimit(*m_pSoldier, m_lMost)); }});
    uiAddCaption(panel, TranslateUI(Text::SoldierCost), kTrainingLeft, kCostY);
    std::vector<IconType> costs{IconType::Grain, IconType::Iron};
    // A young lord hears of beds when he lacks them.
    if (isDefence || !areAllLed()) costs.push_back(isDefence ? IconType::Wall : IconType::Population);
    m_bTellsRoom = costs.size() > 2;
    m_pPrices = PriceRow::addTo(panel, costs, {kTrainingLeft, kPriceY}, m_bTellsRoom ? 1 : kLargePrices);
    m_pTime = uiAddSpIconText(panel, IconType::Time, "", kTrainingLeft, kTimeY);
    m_pHaste = panel->add(Node::create());
    m_pHaste->setContentSize(panel->getContentSize());
    m_pOk = uiAddButton(panel, "", 0.5f, kOkY, {this, &TrainLayer::callOk}, ButtonSize::LLL, ButtonRank::Main);
    m_pOk->setScale(kOkScale);
    nameThing(*m_pOk, Thing::TrainSoldiers);
    eventRefreshLabels();
    observe(this, "event_refresh_military_build_layer", &TrainLayer::closeWhenBegun);
    timers().schedule({this, &TrainLayer::lookAgain}, {.every = kStockSeconds});
    return true;
}

void TrainLayer::lookAgain() {
    const int64_t most = countPossible(*m_pSoldier);
    if (most == m_lMost) return;
    m_lMost = most;
    m_pCount->setMost(most);
    // Whoever has fetched supplies for more gets them, unless he has chosen a number himself.
    const bool isProposed = m_pCount->getCount() == m_lProposed && m_lProposed < countWanted(*m_pSoldier);
    if (!isProposed) return eventRefreshLabels();
    m_lProposed = propose(*m_pSoldier, most);
    m_pCount->choose(m_lProposed);
}

void TrainLayer::eventRefreshLabels() {
    const int64_t count = m_pCount->getCount();
    const bool isDefence = SoldierKind{m_pSoldier->getType()}.isWallDefend();
    const int64_t grain = count * m_pSoldier->getGrainCosts();
    const int64_t iron = count * m_pSoldier->getIronCosts();
    const City& city = *getMyCity();
    m_pPrices->show(0, grain, city.getTotalGrain());
    m_pPrices->show(1, iron, city.getTotalIron());
    const int64_t people = count * m_pSoldier->getPopulation();
    if (m_bTellsRoom) m_pPrices->show(2, num2str(isDefence ? count * m_pSoldier->getSpaceCosts() : people));
    showLimit();
    showHaste(getTrainingSeconds(*m_pSoldier, toInt(count)));
    setCaption(m_pOk, formatStr(TranslateUI(isDefence ? Text::BuildCount : Text::TrainCount), count));
    const std::string hunger = isDefence ? "" : warnOfHunger(people, grain);
    const bool isAsked = countAskedSoldiers(*m_pSoldier) > 0;
    std::string caution = isAsked ? "" : !hunger.empty() ? hunger : foreseeMission({grain, iron});
    if (count > 0 && count < countGuardsNeeded(*m_pSoldier))
        caution = formatStr(TranslateUI(Text::TooFewForRiders), kRidersAtGate);
    setMissing(m_pOk, {.what = caution, .isCaution = true}, kOnPanel);
    setUsable(m_pOk, count > 0);
}

void TrainLayer::showLimit() {
    const bool isReached = m_pCount->getCount() >= m_lMost || m_lMost < countWanted(*m_pSoldier);
    m_pLimit->setVisible(isReached);
    if (isReached) setCaption(m_pLimit, TranslateUI(nameLimit(*m_pSoldier, m_lMost)));
}

void TrainLayer::showHaste(int64_t seconds) {
    m_pHaste->removeAll();
    const int64_t count = m_pCount->getCount();
    const std::optional<Haste> haste = count > 0 ? findHaste(m_pSoldier->getType(), 1000 * seconds) : std::nullopt;
    // Unless he needs them now he decides himself whether it is worth several of them. What has once been ticked stays
    // so.
    const bool isWorthIt = haste && (haste->count == 1 || countAwaited(*m_pSoldier) > 0);
    if (isWorthIt && !m_oWantsHaste) m_oWantsHaste = true;
    m_bHastens = haste && m_oWantsHaste.value_or(false);
    m_pTime->setText(m_bHastens ? TranslateUI(Text::DoneAtOnce) : getDuration(seconds));
    m_pTime->setColor(m_bHastens ? kOnPanel.good : kOnPanel.value);
    const int64_t most = haste ? count : countHastened(*m_pSoldier, count);
    if (most == 0) return;
    const std::string text = haste ? describe(*haste) : formatStr(TranslateUI(Text::DoneAtOnceUpTo), most);
    const float right = (1 - kTrainingLeft) * m_pHaste->getWidth();
    const float room = right - m_pTime->getBoundingBox().right() - BMLayout::toUnits(kBehindTime);
    const Ref<Node> row = makeHasteRow(text, m_bHastens, room);
    MenuItem* button =
        uiAddButton(m_pHaste, makeButton({.normal = row}, {this, [this, most] { callHaste(most); }}), 0, kTimeY);
    button->setPositionX(right - button->getWidth() / 2);
}

void TrainLayer::callHaste(int64_t most) {
    m_oWantsHaste = !m_bHastens;
    m_pCount->choose(most);
}

void TrainLayer::callOk() {
    const Building* building = CityHelper::getBuildingByType(m_pSoldier->getPreBuildingID());
    if (building == nullptr) return;
    m_bAsked = true;
    produceSoldiers(*building, *m_pSoldier, toInt(m_pCount->getCount()), {this, [this](int status) {
                                                                              m_bAsked = false;
                                                                              alertRespInfo(status);
                                                                          }});
}

void TrainLayer::closeWhenBegun() {
    // Where the answer was lost, the next login tells of it. Nobody pays twice then.
    const auto isOurs = [this](const Training& one) { return one.getSoldierType() == m_pSoldier->getType(); };
    const Ref<Training> begun = findFirst(getMyCity()->getTrainingArray(), isOurs);
    if (begun == nullptr) return;
    // It is still the player's own tap that drums them ready.
    const bool isDrummed = m_bAsked && m_bHastens;
    closeScreen(this);
    if (!isDrummed) return;
    setDrummed(*begun, true);
    drumReady(begun);
}
