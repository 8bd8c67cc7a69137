#include "training/FakeInfoLayer.h"

#include "base/Format.h"
#include "localdb/Texts.h"
#include "net/Notices.h"
#include "training/FakeBurnLayer.h"
#include "training/FakeMiliLayer.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/SpeechBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PlaceFacts.h"
#include "uikit/panels/Vista.h"

namespace {

// Fractions of the panel.

constexpr float kTaskHeight = 0.165f;
/// Who guards the place.
constexpr float kGuardY = 0.37f;
constexpr float kGuardWidth = 0.92f;
constexpr float kTaskWidth = 0.94f;
constexpr float kPictureHeight = 0.8f;
/// Of the picture.
constexpr float kFlagHeight = 0.5f;

/// Of the lesson about fires: the one that is put out.
constexpr WgStage kPutOut = 5;

}  // namespace

bool FakeInfoLayer::init(const tNodeData& node) {
    if (!Layer::init()) return false;
    m_oNode = node;
    Node* panel = uiAddWindow(this, {.title = node.strName, .emblem = "emblem/map.png"}).panel;
    addFacts(panel);
    addTask(panel);
    const auto buttons = uiAddPlaceOrders(panel, {getLiveButton(), {this, &FakeInfoLayer::callLive}});
    nameThing(*buttons.front(), Thing::Lesson);
    return true;
}

void FakeInfoLayer::addFacts(Node* panel) const {
    Vista* vista = Vista::addToWindow(panel, "vista/land_2.png");
    const Ref<Sprite> picture = createWarPicture(m_oNode);
    // Whoever holds it has put his flag before it.
    if (m_oNode.eHolder != FlagType::Yellow && m_oNode.eHolder != m_oNode.eSide) {
        Sprite* flag = picture->add(Sprite::create(getFlagPicture(m_oNode.eHolder)), {.at = picture->at(0.86f, 0.34f)});
        flag->setScale(kFlagHeight * picture->getHeight() / flag->getHeight());
    }
    vista->addFigure(picture, kPictureHeight);
    PlaceFacts facts(panel, *vista, TranslateUI(Text::LessonNone));
    facts.addLarge(Text::LessonLord, m_oNode.strDetail1, kOnBoard.value);
    const bool isOwn = m_oNode.eSide == FlagType::Blue;
    if (m_oNode.bIsCity && !isOwn)
        facts.addLarge(Text::LessonRelation, m_oNode.strDetail2, getNameColor(m_oNode.eSide));
    // Only the enemy and the player hold what isn't theirs.
    const bool isHeld = m_oNode.eHolder != FlagType::Yellow;
    const Point holder = m_oNode.eHolder == FlagType::Red ? kFoesCity : kOwnCity;
    facts.addLarge(Text::LessonOccupier, isHeld ? getWarNode(holder).strDetail1 : TranslateUI(Text::LessonNobody),
                   isHeld ? getNameColor(m_oNode.eHolder) : kOnBoard.value);
    if (m_oNode.bIsCity) facts.add(Text::LessonState, TranslateUI(Text::LessonOpen));
    facts.add(Text::LessonFeature, m_oNode.strDetail3);
    // Red, blue, green, and nobody's; a village has no wall.
    constexpr int kPictures[] = {2, 1, 3, 4};
    const FlagType guards = isHeld ? m_oNode.eHolder : m_oNode.eSide;
    const int number = m_oNode.bIsCity ? kPictures[static_cast<size_t>(guards)] : 5;
    Sprite* guard =
        panel->add(Sprite::create(formatStr("siege/guard_%d.png", number)), {.at = panel->at(0.5f, kGuardY)});
    guard->setScale(kGuardWidth * panel->getWidth() / guard->getWidth());
}

void FakeInfoLayer::addTask(Node* panel) const {
    SpeechBox* adviser = panel->add(SpeechBox::create(), {.at = panel->at((1 - kTaskWidth) / 2, kTaskHeight)});
    adviser->setScale(kTaskWidth * panel->getWidth() / adviser->getWidth());
    adviser->say(TranslateUI(getTask()), false);
}

Text FakeInfoLayer::getTask() const {
    switch (getLiveButton()) {
        case Text::LessonBurn:
            return m_oNode.eWgStage == kPutOut ? Text::TapBurnToPutOut : Text::TapBurn;
        case Text::LessonMoveCity:
            return Text::TapMoveCity;
        default:
            return Text::TapMilitary;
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
