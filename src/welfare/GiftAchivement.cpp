#include "welfare/GiftAchivement.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/views/ScrollView.h"
#include "localdb/Texts.h"
#include "model/Front.h"
#include "model/activities/Achievements.h"
#include "net/Notices.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/panels/Frames.h"
#include "uikit/widgets/MoreBelow.h"
#include "welfare/GiftAchivementItem.h"
#include "welfare/GiftBand.h"

namespace {

// Of the panel.

constexpr float kLinesTop = 0.482f;
/// Half of the last one tells that there are more.
constexpr float kLinesInSight = 3.5f;
/// Of the panel's width: it stays free.
constexpr float kFrame = 0.022f;
/// Of a line's room.
constexpr float kCard = 0.96f;
/// On both sides of the stars that were reached in all.
constexpr float kStar = 1.5f;
/// Of the panel's width, from its middle.
constexpr float kStarAside = 0.19f;

}  // namespace

bool GiftAchivement::init() {
    if (!Layer::init()) return false;
    Node* panel = uiAddSceneWindow(this, TranslateUI(Text::GiftsForAchievements), "vista/gifts_trophies.png");
    m_pReached = addGiftBand(panel, "0", TranslateUI(Text::AboutAchievements)).title;
    const Point place = m_pReached->getPosition();
    for (const float side : {-1.0f, 1.0f}) {
        m_pReached->getParent()->add(
            Sprite::create("uiEffects/giftEx/jinxingl.png"),
            {.at = place + Point{side * kStarAside * panel->getWidth(), 0}, .anchor = {0.5f, 0.5f}, .scale = kStar});
    }
    // The list runs on to the end of the screen.
    const float below = (getHeight() - panel->getHeight()) / 2;
    const Size view{(1 - 2 * kFrame) * panel->getWidth(), kLinesTop * panel->getHeight() + below};
    m_pList = panel->add(ScrollView::create({.size = view}), {.at = panel->at(kFrame, 0) - Point{0, below}});
    MoreBelow::addTo(*m_pList);
    observe(this, "event_refresh_gifts", &GiftAchivement::reqFruition);
    return true;
}

void GiftAchivement::onEnter() {
    Layer::onEnter();
    reqFruition();
}

void GiftAchivement::reqFruition() {
    const bool isEmpty = m_pList->getContainer()->getChildren().empty();
    Achievements::sharedInstance()->reqFruition(isEmpty, {this, &GiftAchivement::respAchievement});
}

void GiftAchivement::respAchievement(int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    const bool isFirst = m_pList->getContainer()->getChildren().empty();
    showLines();
    if (isFirst) choiceFirstView();
}

void GiftAchivement::showLines() {
    Node* lines = m_pList->getContainer();
    const float before = m_pList->getOffset().y;
    const bool isFirst = lines->getChildren().empty();
    lines->removeAll();
    int reached = 0;
    for (int type = 1; type <= kAchievementTypes; ++type) {
        const Ref<BaseFruition> row = Achievements::sharedInstance()->getFruitionByType(type);
        const auto line = row != nullptr ? GiftAchivementItem::create(row, {this, &GiftAchivement::claim}) : nullptr;
        if (line == nullptr) continue;
        reached += getReachedLevels(*row);
        const float height = m_pList->getHeight() / kLinesInSight;
        line->setScale(std::min(kCard * height / line->getHeight(), 1.0f));
        lines->setContentSize({m_pList->getWidth(), kAchievementTypes * height});
        lines->add(line,
                   {.at = {lines->getWidth() / 2, lines->getHeight() - (static_cast<float>(type) - 0.5f) * height},
                    .tag = type});
    }
    m_pReached->setText(formatStr("%d / %d", reached, kAchievementTypes * kAchievementLevels));
    m_pList->setOffset(isFirst ? m_pList->getTopOffset() : Point{0, before});
}

void GiftAchivement::choiceFirstView() {
    const Node* lines = m_pList->getContainer();
    for (int type = 1; type <= kAchievementTypes; ++type) {
        const Ref<BaseFruition> row = Achievements::sharedInstance()->getFruitionByType(type);
        const Node* line = lines->getChildByTag(type);
        if (row == nullptr || line == nullptr || row->getStatus() != static_cast<int>(GiftStatus::CanGet)) continue;
        // The first ones are in sight anyway.
        if (static_cast<float>(type) <= kLinesInSight) return;
        const float middle = m_pList->getHeight() / 2 - line->getPosition().y;
        return m_pList->setOffset({0, std::clamp(middle, m_pList->getTopOffset().y, 0.0f)});
    }
}

void GiftAchivement::claim(int id) {
    Achievements::sharedInstance()->claim(id, {this, &GiftAchivement::respGetFruitionAward});
}

void GiftAchivement::respGetFruitionAward(int status, int diamonds) {
    if (status != iSUCCESS) return alertRespInfo(status);
    showFlight({{RsType::Diamond, diamonds}}, {.present = kParcel});
    showLines();
}
