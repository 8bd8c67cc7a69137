#include "guide/NoviceMissionDialogLayer.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "base/BMLog.h"
#include "base/SceneTable.h"
#include "engine/visuals/NineSlice.h"
#include "model/DataModel.h"
#include "model/activities/DailyOffer.h"
#include "model/role/Role.h"
#include "uikit/BMLayout.h"
#include "uikit/NodeVisibility.h"
#include "uikit/Things.h"
#include "uikit/boxes/SpeechBox.h"
#include "uikit/boxes/Turns.h"

namespace {

/// As high as the bars at the city's foot with the line of the chat, and as the cards at the foot of a page.
constexpr float kBeforeBar = 168;
constexpr float kBeforePage = 200;
constexpr float kTips = 5;
/// Below the cards of those who sit in the tavern.
constexpr float kTavernFoot = 190;

// Of the window.

constexpr float kAboveBanner = 0.27f;
/// On the map of the world, which has no banner.
constexpr float kAboveBars = 0.168f;
constexpr float kAbovePagesFoot = 0.21f;
constexpr float kBelowPortrait = 0.79f;
/// The strip on top of a page whose cards have to be read as a whole.
constexpr float kAboveCards = 0.752f;
constexpr float kCardsStrip = 0.163f;

}  // namespace

bool NoviceMissionDialogLayer::init() {
    if (!Layer::init()) return false;
    m_pBox = add(SpeechBox::create());
    setVisible(false);
    m_pGround = add(NineSlice::create("page/cloth.png", {getWidth(), m_pBox->getHeight()}),
                    {.at = at(0, 0), .z = -1, .anchor = {0, 0}});
    m_pBoard = add(NineSlice::create("SpecialUI/tile.png", m_pGround->getContentSize()), {.z = -1, .anchor = {0, 0}});
    nameThing(*m_pBox, Thing::Speech);
    holdMoments(this);
    return true;
}

bool NoviceMissionDialogLayer::speakAt(float height, const std::vector<Rect>& places) {
    m_pBox->setPositionY(height);
    m_pBox->stayBelow(std::numeric_limits<float>::max());
    // At the foot she stands before a board of her own, not before half a line or half a card.
    float ground = BMLayout::toUnits(isThingThere(Thing::Back) ? kBeforePage : kBeforeBar);
    const auto isBehind = [ground](const Rect& place) {
        return place.height > 0 && place.y + place.height / 2 < ground;
    };
    if (std::ranges::any_of(places, isBehind)) ground = m_pBox->getHeight();
    m_pGround->setVisible(height == 0);
    m_pGround->setPositionY(0);
    m_pBoard->setVisible(false);
    m_pGround->setContentSize({getWidth(), ground});
    return std::ranges::none_of(places, [this](const Rect& place) { return m_pBox->hides(place); });
}

void NoviceMissionDialogLayer::takeStrip(float bottom, float height) {
    const float lift = std::max(0.0f, (height - m_pBox->getHeight()) / 2);
    m_pBox->setPositionY(bottom + lift);
    m_pBox->stayBelow(height - lift);
    m_pGround->setVisible(true);
    // Tips of lances stand out above what lies behind.
    const float more = BMLayout::toUnits(kTips);
    m_pGround->setPositionY(bottom);
    m_pGround->setContentSize({getWidth(), height + more});
    m_pBoard->setVisible(true);
    m_pBoard->setPositionY(bottom);
    m_pBoard->setContentSize({getWidth(), height + more});
}

bool NoviceMissionDialogLayer::speakAmongCards(Thing shown) {
    const bool isInTavern = shown == Thing::Recruit;
    if (findWayOut() == nullptr || (!isInTavern && shown != Thing::FirstSoldiers && shown != Thing::FirstArchers))
        return false;
    const float foot = BMLayout::toUnits(kTavernFoot);
    const Node* guest = isInTavern ? findOnStage(Thing::Recruit) : nullptr;
    if (guest != nullptr && guest->toWorld({0, 0}).y >= foot)
        takeStrip(0, foot);
    else
        takeStrip(kAboveCards * getHeight(), kCardsStrip * getHeight());
    return true;
}

void NoviceMissionDialogLayer::findPlace(Thing shown, const std::vector<Rect>& places, bool leavesFoot) {
    if (speakAmongCards(shown)) return;
    const bool isOnWorldMap = getTagOfRootLayer() == iTAG_LAYER_WORLD_MAP;
    const float higher = findWayOut() != nullptr ? kAbovePagesFoot : isOnWorldMap ? kAboveBars : kAboveBanner;
    std::vector<float> heights{0, higher * getHeight(), kAboveBanner * getHeight(),
                               kBelowPortrait * getHeight() - m_pBox->getHeight()};
    if (leavesFoot) std::ranges::rotate(heights, heights.begin() + 1);
    for (const float height : heights) {
        if (speakAt(height, places)) return;
    }
}

void NoviceMissionDialogLayer::setString(std::string_view text, bool isExplanation) {
    m_pBox->say(text, isExplanation);
    if (text.empty()) return;
    LOG_DEBUG("the str : %s", text);
    // The daily recharge would open over her.
    DailyOffer::sm_bNeedOpenMeiRiCZ = false;
    setVisible(true);
}

void NoviceMissionDialogLayer::advise(Text line, const std::string& reason, bool waitsForTap) {
    if (std::exchange(m_eAdvice, line) == line) return;
    // He hears for the first time what he is called.
    const std::string address = line == Text::GuideWelcome ? getMyRole()->getName() + "! " : "";
    const std::string words = !reason.empty() ? reason : line != Text::None ? TranslateUI(line) : "";
    setString(address + words, waitsForTap);
    setVisible(line != Text::None);
}

bool NoviceMissionDialogLayer::covers(Point world) const {
    return m_pBox->isVisibleWithAncestors() && m_pBox->containsWorldPoint(world);
}

void NoviceMissionDialogLayer::nod() {
    m_pBox->nod();
}

TalkText* NoviceMissionDialogLayer::getTalkText() const {
    return m_pBox->getText();
}
