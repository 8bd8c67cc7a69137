#include "guide/VarnsLetter.h"

#include <algorithm>
#include <iterator>
#include <string_view>
#include <utility>

#include "base/Format.h"
#include "base/Lifetime.h"
#include "engine/actions/Actions.h"
#include "engine/io/UserDefaults.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "guide/LetterArrival.h"
#include "guide/TomorrowLayer.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/CityHelper.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/social/MailStore.h"
#include "uikit/BMLayout.h"
#include "uikit/ScreenSlides.h"
#include "uikit/TextFit.h"
#include "uikit/TextLook.h"
#include "uikit/moments/Announcement.h"
#include "uikit/widgets/NamePlate.h"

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
    {kChooseName + 1, Text::VarnWritesName, 7, kGlad, Arrival::Thrown},
    {kRaiseHallForHealers + 1, Text::VarnLikesHall, 8, kStern, Arrival::Nailed},
    {kDouseFire + 1, Text::VarnIsStuck, 9, kGlad, Arrival::Thrown},
    {kTrainFirstHero + 1, Text::CaptainBets, 10, kGlad, Arrival::Slid, Text::VarnsCaptain},
    {kMakeFriend + 1, Text::VarnMeasures, 11, kGlad, Arrival::Nailed},
};

/// What a grown lord reads first.
constexpr Letter kThreat{0, Text::VarnHasTower, 1, kStern, Arrival::Nailed};

/// What Lord Varn sends by mail; behind him is the wonder that he writes of.
constexpr Letter kMails[] = {
    {0, Text::VarnHasView, 1, kStern, Arrival::Nailed},       {0, Text::VarnLeftSlippers, 21, kGlad, Arrival::OnPillow},
    {0, Text::VarnWearsHat, 24, kGlad, Arrival::Thrown},      {0, Text::VarnInBucket, 25, kGlad, Arrival::Served},
    {0, Text::VarnBehindGate, 22, kGlad, Arrival::OnBoulder}, {0, Text::VarnHasNowhere, 26, kGlad, Arrival::Slid},
    {0, Text::VarnLostHisTent, 5, kGlad, Arrival::OnPillow}};

// Of the window.
constexpr float kGoOnY = 0.045f;
constexpr float kSheetFoot = 0.08f;
constexpr float kSheetWidth = 0.95f;
// Of the sheet.
constexpr float kWordsY = 0.52f;
constexpr float kWordsWidth = 0.87f;
constexpr float kWordsHeight = 0.45f;
constexpr float kSignatureX = 0.7f;
constexpr float kSignatureY = 0.17f;
constexpr float kLargest = 68;
constexpr float kTurn = -1.5f;
/// Of the window: what the adviser answers, and by how much it lifts the letter.
constexpr float kAnswerY = 0.152f;
constexpr float kAnswerWidth = 0.96f;
constexpr float kAnswerRoom = 0.148f;
// In the pixels of pictures.
constexpr float kSpeechHeight = 150;
constexpr float kAdviserHeight = 190;
/// She ends within the strip's frame.
constexpr float kAboveEdge = 5;
constexpr float kAdviserRoom = 180;
/// In seconds: she is there as soon as the letter lies.
constexpr float kAdviserComes = 0.6f;

class LetterLayer final : public StoryLayer {
public:
    static Ref<LetterLayer> create(const Letter& letter, Text answer) { return make<LetterLayer>(letter, answer); }
    bool init(const Letter& letter, Text answer);

private:
    /// The adviser comes behind a strip with her words when the letter is there.
    void addSpeech(Text words);
    void write(Node& sheet) const;
    /// Before he comes himself he is seen on his way.
    void fade() override;

    const Letter* m_pLetter = nullptr;
};

bool LetterLayer::init(const Letter& letter, Text answer) {
    const std::string scene = formatStr("guide/letter_%d%d%02d.png", CityHelper::getHallLevel(),
                                        static_cast<int>(getMyHouse()), letter.scene);
    if (!StoryLayer::begin(scene, Text::LetterForYou, kLetterLies)) return false;
    m_pLetter = &letter;
    Node* ask =
        getGroup()->add(NamePlate::create(TranslateUI(Text::TapToGoOn), {.size = 28}), {.at = getPlace(0.5f, kGoOnY)});
    ask->setVisible(false);
    ask->run(sequence(delay(kLetterLies), show()));
    const float lift = answer != Text::None ? kAnswerRoom : 0;
    if (answer != Text::None) addSpeech(answer);
    // Who gives up threatens nobody.
    const bool isSealed = letter.arrival == Arrival::Slid;
    Sprite* sheet = getGroup()->add(Sprite::create(isSealed ? "guide/sealed.png" : "guide/nailed.png"),
                                    {.at = getPlace(0.5f, kSheetFoot + lift), .z = 1, .anchor = {0.5f, 0}});
    if (sheet == nullptr) return true;
    sheet->setScale(kSheetWidth * getWidth() / sheet->getWidth());
    sheet->setPassesOpacity(true);
    write(*sheet);
    letArrive(*getGroup(), *sheet, letter.arrival);
    return true;
}

void LetterLayer::addSpeech(Text words) {
    const Size size{kAnswerWidth * getWidth(), BMLayout::toUnits(kSpeechHeight)};
    Node* plate = getGroup()->add(NineSlice::create("SpecialUI/tile.png", size),
                                  {.at = getPlace(0.5f, kAnswerY), .z = 2, .anchor = {0.5f, 0.5f}});
    const float left = BMLayout::toUnits(kAdviserRoom);
    if (Sprite* portrait = plate->add(Sprite::create(m_pLetter->adviser),
                                      {.at = {0, BMLayout::toUnits(kAboveEdge)}, .anchor = {0, 0}}))
        portrait->setScale(BMLayout::toUnits(kAdviserHeight) / portrait->getHeight());
    const float room = size.width - left - BMLayout::toUnits(24);
    plate->add(Label::create(TranslateUI(words), {.size = 30, .color = kOnBoard.value, .box = {room, 0}}),
               {.at = {left + room / 2, size.height / 2}, .z = 1});
    riseFromBelow(*plate, kAdviserComes);
}

void LetterLayer::write(Node& sheet) const {
    const TextStyle style{
        .font = "Hand", .size = kLargest, .color = kOnPanel.value, .box = {kWordsWidth * sheet.getWidth(), 0}};
    // Who writes little writes large.
    sheet
        .add(makeFittingLabel(formatStr(TranslateUI(m_pLetter->words), getMyRole()->getName()), style,
                              kWordsHeight * sheet.getHeight()),
             {.at = sheet.at(0.5f, kWordsY)})
        ->setRotation(kTurn);
    const TextStyle signature{.font = "Hand", .size = 38, .color = kOnPanel.bad, .maxWidth = 0.5f * sheet.getWidth()};
    sheet.add(Label::create(TranslateUI(m_pLetter->name), signature), {.at = sheet.at(kSignatureX, kSignatureY)})
        ->setRotation(kTurn);
}

void LetterLayer::fade() {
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

std::string getContent(const Letter& letter) {
    return formatStr(TranslateUI(letter.words), getMyRole()->getName());
}

/// He can read it again in his mailbox.
void keep(const Letter& letter) {
    const Ref<Email> mail = Email::create();
    mail->setRoleName(TranslateUI(letter.name));
    mail->setEmailName(TranslateUI(Text::LetterForYou));
    mail->setEmailContent(getContent(letter));
    mail->setDate(getMillisServer());
    mail->setRead(true);
    mail->persist();
}

/// Null for what others write, and for his answers to the player.
const Letter* findLetter(const Email& mail) {
    const auto* letter = std::ranges::find_if(
        kMails, [&mail](const Letter& one) { return TranslateUI(one.words) == mail.getEmailContent(); });
    return letter != std::end(kMails) ? letter : nullptr;
}

/// The newest ones first.
std::vector<Ref<Email>> findUnreadLetters() {
    std::vector<Ref<Email>> mails = getPersonalEmailArr();
    std::erase_if(mails, [](const Ref<Email>& mail) { return mail->getRead() || findLetter(*mail) == nullptr; });
    return mails;
}

}  // namespace

bool isVarnsLetterKept(int mission) {
    const auto* letter = std::ranges::find(kLetters, mission, &Letter::mission);
    return letter != std::end(kLetters) &&
           std::ranges::any_of(getPersonalEmailArr(), [content = getContent(*letter)](const Ref<Email>& mail) {
               return mail->getEmailContent() == content;
           });
}

bool showVarnsLetter(int mission, Text answer) {
    const auto* letter = std::ranges::find(kLetters, mission, &Letter::mission);
    if (letter == std::end(kLetters)) return false;
    // Nobody is threatened with what is over.
    if (mission > kJoinAlliance && letter->name == Text::LordVarn && getProtectedSeconds() <= 0) return false;
    announceOnMap(Rank::Letter, [=](Node& popup) -> Node* {
        keep(*letter);
        // He may have done what she advises before he came to a map.
        return popup.add(LetterLayer::create(*letter, isMissionOpen(mission) ? answer : Text::None));
    });
    return true;
}

void showVarnsThreat() {
    static bool& hasLoggedIn = ofSession(false);
    if (std::exchange(hasLoggedIn, true) || getMyRole()->getLevel() <= kLastGuidedLevel) return;
    const std::string read = formatStr(kVarnsThreatRead, getMyRoleId());
    if (userDefaults().getInteger(read) != 0) return;
    announceOnMap(Rank::Letter, [read](Node& popup) -> Node* {
        userDefaults().setInteger(read, 1);
        keep(kThreat);
        return popup.add(LetterLayer::create(kThreat, Text::WondersBeatVarn));
    });
}

void showVarnsMail() {
    // Whatever else comes meanwhile asks again.
    static bool& isWaiting = ofSession(false);
    if (isWaiting || findUnreadLetters().empty()) return;
    isWaiting = true;
    announceOnMap(Rank::Letter, [](Node& popup) -> Node* {
        isWaiting = false;
        // Meanwhile he may have read it in his mailbox. Of several only the last one is still true.
        const std::vector<Ref<Email>> letters = findUnreadLetters();
        markMailsRead(letters);
        return letters.empty() ? nullptr : popup.add(LetterLayer::create(*findLetter(*letters.front()), Text::None));
    });
}
