/*
 * Builds the page that lists the training's lessons and keeps each one's chest in step with how
 * far the player has come. The status array steers it all: the server's list, a lesson's end and a
 * claimed award each write to it and then call refreshView, which redraws the chests and ends in
 * showWay. The rows and the pointer are built once in init and have to exist before the first
 * answer. A finished lesson arrives as an event and is counted here only after the server has
 * accepted it. Claims wait until one good answer has set m_bLoaded.
 */
#include "training/GridFiveLayer.h"

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/scene/Mirror.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/activities/TrainingAwards.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "training/WarGuideLayer.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/widgets/RookieGuide.h"

namespace {

// On the board, from its top.
constexpr float kFirstRow = 0.89f;
// In shares of the board's height: the fifth lesson lies at 0.89 - 4 * 0.195 = 0.11, so a sixth
// would fall off the board.
constexpr float kRowStep = 0.195f;
// On the picture of a lesson.
constexpr Point kBoxPlace{0.885f, 0.58f};
constexpr float kNamesX = 0.4f;
constexpr float kNumberY = 0.84f;
constexpr float kNameY = 0.62f;
constexpr float kWordsY = 0.27f;
// Counted from kNamesX, the words end at 0.4 + 0.37 = 0.77 of the picture, short of the chest's
// place at 0.885.
constexpr float kNameRoom = 0.37f;
constexpr const char* kGoldBox = "SecondUIIcon/box_gold";
constexpr float kBoxScale = 1.1f;
/// Of the button below it, in widths of the chest.
constexpr float kClaimWidth = 1.5f;
/// Behind a chest that waits.
constexpr float kGlowWidth = 230;
constexpr Point kSignPlace{0.045f, 0.8f};

// The turns add up to zero (-15 + 30 - 15), so the chest doesn't drift however often this repeats.
// One round takes 0.2 + 0.3 + 0.2 + 0.5 = 1.2 seconds.
Ref<Action> shake() {
    return forever(sequence(rotateBy(0.2f, -15), rotateBy(0.3f, 30), rotateBy(0.2f, -15), delay(0.5f)));
}

/// The chest shakes above the button that opens it.
Ref<Node> createClaim() {
    const Ref<Sprite> chest = Sprite::create("SecondUIIcon/box_gold.png");
    const Ref<Sprite> button = Sprite::create("SecondUIBtn/main_sn.png");
    // Without the button's picture the bare chest still serves; without the chest's own this
    // returns null.
    if (chest == nullptr || button == nullptr) return chest;
    const Ref<Node> claim = Node::create();
    const float scale = kClaimWidth * chest->getWidth() / button->getWidth();
    // The same strip is added above as below, which keeps the chest in the middle of the node.
    // With a button 60 high at scale 0.75, the strip is 31.5 and the button 45, so the button
    // reaches 13.5 up over the chest.
    const float below = 0.7f * scale * button->getHeight();
    claim->setContentSize({kClaimWidth * chest->getWidth(), chest->getHeight() + 2 * below});
    // Only the chest turns: the button is its sibling, not its child, and stays still to be read.
    chest->run(shake());
    claim->add(chest, {.at = claim->at(0.5f, 0.5f)});
    claim->add(button, {.at = {claim->getWidth() / 2, scale * button->getHeight() / 2}, .scale = scale});
    button->add(Label::create(TranslateUI(Text::ClaimReward),
                              {.font = "Title", .size = 26, .maxWidth = 0.8f * button->getWidth()}),
                {.at = button->at(0.5f, 0.5f)});
    return claim;
}

}  // namespace

bool GridFiveLayer::init() {
    if (!Layer::init()) return false;
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::WarTraining)}).board;
    for (int type = 0; type < kTrainings; ++type) addLesson(board, WgType{type});
    // WarGuideLayer posts this with the lesson's number, which arrives as the int of
    // reqCommitTraining.
    observe(this, "event_commit_training_local", &GridFiveLayer::reqCommitTraining);
    // Has to come before the request below, as its answer runs through refreshView into showWay,
    // which uses the pointer unchecked.
    m_pPointer = add(RookieGuide::create(), {.z = 1});
    // An award may have come although its answer got lost.
    keepLoaded(this, &GridFiveLayer::reqGetNewerTrainingInfo);
    return true;
}

// Fills the slot of this type in each array of widgets. The words, sign, glow and chest are
// children of the lesson's button, so they are placed in its own unscaled size and shrink along
// with it.
void GridFiveLayer::addLesson(Node* board, WgType type) {
    // The number of the type picks the slot, the picture (wg_grid5_0 to wg_grid5_4), the row and
    // the text, so the order of WgType can't change alone.
    const auto place = static_cast<size_t>(type);
    const Ref<Sprite> picture = Sprite::create("WarGuide/wg_grid5_" + std::to_string(place) + ".png");
    // What it is about stands where the line begins.
    picture->setFlipX(isMirrored(*board));
    MenuItem*& lesson = m_arrLessons[place];
    lesson = uiAddButton(
        board, makeButton({.normal = picture, .pressedOpacity = 178}, {this, [this, type] { callMisItemBg(type); }}),
        0.5f, kFirstRow - kRowStep * static_cast<float>(place));
    lesson->closeAutoMoveLabel();
    // The tighter of two fits wins. On a board of 600 x 800, a picture of 700 x 200 gets min(564 /
    // 700, 145 / 200) = 0.725, so its height decides, and a gap is left between the rows.
    lesson->setScale(std::min(0.94f * board->getWidth() / lesson->getWidth(),
                              0.93f * kRowStep * board->getHeight() / lesson->getHeight()));
    // A style that brings a box gets the room as a fixed width, any other only as a limit. The 1
    // in the box {1, 0} below is no measure: it only says that a box is wanted, and is overwritten
    // here.
    const auto write = [lesson, room = kNameRoom * lesson->getWidth()](const std::string& text, float y,
                                                                       TextStyle style) {
        (style.box.width == 0 ? style.maxWidth : style.box.width) = room;
        lesson->add(Label::create(text, style), {.at = lesson->at(kNamesX, y), .anchor = {0, 0.5f}});
    };
    write(formatStr(TranslateUI(Text::LessonOf), static_cast<int>(place) + 1, kTrainings), kNumberY,
          {.size = 22, .color = kOnPanel.caption});
    write(getWarTitle(type), kNameY, {.font = "Title", .size = 42, .color = kOnPanel.value});
    // The texts of these lines have to follow one another in the order of WgType.
    write(TranslateUI(Text::FirstLessonInALine + static_cast<int>(place)), kWordsY,
          {.size = 24, .color = kOnPanel.value, .box = {1, 0}, .align = Align::Left});
    m_arrSigns[place] = lesson->add(Sprite::create("state/won.png"), {.at = lesson->at(kSignPlace.x, kSignPlace.y)});
    m_arrGlows[place] = lesson->add(makeRays(kGlowWidth, 600), {.at = lesson->at(kBoxPlace.x, kBoxPlace.y)});
    m_arrWords[place] = lesson->add(
        Label::create(TranslateUI(Text::LessonReward),
                      {.font = "Title", .size = 24, .color = kOnPanel.caption, .maxWidth = 0.19f * lesson->getWidth()}),
        {.at = lesson->at(kBoxPlace.x, 0.16f)});

    MenuItem*& box = m_arrBoxes[place];
    const MenuItemLooks looks{
        .normal = "SecondUIIcon/box_gold.png", .disabled = "SecondUIIcon/box_gold_empty.png", .pressedOpacity = 178};
    box = uiAddButton(lesson, makeButton(looks, {this, [this, type] { callMisBox(type); }}), kBoxPlace.x, kBoxPlace.y);
    box->setScale(kBoxScale);
}

// Turns the statuses into looks, and can be called as often as one likes, since it sets each thing
// anew instead of building on what was shown before. Call it after every change of m_arrStatus.
void GridFiveLayer::refreshView() {
    for (size_t i = 0; i < m_arrBoxes.size(); ++i) {
        const bool isEarned = m_arrStatus[i] == WgAwardStatus::Completed;
        const bool isTaken = m_arrStatus[i] == WgAwardStatus::Taken;
        m_arrSigns[i]->setVisible(isEarned || isTaken);
        MenuItem* box = m_arrBoxes[i];
        // Shut before it is earned, and open once it is emptied.
        box->setNormal(isEarned ? createClaim() : Ref<Node>(Sprite::create("SecondUIIcon/box_gold_.png")));
        m_arrGlows[i]->setVisible(isEarned);
        m_arrWords[i]->setVisible(!isEarned);
        // A chest that isn't earned yet stays enabled, so that a tap on it can tell the player to
        // finish the lesson. Only an emptied one is switched off, and then shows its disabled
        // look.
        box->setEnabled(!isTaken);
    }
    showWay();
}

void GridFiveLayer::reqGetNewerTrainingInfo() {
    request(this, "getNewerTrainingInfo", {getMyRoleId()}, &GridFiveLayer::respGetNewerTrainingInfo, {.wait = false});
}

void GridFiveLayer::respGetNewerTrainingInfo(const getNewerTrainingInfo& info) {
    // What is known stays as it was. If this was the first answer, m_bLoaded stays false too and
    // the chests keep saying that the lessons are loading.
    if (info.operatestatus() != iSUCCESS) return LOG_WARN("No training info, status = %d", info.operatestatus());
    // A training that the answer doesn't list keeps its local status.
    for (const auto& training : info.traininginfo()) {
        const int type = training.trainingstep();
        // The step becomes an index into the arrays, so a number outside 0 to 4 has to be dropped
        // here.
        if (type < 0 || type >= kTrainings) {
            LOG_WARN("There is no training %d", type);
            continue;
        }
        // To be listed at all means finished; the award's status only tells whether the gold still
        // waits (0) or is gone.
        statusOf(WgType{type}) = training.awardstatus() == 0 ? WgAwardStatus::Completed : WgAwardStatus::Taken;
    }
    m_bLoaded = true;
    refreshView();
}

void GridFiveLayer::showWay() {
    MenuItem* lesson = m_arrLessons.front();
    const bool isNew = statusOf(WgType::Defence) == WgAwardStatus::NotCompleted;
    const bool isMission = Mission::getMissionPrimary()->getId() == kLearnWar;
    nameThing(*lesson, isNew ? Thing::FirstLesson : Thing::None);
    MenuItem* earned = nullptr;
    // Runs from the last chest to the first, so that the first one waiting is the one kept: with 1
    // and 3 waiting, earned ends as 1. The loop doesn't stop early, as each chest needs its name
    // set or taken back.
    for (size_t i = m_arrBoxes.size(); i-- > 0;) {
        const bool waits = m_arrStatus[i] == WgAwardStatus::Completed;
        nameThing(*m_arrBoxes[i], waits ? Thing::LessonAward : Thing::None);
        if (waits) earned = m_arrBoxes[i];
    }
    // A chest that waits shakes and shines by itself.
    if (earned != nullptr) m_pPointer->hideHand();
    // On this mission the guide itself points there.
    m_pPointer->pointAt(isMission ? nullptr : isNew ? lesson : earned);
    // He may have learnt it long ago.
    if (!isNew && isMissionOpen(kLearnWar)) MissionManager::sharedInstance()->testFinish("commitTraining");
}

void GridFiveLayer::reqCommitTraining(int type) {
    const auto respCommitTraining = [this, type](int status) {
        if (status != iSUCCESS) return LOG_WARN("Training %d was not counted, status = %d", type, status);
        WgAwardStatus& known = statusOf(WgType{type});
        // A status that is already further on must not fall back: after Taken, Completed would
        // offer an emptied chest again.
        if (known == WgAwardStatus::NotCompleted) known = WgAwardStatus::Completed;
        refreshView();
    };
    reportTraining(type, {this, respCommitTraining});
}

void GridFiveLayer::reqGetTrainingAward(WgType type) {
    const auto respGetTrainingAward = [this, type](int status, const Rewards& rewards) {
        // Nobody knows whether the claim got through, so the chest goes on waiting and can be
        // tapped again.
        if (status == kUnanswered) return;
        // The server refused, so what is known here may be stale; its own list is fetched to put
        // the chest right.
        if (status != iSUCCESS) return reqGetNewerTrainingInfo();
        showFlight(rewards, {.present = kGoldBox});
        statusOf(type) = WgAwardStatus::Taken;
        refreshView();
    };
    claimTrainingAward(static_cast<int>(type), {this, respGetTrainingAward});
}

void GridFiveLayer::callMisItemBg(WgType type) {
    // The lesson gets the status as it is now, and reports its end only if that is NotCompleted.
    openScreen(WarGuideLayer::create(type, statusOf(type)), {.in = this, .covers = true});
}

void GridFiveLayer::callMisBox(WgType type) {
    // Has to be asked first: until the list is there, NotCompleted may only mean that nothing is
    // known yet, and the next line would send him to repeat a finished lesson.
    if (!m_bLoaded) return showToast(TranslateUI(Text::LessonsAreLoading));
    if (statusOf(type) == WgAwardStatus::NotCompleted) return showWarning(TranslateUI(Text::FinishLessonFirst));
    reqGetTrainingAward(type);
}
