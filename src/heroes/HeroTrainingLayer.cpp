#include "heroes/HeroTrainingLayer.h"

#include <algorithm>
#include <utility>

#include "base/Format.h"
#include "engine/controls/Menu.h"
#include "engine/text/Label.h"
#include "heroes/ExperienceBar.h"
#include "heroes/LevelUpSparks.h"
#include "heroes/QuickTraining.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/HeroLessons.h"
#include "model/heroes/HeroTraining.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/CheckBoxLyr.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

// Places on the panel, by fractions of its size.

constexpr Point kFace{0.23f, 0.65f};
constexpr float kTrainingLeft = 0.15f;
/// Where values stand behind their captions.
constexpr float kTrainingColumn = 0.28f;
constexpr float kTimeLeft = 0.72f;
constexpr float kTimeRow = 0.393f;
constexpr float kPriceRow = 0.32f;

const std::vector<Ref<BaseTraining>>& getOptions() {
    return rowsOf<BaseTraining>().getRows();
}

int findOption(int hours) {
    const auto& options = getOptions();
    const auto found = std::find_if(options.begin(), options.end(),
                                    [hours](const auto& option) { return option->getHours() == hours; });
    return found != options.end() ? static_cast<int>(found - options.begin()) : 0;
}

}  // namespace

bool HeroTrainingLayer::init(const Ref<Hero>& hero) {
    if (!Layer::init() || HeroHelper::getHeroById(hero->getId()) == nullptr) return false;
    m_pHero = hero;
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::TrainingTitle)}).panel;
    addHero();
    addTraining();
    uiAddSpSpliter(m_pPanel, 0.27f);
    QuickTraining::addTo(m_pPanel, hero);
    callClickTime(0);
    refresh();
    observe(this, "event_refresh_heroes", &HeroTrainingLayer::refresh);
    observe(this, "event_refresh_event_hint", &HeroTrainingLayer::refresh);
    return true;
}

void HeroTrainingLayer::addHero() {
    Vista* vista = Vista::addToWindow(m_pPanel, "vista/card_swords.png");
    m_pFrame = vista->addFigure(Sprite::create("SecondUIBG/buduiyingxiongkuang.png"), 0.88f);
    Node* plate = vista->getPlate();
    const TextStyle style{.size = 24, .color = kOnBoard.caption, .box = {0.9f * plate->getWidth(), 0}};
    plate->add(Label::create(TranslateUI(Text::AboutHeroTraining), style), {.at = plate->at(0.5f, 0.62f)});
    m_pExperience = plate->add(ExperienceBar::create(), {.at = plate->at(0.5f, 0.14f), .scale = 0.78f});
}

void HeroTrainingLayer::addTraining() {
    std::vector<std::string> hours;
    for (const Ref<BaseTraining>& option : getOptions()) hours.push_back(std::to_string(option->getHours()));
    uiAddCaption(m_pPanel, TranslateUI(Text::TimedTraining), kTrainingLeft, 0.447f);
    uiAddValue(m_pPanel, TranslateUI(Text::TimeBefore), "", kTrainingLeft, kTimeRow, kOnPanel, kTrainingColumn);
    m_pHours = m_pPanel->add(CheckBoxLyr::create("SecondUIBG/shurukuang05.png", hours),
                             {.at = m_pPanel->at(0.375f, kTimeRow), .z = 1});
    m_pHours->setTarget({this, &HeroTrainingLayer::callClickTime});
    const MenuItemLooks arrow{.normal = "SecondUIBtn/xiajiantoun.png", .pressed = "SecondUIBtn/xiajiantoup.png"};
    m_pPanel->add(Menu::create(), {.z = 2})
        ->add(makeButton(arrow, {m_pHours, &CheckBoxLyr::openCheckList}), {.at = m_pPanel->at(0.44f, kTimeRow)});
    uiAddPlainText(m_pPanel, TranslateUI(Text::HoursOfTraining), 0.5f, kTimeRow);
    uiAddValue(m_pPanel, TranslateUI(Text::TrainingLeft), "", 0.6f, kTimeRow, kOnPanel, kTimeLeft);
    m_pLeft = m_pPanel->add(ReverseTimeLayer::create(0, {.color = kOnPanel.value}),
                            {.at = m_pPanel->at(kTimeLeft, kTimeRow), .anchor = {0, 0.5f}});
    m_pLeft->setCallBack({this, &HeroTrainingLayer::reqTrainingEnd});

    uiAddValue(m_pPanel, TranslateUI(Text::TimedTrainingPrice), "", kTrainingLeft, kPriceRow, kOnPanel,
               kTrainingColumn);
    m_pPrice = uiAddSpIconText(m_pPanel, IconType::Coin, "", kTrainingColumn, kPriceRow);
    m_pTrain = uiAddButton(m_pPanel, "", 0.6f, kPriceRow, {this, &HeroTrainingLayer::callTrain});
}

void HeroTrainingLayer::refresh() {
    // He may have left his lord meanwhile.
    if (HeroHelper::getHeroById(m_pHero->getId()) == nullptr) return closeScreen(this);
    showLevel();
    m_pExperience->showHero(*m_pHero);
    showTraining();
}

void HeroTrainingLayer::showLevel() {
    const int before = std::exchange(m_iLevel, m_pHero->getLevel());
    if (before == m_iLevel) return;
    m_pFrame->removeAll();
    m_pFrame->add(getHeroSprite(m_pHero->getNewId(), m_iLevel), {.at = m_pFrame->at(0.5f, 0.5f)});
    if (before != 0) showLevelUp(m_pPanel, {"particles/texiao_shengji_0000%d.png", m_pPanel->at(kFace.x, kFace.y)});
}

void HeroTrainingLayer::showTraining() {
    const HeroTraining* training = HeroHelper::getTrainingById(m_pHero->getId());
    setCaption(m_pTrain, TranslateUI(training != nullptr ? Text::StopTraining : Text::TrainHero));
    // Nobody is led to what ends a training.
    nameThing(*m_pTrain, training != nullptr ? Thing::None : Thing::Train);
    m_pHours->setTouchEnabled(training == nullptr);
    if (training == nullptr) {
        m_pLeft->stopRevrse();
        m_pLeft->setTime(0);
        return;
    }
    m_pHours->setTitString(training->getTimeType());
    callClickTime(findOption(training->getTimeType()));
    if (!m_pLeft->isRunning() && !m_bIsEnding) m_pLeft->setEndTime(training->getEndTime());
}

void HeroTrainingLayer::callClickTime(int option) {
    if (static_cast<size_t>(option) >= getOptions().size()) return;
    m_pOption = getOptions()[static_cast<size_t>(option)];
    const IconType currency = m_pOption->getPayKind() == 0 ? IconType::Coin : IconType::Diamond;
    dynamic_cast<Sprite&>(*m_pPrice->getUserData()).setPicture(getIcon(currency));
    m_pPrice->setText(std::to_string(m_pOption->getCost()));
}

void HeroTrainingLayer::callTrain() {
    if (HeroHelper::getTrainingById(m_pHero->getId()) != nullptr) {
        BMMessageBox::show(
            {.text = TranslateUI(Text::AskStopTraining), .ok = {this, &HeroTrainingLayer::reqTrainingEnd}});
    } else if (m_pHero->getLevel() >= getMyRole()->getLevel()) {
        showWarning(TranslateUI(Text::TrainingStopsAtLordLevel));
    } else if (m_pOption != nullptr) {
        trainHero(m_pHero, *m_pOption, {this, &HeroTrainingLayer::respTraining});
    }
}

void HeroTrainingLayer::respTraining(int status) {
    status == iSUCCESS ? showToast(TranslateUI(Text::TrainingHasBegun)) : alertRespInfo(status);
}

void HeroTrainingLayer::reqTrainingEnd() {
    m_bIsEnding = true;
    endHeroTraining(m_pHero, {this, &HeroTrainingLayer::respTrainingEnd});
}

void HeroTrainingLayer::respTrainingEnd(int status, int experience) {
    m_bIsEnding = false;
    status == iSUCCESS ? showToast(formatStr(TranslateUI(Text::TrainingFinished), experience)) : alertRespInfo(status);
}
