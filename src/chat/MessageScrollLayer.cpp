/*
 * Shows one channel's messages as rows, the newest at the bottom, and keeps up with a sequence
 * that belongs to MessageSequenceMgr. An event only starts catchUp, which takes messages in small
 * lots while the list is at rest and comes back until m_pNewest is the sequence's last. Rows are
 * laid from the bottom up, so old ones can come or go at the top without moving the rest. After
 * rows have changed, placeRows must run before the list is scrolled, because the newest offset
 * depends on the content's height.
 */
#include "chat/MessageScrollLayer.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/SceneTable.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/touch/Touch.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/MoreAround.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr size_t kMostRows = 200;
constexpr size_t kOlderAtOnce = 5;
/// More would hold up the frame; the rest follows.
constexpr size_t kTakenAtOnce = 10;
constexpr float kBetweenRows = 10;
/// In the pixels of pictures.
constexpr float kPullForOlder = 50;
/// A list that stands so near to the newest row follows it, too.
constexpr float kNearNewest = 40;
constexpr float kSlideSeconds = 0.4f;
constexpr float kWaitSeconds = 0.1f;

/// So that whole heights can be taken off it exactly, however long the list is: what lies still isn't drawn anew.
float roundFinely(float offset) {
    // Sixteenths are exact in a float: 10.1 becomes 162 / 16 = 10.125.
    constexpr float kParts = 16;
    return std::round(offset * kParts) / kParts;
}

}  // namespace

bool MessageScrollLayer::init(Channel channel, Size size, const ChatMsgItemLayer::Calls& calls) {
    if (!ScrollView::init({.size = size})) return false;
    m_eChannel = channel;
    m_oCalls = calls;
    setTag(channel == kAlliance ? iTAG_ALLIANCE_CHAT : iTAG_WORLD_CHAT);
    MoreAround::addTo(*this, MoreAround::kSky);
    addNothing();
    const size_t shown = BMLayout::iphone5() ? 12 : 10;
    const MessageSequenceMgr::Sequence& sequence = getSequence();
    // Starts with the last 10 or 12; if there are only 3, the minimum keeps the unsigned index
    // from running below zero.
    for (size_t i = sequence.size() - std::min(shown, sequence.size()); i < sequence.size(); ++i) append(sequence[i]);
    placeRows();
    scrollToNewest();
    return true;
}

void MessageScrollLayer::addNothing() {
    m_pFireside =
        add(Sprite::create("chat/fireside.png"), {.at = at(0.5f, 0), .anchor = {0.5f, 0}, .width = getWidth()});
    m_pNothing = add(Node::create());
    // The plates keep the stars out of the texts.
    const NamePlate* text = m_pNothing->add(
        NamePlate::create(TranslateUI(Text::NobodyHasSpoken), {.size = 30, .maxWidth = 0.8f * getWidth()}),
        {.at = at(0.5f, 0.92f), .anchor = {0.5f, 0.5f}});
    // Whoever has no alliance can't write there, so he isn't asked to greet.
    if (m_eChannel == kAlliance && getMyRole()->getAllianceId() == 0) return;
    m_pNothing->add(NamePlate::create(TranslateUI(Text::SayHello), {.size = 26, .maxWidth = 0.8f * getWidth()}),
                    {.at = text->getPosition() - Point{0, 1.3f * text->getHeight()}, .anchor = {0.5f, 0.5f}});
}

void MessageScrollLayer::onEnter() {
    ScrollView::onEnter();
    observe(this, "event_message_taken", &MessageScrollLayer::eventTalk);
    // Messages may have come between init and now.
    eventTalk();
}

const MessageSequenceMgr::Sequence& MessageScrollLayer::getSequence() const {
    const MessageSequenceMgr& talk = MessageSequenceMgr::sharedInstance();
    return m_eChannel == kAlliance ? talk.getUnionMsgSequence() : talk.getWorldMsgSequence();
}

// Gives the sequence's size when the message isn't in it; callers take that as not found.
size_t MessageScrollLayer::find(const MessageInfo* message) const {
    const MessageSequenceMgr::Sequence& sequence = getSequence();
    const auto isMeant = [message](const Ref<MessageInfo>& one) { return one.get() == message; };
    return static_cast<size_t>(std::ranges::find_if(sequence, isMeant) - sequence.begin());
}

// What comes.

void MessageScrollLayer::eventTalk() {
    // At most one catchUp is pending, however many events come.
    if (!m_bIsWaiting && !hasAll()) awaitRest(0);
}

void MessageScrollLayer::awaitRest(float seconds) {
    m_bIsWaiting = true;
    scheduleOnce({this, &MessageScrollLayer::catchUp}, seconds);
}

bool MessageScrollLayer::hasAll() const {
    const MessageSequenceMgr::Sequence& sequence = getSequence();
    return sequence.empty() || sequence.back() == m_pNewest;
}

// Asking also resets m_bHasMoved, so a list that still rolls counts as resting only when it hasn't
// moved since the last call. Its own slide to the newest row doesn't disturb it.
bool MessageScrollLayer::isAtRest() {
    const bool hasMoved = std::exchange(m_bHasMoved, false);
    return !isDragged() && !m_bIsHeld && (m_bSlides || !hasMoved);
}

void MessageScrollLayer::catchUp() {
    m_bIsWaiting = false;
    if (isAtRest()) takeNews();
    // At rest, a burst of 25 is taken as 10, 10 and 5, a tenth of a second apart. While he drags
    // or a menu holds the list, it just asks again.
    if (!hasAll()) awaitRest(kWaitSeconds);
}

void MessageScrollLayer::takeNews() {
    // Asked before new rows change the height.
    const bool follows = isAtNewest();
    const Ref<ChatMsgItemLayer> last(m_vecRows.empty() ? nullptr : m_vecRows.back());
    const MessageSequenceMgr::Sequence& sequence = getSequence();
    const size_t taken = find(m_pNewest.get());
    // Where the last one has left the sequence, all that is in it is new.
    const size_t first = taken < sequence.size() ? taken + 1 : 0;
    for (size_t i = first; i < std::min(first + kTakenAtOnce, sequence.size()); ++i) {
        if (!append(sequence[i])) break;
    }
    placeRows();
    // What came lies below the row that was the last one, which stays where it is seen.
    const float grown = last != nullptr ? last->getPosition().y : 0;
    // The last row stood at 0 and now lies above the new ones: with two of 60 and 40 and a gap of
    // 10 each it stands at 120, and an offset lower by 120 leaves it where it was.
    if (grown > 0) setOffset({0, roundFinely(getOffset().y) - grown});
    if (follows) scrollToNewest(last != nullptr ? kSlideSeconds : 0);
    // Setting the offset has marked the list as moved, which would put off the next lot.
    m_bHasMoved = false;
}

bool MessageScrollLayer::append(const Ref<MessageInfo>& message) {
    // If the list is full and its oldest row in sight, the message is refused; m_pNewest stays, so
    // it is tried again later.
    if (m_vecRows.size() >= kMostRows && !removeOldest()) return false;
    // Set even when no row comes of it; otherwise a message that says nothing would be asked for
    // over and over.
    m_pNewest = message;
    if (auto* row = getContainer()->add(ChatMsgItemLayer::create(message, getWidth(), m_oCalls))) {
        m_vecRows.push_back(row);
    }
    return true;
}

bool MessageScrollLayer::removeOldest() {
    ChatMsgItemLayer* oldest = m_vecRows.front();
    if (isInSight(*oldest)) return false;
    m_vecRows.pop_front();
    oldest->removeFromParent();
    return true;
}

void MessageScrollLayer::loadOneMoreMsgOnce() {
    if (m_vecRows.empty()) return;
    const MessageSequenceMgr::Sequence& sequence = getSequence();
    const size_t oldest = find(m_vecRows.front()->getMessage().get());
    if (oldest == sequence.size()) return;
    // Counts back from the first row: if that is at 3 in the sequence, 2, 1 and 0 are taken.
    for (size_t i = 1; i <= std::min(oldest, kOlderAtOnce) && m_vecRows.size() < kMostRows; ++i) {
        auto* row = getContainer()->add(ChatMsgItemLayer::create(sequence[oldest - i], getWidth(), m_oCalls));
        if (row != nullptr) m_vecRows.push_front(row);
    }
    placeRows();
}

// Where it stands.

void MessageScrollLayer::placeRows() {
    float height = 0;
    // With the newest 60 high and the one before it 40, they stand at 0 and 70, and the height is
    // 120 with the gap on top.
    for (size_t i = m_vecRows.size(); i-- > 0;) {
        m_vecRows[i]->setPosition({0, height});
        height += m_vecRows[i]->getHeight() + kBetweenRows;
    }
    getContainer()->setContentSize({getWidth(), height});
    m_pNothing->setVisible(m_vecRows.empty());
    // They sit there until so much is said that it would lie on them.
    if (m_pFireside != nullptr) m_pFireside->setVisible(height < getHeight() - m_pFireside->getBoundingBox().height);
    showRowsInSight();
}

bool MessageScrollLayer::isInSight(const Node& row) const {
    const float bottom = row.getPosition().y + getOffset().y;
    return bottom < getHeight() && bottom + row.getHeight() > 0;
}

void MessageScrollLayer::showRowsInSight() {
    for (ChatMsgItemLayer* row : m_vecRows) row->setVisible(isInSight(*row));
}

// At 0 the newest row lies on the lower edge. Rows that don't fill the view have a positive top
// offset and hang from the top instead.
float MessageScrollLayer::getNewestOffset() const {
    return std::max(0.0f, getTopOffset().y);
}

bool MessageScrollLayer::isAtNewest() const {
    // A list still on its slide counts as there, so that it goes on following when more comes.
    return m_bSlides || getOffset().y >= getNewestOffset() - BMLayout::toUnits(kNearNewest);
}

void MessageScrollLayer::scrollToNewest(float seconds) {
    const float newest = getNewestOffset();
    // Without any distance nothing would move, and offsetChanged would have no occasion to end the
    // slide.
    m_bSlides = seconds > 0 && getOffset().y != newest;
    setOffset({0, newest}, m_bSlides ? seconds : 0);
}

void MessageScrollLayer::offsetChanged() {
    m_bHasMoved = true;
    if (getOffset().y >= getNewestOffset()) m_bSlides = false;
    showRowsInSight();
}

// Takes the whole lift, not a step. The lower edge rises by the difference and the height shrinks
// by as much, so the upper edge stays.
void MessageScrollLayer::liftEdge(float height) {
    const float by = height - std::exchange(m_fLifted, height);
    const bool follows = isAtNewest();
    setPositionY(getPosition().y + by);
    setContentSize({getWidth(), getHeight() - by});
    // What the edge rises comes off the offset, so the rows stay where they are seen. When it
    // sinks again, the newest offset is the limit.
    setOffset({0, std::min(getOffset().y - by, getNewestOffset())});
    if (follows) scrollToNewest();
    showRowsInSight();
}

// What the player does.

void MessageScrollLayer::choose(ChatMsgItemLayer* row) {
    // At most one row is lit; null just puts it out.
    if (m_pChosen) m_pChosen->highlight(false);
    m_pChosen = row;
    if (row != nullptr) row->highlight(true);
}

bool MessageScrollLayer::touchBegan(const Touch& touch) {
    choose(nullptr);
    if (!ScrollView::touchBegan(touch)) return false;
    // The finger stops the following; it begins again near the newest row.
    m_bSlides = false;
    return true;
}

void MessageScrollLayer::touchEnded(const Touch& touch) {
    // Drag and pull are read before the base class handles the end of the touch, which may change
    // both.
    const bool wasHeld = isDragged();
    const bool isPulled = getTopOffset().y - getOffset().y > BMLayout::toUnits(kPullForOlder);
    ScrollView::touchEnded(touch);
    if (wasHeld && !isDragged() && isPulled) loadOneMoreMsgOnce();
}
