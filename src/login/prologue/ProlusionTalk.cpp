/*
 * Lays a scene, a speaker and a plate of words into one layer and lets the words appear letter by
 * letter. init chooses between the player's scene and the adviser's; both end in write, which lays
 * out the whole text and hides it. A timer and finish then uncover it through the same
 * showNextLetter, with m_iLetters as their common place in the text.
 */
#include "login/prologue/ProlusionTalk.h"

#include "base/BMLog.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseProlusion.h"
#include "login/prologue/TowerUnderFire.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/TextLook.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/widgets/GuideSigns.h"
#include "uikit/widgets/SpacingText.h"
#include "uikit/widgets/Steps.h"

namespace {

/// So many letters appear together, and the next ones after so many seconds.
constexpr int kLettersAtOnce = 2;
// 100 letters thus need 50 rounds, or 0.75 seconds.
constexpr float kNextLetters = 0.015f;
// The lines that are spoken, by their place in the table.
constexpr size_t kPlayersAnswer = 3;
constexpr size_t kAdvisersSpeech = 9;

// Of the window: the ground of the words, and their distance from its sides.
constexpr float kGround = 0.285f;
constexpr float kEdge = 0.06f;
/// Of who speaks, whose hips lie behind it.
constexpr float kSpeakersHeight = 0.55f;

// Places count from 0, so place 9 needs ten rows. With fewer, the caller gets null and writes
// nothing: the scene stands without words, and finish returns false.
Ref<BaseProlusion> getLine(size_t place) {
    const auto& lines = rowsOf<BaseProlusion>().getRows();
    if (place < lines.size()) return lines[place];
    LOG_WARN("The prologue has no line %d", static_cast<int>(place));
    return nullptr;
}

}  // namespace

bool ProlusionTalk::init(bool isPlayer) {
    if (!Layer::init()) return false;
    isPlayer ? showPlayer() : showAdviser();
    const auto showSome = [this](float) {
        for (int i = 0; i < kLettersAtOnce; ++i) showNextLetter();
    };
    schedule({this, "letters", showSome}, {.every = kNextLetters});
    return true;
}

void ProlusionTalk::showPlayer() {
    add(TowerUnderFire::create({this, &ProlusionTalk::flinch}));
    const bool isMan = getMyRole()->getSexType() == SexType::Male;
    addSpeaker(isMan ? "AdrMain/wanjianan.pvr.ccz" : "AdrMain/wanjianv.pvr.ccz");
    const auto line = getLine(kPlayersAnswer);
    if (line == nullptr) return;
    // Who he is goes with the house that he will choose.
    write(TranslateUI(Text::You), line->getDesc());
}

void ProlusionTalk::showAdviser() {
    if (Sprite* home = uiAddWholePicture(*this, "AdrMain/xinshouyindaobeijing03.pvr.ccz")) {
        // The ruins give way to what she tells of.
        home->setOpacity(0);
        home->run(fadeIn(1.5f));
    }
    addBoy();
    addSpeaker("AdrMain/merisse.pvr.ccz");
    if (const auto line = getLine(kAdvisersSpeech)) write(line->getRoleName(), line->getDesc());
}

void ProlusionTalk::addBoy() {
    constexpr float kWay = 1.6f;
    Sprite* boy = add(Sprite::create("story/boy.png"),
                      {.at = at(1.2f, 0.96f * kGround), .anchor = {0.5f, 0.07f}, .height = 0.26f * getHeight()});
    if (boy == nullptr) return;
    // He starts outside the window, at 1.2 of its width, and stops at 1.2 - 0.33 = 0.87.
    boy->run(sineOut(moveBy(kWay, at(-0.33f, 0.012f))));
    boy->run(takeSteps(6, kWay, 9));
}

void ProlusionTalk::addSpeaker(const char* picture) {
    // Its lower edge lies at 0.92 of kGround, so that the plate which write adds afterwards hides
    // it; addSpeaker therefore has to come before write.
    m_pSpeaker = add(Sprite::create(picture), {.at = at(-0.02f, 0.92f * kGround), .anchor = {0, 0}});
    if (m_pSpeaker != nullptr) m_pSpeaker->setScale(kSpeakersHeight * getHeight() / m_pSpeaker->getHeight());
}

// The scene of the tower gets this callback before there is a speaker, hence the check for null.
// Way and turn are relative and taken back in full, so blows that overlap still leave the speaker
// where he stood.
void ProlusionTalk::flinch() {
    if (m_pSpeaker == nullptr) return;
    const Point down = at(-0.012f, -0.008f);
    m_pSpeaker->run(sequence(together(moveBy(0.07f, down), rotateBy(0.07f, -2)), delay(0.1f),
                             sineInOut(together(moveBy(0.4f, down * -1), rotateBy(0.4f, 2)))));
}

void ProlusionTalk::write(const std::string& speaker, const std::string& text) {
    uiAddPlateBelow(*this, kGround);
    const Point top = at(kEdge, 0.77f * kGround);
    const TextStyle named{.font = "Title", .size = 36, .color = kOnPanel.value};
    const Label* name = add(Label::create(speaker, named), {.at = top, .anchor = {0, 0}});
    m_pSubtitle = add(SpacingText::create(text, {.font = "Arial",
                                                 .size = 30,
                                                 .color = kOnPanel.value,
                                                 .characterSpacing = 1,
                                                 .lineSpacing = 8,
                                                 .lineWidth = getWidth() - 2 * top.x}),
                      {.at = top - Point{0, 0.2f * name->getHeight()}});
    for (const Ref<Node>& letter : m_pSubtitle->getChildren()) letter->setVisible(false);
    add(createContinueSign(), {.at = at(1 - kEdge, 0.03f), .anchor = {1, 0}, .scale = 0.5f});
}

bool ProlusionTalk::finish() {
    // Asked before the loop, which uses up the letters; after it the answer would be false each
    // time.
    const bool isTyping = m_pSubtitle != nullptr && m_pSubtitle->getChildByTag(m_iLetters) != nullptr;
    while (m_pSubtitle != nullptr && m_pSubtitle->getChildByTag(m_iLetters) != nullptr) showNextLetter();
    return isTyping;
}

void ProlusionTalk::showNextLetter() {
    // Letters are found by tags that count from 0 without a gap, and the first number without a
    // letter ends the timer. With 10 letters that is the eleventh call, at tag 10; m_iLetters then
    // stays beyond the end, so finish returns false.
    Node* letter = m_pSubtitle != nullptr ? m_pSubtitle->getChildByTag(m_iLetters++) : nullptr;
    letter != nullptr ? letter->setVisible(true) : unscheduleAll();
}
