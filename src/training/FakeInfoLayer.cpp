#include "training/FakeInfoLayer.h"

#include "localdb/Texts.h"
#include "net/Notices.h"
#include "training/FakeBurnLayer.h"
#include "training/FakeMiliLayer.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PanelParts.h"

namespace {

struct ButtonPlace {
    Text caption;
    Point at;
};
// They stand where the region map has them.
constexpr ButtonPlace kOwnCityButtons[] = {{Text::LessonMilitary, {0.35f, 0.19f}},
                                           {Text::LessonGarrison, {0.65f, 0.19f}},
                                           {Text::LessonBuildTroop, {0.25f, 0.1f}},
                                           {Text::LessonEnterCity, {0.5f, 0.1f}},
                                           {Text::LessonBurn, {0.75f, 0.1f}}};
constexpr ButtonPlace kCityButtons[] = {{Text::LessonMilitary, {0.25f, 0.19f}}, {Text::LessonDeclareWar, {0.5f, 0.19f}},
                                        {Text::LessonGarrison, {0.75f, 0.19f}}, {Text::LessonMail, {0.25f, 0.1f}},
                                        {Text::LessonLevy, {0.5f, 0.1f}},       {Text::LessonBurn, {0.75f, 0.1f}}};
constexpr ButtonPlace kVillageButtons[] = {{Text::LessonMilitary, {0.3f, 0.225f}},
                                           {Text::LessonGarrison, {0.7f, 0.225f}},
                                           {Text::LessonMoveCity, {0.3f, 0.125f}},
                                           {Text::LessonBuildCity, {0.7f, 0.125f}}};

constexpr Point kPictureAnchor{0.613f, 0.387f};

}  // namespace

bool FakeInfoLayer::init(const tNodeData& node) {
    if (!Layer::init()) return false;
    m_oNode = node;
    m_pPanel = uiAddWindow(this, {.title = node.strName}).panel;
    addFacts();
    addButtons();
    return true;
}

void FakeInfoLayer::addFacts() {
    const std::string none = TranslateUI(Text::LessonNone);
    const std::pair<Text, std::string> rows[] = {
        {Text::LessonLord, m_oNode.strDetail1},
        {Text::LessonHouse, none},
        {Text::LessonAlliance, none},
        {Text::LessonLand, none},
        {Text::LessonLevel, none},
        {Text::LessonOccupier, TranslateUI(Text::LessonNobody)},
        {Text::LessonPower, none},
        {Text::LessonRelation, m_oNode.strDetail2},
        {Text::LessonState, m_oNode.bIsCity ? TranslateUI(Text::LessonOpen) : none},
        {Text::LessonFeature, m_oNode.strDetail3}};
    float height = 0.735f;
    for (const auto& [caption, value] : rows) {
        if (value == none) continue;
        uiAddValue(m_pPanel, TranslateUI(caption), value, 0.15f, height, kOnPanel, 0.35f);
        height -= 0.05f;
    }
    m_pPanel->add(Sprite::create(getWarPicture(m_oNode)),
                  {.at = m_pPanel->at(0.75f, 0.365f), .anchor = kPictureAnchor, .scale = 1.5f});
}

void FakeInfoLayer::addButtons() {
    std::span<const ButtonPlace> places = kVillageButtons;
    if (m_oNode.bIsCity) places = kCityButtons;
    if (m_oNode.cell == kOwnCity) places = kOwnCityButtons;
    const Text live = getLiveButton();
    for (const ButtonPlace& place : places) {
        MenuItem* button = uiAddButton(m_pPanel, TranslateUI(place.caption), place.at.x, place.at.y,
                                       {this, &FakeInfoLayer::callLive}, ButtonSize::L);
        place.caption == live ? nameThing(*button, Thing::Lesson) : ashing(button);
    }
}

Text FakeInfoLayer::getLiveButton() const {
    constexpr WgStage kCityMove = 9;
    if (m_oNode.eWgType == WgType::Burning) return Text::LessonBurn;
    return !m_oNode.bIsCity && m_oNode.eWgStage == kCityMove ? Text::LessonMoveCity : Text::LessonMilitary;
}

void FakeInfoLayer::callLive() {
    const Callback<> done{this, &FakeInfoLayer::finish};
    switch (getLiveButton()) {
        case Text::LessonBurn:
            openScreen(FakeBurnLayer::create(m_oNode.eWgStage, done), {.in = this});
            break;
        case Text::LessonMoveCity:
            callMoveCity();
            break;
        default:
            openScreen(FakeMiliLayer::create(m_oNode, done), {.in = this, .covers = true});
    }
}

void FakeInfoLayer::callMoveCity() {
    const auto move = [this] {
        showToast(TranslateUI(Text::LearnersCityMoved));
        finish();
    };
    const BMMessageBox* question = BMMessageBox::show({.title = TranslateUI(Text::LessonMoveCity),
                                                       .text = TranslateUI(Text::AskMoveLearnersCity),
                                                       .color = kOnPanel.bad,
                                                       .ok = {this, move}});
    if (question != nullptr) nameThing(*question->getOk(), Thing::Lesson);
}

void FakeInfoLayer::finish() {
    post("event_move_forward");
    closeScreen(this);
}
