#include "training/FakeInfoLayer.h"

#include <string>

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
#include "uikit/panels/PanelTitle.h"
#include "uikit/panels/WholePicture.h"

namespace {

// Of the window.
constexpr float kNight = 0.37f;
constexpr float kTitleY = 0.945f;
constexpr float kFactsTop = 0.427f;
constexpr float kFactStep = 0.0365f;
constexpr float kFactLeft = 0.08f;
constexpr float kFactColumn = 0.4f;
constexpr float kTaskHeight = 0.108f;
constexpr float kTaskWidth = 0.96f;
constexpr float kOrderY = 0.055f;
/// Half a figure, who stands below what she speaks of.
constexpr SpeechBox::Look kTaskLook{.portrait = {150, 116},
                                    .boxHeight = 96,
                                    .textBegins = 0.98f,
                                    .padding = 14,
                                    .size = 29,
                                    .nameSize = 24,
                                    .shown = 0.84f,
                                    .rise = 18};

/// Of the lesson about fires: the one that is put out.
constexpr WgStage kPutOut = 5;

}  // namespace

bool FakeInfoLayer::init(const tNodeData& node) {
    if (!Layer::init()) return false;
    m_oNode = node;
    // In the colours of whoever holds it. The player knows his own city, whoever rides before it.
    constexpr const char* kPictures[] = {"place/red.png", "place/blue.png", "place/green.png", "place/free.png"};
    const FlagType holder = isHeld() ? node.eHolder : node.eSide;
    const bool isTaken = node.eSide == FlagType::Blue && holder == FlagType::Red;
    const char* city = isTaken ? "place/taken.png" : kPictures[static_cast<size_t>(holder)];
    uiAddWholePicture(*this, node.bIsCity ? city : "place/village.png");
    uiAddNightBelow(*this, kNight);
    add(PanelTitle::create(node.strName, {.size = 48, .maxWidth = 0.7f * getWidth()}), {.at = at(0.5f, kTitleY)});
    const MenuItemLooks close{.normal = "SecondUIBtn/guanbin.png", .pressed = "SecondUIBtn/guanbip.png"};
    nameThing(*uiAddButton(this, makeButton(close, {this, [this] { closeScreen(this); }}), 0.92f, kTitleY),
              Thing::Close);
    addFacts();
    addTask();
    nameThing(*uiAddButton(this, TranslateUI(getLiveButton()), 0.5f, kOrderY, {this, &FakeInfoLayer::callLive},
                           ButtonSize::LLL, ButtonRank::Main),
              Thing::Lesson);
    return true;
}

bool FakeInfoLayer::isHeld() const {
    // Only the enemy and the player hold what isn't theirs.
    return m_oNode.eHolder != FlagType::Yellow;
}

void FakeInfoLayer::addFacts() {
    float y = kFactsTop;
    const auto tell = [this, &y](Text caption, const std::string& value, Color color = kOnBoard.value) {
        y -= kFactStep;
        add(Label::create(TranslateUI(caption), {.size = 27, .color = kOnBoard.caption, .maxWidth = 0.3f * getWidth()}),
            {.at = at(kFactLeft, y), .anchor = {0, 0.5f}});
        const TextStyle style{.font = "Title", .size = 29, .color = color, .maxWidth = 0.55f * getWidth()};
        add(Label::create(value, style), {.at = at(kFactColumn, y), .anchor = {0, 0.5f}});
    };
    tell(Text::LessonLord, m_oNode.strDetail1);
    const bool isOwn = m_oNode.eSide == FlagType::Blue;
    if (m_oNode.bIsCity && !isOwn) tell(Text::LessonRelation, m_oNode.strDetail2, getNameColor(m_oNode.eSide));
    const Point holder = m_oNode.eHolder == FlagType::Red ? kFoesCity : kOwnCity;
    tell(Text::LessonOccupier, isHeld() ? getWarNode(holder).strDetail1 : TranslateUI(Text::LessonNobody),
         isHeld() ? getNameColor(m_oNode.eHolder) : kOnBoard.value);
    if (m_oNode.bIsCity) tell(Text::LessonState, TranslateUI(Text::LessonOpen));
    if (m_oNode.strDetail3 != TranslateUI(Text::LessonNone)) tell(Text::LessonFeature, m_oNode.strDetail3);
}

void FakeInfoLayer::addTask() {
    const SpeechBox::Speaker speaker{.name = TranslateUI(Text::AdviserName), .picture = "AdrMain/merissexiao.pvr.ccz"};
    SpeechBox* adviser = add(make<SpeechBox>(speaker, kTaskLook), {.at = at((1 - kTaskWidth) / 2, kTaskHeight)});
    adviser->setScale(kTaskWidth * getWidth() / adviser->getWidth());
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
                                                       .color = kOnBoard.bad,
                                                       .ok = {this, move}});
    if (question != nullptr) nameThing(*question->getOk(), Thing::Lesson);
}

void FakeInfoLayer::finish() {
    post("event_move_forward");
    closeScreen(this);
}
