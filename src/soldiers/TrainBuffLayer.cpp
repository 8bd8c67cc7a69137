#include "soldiers/TrainBuffLayer.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseProperty.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/CityHelper.h"
#include "model/role/Role.h"
#include "model/shop/Backpack.h"
#include "model/troops/SoldierKinds.h"
#include "net/Notices.h"
#include "soldiers/TrainingBar.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PriceButton.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/panels/TroopScene.h"
#include "uikit/panels/Vista.h"

namespace {

/// Of the vista's plate.
constexpr float kHurriedLeft = 0.04f;
constexpr float kTextX = 0.3f;
/// Above the button of what finishes them.
constexpr float kEnoughWidth = 0.26f;
constexpr float kAboveButton = 0.056f;
constexpr float kTrainingPropButtonX = 0.8f;
constexpr float kRowHeights[] = {0.44f, 0.285f, 0.13f};
/// What is said when each of them has been used.
constexpr Text kSaved[] = {Text::HalfAnHourSaved, Text::TwoHoursSaved, Text::FourHoursSaved};

}  // namespace

bool TrainBuffLayer::init(const Ref<Training>& training) {
    if (!Layer::init()) return false;
    m_pTraining = training;
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(isDefence() ? Text::SpeedUpBuilding : Text::SpeedUpCampTraining),
                                  .emblem = "emblem/hourglass.png"})
                   .panel;
    for (const float height : {0.3625f, 0.2075f}) uiAddSpSpliter(m_pPanel, height);
    addTraining();
    refresh();
    observe(this, "event_refresh_military_build_layer", &TrainBuffLayer::refresh);
    return true;
}

bool TrainBuffLayer::isDefence() const {
    return SoldierKind{m_pTraining->getSoldierType()}.isWallDefend();
}

void TrainBuffLayer::addTraining() {
    const int type = m_pTraining->getSoldierType();
    Vista* vista = Vista::addToWindow(m_pPanel, isDefence() ? "vista/card_glacis.png" : "vista/card_drill.png");
    vista->addFigure(TroopScene::getSoldierPicture(type), 0.95f);
    Node* plate = vista->getPlate();
    const float width = (1 - 2 * kHurriedLeft) * plate->getWidth();
    const auto write = [=](const std::string& text, const TextStyle& style, float height) {
        plate->add(Label::create(text, style), {.at = plate->at(kHurriedLeft, height), .anchor = {0, 0.5f}});
    };
    write(getSoldierNameByType(type), {.font = "Title", .size = 34, .maxWidth = width}, 0.8f);
    write(TranslateUI(isDefence() ? Text::InBuilding : Text::InTraining) + std::to_string(m_pTraining->getQuantity()),
          {.size = 26, .color = kOnBoard.caption, .maxWidth = width}, 0.52f);
    m_pTime = TrainingBar::addTo(plate, m_pTraining, plate->at(kHurriedLeft, 0.21f), width);
}

void TrainBuffLayer::refresh() {
    m_pTime->refresh();
    m_pPanel->remove(m_pRows);
    m_pRows = m_pPanel->add(Node::create());
    m_pRows->setContentSize(m_pPanel->getContentSize());
    const auto savers = getTimeSavers(*m_pTraining);
    const int64_t left = m_pTraining->getMillisEnd() - getMillisServer();
    const auto enough = std::ranges::find_if(savers, [=](const TimeSaver& saver) { return saver.millis >= left; });
    for (size_t i = 0; i < savers.size(); ++i) addRow(savers[i], i);
    if (enough == savers.end()) return;
    // The least that finishes them.
    m_pRows->add(Label::create(TranslateUI(Text::FinishesTraining), {.font = "Helvetica-Bold",
                                                                     .size = 23,
                                                                     .color = kOnPanel.good,
                                                                     .maxWidth = kEnoughWidth * m_pRows->getWidth()}),
                 {.at = m_pRows->at(kTrainingPropButtonX, kRowHeights[enough - savers.begin()] + kAboveButton)});
}

void TrainBuffLayer::addRow(const TimeSaver& saver, size_t place) {
    const BaseProperty* prop = rowsOf<BaseProperty>().find(saver.prop);
    if (prop == nullptr) return;
    const float height = kRowHeights[place];
    const int owned = Backpack::sharedInstance()->getPropertyCount(saver.prop);
    m_pRows->add(RewardIcon::create({saver.prop, owned}), {.at = m_pRows->at(0.2f, height)});
    const float width = (kTrainingPropButtonX - 0.14f - kTextX) * m_pRows->getWidth();
    Label* name = uiAddPlainText(m_pRows, prop->getName(), kTextX, height + 0.05f);
    name->setFont("Title", 24);
    name->setMaxWidth(width);
    const TextStyle style{
        .font = "Arial", .size = 24, .color = kOnPanel.caption, .box = {width, 0}, .align = Align::Left};
    m_pRows->add(Label::create(prop->getDesc(), style), {.at = m_pRows->at(kTextX, height + 0.025f), .anchor = {0, 1}});
    const std::string caption = TranslateUI(owned > 0 ? Text::Use : Text::BuyItem);
    MenuItem* button = uiAddButton(m_pRows, caption, kTrainingPropButtonX, height,
                                   {this, [this, place] { callTraining(place); }}, ButtonSize::L);
    if (owned > 0) return nameThing(*button, Thing::HurrySoldiers);
    setPricedCaption(button, caption, RsType::Diamond, prop->getMoney(), getMyRole()->getMoney() >= prop->getMoney());
}

void TrainBuffLayer::callTraining(size_t place) {
    const TimeSaver saver = getTimeSavers(*m_pTraining)[place];
    if (CityHelper::getTrainingByProducingId(m_pTraining->getId()) == nullptr) {
        showWarning(TranslateUI(Text::FinishedAlready));
        return closeScreen(this);
    }
    const bool byDiamonds = Backpack::sharedInstance()->getPropertyCount(saver.prop) < 1;
    if (byDiamonds && !checkDiamonds(rowsOf<BaseProperty>().find(saver.prop)->getMoney())) return;
    hurryTraining(m_pTraining, saver, byDiamonds, {this, [this, place](int status) { respTraining(place, status); }});
}

void TrainBuffLayer::respTraining(size_t place, int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    showToast(TranslateUI(kSaved[place]));
    if (m_pTraining->getMillisEnd() <= getMillisServer()) closeScreen(this);
}
