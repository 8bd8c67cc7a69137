#include "guide/NoviceMissionDialogLayer.h"

#include <algorithm>
#include <limits>

#include "base/BMLog.h"
#include "engine/visuals/NineSlice.h"
#include "model/activities/DailyOffer.h"
#include "uikit/BMLayout.h"
#include "uikit/Things.h"
#include "uikit/boxes/SpeechBox.h"
#include "uikit/boxes/Turns.h"

namespace {

/// As high as the bars at the city's foot with the line of the chat, and as the cards at the foot of a page.
constexpr float kBeforeBar = 168;
constexpr float kBeforePage = 200;
constexpr float kTips = 5;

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

float NoviceMissionDialogLayer::getHeightOfBox() const {
    return m_pBox->getHeight();
}

void NoviceMissionDialogLayer::setString(std::string_view text, bool isExplanation) {
    m_pBox->say(text, isExplanation);
    if (text.empty()) return;
    LOG_DEBUG("the str : %s", text);
    // The daily recharge would open over her.
    DailyOffer::sm_bNeedOpenMeiRiCZ = false;
    setVisible(true);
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
