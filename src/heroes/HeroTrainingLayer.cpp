/*
 * Runs the window where a hero is trained for some hours or, if the player knows them, in quick
 * lessons. Two observed events lead to refresh, which compares the hero with the progress shown
 * last and asks HeroHelper whether a training is running. That one answer turns the same button
 * from starting into stopping, and swaps the choice of hours for a countdown. The handlers of the
 * server's answers only tell the outcome and keep m_bIsEnding; drawing the new state is left to
 * refresh.
 */
#include "heroes/HeroTrainingLayer.h"

#include <algorithm>
#include <utility>

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/controls/Menu.h"
#include "engine/text/Label.h"
#include "heroes/ExperienceBar.h"
#include "heroes/HeroDrill.h"
#include "heroes/QuickTraining.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/ResourceChange.h"
#include "model/guide/Mission.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/HeroLessons.h"
#include "model/heroes/HeroTraining.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/AudioMgr.h"
#include "uikit/Earning.h"
#include "uikit/Missing.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/HeroGain.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/widgets/CheckBoxLyr.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

// Places on the panel, by fractions of its size.

constexpr float kTraineeTop = 0.816f;
constexpr float kTraineeWidth = 0.956f;
/// Below him.
constexpr float kExperienceHeight = 0.061f;
// Fractions of m_pDrill, not of the panel.
constexpr Point kTraineeName{0.2f, 0.07f};

// An index into these rows is what callClickTime takes and findOption returns, and the captions of
// the hours are built in the same order. Sorting or filtering one of them alone would pick the
// wrong training.
const std::vector<Ref<BaseTraining>>& getOptions() {
    return rowsOf<BaseTraining>().getRows();
}

int findOption(int hours) {
    const auto& options = getOptions();
    const auto found = std::find_if(options.begin(), options.end(),
                                    [hours](const auto& option) { return option->getHours() == hours; });
    // Hours that no row has fall back to the first option: with rows of 2, 4 and 8 hours, 4 gives
    // 1 and 5 gives 0.
    return found != options.end() ? static_cast<int>(found - options.begin()) : 0;
}

}  // namespace

bool HeroTrainingLayer::init(const Ref<Hero>& hero) {
    if (!Layer::init() || HeroHelper::getHeroById(hero->getId()) == nullptr) return false;
    m_pHero = hero;
    m_pPanel =
        uiAddWindow(this, {.title = TranslateUI(Text::TrainingTitle), .emblem = nullptr, .size = WindowSize::Tall})
            .panel;
    const bool hasQuick = knowsQuickTraining();
    if (hasQuick) m_pQuick = QuickTraining::addTo(addWay(m_pPanel, wayCard::kFoot, Text::QuickTraining), hero);
    // With quick lessons their card takes the foot and the timed one moves up by a card and a gap.
    // The hero gets the height that is left.
    const float foot = wayCard::kFoot + (hasQuick ? wayCard::kHeight + wayCard::kBetween : 0);
    addHero(foot + wayCard::kHeight + wayCard::kBetween);
    addTraining(addWay(m_pPanel, foot, Text::TimedTraining));
    // Comes after addTraining, because choosing an option also prices the button. With an empty
    // table m_pOption stays null.
    callClickTime(0);
    refresh();
    observe(this, "event_refresh_heroes", &HeroTrainingLayer::refresh);
    observe(this, "event_refresh_event_hint", &HeroTrainingLayer::refresh);
    return true;
}

// The area reaches from the foot to kTraineeTop, and its lowest part is kept for the experience.
// On a panel 1000 high with a foot of 0.4 it is 416 high: 61 for the bar and 355 for the drill.
void HeroTrainingLayer::addHero(float foot) {
    const Point corner = m_pPanel->at((1 - kTraineeWidth) / 2, foot);
    const Size size{kTraineeWidth * m_pPanel->getWidth(), m_pPanel->at(0, kTraineeTop).y - corner.y};
    const float below = kExperienceHeight * m_pPanel->getHeight();
    m_pDrill =
        m_pPanel->add(HeroDrill::create(*m_pHero, {size.width, size.height - below}), {.at = corner + Point{0, below}});
    const BaseHeroEx* variant = m_pHero->getBaseHeroEx();
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    // Made even when the hero's rows are missing, then with an empty name, because showLevel
    // writes the level on it.
    m_pName = m_pPanel->add(NamePlate::create(kind != nullptr ? kind->getName() : "", {.size = 30}),
                            {.at = m_pDrill->getPosition() + m_pDrill->at(kTraineeName.x, kTraineeName.y), .z = 1});
    const TextStyle style{.font = "Title", .size = 25, .color = kOnPanel.caption, .maxWidth = 0.22f * size.width};
    m_pPanel->add(Label::create(TranslateUI(Text::HeroExperience), style),
                  {.at = corner + Point{0.04f * size.width, below / 2}, .anchor = {0, 0.5f}});
    m_pExperience =
        m_pPanel->add(ExperienceBar::create(0.7f * size.width), {.at = corner + Point{0.62f * size.width, below / 2}});
}

// Builds both states of the card at once: m_pTimes with the choice of hours, and m_pLeft with the
// countdown. showTraining shows one of them at a time.
void HeroTrainingLayer::addTraining(Node* card) {
    using namespace wayCard;
    std::vector<std::string> hours;
    for (const Ref<BaseTraining>& option : getOptions()) hours.push_back(std::to_string(option->getHours()));
    m_pTimes = card->add(Node::create(), {.z = 1});
    m_pTimes->setContentSize(card->getContentSize());
    uiAddValue(m_pTimes, TranslateUI(Text::TimeBefore), "", kLeft, kRows[2], kOnPanel, kColumn);
    m_oWorth.addTo(m_pTimes);
    m_pHours = m_pTimes->add(CheckBoxLyr::create("SecondUIBG/shurukuang05.png", hours),
                             {.at = card->at(0.3f, kRows[2]), .z = 1});
    m_pHours->setTarget({this, &HeroTrainingLayer::callClickTime});
    const MenuItemLooks arrow{.normal = "SecondUIBtn/xiajiantoun.png", .pressed = "SecondUIBtn/xiajiantoup.png"};
    m_pTimes->add(Menu::create(), {.z = 2})
        ->add(makeButton(arrow, {m_pHours, &CheckBoxLyr::openCheckList}), {.at = card->at(0.37f, kRows[2])});
    uiAddPlainText(m_pTimes, TranslateUI(Text::HoursOfTraining), 0.435f, kRows[2])->setColor(kOnPanel.value);
    // While he trains there is nothing to choose.
    m_pLeft = card->add(ReverseTimeLayer::create(0, {.font = "Title", .size = 46, .color = kOnPanel.value}),
                        {.at = card->at(kLeft, (kRows[1] + kRows[2]) / 2), .anchor = {0, 0.5f}});
    timers().schedule({this, &HeroTrainingLayer::practise}, {.every = 1});
    // A countdown that has run out and a stop that the player confirms take the same path.
    m_pLeft->setCallBack({this, &HeroTrainingLayer::reqTrainingEnd});
    m_pTrain = uiAddButton(card, "", kButton.x, kButton.y, {this, &HeroTrainingLayer::callTrain}, ButtonSize::LLL);
    const TextStyle note{.size = 23, .color = kOnPanel.caption, .maxWidth = kWidth * card->getWidth()};
    card->add(Label::create(TranslateUI(Text::FightsMeanwhile), note), {.at = card->at(kButton.x, kNote)});
}

// While quick lessons go on, showLevel is skipped and m_oShown keeps its old value, so the first
// refresh after them tells the whole gain at once. The bar and the training are brought up to date
// regardless.
void HeroTrainingLayer::refresh() {
    // He may have left his lord meanwhile.
    if (HeroHelper::getHeroById(m_pHero->getId()) == nullptr) return closeScreen(this);
    // One feast for all that he learns with one tap.
    if (m_pQuick == nullptr || !m_pQuick->isGoingOn()) showLevel();
    m_pExperience->showHero(*m_pHero);
    showTraining();
}

void HeroTrainingLayer::showLevel() {
    // Stores the new progress and yields the old in one step, so that a gain is told once however
    // many events report it.
    const HeroProgress before = std::exchange(m_oShown, {m_pHero->getLevel(), m_pHero->getExperience()});
    if (before == m_oShown) return;
    m_pName->setLevel(m_oShown.level);
    // Level 0 means that nothing has been shown yet: the first call fills in the plate without any
    // celebration.
    if (before.level == 0) return;
    if (before.level >= m_oShown.level) {
        // Who learns much at once strikes several times.
        constexpr int64_t kMostBlows = 4;
        // Turns the gain into a number of blows. If a quick lesson gives 200, a gain of 700 makes
        // 3 blows, 50 makes 0 and is raised to 1, and 5000 makes 25 and is cut to 4. The lower
        // bound of 1 on the divisor prevents a division by zero.
        const int64_t lessons =
            (m_oShown.experience - before.experience) / std::max(getQuickExperience(getMyRole()->getLevel()), 1);
        return m_pDrill->strike(toInt(std::clamp<int64_t>(lessons, 1, kMostBlows)));
    }
    AudioMgr::sharedInstance().musicHeroLevelUp();
    m_pDrill->celebrate(m_oShown.level, describeLevelGains(*m_pHero, before.level));
}

void HeroTrainingLayer::showTraining() {
    const HeroTraining* training = HeroHelper::getTrainingById(m_pHero->getId());
    setRank(m_pTrain, training != nullptr ? ButtonRank::Grave : ButtonRank::Main, ButtonSize::LLL);
    showPrice();
    // Nobody is led to what ends a training.
    nameThing(*m_pTrain, training != nullptr ? Thing::None : Thing::Train);
    m_pHours->setTouchEnabled(training == nullptr);
    m_pTimes->setVisible(training == nullptr);
    m_pLeft->setVisible(training != nullptr);
    if (training == nullptr) {
        // The old countdown has to stop here, since the end of this method sets a new end time
        // only when none is running.
        m_pLeft->stopRevrse();
        m_pLeft->setTime(0);
        return;
    }
    m_pHours->setTitString(training->getTimeType());
    callClickTime(findOption(training->getTimeType()));
    // A running countdown is left alone when events refresh the window. While the request to end
    // is unanswered the model may still hold the training, and a countdown started again could
    // send that request twice.
    if (!m_pLeft->isRunning() && !m_bIsEnding) m_pLeft->setEndTime(training->getEndTime());
}

// Called every second, but strikes only in seconds that lie a multiple of 3 from the end. A
// training that ends at second 100 has strikes at 94, 97 and 100. Both times are in milliseconds,
// hence the division.
void HeroTrainingLayer::practise() {
    constexpr int kBetweenStrikes = 3;
    const HeroTraining* training = HeroHelper::getTrainingById(m_pHero->getId());
    if (training != nullptr &&
        training->getEndTime() / 1000 % kBetweenStrikes == getMillisServer() / 1000 % kBetweenStrikes)
        m_pDrill->strike();
}

// An index beyond the rows leaves the earlier choice as it is.
void HeroTrainingLayer::callClickTime(int option) {
    if (static_cast<size_t>(option) >= getOptions().size()) return;
    m_pOption = getOptions()[static_cast<size_t>(option)];
    showPrice();
}

void HeroTrainingLayer::showPrice() {
    // Covers a null option as well, so that getPay and findMissing, which use m_pOption unchecked,
    // aren't reached without one.
    const bool isFree = m_pOption == nullptr || HeroHelper::getTrainingById(m_pHero->getId()) != nullptr;
    if (isFree) {
        setPricedCaption(m_pTrain, TranslateUI(Text::StopTraining), RsType::Coin, 0);
        return setMissing(m_pTrain, {}, kOnPanel);
    }
    const RsType type = getPay();
    const int price = m_pOption->getCost();
    // When the lord's level is too low no payment helps, so the button gets a price of 0 and
    // findMissing names the level.
    const bool canLearn = missLordLevel(*m_pHero).what.empty();
    setPricedCaption(m_pTrain, TranslateUI(Text::TrainHero), type, canLearn ? price : 0, getHeld(type) >= price);
    setMissing(m_pTrain, findMissing(), kOnPanel);
    // The experience is reckoned in minutes: 8 hours are passed as 480.
    m_oWorth.show(*m_pHero, getTrainingExperience(getMyRole()->getLevel(), 60 * m_pOption->getHours()), type, price);
}

// Needs a chosen option. Kind 0 is paid in coins, every other kind in diamonds.
RsType HeroTrainingLayer::getPay() const {
    return m_pOption->getPayKind() == 0 ? RsType::Coin : RsType::Diamond;
}

// The level comes before the means, because it blocks the training even for whoever can pay. An
// empty result means that nothing is lacking.
Missing HeroTrainingLayer::findMissing() const {
    if (const Missing level = missLordLevel(*m_pHero); !level.what.empty()) return level;
    if (getHeld(getPay()) >= m_pOption->getCost()) return {};
    if (getPay() == RsType::Diamond) return {.what = TranslateUI(Text::NotEnoughDiamonds), .hasAnswer = true};
    return getMissing(TranslateUI(Text::TooFewCoins), earnCoins());
}

// The model decides at the time of the tap what the button does. Stopping asks for consent first;
// starting for diamonds has to pass checkDiamonds.
void HeroTrainingLayer::callTrain() {
    if (HeroHelper::getTrainingById(m_pHero->getId()) != nullptr) {
        BMMessageBox::show({.text = TranslateUI(Text::AskStopTraining),
                            .rank = ButtonRank::Grave,
                            .ok = {this, &HeroTrainingLayer::reqTrainingEnd}});
    } else if (m_pOption != nullptr && (getPay() == RsType::Coin || checkDiamonds(m_pOption->getCost()))) {
        trainHero(m_pHero, *m_pOption, {this, &HeroTrainingLayer::respTraining});
    }
}

void HeroTrainingLayer::respTraining(int status) {
    status == iSUCCESS ? showToast(TranslateUI(Text::TrainingHasBegun)) : alertRespInfo(status);
}

void HeroTrainingLayer::reqTrainingEnd() {
    // Set before the request goes out, so that an answer can't be overwritten by it.
    m_bIsEnding = true;
    endHeroTraining(m_pHero, {this, &HeroTrainingLayer::respTrainingEnd});
}

void HeroTrainingLayer::respTrainingEnd(int status, int experience) {
    // Cleared on failure too, or the countdown of a training that goes on could not be started
    // again.
    m_bIsEnding = false;
    status == iSUCCESS ? showToast(formatStr(TranslateUI(Text::TrainingFinished), experience)) : alertRespInfo(status);
}
