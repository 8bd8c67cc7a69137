/*
 * Shows a place of the lesson's map with its picture, its facts, the adviser's task and one order
 * button. getLiveButton decides from the node which order that is, and both the adviser's words
 * and the tap follow it, so they can't disagree. The tap opens the burning window, the march pages
 * or a question about moving the city. Each of these gets finish as its way back, which moves the
 * lesson on and closes this layer.
 */
#include "training/FakeInfoLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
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
constexpr float kNight = 0.25f;
constexpr float kTitleY = 0.945f;
constexpr float kFactsY = 0.33f;
constexpr Size kFacts{0.94f, 0.115f};
// Of their plate.
constexpr float kFactGap = 0.035f;
constexpr float kCaptionY = 0.72f;
constexpr float kValueY = 0.34f;
constexpr float kTaskHeight = 0.108f;
constexpr float kTaskWidth = 0.96f;
constexpr float kOrderY = 0.055f;
/// Half a figure, who stands below what she speaks of.
constexpr SpeechBox::Look kTaskLook{.portrait = {150, 116},
                                    .boxHeight = 116,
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
    // Copied before anything is added, since the facts, the task and the button all read m_oNode.
    m_oNode = node;
    uiAddWholePicture(*this, node.bIsCity ? getCityPicture() : "place/village.png");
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

std::string FakeInfoLayer::getCityPicture() const {
    // With the roofs that it has on the map, and before them whoever holds it.
    const int house = static_cast<int>(getMyHouse());
    const bool isTaken = m_oNode.eHolder == FlagType::Red;
    // The player's own city is asked first: held by Red it looks taken, otherwise it is his plain
    // house. A city of another side that Blue holds comes next, and only then does the owner's
    // colour choose the picture.
    if (m_oNode.eSide == FlagType::Blue) return formatStr(isTaken ? "place/taken_%d.png" : "place/house_%d.png", house);
    if (m_oNode.eHolder == FlagType::Blue) return formatStr("place/held_%d.png", house);
    return m_oNode.eSide == FlagType::Red     ? "place/red.png"
           : m_oNode.eSide == FlagType::Green ? "place/green.png"
                                              : "place/free.png";
}

bool FakeInfoLayer::isHeld() const {
    // Only the enemy and the player hold what isn't theirs.
    return m_oNode.eHolder != FlagType::Yellow;
}

std::vector<FakeInfoLayer::Fact> FakeInfoLayer::getFacts() const {
    std::vector<Fact> facts;
    // His own city needs no introduction, and a village has no lord.
    if (m_oNode.bIsCity && m_oNode.eSide != FlagType::Blue) {
        facts.push_back({Text::LessonLord, m_oNode.strDetail1});
        facts.push_back({Text::LessonRelation, m_oNode.strDetail2, getNameColor(m_oNode.eSide)});
    }
    if (isHeld()) {
        // Whoever isn't Red counts as Blue here. The holder's name is the first detail of his own
        // city's node, not of the place that is shown.
        const Point holder = m_oNode.eHolder == FlagType::Red ? kFoesCity : kOwnCity;
        facts.push_back({Text::LessonOccupier, getWarNode(holder).strDetail1, getNameColor(m_oNode.eHolder)});
    } else if (facts.empty()) {
        // Reached by a village or the player's own city that nobody holds. It also means that the
        // list is never empty, as each other case has added a fact before.
        facts.push_back({Text::LessonOccupier, TranslateUI(Text::LessonNobody)});
    }
    // Who has lost his city has lost what it brings.
    const bool isLost = m_oNode.eSide == FlagType::Blue && isHeld();
    // The feature is compared with the translated word for none, so the node has to carry that
    // very text for the fact to be left out.
    if (!isLost && m_oNode.strDetail3 != TranslateUI(Text::LessonNone))
        facts.push_back({Text::LessonFeature, m_oNode.strDetail3, kOnBoard.good});
    return facts;
}

void FakeInfoLayer::addFacts() {
    const Size size{kFacts.width * getWidth(), kFacts.height * getHeight()};
    Node* plate = add(NineSlice::create("SecondUIBG/zhanbaodiwen.png", size), {.at = at(0.5f, kFactsY)});
    const std::vector<Fact> facts = getFacts();
    // Each takes what it needs, and between them all gaps are the same.
    struct Column {
        Label* caption;
        Label* value;
        float width;
    };
    std::vector<Column> columns;
    float letters = 0;
    for (const Fact& fact : facts) {
        Label* caption = plate->add(Label::create(TranslateUI(fact.caption), {.size = 25, .color = kOnBoard.caption}));
        Label* value = plate->add(Label::create(fact.value, {.font = "Title", .size = 34, .color = fact.color}));
        // A column is as wide as the wider of its two texts, so neither runs into the next column.
        columns.push_back({caption, value, std::max(caption->getWidth(), value->getWidth())});
        letters += columns.back().width;
    }
    const auto count = static_cast<float>(facts.size());
    // There is a gap before, between and after the columns, one more than there are facts. Three
    // facts on a plate 600 wide keep 4 * 0.035 of it free, which leaves 516 for letters; if they
    // need 645, all shrink to 0.8. Shorter texts keep their size.
    const float scale = std::min(1.0f, (1 - kFactGap * (count + 1)) * size.width / letters);
    // What the letters leave is shared out evenly: in that example (600 - 516) / 4 = 21. With
    // letters of only 300 the scale stays 1 and each gap grows to 75.
    const float gap = (size.width - scale * letters) / (count + 1);
    float x = gap;
    for (const Column& column : columns) {
        const float half = scale * column.width / 2;
        for (const auto& [text, y] : {std::pair{column.caption, kCaptionY}, {column.value, kValueY}}) {
            text->setScale(scale);
            text->setPosition({x + half, y * size.height});
        }
        // Twice the half is the column's width after scaling, so x stands at the left edge of the
        // next column.
        x += 2 * half + gap;
    }
}

void FakeInfoLayer::addTask() {
    const SpeechBox::Speaker speaker{.name = TranslateUI(Text::AdviserName), .picture = "AdrMain/merissexiao.pvr.ccz"};
    SpeechBox* adviser = add(make<SpeechBox>(speaker, kTaskLook), {.at = at((1 - kTaskWidth) / 2, kTaskHeight)});
    // Scaled by its own width, so that the box fills kTaskWidth of the window whatever size its
    // look gives it.
    adviser->setScale(kTaskWidth * getWidth() / adviser->getWidth());
    adviser->say(TranslateUI(getTask()), false);
}

Text FakeInfoLayer::getTask() const {
    switch (getLiveButton()) {
        case Text::LessonBurn:
            // Both fires share one button, so the stage has to tell them apart: at stage 5 the
            // player puts the fire out, at the others he feeds it.
            return m_oNode.eWgStage == kPutOut ? Text::TapBurnToPutOut : Text::TapBurn;
        case Text::LessonMoveCity:
            return Text::TapMoveCity;
        default:
            return Text::TapMilitary;
    }
}

Text FakeInfoLayer::getLiveButton() const {
    constexpr WgStage kCityMove = 9;
    // Burning goes before everything else, whatever the place or stage. After it, only a place
    // that isn't a city at stage 9 offers the move; a city at stage 9 still gets the military
    // order.
    if (m_oNode.eWgType == WgType::Burning) return Text::LessonBurn;
    return !m_oNode.bIsCity && m_oNode.eWgStage == kCityMove ? Text::LessonMoveCity : Text::LessonMilitary;
}

void FakeInfoLayer::callLive() {
    // The windows opened below call this when the player has done his part. The march pages hand
    // it on from one to the next, so it may run long after this tap.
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
    // Runs only when the player agrees. The lesson doesn't move on if he leaves the question
    // otherwise.
    const auto move = [this] {
        showToast(TranslateUI(Text::LearnersCityMoved));
        finish();
    };
    const BMMessageBox* question = BMMessageBox::show({.title = TranslateUI(Text::LessonMoveCity),
                                                       .text = TranslateUI(Text::AskMoveLearnersCity),
                                                       .color = kOnBoard.bad,
                                                       .ok = {this, move}});
    // The box may not come up, and then there is no button to mark.
    if (question != nullptr) nameThing(*question->getOk(), Thing::Lesson);
}

void FakeInfoLayer::finish() {
    // One event stands for one step of the lesson. A page that skips steps posts further ones
    // itself before it calls this.
    post("event_move_forward");
    closeScreen(this);
}
