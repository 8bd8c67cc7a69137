#include "uikit/boxes/SpeechBox.h"

#include <algorithm>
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
};

const char* portraitFor(std::string_view text) {
    const auto* mood = std::ranges::find_if(kMoods, [=](const auto& one) { return TranslateUI(one.first) == text; });
    return mood != std::end(kMoods) ? mood->second : kCalm;
}

}  // namespace

bool SpeechBox::init() {
    followReading(this);
    const Ref<Sprite> portrait = Sprite::create(kCalm);
    const Ref<NineSlice> ground = NineSlice::create("AdrMain/duihuakuang.pvr.ccz");
    if (portrait == nullptr || ground == nullptr) return false;
    const float width = BMLayout::size().width;
    const float behind = kBehind * portrait->getWidth();
    setContentSize({width, portrait->getHeight()});
    m_pBox = add(Node::create(), {.at = {behind, 0}});
    m_pBox->setContentSize({width - behind - BMLayout::toUnits(kEdge), BMLayout::toUnits(kBoxHeight)});
    ground->setContentSize(m_pBox->getContentSize());
    ground->setInsets(Insets::all(BMLayout::toUnits(kCorner)));
    m_pBox->add(ground, {.at = m_pBox->at(0.5f, 0.5f)});
    m_pPortrait = add(portrait, {.at = {0, 0}, .anchor = {0, 0}});
    const Ref<NamePlate> name = NamePlate::create(TranslateUI(Text::AdviserName), {.size = 24});
    m_pBox->add(name, {.at = {kTextBegins * portrait->getWidth() - behind + name->getWidth() / 2,
                              m_pBox->getHeight() + BMLayout::toUnits(kNameAbove)}});
    m_pSign = m_pBox->add(createContinueSign(), {.at = m_pBox->at(0.95f, 0.14f), .scale = 0.4f});
    return true;
}

void SpeechBox::say(std::string_view text, bool isWaiting) {
    if (m_pText != nullptr) std::exchange(m_pText, nullptr)->removeFromParent();
    if (text.empty() || m_pBox == nullptr) return;
    m_pPortrait->setPicture(portraitFor(text));
    if (m_pSign != nullptr) m_pSign->setVisible(isWaiting);
    const float left = (kTextBegins - kBehind) / kBehind * m_pBox->getPosition().x;
    const float padding = BMLayout::toUnits(kPadding);
    const Size area{m_pBox->getWidth() - left - padding, m_pBox->getHeight() - 2 * padding};
    m_pText = m_pBox->add(TalkText::create({.text = std::string(text),
                                            .area = area,
                                            .size = 28,
                                            .color = kOnPanel.value,
                                            .charactersAtOnce = GameConfigs::shareConfigs().isEnglish() ? 3 : 6,
                                            .pageByPage = true}),
                          {.at = {left, padding}});
    m_pText->setPositionY(padding - (area.height - m_pText->getTextHeight()) / 2);
    m_pText->startPrint();
}
