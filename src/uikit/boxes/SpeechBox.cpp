/*
 * Shows somebody speaking: a portrait, a box beside it, a name and a text that can be replaced.
 * The two ways to create it differ in their look, the low one for the adviser and the tall one for
 * a given speaker. On creation it measures how much of the box the portrait covers, and each later
 * text is laid out in what remains. The portrait is fitted again whenever the adviser's mood may
 * change or the height allowed for it does.
 */
#include "uikit/boxes/SpeechBox.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/WindowArea.h"
#include "uikit/panels/Ground.h"
#include "uikit/widgets/GuideSigns.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Reading.h"
#include "uikit/widgets/TalkText.h"

namespace {

// In pixels of the widest device.
constexpr float kCorner = 40;
constexpr float kEdge = 8;
/// Of its frame, on which whoever speaks from within it stands.
constexpr float kFrame = 9;

constexpr float kNameAbove = 4;
constexpr float kNod = 14;
/// From the box's lower right corner.
constexpr float kSignPlace = 38;
constexpr float kTextEnds = 74;

/// Of the portrait's width; tools reach beyond it.
constexpr float kBroadest = 1.18f;
/// Nobody waits for more than a moment.
constexpr int kLine = 100;
constexpr int kSpoken = 2;
constexpr float kSmaller = 28;
constexpr float kSmallest = 24;

// Also the mark of the adviser: say chooses a mood only for a speaker who was created with this
// picture.
constexpr auto kCalm = "AdrMain/merissexiao.pvr.ccz";
constexpr auto kGlad = "AdrMain/merisse/glad.pvr.ccz";
constexpr auto kWorried = "AdrMain/merisse/worried.pvr.ccz";
constexpr auto kStern = "AdrMain/merisse/stern.pvr.ccz";
constexpr auto kSurprised = "AdrMain/merisse/surprised.pvr.ccz";
constexpr auto kProud = "AdrMain/merisse/proud.pvr.ccz";

/// What she doesn't say calmly.
constexpr std::pair<Text, const char*> kMoods[] = {
    {Text::GuideWelcome, kGlad},
    {Text::GuideBanner, kGlad},
    {Text::WelcomeToTraining, kGlad},
    {Text::NeverWithoutGuards, kGlad},
    {Text::LetUsRob, kGlad},
    {Text::ScoutBeforeYouRob, kGlad},
    {Text::HoldersMustDefend, kGlad},
    {Text::KeepWaterBuckets, kGlad},
    {Text::MoveToBetterPlace, kGlad},
    {Text::ReadyForRealWar, kGlad},
    {Text::DrumSoldiersReady, kGlad},
    {Text::VarnHasFled, kGlad},
    {Text::FirstStar, kProud},
    {Text::GuideVarnsCamp, kStern},
    {Text::RidersWereSeen, kSurprised},
    {Text::CaptainLooksForLord, kSurprised},
    {Text::GuideFindCaptain, kStern},
    {Text::AllyAsksForHelp, kWorried},
    {Text::YourCityIsAttacked, kWorried},
    {Text::SendWholeScoutTroop, kWorried},
    {Text::FoeMarchesToAldenfort, kWorried},
    {Text::PutOutAldenfort, kWorried},
    {Text::BringTroopToSafety, kWorried},
    {Text::RedIsEnemy, kStern},
    {Text::FirstSendScout, kStern},
    {Text::SendTheRaiders, kStern},
    {Text::AttackStonewatchFirst, kStern},
    {Text::NowOccupyLakeview, kStern},
    {Text::FreeAldenfort, kStern},
    {Text::AddMoreFirePots, kStern},
    {Text::FreeYourCity, kStern},
    // Strong walls, the enemy on one's own land, war and fires, whose banner it was, one's friends, traps, stars,
    // gates, the end.
    {Text::FirstExplanation + 4, kGlad},
    {Text::FirstExplanation + 5, kStern},
    {Text::FirstExplanation + 7, kStern},
    {Text::FirstExplanation + 8, kStern},
    {Text::FirstExplanation + 9, kWorried},
    {Text::FirstExplanation + 13, kStern},
    {Text::FirstExplanation + 16, kWorried},
    {Text::FirstExplanation + 17, kGlad},
    {Text::FirstExplanation + 18, kStern},
    {Text::FirstExplanation + 20, kGlad},
};

// The text begins at textBegins times the portrait's width, here 0.98 * 312, so about 306 pixels
// from the window's side.
constexpr SpeechBox::Look kTall{.portrait = {312, 390},
                                .boxHeight = 180,
                                .textBegins = 0.98f,
                                .padding = 26,
                                .size = 28,
                                .nameSize = 24,
                                .bearsName = true};
/// Two lines beside a half figure: nearly all that lies behind stays in sight.
constexpr SpeechBox::Look kLow{.portrait = {176, 132},
                               .boxHeight = 132,
                               .textBegins = 1.1f,
                               .padding = 16,
                               .size = 33,
                               .nameSize = 24,
                               .shown = 0.84f,
                               .rise = 54};

// Only the finished text arrives here, not its id, so it is compared with the translations.
// Comparing the ends lets something stand before the sentence. The first match in the table wins,
// and what matches nothing is said calmly.
const char* portraitFor(std::string_view text) {
    const auto* mood =
        std::ranges::find_if(kMoods, [=](const auto& one) { return text.ends_with(TranslateUI(one.first)); });
    return mood != std::end(kMoods) ? mood->second : kCalm;
}

}  // namespace

Ref<SpeechBox> SpeechBox::create() {
    return make<SpeechBox>(Speaker{.name = TranslateUI(Text::AdviserName), .picture = kCalm}, kLow);
}

Ref<SpeechBox> SpeechBox::create(const Speaker& speaker) {
    return make<SpeechBox>(speaker, kTall);
}

bool SpeechBox::init(const Speaker& speaker, const Look& look) {
    m_oSpeaker = speaker;
    m_oLook = look;
    followReading(this);
    m_pPortrait = add(createGround(speaker.picture));
    const float width = BMLayout::size().width;
    const float place = BMLayout::toUnits(look.portrait.width);
    const float edge = BMLayout::toUnits(kEdge);
    // Must come before showPortrait, which reads this size to place and scale the picture.
    setContentSize({width, BMLayout::toUnits(look.portrait.height)});
    m_pBox = add(Node::create(), {.at = {edge, 0}, .z = -1});
    m_pBox->setContentSize({width - 2 * edge, BMLayout::toUnits(look.boxHeight)});
    m_pBox->add(NineSlice::create("AdrMain/duihuakuang.pvr.ccz", m_pBox->getContentSize(),
                                  Insets::all(BMLayout::toUnits(kCorner))),
                {.at = m_pBox->at(0.5f, 0.5f)});
    showPortrait(speaker.picture);
    m_pPortrait->setFlipX(speaker.isOnRight);
    // Measured within the box, which begins one edge further in than the portrait's place. In the
    // low look that is 1.1 * 176 - 8, about 186 pixels. It holds for both sides, as the box keeps
    // the same edge left and right.
    m_fHidden = look.textBegins * place - edge;
    const Ref<NamePlate> name = NamePlate::create(speaker.name, {.size = look.nameSize});
    // The middle of a name that begins where the covered part ends; for a speaker on the right it
    // is counted from the box's other end.
    const float nameX = m_fHidden + name->getWidth() / 2;
    // What he carries may reach before the box, but not before his name. A large portrait bears it itself.
    add(name,
        {.at = look.bearsName ? Point{m_pPortrait->getPosition().x, name->getHeight() / 2 + 2 * edge}
                              : m_pBox->getPosition() + Point{speaker.isOnRight ? m_pBox->getWidth() - nameX : nameX,
                                                              m_pBox->getHeight() + BMLayout::toUnits(kNameAbove)}});
    // With the speaker on the right, the covered part lies at the far end of the box and the text
    // can begin at the padding.
    m_fTextLeft = speaker.isOnRight ? BMLayout::toUnits(look.padding) : m_fHidden;
    // The sign has to move out from behind a portrait on the right.
    const float signX = m_pBox->getWidth() - BMLayout::toUnits(kSignPlace) - (speaker.isOnRight ? m_fHidden : 0);
    m_pSign = m_pBox->add(createContinueSign(), {.at = {signX, BMLayout::toUnits(kSignPlace)}, .scale = 0.5f});
    return true;
}

void SpeechBox::showPortrait(const std::string& picture) {
    const float place = BMLayout::toUnits(m_oLook.portrait.width);
    // Remembered so that stayBelow can fit the same picture again without losing the mood.
    m_oStrPortrait = picture;
    m_pPortrait->setPicture(picture);
    const Size whole = m_pPortrait->getContentSize();
    m_pPortrait->setTextureRect({0, 0, whole.width, m_oLook.shown * whole.height});
    m_pPortrait->setAnchor({0.5f, 0});
    m_pPortrait->setPosition({m_oSpeaker.isOnRight ? getWidth() - place / 2 : place / 2, BMLayout::toUnits(kFrame)});
    // The figure may rise above the node by the look's rise, but not beyond the height set by
    // stayBelow.
    const float height = std::min(getHeight() + BMLayout::toUnits(m_oLook.rise), m_fHighest);
    // The smaller scale wins, so neither limit is passed. In the low look a picture of 400 by 500
    // is cut to 420 high; 186 / 420 is 0.44 and 208 / 400 is 0.52, so its height decides. The
    // height must be read after the cut above.
    m_pPortrait->setScale(std::min(height / m_pPortrait->getHeight(), kBroadest * place / whole.width));
}

void SpeechBox::stayBelow(float height) {
    // Fitting the portrait again is skipped while the height stays the same, so this may be called
    // repeatedly.
    if (m_fHighest == height) return;
    m_fHighest = height;
    showPortrait(m_oStrPortrait);
}

void SpeechBox::nod() {
    // One nod at a time: the delay below stands for the nod that is under way.
    if (hasActions()) return;
    const Point up{0, BMLayout::toUnits(kNod)};
    // Its place is told anew all the time.
    for (const Ref<Node>& part : getChildren())
        part->run(sequence(sineOut(moveBy(0.12f, up)), sineInOut(moveBy(0.16f, up * -1))));
    // Moves nothing. It keeps this node busy a little longer than the 0.28 seconds that its parts
    // take, so that nods don't pile up.
    run(delay(0.3f));
}

// The place is in window coordinates. The portrait and the box count as whole rectangles, the name
// plate not at all.
bool SpeechBox::hides(const Rect& place) const {
    return std::ranges::any_of(std::array<const Node*, 2>{m_pPortrait, m_pBox},
                               [&place](const Node* part) { return overlap(getAreaInWindow(*part), place); });
}

void SpeechBox::say(std::string_view text, bool isWaiting) {
    // The old text goes first, so an empty one just clears the box and leaves portrait and sign as
    // they were.
    if (m_pText != nullptr) std::exchange(m_pText, nullptr)->removeFromParent();
    if (text.empty()) return;
    if (m_oSpeaker.picture == kCalm) showPortrait(portraitFor(text));
    if (m_pSign != nullptr) m_pSign->setVisible(isWaiting);
    const float padding = BMLayout::toUnits(m_oLook.padding);
    // The width leaves out what the portrait covers and the end where the sign stands. The low
    // look has 132 - 2 * 16, so 100 pixels, for the height.
    const Size area{m_pBox->getWidth() - m_fHidden - BMLayout::toUnits(kTextEnds), m_pBox->getHeight() - 2 * padding};
    const bool isSlow = m_oSpeaker.secondsPerCharacter > 0;
    // All of it is said at once, in smaller letters if need be.
    for (const float size : {m_oLook.size, kSmaller, kSmallest}) {
        // The attempt in the size before was too long and makes room for the next one.
        if (m_pText != nullptr) m_pText->removeFromParent();
        m_pText = m_pBox->add(TalkText::create({.text = std::string(text),
                                                .area = area,
                                                .size = size,
                                                .color = kOnPanel.value,
                                                .secondsPerCharacter = m_oSpeaker.secondsPerCharacter,
                                                .charactersAtOnce = isSlow ? kSpoken : kLine,
                                                .pageByPage = true}),
                              {.at = {m_fTextLeft, padding}});
        m_pText->startPrint();
        // Trying a size means finishing its page at once, which would spoil slow speech. It keeps
        // the look's own size and turns pages instead.
        if (isSlow) break;
        // Only a finished page tells whether more is to come: if the text still waits then, it
        // didn't fit.
        m_pText->finishPage();
        // What has to be tapped away anyway may take several pages instead.
        if (!m_pText->isWaiting() || (isWaiting && size == kSmaller)) break;
    }
    // The text hangs from the top of its area, so half of what is left over moves it down to the
    // middle. In the low look a text 66 high in an area of 100 goes from 16 to -1, which leaves 33
    // above and below it in the box of 132.
    m_pText->setPositionY(padding - (area.height - m_pText->getTextHeight()) / 2);
}
