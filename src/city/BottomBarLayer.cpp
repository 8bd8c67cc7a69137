/*
 * Keeps the bar at the bottom of a root layer: its ground, the chat and a button for each entry
 * that isEarned allows. Entering rebuilds what depends on the root and adds the earned entries
 * without a show; later events lead to unlockEarned, which queues an announcement and lets new
 * buttons fly in. refreshBadges runs once a second and on events, and passes five counts to the
 * buttons that are there. An entry is present when a child of m_pEntries carries its id as tag,
 * and no other record of that is kept here.
 */
#include "city/BottomBarLayer.h"

#include <algorithm>

#include "base/ToInt.h"
#include "city/BottomEntries.h"
#include "city/BottomMenuItemLayer.h"
#include "city/MapOrders.h"
#include "city/MapTabs.h"
#include "engine/controls/Menu.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/touch/Touch.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/PropUse.h"
#include "model/alliance/WaitingRequests.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/HeroLessons.h"
#include "model/role/Role.h"
#include "model/shop/Backpack.h"
#include "model/social/MailLimits.h"
#include "model/social/MessageCentre.h"
#include "model/troops/Outfit.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/FirstHero.h"
#include "uikit/Screens.h"
#include "uikit/SortOrders.h"
#include "uikit/Things.h"
#include "uikit/boxes/Counters.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/moments/Announcement.h"
#include "uikit/outcomes/Victory.h"
#include "uikit/panels/Ground.h"
#include "uikit/widgets/Buttons.h"

namespace {

// Who is asked first.
constexpr int kChatPriority = -125;
// The bar swallows touches over its whole height, so it has to come after the chat and after the
// entries' menus, which use -4. Asked before them, it would take their taps.
constexpr int kBarPriority = -3;

/// Of the entries, in the pixels of pictures.
constexpr float kEntryY = 67;
/// Of one that is earned, in seconds.
constexpr float kEntrySeen = 0.6f;
constexpr float kEntryFlies = 0.5f;

// Only for ids that the table holds: the result is dereferenced without a comparison with the end.
const BottomEntry& findEntry(int id) {
    return *std::ranges::find(getBottomEntries(), id, &BottomEntry::id);
}

/// Each has its own, whether it is earned already or not.
Point getPlaceOf(const BottomEntry& entry) {
    // The index comes from the address, so the entry must be an element of the table itself and
    // not a copy. With a width of 700 and seven entries a step is 100, and the second entry stands
    // at (1 + 0.5) * 100 = 150.
    const std::span<const BottomEntry> all = getBottomEntries();
    const float step = BMLayout::size().width / static_cast<float>(all.size());
    return {(static_cast<float>(&entry - all.data()) + 0.5f) * step, BMLayout::toUnits(kEntryY)};
}

/// What he hasn't seen yet and can use.
int countNewProps() {
    return toInt(std::ranges::count_if(Backpack::sharedInstance()->getNew(), [](int id) {
        // An id without a row in the table isn't counted.
        const BaseProperty* prop = rowsOf<BaseProperty>().find(id);
        return prop != nullptr && isUsableNow(*prop);
    }));
}

/// Heroes who have ended their training, what the strongest can learn or wear, and a star that a young lord can raise.
int countHeroNews() {
    const auto& heroes = DataModel::sharedInstance()->getHeroArray();
    // The order puts the stronger first, so the least element is the strongest hero. Without
    // heroes this is the end; the lambda below then never runs, and the pieces are guarded by a
    // check of their own.
    const auto strongest = std::ranges::min_element(heroes, strongerLess);
    const auto trained = std::ranges::count_if(heroes, [&](const Ref<Hero>& hero) {
        // The strongest is judged by callsToTraining, the others merely by whether their training
        // is over.
        return hero == *strongest ? callsToTraining(*hero) : HeroHelper::hasEndedTraining(*hero);
    });
    const int pieces = strongest != heroes.end() ? countImprovable(**strongest) : 0;
    return toInt(trained) + pieces + (getMyRole()->getLevel() <= kLastGuidedLevel && canRaiseStar() ? 1 : 0);
}

}  // namespace

bool BottomBarLayer::init() {
    if (!Layer::init()) return false;
    setTag(iTAG_BOTTOM_BAR);
    m_pBar = add(createGround("mainBg/zjmdituxia.png"), {.at = at(0.5f, 0), .z = -2, .anchor = {0.5f, 0}});
    nameThing(*m_pBar, Thing::Bar);
    add(Sprite::create("mainBg/zjmdituxia03.png"), {.at = at(0.5f, 0), .z = -2, .anchor = {0.5f, 0}});
    addChat();
    m_pEntries = add(Node::create());
    setTouchPriority(kBarPriority);
    setSwallowsTouches(true);
    Node::setTouchEnabled(true);
    // The training of a hero ends without a word.
    schedule({this, &BottomBarLayer::refreshBadges}, {.every = 1});
    return true;
}

void BottomBarLayer::addChat() {
    const auto button =
        makeButton({.normal = "mainBg/zjmdituxia02.png", .pressedOpacity = 178}, {this, &BottomBarLayer::callChat});
    // Half a button below the upper edge of the ground; the line of the chat is set at the same
    // height.
    const float height = m_pBar->getHeight() - button->getHeight() / 2;
    m_pChat = add(Menu::create({.priority = kChatPriority}));
    m_pChat->add(button, {.at = {getWidth() / 2, height}});
    nameThing(*button, Thing::Chat);
    // Without that screen the bar simply has no line of chat.
    if (const Ref<Layer> line = makeScreen("ChatBarLayer")) {
        add(line, {.at = {0.03f * getWidth(), height}, .tag = iTAG_CHAT_BAR, .anchor = {0, 0.5f}});
    }
}

void BottomBarLayer::onEnter() {
    Layer::onEnter();
    const int root = getParent()->getTag();
    // The bar may enter again under another root, so the tabs and orders of the former one go
    // first. The entries need no such step, as findEarned passes over those that are already
    // there.
    for (Node* old : {m_pTabs, m_pOrders}) remove(old);
    m_pTabs = add(MapTabs::create(root));
    m_pOrders = add(MapOrders::create(root));
    for (const BottomEntry* entry : findEarned()) addEntry(*entry);
    post("event_click_event");
    observe(this, "event_refresh_icon_count", &BottomBarLayer::refreshBadges);
    observe(this, "event_open_object_layer", &BottomBarLayer::openObjectLayerByMenuID);
    observe(this, "refresh_main_task_finish", &BottomBarLayer::unlockEarned);
    observe(this, "event_refresh_by_force", &BottomBarLayer::unlockEarned);
    observe(this, "event_alliance_changed", &BottomBarLayer::unlockEarned);
    refreshBadges();
    // What is gained flies there.
    BarPlaces::sm_oBag = getPlaceOf(findEntry(kPackageEntry));
    BarPlaces::sm_oHeroes = getPlaceOf(findEntry(kHeroEntry));
}

// By the tag that BottomMenuItemLayer::init has set; null as long as the entry hasn't been added.
BottomMenuItemLayer* BottomBarLayer::getEntry(int id) const {
    return m_pEntries->child<BottomMenuItemLayer>(id);
}

BottomMenuItemLayer* BottomBarLayer::addEntry(const BottomEntry& entry) {
    auto* button = m_pEntries->add(BottomMenuItemLayer::create(entry), {.at = getPlaceOf(entry)});
    if (entry.id == kMarketEntry) nameThing(*button->getItem(), Thing::Market);
    return button;
}

std::vector<const BottomEntry*> BottomBarLayer::findEarned() const {
    std::vector<const BottomEntry*> earned;
    for (const BottomEntry& entry : getBottomEntries()) {
        if (isEarned(entry) && getEntry(entry.id) == nullptr) earned.push_back(&entry);
    }
    return earned;
}

// Several events may queue this before its turn comes. The list is therefore built anew inside:
// the first turn adds all that is earned by then, and a later one finds nothing and returns null.
// The bar is held weakly because it may be gone in the meantime.
void BottomBarLayer::unlockEarned() {
    if (findEarned().empty()) return;
    announce(Rank::Button, [bar = Weak<BottomBarLayer>(this)](Node& /*popup*/) {
        Node* last = nullptr;
        const Ref<BottomBarLayer> there = bar.lock();
        if (there == nullptr) return last;
        for (const BottomEntry* entry : there->findEarned()) last = there->fly(*entry);
        return last;
    });
}

// The button is added before anything else, so findEarned no longer reports it. Where a page is
// open or the picture is missing, it just stands there visible, without a flight; that is why it
// is hidden only after both checks.
Node* BottomBarLayer::fly(const BottomEntry& unlocked) {
    BottomMenuItemLayer* entry = addEntry(unlocked);
    if (findWayOut() != nullptr) return nullptr;
    Sprite* flying = getParent()->add(Sprite::create(std::string(unlocked.picture) + "n.png"),
                                      {.at = at(0.5f, 0.5f), .z = iZ_POPUP_LAYER - 1});
    if (flying == nullptr) return nullptr;
    entry->setVisible(false);
    Node* name = addName(*flying, unlocked.name);
    // The real button appears when its picture lands, 0.6 + 0.5 = 1.1 seconds after the start.
    const Callback<Node*> arrived{this, [this, entry](Node* node) {
                                      node->removeFromParent();
                                      entry->setVisible(true);
                                      refreshBadges();
                                  }};
    // On its way it would slide over other words.
    name->run(sequence(delay(kEntrySeen), removeSelf()));
    // Faster and faster: it has passed the mission and the chat before it lies on their words.
    flying->run(sequence(delay(kEntrySeen), sineIn(moveTo(kEntryFlies, getPlaceOf(unlocked))), call(arrived)));
    return flying;
}

// Other ids are ignored, even when their entry is unlocked.
void BottomBarLayer::openObjectLayerByMenuID(int id) {
    const bool canBeAsked = id == kAllianceEntry || id == kFriendsEntry;
    if (canBeAsked && getEntry(id) != nullptr) findEntry(id).open();
}

void BottomBarLayer::refreshBadges() {
    const bool isLootOnItsWay = isInFlight() || isLootShown();
    const WaitingRequests& waiting = *WaitingRequests::sharedInstance();
    struct Count {
        int entry;
        Call call;
        int count;
    };
    const Count counts[] = {
        {kMailEntry, Call::Mail, getUnreadEmailCount()},
        {kPackageEntry, Call::Bag, countNewProps()},
        {kHeroEntry, Call::Heroes, countHeroNews()},
        {kFriendsEntry, Call::Friends, MessageCentre::sharedInstance().getFriendApplyCount()},
        {kAllianceEntry, Call::Alliance, waiting.getAllianceRequestCount() + waiting.getAllianceCoolingHelpCount()},
    };
    // Done for all five before the first button is refreshed, since refreshUnreadIconCount asks
    // isCalling. What waits behind an entry that isn't there yet doesn't count as waiting.
    for (const auto& [id, call, count] : counts) setWaiting(call, count > 0 && getEntry(id) != nullptr);
    for (const auto& [id, call, count] : counts) {
        BottomMenuItemLayer* entry = getEntry(id);
        if (entry == nullptr) continue;
        // What flies there isn't counted yet.
        const bool isKept = id == kPackageEntry && isLootOnItsWay;
        // With 2 on the bag and 3 more in flight it stays at 2, and the next refresh after the
        // landing raises it to 5.
        entry->refreshUnreadIconCount(call, isKept ? entry->getCount() : count);
    }
}

// Only the height matters: the bar takes the gaps between its buttons too.
bool BottomBarLayer::touchBegan(const Touch& touch) {
    return touch.location.y <= m_pBar->getHeight();
}

void BottomBarLayer::callChat() {
    openScreen("ChatRoomLayer", {.tag = iTAG_CHAT_ROOM});
}
