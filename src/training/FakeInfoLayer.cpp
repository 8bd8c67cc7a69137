#include "training/FakeInfoLayer.h"

#include <algorithm>
#include <vector>

#include "base/Format.h"
#include "localdb/Texts.h"
#include "net/Notices.h"
#include "training/FakeBurnLayer.h"
#include "training/FakeMiliLayer.h"
#include "uikit/BMLayout.h"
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

/// Taller than the one of other windows, and so much lower with its middle.
constexpr float kVistaDown = 40;
/// Who guards the place.
constexpr float kGuardY = 0.366f;
constexpr float kGuardWidth = 0.92f;
constexpr float kTaskHeight = 0.13f;
constexpr float kTaskWidth = 0.94f;
constexpr float kPictureHeight = 0.8f;
/// Half a figure, who stands below what she speaks of.
constexpr SpeechBox::Look kTaskLook{.portrait = {150, 116},
                                    .boxHeight = 96,
                                    .textBegins = 0.98f,
                                    .padding = 14,
                                    .size = 29,
                                    .nameSize = 24,
                                    .shown = 0.84f,
                                    .rise = 18};
// Fractions of the vista's plate.
/// They share it; a few have larger letters.
constexpr float kFactsTop = 0.99f;
constexpr float kFactsRoom = 0.93f;
constexpr size_t kManyFacts = 5;
constexpr float kLargestFact = 1.25f;
constexpr float kFactLeft = 0.03f;
constexpr float kFactCaption = 0.4f;
constexpr float kFactColumn = 0.49f;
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
    Vista* vista = Vista::addToWindow(panel, "vista/wide_land_2.png");
    vista->setPositionY(vista->getPosition().y - BMLayout::toUnits(kVistaDown));
    const Ref<Sprite> picture = createWarPicture(m_oNode);
    // Whoever holds it has put his flag before it.
    if (m_oNode.eHolder != FlagType::Yellow && m_oNode.eHolder != m_oNode.eSide) {
        Sprite* flag = picture->add(Sprite::create(getFlagPicture(m_oNode.eHolder)), {.at = picture->at(0.86f, 0.34f)});
        flag->setScale(kFlagHeight * picture->getHeight() / flag->getHeight());
    }
    vista->addFigure(picture, kPictureHeight);
    Node* plate = vista->getPlate();
    struct Fact {
        Text caption;
        std::string value;
        Color color;
    };
    std::vector<Fact> facts;
    const auto tell = [&facts](Text caption, const std::string& value, Color color = kOnBoard.value) {
        facts.push_back({caption, value, color});
    };
    tell(Text::LessonLord, m_oNode.strDetail1);
    const bool isOwn = m_oNode.eSide == FlagType::Blue;
    if (m_oNode.bIsCity && !isOwn) tell(Text::LessonRelation, m_oNode.strDetail2, getNameColor(m_oNode.eSide));
    // Only the enemy and the player hold what isn't theirs.
    const bool isHeld = m_oNode.eHolder != FlagType::Yellow;
    const Point holder = m_oNode.eHolder == FlagType::Red ? kFoesCity : kOwnCity;
    tell(Text::LessonOccupier, isHeld ? getWarNode(holder).strDetail1 : TranslateUI(Text::LessonNobody),
         isHeld ? getNameColor(m_oNode.eHolder) : kOnBoard.value);
    if (m_oNode.bIsCity) tell(Text::LessonState, TranslateUI(Text::LessonOpen));
    if (m_oNode.strDetail3 != TranslateUI(Text::LessonNone)) tell(Text::LessonFeature, m_oNode.strDetail3);
    const auto count = static_cast<float>(facts.size());
    const float larger = std::min(kManyFacts / count, kLargestFact);
    const float room = plate->getWidth();
    float y = kFactsTop - kFactsRoom / count / 2;
    for (const Fact& fact : facts) {
        plate->add(Label::create(TranslateUI(fact.caption),
                                 {.size = 25 * larger, .color = kOnBoard.caption, .maxWidth = kFactCaption * room}),
                   {.at = plate->at(kFactLeft, y), .anchor = {0, 0.5f}});
        const TextStyle style{
            .font = "Title", .size = 28 * larger, .color = fact.color, .maxWidth = (0.99f - kFactColumn) * room};
        plate->add(Label::create(fact.value, style), {.at = plate->at(kFactColumn, y), .anchor = {0, 0.5f}});
        y -= kFactsRoom / count;
    }
    // Red, blue, green, and nobody's; a village has no wall.
    constexpr int kPictures[] = {2, 1, 3, 4};
    const FlagType guards = isHeld ? m_oNode.eHolder : m_oNode.eSide;
    const int number = m_oNode.bIsCity ? kPictures[static_cast<size_t>(guards)] : 5;
    Sprite* guard =
        panel->add(Sprite::create(formatStr("siege/guard_%d.png", number)), {.at = panel->at(0.5f, kGuardY)});
    guard->setScale(kGuardWidth * panel->getWidth() / guard->getWidth());
}

void FakeInfoLayer::addTask(Node* panel) const {
    const SpeechBox::Speaker speaker{.name = TranslateUI(Text::AdviserName), .picture = "AdrMain/merissexiao.pvr.ccz"};
    SpeechBox* adviser =
        panel->add(make<SpeechBox>(speaker, kTaskLook), {.at = panel->at((1 - kTaskWidth) / 2, kTaskHeight)});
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
