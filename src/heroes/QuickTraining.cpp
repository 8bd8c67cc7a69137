#include "heroes/QuickTraining.h"

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/CoolingManager.h"
#include "model/heroes/HeroLessons.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/Things.h"
#include "uikit/boxes/DialogBoxLayer.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

// Places on the panel, by fractions of its size.

constexpr float kQuickTrainingLeft = 0.15f;
constexpr float kQuickTrainingColumn = 0.28f;

}  // namespace

QuickTraining* QuickTraining::addTo(Node* panel, const Ref<Hero>& hero) {
    return panel->add(make<QuickTraining>(hero, panel->getContentSize()));
}

bool QuickTraining::init(const Ref<Hero>& hero, Size size) {
    setContentSize(size);
    m_pHero = hero;
    addCount();
    addPrice();
    m_pTrain = uiAddButton(this, TranslateUI(Text::TrainQuickly), 0.6f, 0.09f,
                           {this, &QuickTraining::callSpeedTraining}, ButtonSize::L);
    nameThing(*m_pTrain, Thing::TrainQuickly);
    refresh();
    observe(this, "event_refresh_heroes", &QuickTraining::refresh);
    observe(this, "event_refresh_event_hint", &QuickTraining::refresh);
    observe(this, "event_refresh_role_info", &QuickTraining::refresh);
    CoolingManager::sharedInstance()->setUpdateTimeTarget({this, &QuickTraining::refresh});
    return true;
}

void QuickTraining::addCount() {
    uiAddCaption(this, TranslateUI(Text::QuickTraining), kQuickTrainingLeft, 0.25f);
    Node* groove = add(Sprite::create("SecondUIBG/jindutiaodi01.png"), {.at = at(0.61f, 0.2f), .scale = 0.86f});
    m_pCount = groove->add(ProgressBar::create("SecondUIBG/jindutiao01.png"), {.at = groove->at(0.5f, 0.5f)});
    uiAddValue(this, TranslateUI(Text::TimeBefore), "", kQuickTrainingLeft, 0.15f, kOnPanel, kQuickTrainingColumn);
    m_pNext = add(ReverseTimeLayer::create(0, {.color = kOnPanel.value}),
                  {.at = at(kQuickTrainingColumn, 0.15f), .anchor = {0, 0.5f}});
    m_pNext->setCallBack({this, &QuickTraining::refresh});
}

void QuickTraining::addPrice() {
    uiAddValue(this, TranslateUI(Text::QuickTrainingPrice), "", kQuickTrainingLeft, 0.1f, kOnPanel,
               kQuickTrainingColumn);
    m_pPrice = uiAddSpIconText(this, IconType::Exploit, "", kQuickTrainingColumn, 0.1f);
    m_pExperience = uiAddPlainText(this, "", 0.5f, 0.15f);
}

void QuickTraining::refresh() {
    const int level = getMyRole()->getLevel();
    m_pPrice->setText(std::to_string(getQuickTrainingPrice(level).exploit));
    m_pExperience->setText(formatStr(TranslateUI(Text::QuickTrainingExperience), getQuickExperience(level)));
    const auto [count, next] = CoolingManager::sharedInstance()->getTrainingCoolingCount();
    m_pCount->setPercent(100 * static_cast<float>(count) / kMostQuickTrainings);
    m_pNext->setTime(next.inSeconds());
    count < kMostQuickTrainings ? m_pNext->startRevrse() : m_pNext->stopRevrse();
}

void QuickTraining::callSpeedTraining() {
    const Role& role = *getMyRole();
    if (m_pHero->getLevel() >= role.getLevel()) return showWarning(TranslateUI(Text::HeroCantOutgrowLord));
    if (!CoolingManager::sharedInstance()->trainingCountIsFree()) return offerRefill();
    if (role.getExploit() >= getQuickTrainingPrice(role.getLevel()).exploit) return reqSpeedTrain(false);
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

void QuickTraining::respSpeedTrain(int status) {
    if (status == iSUCCESS) return showToast(TranslateUI(Text::QuickTrainingFinished));
    if (status == kNoQuickTrainingLeft) return showWarning(TranslateUI(Text::NoAttemptsLeftToday));
    alertRespInfo(status);
}

void QuickTraining::offerRefill() {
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
