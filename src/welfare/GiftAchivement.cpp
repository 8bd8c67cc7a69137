#include "welfare/GiftAchivement.h"

#include <algorithm>
#include <functional>
#include <utility>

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
/// Of the panel's width.
constexpr float kWidest = 0.956f;
/// Of a line's room.
constexpr float kCard = 0.96f;
/// Where a button for all of them stands below the lines, and where those end then.
constexpr float kTakeAllRow = 0.06f;
constexpr float kLinesFoot = 0.12f;
/// On both sides of the stars that were reached in all.
constexpr float kStar = 1.5f;
/// Of the panel's width, from its middle.
constexpr float kStarAside = 0.19f;

bool isReady(const Ref<Fruition>& one) {
    return one->getStatus() == GiftStatus::CanGet;
}

/// How much of its next level is done; nothing is left to do for the last one.
float getShare(int type) {
    const Ref<BaseFruition> row = Achievements::sharedInstance()->getFruitionByType(type);
    if (row == nullptr || row->getStatus() == static_cast<int>(GiftStatus::Got)) return -1;
    if (row->getStatus() == static_cast<int>(GiftStatus::CanGet)) return 1;
    return static_cast<float>(row->getComplete()) / static_cast<float>(std::max(row->getNeedNum(), 1));
}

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
    m_fBottom = (panel->getHeight() - getHeight()) / 2;
    m_fTop = kLinesTop * panel->getHeight();
    const Ref<Sprite> card = Sprite::create("uiEffects/giftEx/daditu.png");
    if (card == nullptr) return false;
    m_fLine = (m_fTop - m_fBottom) / kLinesInSight;
    m_fScale = std::min({kCard * m_fLine / card->getHeight(), kWidest * panel->getWidth() / card->getWidth(), 1.0f});
    m_fLine = std::min(m_fLine, m_fScale * card->getHeight() / kCard);
    const Size view{m_fScale * card->getWidth(), m_fTop - m_fBottom};
    m_pList = panel->add(ScrollView::create({.size = view}), {.at = {(panel->getWidth() - view.width) / 2, m_fBottom}});
    MoreBelow::addTo(*m_pList);
    m_pTakeAll = uiAddButton(panel, TranslateUI(Text::TakeAll), 0.5f, kTakeAllRow, {this, [this] { claimAll(0); }},
                             ButtonSize::LLL, ButtonRank::Main);
    m_pTakeAll->setVisible(false);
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
    if (m_vecTypes.empty()) sortLines();
    showLines();
}

void GiftAchivement::sortLines() {
    for (int type = 1; type <= kAchievementTypes; ++type) m_vecTypes.push_back(type);
    std::ranges::stable_sort(m_vecTypes, std::greater(), getShare);
}

void GiftAchivement::showLines() {
    Node* lines = m_pList->getContainer();
    const bool isFirst = lines->getChildren().empty();
    // The rows stay where they are when the list ends higher or lower.
    const float before = m_pList->getOffset().y + m_pList->getPosition().y;
    const auto ready = std::ranges::count_if(Achievements::sharedInstance()->getFruition(), isReady);
    m_pTakeAll->setVisible(ready > 1);
    // The way to the next gifts comes to the same place.
    m_bHasFoot = m_bHasFoot || ready > 0;
    const float bottom = m_bHasFoot ? kLinesFoot * m_pTakeAll->getParent()->getHeight() : m_fBottom;
    m_pList->setPositionY(bottom);
    m_pList->setContentSize({m_pList->getWidth(), m_fTop - bottom});
    lines->removeAll();
    lines->setContentSize({m_pList->getWidth(), kAchievementTypes * m_fLine});
    int reached = 0;
    float top = lines->getHeight();
    for (const int type : m_vecTypes) {
        const Ref<BaseFruition> row = Achievements::sharedInstance()->getFruitionByType(type);
        const auto line = row != nullptr ? GiftAchivementItem::create(row, {this, &GiftAchivement::claim}) : nullptr;
        if (line == nullptr) continue;
        reached += getReachedLevels(*row);
        lines->add(line, {.at = {lines->getWidth() / 2, top - m_fLine / 2}, .scale = m_fScale});
        top -= m_fLine;
    }
    m_pReached->setText(formatStr("%d / %d", reached, kAchievementTypes * kAchievementLevels));
    m_pList->setOffset(isFirst ? m_pList->getTopOffset() : Point{0, std::min(before - bottom, 0.0f)});
}

void GiftAchivement::claim(int id) {
    const auto answered = [this](int status, int diamonds) {
        m_iTaken += diamonds;
        showTaken(status);
    };
    Achievements::sharedInstance()->claim(id, {this, answered});
}

void GiftAchivement::claimAll(int lastId) {
    // Each brings its line to the next one, which may be finished, too.
    const auto& all = Achievements::sharedInstance()->getFruition();
    const auto next = std::ranges::find_if(all, isReady);
    const int id = next != all.end() ? (*next)->getId() : lastId;
    if (id == lastId) return showTaken(iSUCCESS);
    const auto answered = [this, id](int status, int diamonds) {
        m_iTaken += diamonds;
        status == iSUCCESS ? claimAll(id) : showTaken(status);
    };
    Achievements::sharedInstance()->claim(id, {this, answered});
}

void GiftAchivement::showTaken(int status) {
    alertRespInfo(status);
    if (m_iTaken > 0) showFlight({{RsType::Diamond, std::exchange(m_iTaken, 0)}}, {.present = kParcel});
    showLines();
}
