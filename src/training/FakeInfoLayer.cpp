#include "training/FakeInfoLayer.h"

#include "localdb/TextConfig.h"
#include "net/Notices.h"
#include "training/FakeBurnLayer.h"
#include "training/FakeMiliLayer.h"
#include "training/WarHints.h"
#include "uikit/GameTerms.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"

namespace {

// Captions.
constexpr int kMilitary = 615;
constexpr int kBurn = 619;
constexpr int kMoveCity = 623;

struct ButtonPlace {
    int caption;
    Point at;
};
// They stand where the region map has them.
constexpr ButtonPlace kOwnCityButtons[] = {{kMilitary, {0.35f, 0.19f}},
                                           {616, {0.65f, 0.19f}},
                                           {617, {0.25f, 0.1f}},
                                           {618, {0.5f, 0.1f}},
                                           {kBurn, {0.75f, 0.1f}}};
constexpr ButtonPlace kCityButtons[] = {{kMilitary, {0.25f, 0.19f}}, {620, {0.5f, 0.19f}}, {616, {0.75f, 0.19f}},
                                        {621, {0.25f, 0.1f}},        {622, {0.5f, 0.1f}},  {kBurn, {0.75f, 0.1f}}};
constexpr ButtonPlace kVillageButtons[] = {
    {kMilitary, {0.3f, 0.225f}}, {616, {0.7f, 0.225f}}, {kMoveCity, {0.3f, 0.125f}}, {624, {0.7f, 0.125f}}};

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
    const std::string none = getWarText(603);
    const std::pair<int, std::string> rows[] = {{601, m_oNode.strDetail1},
                                                {602, none},
                                                {604, none},
                                                {605, none},
                                                {606, none},
                                                {607, getWarText(608)},
                                                {609, none},
                                                {610, m_oNode.strDetail2},
                                                {611, m_oNode.bIsCity ? getWarText(612) : none},
                                                {613, m_oNode.strDetail3}};
    float height = 0.755f;
    for (const auto& [caption, value] : rows) {
        uiAddValue(m_pPanel, getWarText(caption), value, 0.15f, height, kOnPanel, 0.35f);
        height -= 0.05f;
    }
    const char* picture = m_oNode.bIsCity ? getPngCastleByRaceType(m_oNode.eRace) : "battle_village.png";
    m_pPanel->add(Sprite::create(picture), {.at = m_pPanel->at(0.75f, 0.55f), .anchor = kPictureAnchor, .scale = 1.5f});
}

void FakeInfoLayer::addButtons() {
    std::span<const ButtonPlace> places = kVillageButtons;
    if (m_oNode.bIsCity) places = kCityButtons;
    if (m_oNode.cell == kOwnCity) places = kOwnCityButtons;
    const int live = getLiveButton();
    for (const ButtonPlace& place : places) {
        const bool isLive = place.caption == live;
        const MenuItem::Call act =
            isLive ? MenuItem::Call{this, &FakeInfoLayer::callLive} : MenuItem::Call{this, showWarHint};
        MenuItem* button = uiAddButton(m_pPanel, getWarText(place.caption), place.at.x, place.at.y, act, ButtonSize::L);
        if (isLive) nameThing(*button, Thing::Lesson);
    }
}

int FakeInfoLayer::getLiveButton() const {
    constexpr WgStage kCityMove = 9;
    if (m_oNode.eWgType == WgType::Burning) return kBurn;
    return !m_oNode.bIsCity && m_oNode.eWgStage == kCityMove ? kMoveCity : kMilitary;
}

void FakeInfoLayer::callLive() {
    const Callback<> done{this, &FakeInfoLayer::finish};
    switch (getLiveButton()) {
        case kBurn:
            openScreen(FakeBurnLayer::create(m_oNode.eWgStage, done), {.in = this});
            break;
        case kMoveCity:
            callMoveCity();
            break;
        default:
            openScreen(FakeMiliLayer::create(m_oNode, done), {.in = this, .covers = true});
    }
}

void FakeInfoLayer::callMoveCity() {
    const auto move = [this] {
        showToast(getWarText(471));
        finish();
    };
    const BMMessageBox* question = BMMessageBox::show(
        {.title = getWarText(kMoveCity), .text = getWarText(470), .color = kOnPanel.bad, .ok = {this, move}});
    if (question != nullptr) nameThing(*question->getOk(), Thing::Lesson);
}

void FakeInfoLayer::finish() {
    post("event_move_forward");
    closeScreen(this);
}
