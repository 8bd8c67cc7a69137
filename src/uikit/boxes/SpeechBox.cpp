#include "uikit/boxes/SpeechBox.h"

#include <algorithm>
#include <array>
#include <utility>

#include "base/GameConfigs.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/Reading.h"
#include "uikit/widgets/GuideSigns.h"
#include "uikit/widgets/TalkText.h"

namespace {

// In pixels of the widest device.
constexpr float kPortraitWidth = 250;
constexpr float kPortraitHeight = 300;
/// Of that width; tools reach beyond it.
constexpr float kBroadest = 1.18f;
constexpr float kBoxHeight = 168;
constexpr float kCorner = 40;
constexpr float kEdge = 8;
constexpr float kPadding = 26;
constexpr float kNameAbove = 4;
/// Of the portrait: how far the box reaches behind it.
constexpr float kBehind = 0.5f;
constexpr float kTextBegins = 0.98f;

constexpr auto kCalm = "AdrMain/merissexiao.pvr.ccz";
constexpr auto kGlad = "AdrMain/merisse/glad.pvr.ccz";
constexpr auto kWorried = "AdrMain/merisse/worried.pvr.ccz";
constexpr auto kStern = "AdrMain/merisse/stern.pvr.ccz";

/// What she doesn't say calmly.
constexpr std::pair<Text, const char*> kMoods[] = {
    {Text::GuideWelcome, kGlad},
    {Text::GuideClaimReward, kGlad},
    {Text::WelcomeToTraining, kGlad},
    {Text::NeverWithoutGuards, kGlad},
    {Text::LetUsRob, kGlad},
    {Text::ScoutBeforeYouRob, kGlad},
    {Text::HoldersMustDefend, kGlad},
    {Text::KeepWaterBuckets, kGlad},
    {Text::MoveToBetterPlace, kGlad},
    {Text::ReadyForRealWar, kGlad},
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
    // The enemy on one's own land, war and fires, the first victory, one's friends, traps, stars, gates, the end.
    {Text::FirstExplanation + 5, kStern},
    {Text::FirstExplanation + 7, kStern},
    {Text::FirstExplanation + 8, kGlad},
    {Text::FirstExplanation + 9, kWorried},
    {Text::FirstExplanation + 13, kStern},
    {Text::FirstExplanation + 16, kWorried},
    {Text::FirstExplanation + 17, kGlad},
    {Text::FirstExplanation + 18, kStern},
    {Text::FirstExplanation + 20, kGlad},
};

const char* portraitFor(std::string_view text) {
    const auto* mood = std::ranges::find_if(kMoods, [=](const auto& one) { return TranslateUI(one.first) == text; });
    return mood != std::end(kMoods) ? mood->second : kCalm;
}

}  // namespace

Ref<SpeechBox> SpeechBox::create() {
    return create({.name = TranslateUI(Text::AdviserName), .picture = kCalm});
}

bool SpeechBox::init(const Speaker& speaker) {
    m_oSpeaker = speaker;
    followReading(this);
    const Ref<Sprite> portrait = Sprite::create(speaker.picture);
    const Ref<NineSlice> ground = NineSlice::create("AdrMain/duihuakuang.pvr.ccz");
    if (portrait == nullptr || ground == nullptr) return false;
    const float width = BMLayout::size().width;
    const float place = BMLayout::toUnits(kPortraitWidth);
    const float behind = kBehind * place;
    const float edge = BMLayout::toUnits(kEdge);
    setContentSize({width, BMLayout::toUnits(kPortraitHeight)});
    m_pBox = add(Node::create(), {.at = {speaker.isOnRight ? edge : behind, 0}});
    m_pBox->setContentSize({width - behind - edge, BMLayout::toUnits(kBoxHeight)});
    ground->setContentSize(m_pBox->getContentSize());
    ground->setInsets(Insets::all(BMLayout::toUnits(kCorner)));
    m_pBox->add(ground, {.at = m_pBox->at(0.5f, 0.5f)});
    m_pPortrait = add(
        portrait, {.at = {speaker.isOnRight ? width - place / 2 : place / 2, 0},
                   .anchor = {0.5f, 0},
                   .scale = std::min(getHeight() / portrait->getHeight(), kBroadest * place / portrait->getWidth())});
    m_pPortrait->setFlipX(speaker.isOnRight);
    const float hidden = kTextBegins * place - behind;
    const Ref<NamePlate> name = NamePlate::create(speaker.name, {.size = 24});
    const float nameX = hidden + name->getWidth() / 2;
    m_pBox->add(name, {.at = {speaker.isOnRight ? m_pBox->getWidth() - nameX : nameX,
                              m_pBox->getHeight() + BMLayout::toUnits(kNameAbove)}});
    m_fTextLeft = speaker.isOnRight ? BMLayout::toUnits(kPadding) : hidden;
    const float signX = m_pBox->getWidth() - BMLayout::toUnits(kPadding) - (speaker.isOnRight ? hidden : 0);
    m_pSign = m_pBox->add(createContinueSign(), {.at = {signX, m_pBox->at(0, 0.14f).y}, .scale = 0.4f});
    return true;
}

bool SpeechBox::hides(const Rect& place) const {
    return std::ranges::any_of(std::array<const Node*, 2>{m_pPortrait, m_pBox}, [&place](const Node* part) {
        const Rect shared =
            part->getWorldTransform().apply(Rect{0, 0, part->getWidth(), part->getHeight()}).intersection(place);
        return shared.width > 0 && shared.height > 0;
    });
}

void SpeechBox::say(std::string_view text, bool isWaiting) {
    if (m_pText != nullptr) std::exchange(m_pText, nullptr)->removeFromParent();
    if (text.empty() || m_pBox == nullptr) return;
    if (m_oSpeaker.picture == kCalm) m_pPortrait->setPicture(portraitFor(text));
    if (m_pSign != nullptr) m_pSign->setVisible(isWaiting);
    const float padding = BMLayout::toUnits(kPadding);
    const float hidden = (kTextBegins - kBehind) * BMLayout::toUnits(kPortraitWidth);
    const Size area{m_pBox->getWidth() - hidden - padding, m_pBox->getHeight() - 2 * padding};
    const bool isSlow = m_oSpeaker.secondsPerCharacter > 0;
    m_pText = m_pBox->add(TalkText::create({.text = std::string(text),
                                            .area = area,
                                            .size = 28,
                                            .color = kOnPanel.value,
                                            .secondsPerCharacter = m_oSpeaker.secondsPerCharacter,
                                            .charactersAtOnce = isSlow                                    ? 1
                                                                : GameConfigs::shareConfigs().isEnglish() ? 3
                                                                                                          : 6,
                                            .pageByPage = true}),
                          {.at = {m_fTextLeft, padding}});
    m_pText->setPositionY(padding - (area.height - m_pText->getTextHeight()) / 2);
    m_pText->startPrint();
}
