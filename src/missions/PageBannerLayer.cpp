#include "missions/PageBannerLayer.h"

#include <algorithm>
#include <climits>
#include <cmath>

#include "engine/actions/Actions.h"
#include "engine/controls/EditBox.h"
#include "engine/scene/Mirror.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "missions/MissionHintLayer.h"
#include "model/DataModel.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/WindowArea.h"
#include "uikit/moments/Announcement.h"
#include "uikit/panels/TitleRoom.h"
#include "uikit/prizes/HeldBehindTitle.h"

namespace {

constexpr float kLookSeconds = 0.2f;
constexpr float kComesSeconds = 0.2f;
/// In pixels of the widest device: what a page leaves free at its foot for the banner or the adviser, and how long
/// after she has spoken.
constexpr float kRoom = 100;
constexpr float kRoomSeconds = 0.8f;
constexpr float kFrameEdge = 14;
constexpr int kSidesTag = 998'809;
/// Of the window: its middle.
constexpr float kHeight = 0.04f;
/// Of the room in the bar, at least: a reward's button.
constexpr float kButtonShare = 0.4f;
constexpr float kTitleGap = 10;
/// Below the window, with all that stands on it.
constexpr float kAway = -0.3f;

/// In a window somebody decides something, and a letter is read or written in peace.
bool isOnPage() {
    const Node* wayOut = findWayOut();
    return wayOut != nullptr && wayOut == findOnStage(Thing::Back) && !isThingThere(Thing::Letter) &&
           EditBox::getEdited() == nullptr;
}

/// Nobody counts his money in a battle.
bool isInBattle() {
    return isThingThere(Thing::Replay) || isThingThere(Thing::Lesson) || findScreen<Node>(iTAG_COPY_MARCH) != nullptr;
}

/// So far to this side of the window, on a node that may be mirrored.
Point towards(const Node& node, float far, bool isRight) {
    return {isRight != isMirrored(node) ? far : -far, 0};
}

}  // namespace

bool PageBannerLayer::init() {
    if (!Layer::init()) return false;
    const float room = BMLayout::toUnits(kRoom);
    m_pGround = add(NineSlice::create("page/cloth.png", {getWidth(), room}), {.at = {getWidth() / 2, -room / 2}});
    m_pBanner = add(MissionHintLayer::create());
    if (m_pGround == nullptr || m_pBanner == nullptr) return false;
    m_pBanner->setVisible(false);
    m_pBanner->setShort();
    m_oPlace = m_oAway = at(0.5f, kAway);
    m_pBanner->setPosition(m_oAway);
    nameThing(*m_pBanner->getButton(), Thing::BannerOnPage);
    schedule({this, &PageBannerLayer::look}, {.every = kLookSeconds});
    schedule({this, &PageBannerLayer::leave});
    observe(this, "event_local_mission_is_change", [this] { look(0); });
    return true;
}

void PageBannerLayer::leave() {
    const float hidden = -m_pGround->getHeight() / 2;
    const bool isOnScreen = findWayOut() != nullptr && !isInBattle();
    if (isOnScreen || (!m_pBanner->isVisible() && m_pGround->getPosition().y == hidden)) return;
    // The city has a banner of its own, and a battle has none.
    putTitleBack();
    m_pBanner->stopAllActions();
    m_pGround->stopAllActions();
    m_pBanner->setPosition(m_oAway);
    m_pBanner->setVisible(false);
    m_pGround->setPosition({getWidth() / 2, hidden});
    m_bIsIn = false;
    m_bLeads = false;
    m_fNeedsRoom = 0;
}

void PageBannerLayer::look(float seconds) {
    // The adviser speaks in the same place.
    const Node* speech = findOnStage(Thing::Speech);
    const bool isSpeaking = speech != nullptr && speech->isVisibleWithAncestors();
    const bool isTaken = isSpeaking || isAnnounced();
    const bool isIn = isWanted() && !isTaken;
    if (std::exchange(m_bIsIn, isIn) != isIn) slide(isIn);
    // Another page may have come, or another mission.
    const Node* wayOut = findWayOut();
    if (isIn && !m_pBanner->hasActions() && wayOut != nullptr && !isInBox(*wayOut)) {
        choosePlace();
        m_pBanner->setPosition(m_oPlace);
    }
    // Lessons have room for her, and so has the tavern below its guests.
    const Node* guest = findOnStage(Thing::Recruit);
    const bool isLesson = speech != nullptr && !speech->isInside(findScreen<Node>(iTAG_GUIDE_LAYER));
    const bool hasRoom =
        isLesson || (isSpeaking && guest != nullptr && !overlap(getAreaInWindow(*guest), getAreaInWindow(*speech)));
    // Where she speaks at the page's head, its foot is free.
    const bool isBelow = isSpeaking && speech->toWorld(speech->at(0.5f, 0.5f)).y < getHeight() / 2;
    m_fNeedsRoom = isBelow && !hasRoom ? kRoomSeconds : m_fNeedsRoom - seconds;
    makeRoom((isIn && m_pTitle == nullptr) || (m_fNeedsRoom > 0 && !isThingThere(Thing::Close)));
}

bool PageBannerLayer::isWanted() {
    const Ref<Mission> mission = Mission::getMissionPrimary();
    const Role* role = getMyRole();
    const bool isThere = role != nullptr && role->getLevel() <= kLastGuidedLevel && isOnPage() && !isInBattle() &&
                         !isThingThere(Thing::ClaimMission) &&
                         rowsOf<MissionPrimaryCfg>().find(mission->getId()) != nullptr;
    const bool isFulfilled = mission->getStatus() == MissionStatus::Finished;
    // Those whom he has trained against the riders have to beat them first.
    const bool isPaidLater = isFulfilled && mission->getId() == kStopRiders;
    // Whoever has opened another page knows where he goes.
    Node* page = findOnStage(Thing::Back);
    const bool isNewPage = !(m_pPage == page);
    m_pPage = page;
    if (isNewPage) m_fNeedsRoom = 0;
    m_bLeads = isThere && !isPaidLater && (isFulfilled || (m_bLeads && !isNewPage));
    return m_bLeads;
}

void PageBannerLayer::putTitleBack() {
    if (m_pTitle == nullptr) return;
    m_pTitle->setScale(m_fTitleSize);
    m_pTitle->setPosition(m_oTitlePlace);
}

void PageBannerLayer::makeTitleStandAside(float room, float taken, bool isRight) {
    const float whole = m_pTitle->getWidth() * m_fTitleSize;
    const float own = std::min(whole, room - taken);
    if (own < whole) m_pTitle->setScale(own / m_pTitle->getWidth());
    // As near to the middle as it can, with what pays behind it.
    const float aside = std::min(taken + getRoomForHeld(*m_pTitle.get()) + own / 2 - room / 2, (room - own) / 2);
    m_pTitle->setPosition(m_oTitlePlace - towards(*m_pTitle->getParent(), std::ceil(std::max(0.0f, aside)), isRight));
}

void PageBannerLayer::choosePlace() {
    putTitleBack();
    const std::optional<TitleRoom> room = findTitleRoom();
    m_pTitle = room ? room->title : nullptr;
    m_oPlace = at(0.5f, kHeight);
    m_oAway = at(0.5f, kAway);
    m_pBanner->setScale(1);
    if (!room) return;
    m_fTitleSize = m_pTitle->getScaleX();
    m_oTitlePlace = m_pTitle->getPosition();
    // The plate begins and ends elsewhere than what holds it.
    const Rect plate = m_pBanner->getButton()->getBoundingBox();
    const Size bar = room->place.size();
    const float gap = BMLayout::toUnits(kTitleGap);
    const float left = bar.width - m_pTitle->getWidth() * m_fTitleSize - getRoomForHeld(*m_pTitle.get()) - gap;
    const float widest = std::max(kButtonShare * bar.width, left);
    const float scale = std::min(bar.height / plate.height, widest / plate.width);
    m_pBanner->setScale(scale);
    Point middle = room->place.origin() + Point{bar.width, bar.height} / 2;
    const Node* wayOut = findWayOut();
    const bool isRight = wayOut->toWorld(wayOut->at(0.5f, 0.5f)).x > middle.x;
    makeTitleStandAside(bar.width, scale * plate.width + gap, isRight);
    middle = middle + towards(*this, (bar.width - scale * plate.width) / 2, isRight);
    middle = toNode(middle);
    m_oPlace = middle - Point{(plate.x + plate.width / 2 - m_pBanner->getWidth() / 2) * scale, 0};
    m_oAway = m_oPlace + Point{0, 2 * room->place.height};
}

void PageBannerLayer::slide(bool isIn) {
    if (isIn) {
        choosePlace();
        m_pBanner->setPosition(m_oAway);
    } else {
        putTitleBack();
    }
    m_pBanner->setVisible(true);
    m_pBanner->stopAllActions();
    m_pBanner->run(sequence(sineOut(moveTo(kComesSeconds, isIn ? m_oPlace : m_oAway)),
                            call({this, [this, isIn] { m_pBanner->setVisible(isIn); }})));
}

void PageBannerLayer::makeRoom(bool isNeeded) {
    // All of what is in front, whatever has opened on it.
    Node* window = findOnStage(Thing::Close);
    // Boxes are small, and the layer that holds them stays when they go.
    if (window != nullptr && isInBox(*window)) return;
    Node* page = window != nullptr ? window : findOnStage(Thing::Back);
    const Node* root = stage().getRootLayer();
    while (page != nullptr && page->getParent() != root) page = page->getParent();
    const float room = isNeeded && page != nullptr && !isInBattle() ? m_pGround->getHeight() : 0;
    const Point place{getWidth() / 2, room - m_pGround->getHeight() / 2};
    if (m_pGround->getPosition() != place && !m_pGround->hasActions()) m_pGround->run(moveTo(kComesSeconds, place));
    const float size = 1 - room / getHeight();
    if (page == nullptr || page->getScale() == size || page->hasActions()) return;
    page->setAnchor({0.5f, 1});
    // Nobody on it becomes broader: it lies on the cloth like a picture in its frame.
    if (page->getChildByTag(kSidesTag) == nullptr) {
        const float edge = BMLayout::toUnits(kFrameEdge);
        Node* cloth = page->add(NineSlice::create("page/cloth.png", {1.2f * getWidth(), getHeight()}),
                                {.at = at(0.5f, 0.5f), .z = INT_MIN + 1, .tag = kSidesTag});
        cloth->add(NineSlice::create("tanchukuang02.png", {getWidth() + 2 * edge, getHeight() + 2 * edge}),
                   {.at = cloth->at(0.5f, 0.5f)});
    }
    page->run(scaleTo(kComesSeconds, size));
}
