/*
 * Trains one hero at once, for exploit or diamonds, and keeps the card that offers it up to date.
 * refresh() works out what the card shows from the role, the hero and the cooling manager; game
 * events, the countdown and the choice between one and several lead back to it. A tap enters
 * callSpeedTraining(), which sends a request, asks for diamonds or offers a refill. A batch isn't
 * sent as a whole: respSpeedTrain() sends the next request only after the last one succeeded, and
 * m_iWaiting and m_iLearnt carry the batch from answer to answer.
 */
#include "heroes/QuickTraining.h"

#include <algorithm>
#include <utility>

#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/CoolingManager.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/HeroLessons.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/Missing.h"
#include "uikit/Things.h"
#include "uikit/boxes/DialogBoxLayer.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Explained.h"
#include "uikit/panels/Frames.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/widgets/ReverseTimeLayer.h"

QuickTraining* QuickTraining::addTo(Node* card, const Ref<Hero>& hero) {
    return card->add(make<QuickTraining>(hero, card->getContentSize()));
}

bool QuickTraining::init(const Ref<Hero>& hero, Size size) {
    setContentSize(size);
    m_pHero = hero;
    m_oWorth.addTo(this);
    constexpr float kHeldHeight = 0.3f;
    const float middle = wayCard::kLeft + wayCard::kWidth;
    // The area that is explained lies right of the text column, in the upper three tenths of the
    // card.
    explain(
        *this,
        {middle * getWidth(), (1 - kHeldHeight) * getHeight(), (1 - middle) * getWidth(), kHeldHeight * getHeight()},
        Text::Exploit);
    m_pTime = add(Label::create(TranslateUI(Text::DoneAtOnce),
                                {.size = 26, .color = kOnPanel.value, .maxWidth = wayCard::kWidth * getWidth()}),
                  {.at = at(wayCard::kLeft, wayCard::kRows[2]), .anchor = {0, 0.5f}});
    addChoice();
    addNext();
    m_pTrain = uiAddButton(this, "", wayCard::kButton.x, wayCard::kButton.y, {this, &QuickTraining::callSpeedTraining},
                           ButtonSize::LLL);
    nameThing(*m_pTrain, Thing::TrainQuickly);
    m_pLeft = add(Label::create("", {.size = 23, .color = kOnPanel.caption, .maxWidth = wayCard::kWidth * getWidth()}),
                  {.at = at(wayCard::kButton.x, wayCard::kNote)});
    // Comes after the building, because refresh() writes to the nodes made above, those of
    // addChoice() and addNext() included.
    refresh();
    observe(this, "event_refresh_heroes", &QuickTraining::refresh);
    observe(this, "event_refresh_event_hint", &QuickTraining::refresh);
    observe(this, "event_refresh_role_info", &QuickTraining::refresh);
    CoolingManager::sharedInstance()->setUpdateTimeTarget({this, &QuickTraining::refresh});
    return true;
}

void QuickTraining::addChoice() {
    constexpr float kBoxScale = 0.7f;
    constexpr float kGap = 10;
    m_pChoice = add(Node::create());
    m_pChoice->setContentSize(getContentSize());
    MenuItem* box = uiAddButton(
        m_pChoice, makeButton({.normal = "SecondUIBtn/duoxuananniun02.png"}, {this, &QuickTraining::callChoice}),
        wayCard::kLeft, wayCard::kRows[2]);
    box->setScale(kBoxScale);
    box->setAnchor({0, 0.5f});
    // The tick is a picture of its own above the box, so refresh() has merely to show or hide it.
    m_pChosen = box->add(Sprite::create("SecondUIBtn/duoxuananniun01.png"), {.at = box->at(0.5f, 0.5f), .z = 1});
    // Measured after scale and anchor are set, as both shift the box's right edge; the label gets
    // what is left of the column.
    const float left = box->getBoundingBox().right() + BMLayout::toUnits(kGap);
    const float end = (wayCard::kLeft + wayCard::kWidth) * getWidth();
    m_pAll = m_pChoice->add(
        Label::create("", {.font = "Title", .size = 26, .color = kOnPanel.value, .maxWidth = end - left}),
        {.at = {left, wayCard::kRows[2] * getHeight()}, .anchor = {0, 0.5f}});
}

void QuickTraining::callChoice() {
    m_bIsAll = !m_bIsAll;
    refresh();
}

void QuickTraining::addNext() {
    constexpr float kGap = 10;
    m_pWait = add(Node::create());
    m_pWait->setContentSize(getContentSize());
    const Label* caption = uiAddCaption(m_pWait, TranslateUI(Text::NextRefreshIn), wayCard::kLeft, wayCard::kRows[2]);
    const TextStyle style{.font = "Helvetica-Bold", .size = 26, .color = kOnPanel.value};
    m_pNext = m_pWait->add(
        ReverseTimeLayer::create(0, style),
        {.at = {caption->getBoundingBox().right() + BMLayout::toUnits(kGap), wayCard::kRows[2] * getHeight()},
         .anchor = {0, 0.5f}});
    // refresh() reads count and time afresh and so sets the clock for the next training or stops
    // it.
    m_pNext->setCallBack({this, &QuickTraining::refresh});
}

void QuickTraining::refresh() {
    const int level = getMyRole()->getLevel();
    const int useful = countUseful();
    const int trainings = countAtOnce();
    // The price is for what one tap begins: with all chosen and four useful it is four times the
    // single price, and the experience shown below is fourfold too.
    const int price = trainings * getQuickTrainingPrice(level).exploit;
    const auto [count, next] = CoolingManager::sharedInstance()->getTrainingCoolingCount();
    m_pLeft->setText(formatStr(TranslateUI(Text::QuickTrainingsLeft), count, kMostQuickTrainings));
    m_pChoice->setVisible(useful > 1);
    m_pTime->setVisible(useful <= 1 && count > 0);
    m_pWait->setVisible(count == 0);
    m_pAll->setText(formatStr(TranslateUI(Text::AllTrainingsAtOnce), useful));
    if (m_pChosen != nullptr) m_pChosen->setVisible(m_bIsAll);
    const bool isEnough = getMyRole()->getExploit() >= price;
    m_oWorth.show(*m_pHero, trainings * getQuickExperience(level), RsType::Exploit, price);
    Missing missing = missLordLevel(*m_pHero);
    // Nobody pays for what can't be had.
    setPricedCaption(m_pTrain, TranslateUI(Text::TrainQuickly), RsType::Exploit, missing.what.empty() ? price : 0,
                     isEnough);
    // Whoever taps it all the same can pay with diamonds.
    if (missing.what.empty() && !isEnough) missing = {.what = TranslateUI(Text::NotEnoughExploit), .hasAnswer = true};
    // A lack of exploit joins missing only after the caption is set, so the price stays on the
    // button in that case.
    setMissing(m_pTrain, missing, kOnPanel);
    // Pale doesn't mean without answer: with none left, callSpeedTraining() offers a refill.
    setPale(*m_pTrain, count < 1 || !missing.what.empty());
    m_pNext->setTime(next.inSeconds());
    // At the full count nothing is coming back, so the clock stands still.
    count < kMostQuickTrainings ? m_pNext->startRevrse() : m_pNext->stopRevrse();
}

int QuickTraining::countUseful() const {
    // The main line shows him a single one first.
    if (Mission::getMissionPrimary()->getId() <= kFirstQuickTraining) return 1;
    return countUsefulTrainings(*m_pHero);
}

// countUseful() can be 0 when he can't pay; the floor of 1 keeps a price on display and lets a tap
// go on to the diamonds.
int QuickTraining::countAtOnce() const {
    return m_bIsAll ? std::max(countUseful(), 1) : 1;
}

// Exploit need only cover one training here, though a batch may follow. By diamonds m_iWaiting
// stays 0, so the answer ends after one.
void QuickTraining::callSpeedTraining() {
    const Role& role = *getMyRole();
    if (!CoolingManager::sharedInstance()->trainingCountIsFree()) return offerRefill();
    if (role.getExploit() >= getQuickTrainingPrice(role.getLevel()).exploit) {
        m_iWaiting = countAtOnce();
        return reqSpeedTrain(false);
    }
    if (HeroLessons::sm_bPaysUnasked) return reqDiamondTraining();
    offerDiamondTraining();
}

void QuickTraining::offerDiamondTraining() {
    const auto remember = [](bool isSilent) { HeroLessons::sm_bPaysUnasked = isSilent; };
    DialogBoxLayer::ask({.first = TranslateUI(Text::NotEnoughExploit),
                         .before = TranslateUI(Text::Spend),
                         .amount = getQuickTrainingPrice(getMyRole()->getLevel()).diamonds,
                         .after = TranslateUI(Text::Instead)},
                        {this, &QuickTraining::reqDiamondTraining}, {this, remember});
}

void QuickTraining::reqDiamondTraining() {
    if (checkDiamonds(getQuickTrainingPrice(getMyRole()->getLevel()).diamonds)) reqSpeedTrain(true);
}

void QuickTraining::reqSpeedTrain(bool byDiamonds) {
    trainHeroQuickly(m_pHero, byDiamonds, {this, &QuickTraining::respSpeedTrain});
}

// Three begun at 50 experience each: m_iWaiting runs 3, 2, 1, 0, two further requests go out from
// here, and the last answer shows 150 in one toast. After a failure the rest is dropped, but what
// was learnt before is still announced.
void QuickTraining::respSpeedTrain(int status) {
    const int once = getQuickExperience(getMyRole()->getLevel());
    if (status == iSUCCESS) m_iLearnt += once;
    if (status == iSUCCESS && --m_iWaiting > 0) return reqSpeedTrain(false);
    // Cleared after a failure too, or isGoingOn() could stay true.
    m_iWaiting = 0;
    const int learnt = std::exchange(m_iLearnt, 0);
    if (learnt > 0)
        showToast(learnt > once ? formatStr(TranslateUI(Text::TrainingFinished), learnt)
                                : TranslateUI(Text::QuickTrainingFinished));
    if (status == iSUCCESS) return;
    // What he has learnt before is still to be shown.
    if (learnt > 0) post("event_refresh_heroes");
    if (status == kNoQuickTrainingLeft) return showWarning(TranslateUI(Text::NoAttemptsLeftToday));
    alertRespInfo(status);
}

void QuickTraining::offerRefill() {
    // The price is fixed as the box opens, so the request carries the one he was shown.
    const int price = getRefillPrice(CoolingManager::sharedInstance()->getSpeedTrainingByMoneyCount());
    const auto buy = [this, price] { buyQuickTrainings(price, {this, &QuickTraining::respRefill}); };
    offerDiamonds({.price = price,
                   .after = TranslateUI(Text::ToRefillQuickTrainings),
                   .reason = TranslateUI(Text::NoQuickTrainingsLeft)},
                  {this, buy});
}

void QuickTraining::respRefill(int status) {
    status == iSUCCESS ? showToast(TranslateUI(Text::QuickTrainingsRefilled)) : alertRespInfo(status);
}

// At the mission kFirstQuickTraining itself this is already true, while countUseful() still holds
// him to one.
bool knowsQuickTraining() {
    return Mission::getMissionPrimary()->getId() >= kFirstQuickTraining || getMyRole()->getLevel() > kLastGuidedLevel;
}
