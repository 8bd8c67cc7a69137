#include "guide/VarnsLetter.h"

#include <algorithm>
#include <climits>
#include <iterator>
#include <utility>

#include "base/BMClock.h"
#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/touch/Touch.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "guide/LetterArrival.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/activities/SignIn.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/Openings.h"
#include "uikit/ScreenSlides.h"
#include "uikit/TextFit.h"
#include "uikit/TextLook.h"
#include "uikit/Things.h"
#include "uikit/boxes/Announcement.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/Shake.h"

namespace {

struct Letter {
    /// It comes with this mission.
    int mission;
    Text words;
    /// The number of the picture that tells where he has written it.
    int scene;
    /// How the adviser takes it.
    const char* adviser;
    Arrival arrival;
    Text name = Text::LordVarn;
};
constexpr auto kGlad = "AdrMain/merisse/glad.pvr.ccz";
constexpr auto kWorried = "AdrMain/merisse/worried.pvr.ccz";
constexpr auto kStern = "AdrMain/merisse/stern.pvr.ccz";
constexpr Letter kLetters[] = {
    {kWinFirstBattle + 1, Text::VarnWantsCastle, 1, kStern, Arrival::Nailed},
    {kWinNextBattle + 1, Text::VarnMissesCooks, 2, kWorried, Arrival::Served},
    {kStopRiders + 1, Text::CaptainDares, 6, kStern, Arrival::Thrown, Text::VarnsCaptain},
    {kWinThirdBattle + 1, Text::CaptainGivesUp, 3, kGlad, Arrival::Slid, Text::VarnsCaptain},
    {kWinWithRiders + 1, Text::VarnLostHisTent, 5, kGlad, Arrival::OnPillow},
    {kJoinAlliance + 1, Text::VarnWillKnock, 4, kStern, Arrival::OnBoulder},
};

// Of the window.
constexpr float kTitleY = 0.945f;
constexpr float kGoOnY = 0.045f;
constexpr float kSheetFoot = 0.085f;
constexpr float kSheetWidth = 0.95f;
// Of the sheet.
constexpr float kWordsY = 0.54f;
constexpr float kWordsWidth = 0.87f;
constexpr float kWordsHeight = 0.5f;
constexpr float kSignatureX = 0.7f;
constexpr float kSignatureY = 0.17f;
constexpr float kLargest = 68;
constexpr float kTurn = -1.5f;
/// Of the window: what the adviser answers, and by how much it lifts the letter.
constexpr float kAnswerY = 0.135f;
constexpr float kAnswerRoom = 0.135f;

// Of the last picture: when he comes, what tomorrow brings, and what he can do next.
constexpr float kWarningY = 0.385f;
constexpr float kWarningWidth = 0.94f;
constexpr float kTomorrowY = 0.222f;
constexpr float kAimY = 0.065f;
constexpr float kStripWidth = 0.96f;
/// In the pixels of pictures.
constexpr float kSpeechHeight = 150;
constexpr float kAdviserHeight = 190;
/// She ends within the strip's frame.
constexpr float kAboveEdge = 5;
constexpr float kAdviserRoom = 180;
constexpr float kGiftHeight = 226;
constexpr float kGiftGap = 50;
constexpr float kGiftScale = 1.4f;
constexpr size_t kMostGifts = 3;
// Of the strip.
constexpr float kGiftRoom = 0.9f;
constexpr float kGiftNameY = 0.86f;
constexpr float kGiftY = 0.39f;

constexpr float kUntilHeard = 0.7f;
constexpr float kPullsBack = 1.5f;
/// In the last picture.
constexpr Point kVarnsPlace{0.47f, 0.59f};
constexpr float kLongest = 60;

int64_t getProtectedSeconds() {
    const City* city = getMyCity();
    return city != nullptr ? (city->getNewbieProtectEndTime() - getMillisServer()) / 1000 : 0;
}

/// Who stands there as large as told.
void duck(Sprite& somebody, float scale) {
    somebody.setScale(scale);
    somebody.run(sequence(delay(0.7f), powerOut(scaleTo(0.09f, 1.06f * scale, 0.62f * scale), 2), delay(0.3f),
                          sineInOut(scaleTo(0.25f, scale))));
}

/// A picture as large as the window, which stays until it is tapped.
class StoryLayer : public PassingLayer {
public:
    /// It hears nothing until it can be read.
    bool begin(const std::string& scene, Text title, float read = kUntilHeard);
    bool touchBegan(const Touch& touch) override;

protected:
    Point getPlace(float x, float y) const { return {(x - 0.5f) * getWidth(), (y - 0.5f) * getHeight()}; }
    /// The adviser stands behind a strip with her words. She ducks when the letter comes, and speaks when it is there.
    void addSpeech(Text words, float y, const char* adviser);
    /// The picture begins near a place in it; what lies before it comes when all of it is seen.
    void pullBackFrom(Point place);
    virtual void goOn(Point /*touched*/) {}

private:
    Sprite* m_pScene = nullptr;
    bool m_bHears = false;
};

bool StoryLayer::begin(const std::string& scene, Text title, float read) {
    if (!PassingLayer::init({0.5f, 0.5f}, kLongest, 255)) return false;
    takeTouches(INT_MIN);
    run(sequence(delay(read), call({this, [this] { m_bHears = true; }})));
    m_pScene = getGroup()->add(Sprite::create(scene), {.z = -1});
    if (m_pScene != nullptr)
        m_pScene->setScale(std::max(getWidth() / m_pScene->getWidth(), getHeight() / m_pScene->getHeight()));
    getGroup()->add(PanelTitle::create(TranslateUI(title), {.size = 60, .maxWidth = 0.9f * getWidth()}),
                    {.at = getPlace(0.5f, kTitleY), .z = 1});
    return true;
}

bool StoryLayer::touchBegan(const Touch& touch) {
    // Some still tap what was there before.
    if (!m_bHears) return true;
    PassingLayer::touchBegan(touch);
    if (std::exchange(m_bHears, false)) goOn(touch.location);
    return true;
}

void StoryLayer::pullBackFrom(Point place) {
    constexpr float kNear = 2.7f;
    if (m_pScene == nullptr) return;
    for (const Ref<Node>& child : getGroup()->getChildren()) {
        if (child == m_pScene) continue;
        child->setVisible(false);
        child->run(sequence(delay(kPullsBack - 0.2f), ::show()));
    }
    getGroup()->stopAllActions();
    getGroup()->setScale(1);
    const float scale = m_pScene->getScale();
    m_pScene->setPosition((m_pScene->at(0.5f, 0.5f) - m_pScene->at(place.x, place.y)) * scale * kNear);
    m_pScene->setScale(kNear * scale);
    m_pScene->run(sineInOut(together(moveTo(kPullsBack, {}), scaleTo(kPullsBack, scale))));
}

void StoryLayer::addSpeech(Text words, float y, const char* adviser) {
    const Size size{kStripWidth * getWidth(), BMLayout::toUnits(kSpeechHeight)};
    Node* plate = getGroup()->add(NineSlice::create("SpecialUI/tile.png", size),
                                  {.at = getPlace(0.5f, y), .z = 2, .anchor = {0.5f, 0.5f}});
    const float left = BMLayout::toUnits(kAdviserRoom);
    if (Sprite* portrait =
            plate->add(Sprite::create(adviser), {.at = {0, BMLayout::toUnits(kAboveEdge)}, .anchor = {0, 0}}))
        duck(*portrait, BMLayout::toUnits(kAdviserHeight) / portrait->getHeight());
    const float room = size.width - left - BMLayout::toUnits(24);
    Label* answer =
        plate->add(Label::create(TranslateUI(words), {.size = 30, .color = kOnBoard.value, .box = {room, 0}}),
                   {.at = {left + room / 2, size.height / 2}, .z = 1});
    answer->setVisible(false);
    answer->run(sequence(delay(kLetterArrives), ::show()));
}

/// The player on his wall, who sees Lord Varn on his way, and what he can do until he comes.
class TomorrowLayer final : public StoryLayer {
public:
    static Ref<TomorrowLayer> create() { return make<TomorrowLayer>(); }
    bool init() override;

private:
    void addTomorrow();
    /// The masons come with the next town hall.
    void goOn(Point touched) override;

    MenuItem* m_pAim = nullptr;
};

bool TomorrowLayer::init() {
    const int isWoman = getMyRole()->getSexType() == SexType::Female ? 1 : 0;
    const std::string scene = formatStr("guide/night_%d%d.png", static_cast<int>(getMyHouse()), isWoman);
    if (!StoryLayer::begin(scene, Text::VarnIsComing, kPullsBack)) return false;
    getGroup()->add(
        Label::create(formatStr(TranslateUI(Text::VarnComesIn), formatTimeLeft(getProtectedSeconds())),
                      {.font = "Title", .size = 34, .color = kOnBoard.value, .box = {kWarningWidth * getWidth(), 0}}),
        {.at = getPlace(0.5f, kWarningY)});
    addTomorrow();
    // The picture hears all touches, and leaves with each.
    m_pAim = uiAddButton(getGroup(), TranslateUI(Text::CallMasons), 0, 0, {}, ButtonSize::LLL, ButtonRank::Main);
    m_pAim->setPosition(getPlace(0.5f, kAimY));
    pullBackFrom(kVarnsPlace);
    // His drums are heard up here, and felt.
    AudioMgr::sharedInstance().musicTroopReady();
    getGroup()->run(repeat(3, sequence(shake(7), delay(0.2f))));
    return true;
}

void TomorrowLayer::addTomorrow() {
    const Size size{kStripWidth * getWidth(), BMLayout::toUnits(kGiftHeight)};
    Node* strip = getGroup()->add(NineSlice::create("SpecialUI/tile.png", size),
                                  {.at = getPlace(0.5f, kTomorrowY), .anchor = {0.5f, 0.5f}});
    const Ref<Gift>& progress = RoleInfoMgr::sharedInstance()->getGiftInfo();
    Rewards gifts = progress != nullptr ? getTomorrowsRewards(*progress) : Rewards{};
    if (gifts.empty()) return;
    gifts.resize(std::min(gifts.size(), kMostGifts));
    strip->add(Label::create(TranslateUI(Text::TomorrowForYou),
                             {.font = "Title", .size = 34, .color = kOnBoard.good, .maxWidth = kGiftRoom * size.width}),
               {.at = strip->at(0.5f, kGiftNameY)});
    uiAddRewards(strip, gifts, 0.5f, kGiftY, kGiftGap)->setScale(kGiftScale);
}

void TomorrowLayer::goOn(Point touched) {
    if (getTapArea(*m_pAim).contains(touched)) openBuilding(CityHelper::getBuildingByType(iTYPE_TOWN_HALL));
}

class LetterLayer final : public StoryLayer {
public:
    static Ref<LetterLayer> create(const Letter& letter, Text answer) { return make<LetterLayer>(letter, answer); }
    bool init(const Letter& letter, Text answer);

private:
    void write(Node& sheet) const;
    void goOn(Point touched) override;

    const Letter* m_pLetter = nullptr;
};

bool LetterLayer::init(const Letter& letter, Text answer) {
    const std::string scene = formatStr("guide/letter_%d%d.png", static_cast<int>(getMyHouse()), letter.scene);
    if (!StoryLayer::begin(scene, Text::LetterForYou, kLetterArrives)) return false;
    m_pLetter = &letter;
    getGroup()->add(NamePlate::create(TranslateUI(Text::TapToGoOn), {.size = 28}), {.at = getPlace(0.5f, kGoOnY)});
    const float lift = answer != Text::None ? kAnswerRoom : 0;
    if (answer != Text::None) addSpeech(answer, kAnswerY, letter.adviser);
    // Who gives up threatens nobody.
    const bool isSealed = letter.words == Text::CaptainGivesUp;
    Sprite* sheet = getGroup()->add(Sprite::create(isSealed ? "guide/sealed.png" : "guide/nailed.png"),
                                    {.at = getPlace(0.5f, kSheetFoot + lift), .z = 1, .anchor = {0.5f, 0}});
    if (sheet == nullptr) return true;
    sheet->setScale(kSheetWidth * getWidth() / sheet->getWidth());
    sheet->setPassesOpacity(true);
    write(*sheet);
    letArrive(*getGroup(), *sheet, letter.arrival);
    return true;
}

void LetterLayer::write(Node& sheet) const {
    const TextStyle style{
        .font = "Hand", .size = kLargest, .color = kOnPanel.value, .box = {kWordsWidth * sheet.getWidth(), 0}};
    // Who writes little writes large.
    sheet
        .add(makeFittingLabel(TranslateUI(m_pLetter->words), style, kWordsHeight * sheet.getHeight()),
             {.at = sheet.at(0.5f, kWordsY)})
        ->setRotation(kTurn);
    const TextStyle signature{.font = "Hand", .size = 38, .color = kOnPanel.bad, .maxWidth = 0.5f * sheet.getWidth()};
    sheet.add(Label::create(TranslateUI(m_pLetter->name), signature), {.at = sheet.at(kSignatureX, kSignatureY)})
        ->setRotation(kTurn);
}

void LetterLayer::goOn(Point /*touched*/) {
    if (m_pLetter->words != Text::VarnWillKnock) return;
    // No daylight comes between them.
    getParent()
        ->add(ColorLayer::create({0, 0, 0, 255}), {.z = getZOrder() - 1})
        ->run(sequence(delay(kFade + 0.2f), removeSelf()));
    // The protection may have ended while the letter was read.
    announce(Rank::Letter, [](Node& popup) -> Node* {
        return getProtectedSeconds() > 0 ? popup.add(TomorrowLayer::create()) : nullptr;
    });
}

}  // namespace

bool showVarnsLetter(int mission, Text answer) {
    const auto* letter = std::ranges::find(kLetters, mission, &Letter::mission);
    if (letter == std::end(kLetters)) return false;
    // Nobody is threatened with what is over.
    if (letter->words == Text::VarnWillKnock && getProtectedSeconds() <= 0) return false;
    announce(Rank::Letter, [=](Node& popup) -> Node* { return popup.add(LetterLayer::create(*letter, answer)); });
    return true;
}
