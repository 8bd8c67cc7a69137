#include "guide/VarnsLetter.h"

#include <algorithm>
#include <climits>
#include <iterator>

#include "base/BMClock.h"
#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/touch/Touch.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/guide/MissionIds.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/Openings.h"
#include "uikit/ScreenSlides.h"
#include "uikit/TextLook.h"
#include "uikit/Things.h"
#include "uikit/boxes/Announcement.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/HeroLook.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/widgets/Buttons.h"

namespace {

constexpr int kVarn = 11107;
constexpr int kCaptain = 11069;

struct Letter {
    /// It comes with this mission.
    int mission;
    Text words;
    /// How he took the news.
    HeroLook::Mood mood;
    /// Where he stands, of the wall's picture.
    float writerX;
    int writer = kVarn;
    Text name = Text::LordVarn;
};
constexpr Letter kLetters[] = {
    {kWinFirstBattle + 1, Text::VarnWantsCastle, HeroLook::Mood::Calm, 0.265f},
    {kWinNextBattle + 1, Text::VarnMissesCooks, HeroLook::Mood::Stern, 0.24f},
    {kWinThirdBattle + 1, Text::CaptainGivesUp, HeroLook::Mood::Beaten, 0.27f, kCaptain, Text::VarnsCaptain},
    {kJoinAlliance + 1, Text::VarnWillKnock, HeroLook::Mood::Fierce, 0.175f},
};

// Of the window.
constexpr float kTitleY = 0.88f;
constexpr float kWallY = 0.52f;
constexpr float kTimeY = 0.24f;
constexpr float kAimY = 0.14f;
constexpr float kGoOnY = 0.045f;
// Of the wall's picture, on the sheet.
constexpr float kWordsY = 0.53f;
constexpr float kWordsWidth = 0.41f;
constexpr float kWordsHeight = 0.42f;
constexpr float kLargest = 52;
constexpr float kSmallest = 30;
constexpr float kWordsX = 0.71f;
constexpr float kSignatureY = 0.24f;
constexpr float kWriterHeight = 0.94f;
/// In its pixels: who stands on the wall ends at its edge.
constexpr float kWallEdge = 9;
constexpr float kTurn = -3;

constexpr float kUntilHeard = 0.7f;
constexpr float kLongest = 60;

int64_t getProtectedSeconds() {
    const City* city = getMyCity();
    return city != nullptr ? (city->getNewbieProtectEndTime() - getMillisServer()) / 1000 : 0;
}

class LetterLayer final : public PassingLayer {
public:
    static Ref<LetterLayer> create(const Letter& letter) { return make<LetterLayer>(letter); }
    bool init(const Letter& letter);
    bool touchBegan(const Touch& touch) override;

private:
    Point getPlace(float y) const { return {0, (y - 0.5f) * getHeight()}; }
    void nail(const Letter& letter);
    /// When he comes, and what the player can do until then.
    void showWayAhead();
    /// The masons come with the next town hall.
    void showAim();

    MenuItem* m_pAim = nullptr;
    bool m_bHears = false;
};

bool LetterLayer::init(const Letter& letter) {
    if (!PassingLayer::init({0.5f, 0.5f}, kLongest, 247)) return false;
    takeTouches(INT_MIN);
    run(sequence(delay(kUntilHeard), call({this, [this] { m_bHears = true; }})));
    getGroup()->add(PanelTitle::create(TranslateUI(Text::LetterForYou), {.size = 54, .maxWidth = 0.9f * getWidth()}),
                    {.at = getPlace(kTitleY)});
    const bool isThreat = letter.words == Text::VarnWillKnock;
    nail(letter);
    if (isThreat) showWayAhead();
    // Who is told what to do next isn't told to go on.
    if (m_pAim == nullptr)
        getGroup()->add(NamePlate::create(TranslateUI(Text::TapToGoOn), {.size = 28}), {.at = getPlace(kGoOnY)});
    return true;
}

void LetterLayer::nail(const Letter& letter) {
    // Who gives up threatens nobody.
    const bool isSealed = letter.words == Text::CaptainGivesUp;
    Sprite* wall =
        getGroup()->add(Sprite::create(isSealed ? "guide/sealed.png" : "guide/nailed.png"), {.at = getPlace(kWallY)});
    if (wall == nullptr) return;
    wall->setPassesOpacity(true);
    const std::string words = TranslateUI(letter.words);
    TextStyle style{
        .font = "Hand", .size = kLargest, .color = kOnPanel.value, .box = {kWordsWidth * wall->getWidth(), 0}};
    Ref<Label> written = Label::create(words, style);
    // Who writes little writes large.
    while (written->getHeight() > kWordsHeight * wall->getHeight() && style.size > kSmallest) {
        style.size -= 2;
        written = Label::create(words, style);
    }
    wall->add(written, {.at = wall->at(kWordsX, kWordsY)})->setRotation(kTurn);
    const TextStyle signature{.font = "Hand", .size = 30, .color = kOnPanel.bad, .maxWidth = 0.4f * wall->getWidth()};
    wall->add(Label::create(TranslateUI(letter.name), signature), {.at = wall->at(kWordsX, kSignatureY)})
        ->setRotation(kTurn);
    // He looks at what he has written.
    Sprite* writer = wall->add(Sprite::create(HeroLook(100 * letter.writer).getFigure(letter.mood)),
                               {.at = {0, kWallEdge}, .anchor = {0, 0}});
    if (writer == nullptr) return;
    const float scale = kWriterHeight * wall->getHeight() / writer->getHeight();
    const float left = letter.writerX * wall->getWidth() - writer->getWidth() * scale / 2;
    const float hidden = std::max(kWallEdge - left, 0.0f) / scale;
    // His arms stay off the paper.
    const bool isTurned = letter.mood == HeroLook::Mood::Calm || letter.mood == HeroLook::Mood::Beaten;
    writer->setTextureRect({isTurned ? 0 : hidden, 0, writer->getWidth() - hidden, writer->getHeight()});
    writer->setFlipX(isTurned);
    writer->setScale(scale);
    writer->setPositionX(std::max(left, kWallEdge));
}

void LetterLayer::showWayAhead() {
    const int64_t seconds = getProtectedSeconds();
    if (seconds > 0) {
        getGroup()->add(NamePlate::create(formatStr(TranslateUI(Text::VarnComesIn), formatTimeLeft(seconds)),
                                          {.size = 30, .color = kOnBoard.bad, .maxWidth = 0.9f * getWidth()}),
                        {.at = getPlace(kTimeY)});
    }
    showAim();
}

void LetterLayer::showAim() {
    // The letter hears all touches, and leaves with each.
    m_pAim = uiAddButton(getGroup(), TranslateUI(Text::PrepareWall), 0, 0, {}, ButtonSize::LLL, ButtonRank::Main);
    m_pAim->setPosition(getPlace(kAimY));
}

bool LetterLayer::touchBegan(const Touch& touch) {
    // Some still tap what was there before.
    if (!m_bHears) return true;
    PassingLayer::touchBegan(touch);
    if (m_pAim != nullptr && getTapArea(*m_pAim).contains(touch.location))
        openBuilding(CityHelper::getBuildingByType(iTYPE_TOWN_HALL));
    return true;
}

}  // namespace

void showVarnsLetter(int mission) {
    const auto* letter = std::ranges::find(kLetters, mission, &Letter::mission);
    if (letter == std::end(kLetters)) return;
    // Nobody is threatened with what is over.
    if (letter->words == Text::VarnWillKnock && getProtectedSeconds() <= 0) return;
    announce(Rank::Letter, [letter](Node& popup) -> Node* { return popup.add(LetterLayer::create(*letter)); });
}
