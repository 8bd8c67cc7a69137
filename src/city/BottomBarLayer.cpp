#include "city/BottomBarLayer.h"

#include <algorithm>

#include "base/ToInt.h"
#include "city/BottomEntries.h"
#include "city/BottomMenuItemLayer.h"
#include "engine/controls/Menu.h"
#include "engine/render/Sprite.h"
#include "engine/touch/Touch.h"
#include "engine/views/ScrollView.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/alliance/WaitingRequests.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "model/social/MailLimits.h"
#include "model/social/MessageCentre.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/panels/Ground.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// Who is asked first.
constexpr int kChatPriority = -125;
constexpr int kMenuPriority = -5;
constexpr int kBarPriority = -3;
constexpr int kItemPriority = -4;

constexpr float kGap = 28;
constexpr float kBesideEntries = 10;
constexpr float kViewWidth = 0.725f;
constexpr float kViewX = 0.228f;
/// Below an entry, as a share of its height.
constexpr float kNameRoom = 0.3f;
/// The name of a switch, as a share of its width.
constexpr float kBroadestSwitch = 1.2f;
/// Of what lies on the map.
constexpr float kWorldNameSize = 24;
/// So many entries are seen at once, wherever the unlocked one comes.
constexpr size_t kManyEntries = 5;
constexpr std::pair<int, Thing> kNamedEntries[] = {{kHeroEntry, Thing::Heroes},
                                                   {kTroopEntry, Thing::Troops},
                                                   {kMarketEntry, Thing::Market},
                                                   {kMyTownEntry, Thing::MyTown},
                                                   {kFamousTownEntry, Thing::FamousTown}};

const char* const kEntryPicture = "thornvale/zjmyoujiann.png";

Size getEntrySize() {
    const Ref<Sprite> entry = Sprite::create(kEntryPicture);
    return entry != nullptr ? entry->getContentSize() : Size{90, 90};
}

/// Above the window's lower edge.
float getEntryY() {
    return (0.5f + kNameRoom) * getEntrySize().height;
}

/// Between two entries. As many as are seen at once are seen whole.
float getStep() {
    return std::min(getEntrySize().width + BMLayout::toUnits(kGap), kViewWidth * BMLayout::size().width / kManyEntries);
}

}  // namespace

bool BottomBarLayer::init() {
    if (!Layer::init()) return false;
    setTag(iTAG_BOTTOM_BAR);
    m_pBar = add(createGround("mainBg/zjmdituxia.png"), {.at = at(0.5f, 0), .z = -2, .anchor = {0.5f, 0}});
    nameThing(*m_pBar, Thing::Bar);
    add(Sprite::create("mainBg/zjmdituxia03.png"), {.at = at(0.5f, 0), .z = -2, .anchor = {0.5f, 0}});
    addChat();
    m_pSwitches = add(Menu::create());
    addMenu();
    addArrows();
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
    const float height = m_pBar->getHeight() - button->getHeight() / 2;
    m_pChat = add(Menu::create({.priority = kChatPriority}));
    m_pChat->add(button, {.at = {getWidth() / 2, height}});
    nameThing(*button, Thing::Chat);
    if (const Ref<Layer> line = makeScreen("ChatBarLayer")) {
        add(line, {.at = {0.03f * getWidth(), height}, .tag = iTAG_CHAT_BAR, .anchor = {0, 0.5f}});
    }
}

void BottomBarLayer::addArrows() {
    static constexpr const char* kPictures[2][2] = {{"mainBg/zjmzuojiantou01.png", "mainBg/zjmzuojiantou02.png"},
                                                    {"mainBg/zjmyoujiantou01.png", "mainBg/zjmyoujiantou02.png"}};
    // Clear of the entries.
    const float gap = BMLayout::toUnits(kBesideEntries);
    const float ends[2] = {kViewX * getWidth() - gap, (kViewX + kViewWidth) * getWidth() + gap};
    for (int side = 0; side < 2; ++side) {
        const Point place{ends[side], getEntryY()};
        m_pArrows[side][0] = add(createGround(kPictures[side][0]), {.at = place});
        m_pArrows[side][1] = add(Menu::create({.priority = kItemPriority}))
                                 ->add(makeButton({.normal = kPictures[side][1], .pressedOpacity = 178},
                                                  {this, [this, side] { turnPage(side); }}),
                                       {.at = place});
    }
}

void BottomBarLayer::addMenu() {
    const float height = (1 + kNameRoom) * getEntrySize().height;
    m_pView = add(ScrollView::create({.size = {kViewWidth * getWidth(), height},
                                      .direction = Direction::Horizontal,
                                      .priority = kMenuPriority,
                                      .scrolled = {this, &BottomBarLayer::refreshArrows}}),
                  {.at = {kViewX * getWidth(), 0}, .z = -1});
}

void BottomBarLayer::onEnter() {
    Layer::onEnter();
    const int root = getParent()->getTag();
    addSwitches(root);
    if (m_vecEntries.empty()) {
        const std::vector<const BottomEntry*> entries = getBottomEntries(root);
        resizeMenu(entries.size());
        for (size_t i = 0; i < entries.size(); ++i) m_vecEntries.push_back(addEntry(*entries[i], getEntryX(i)));
    }
    post("event_click_event");
    observe(this, "event_refresh_icon_count", &BottomBarLayer::refreshBadges);
    observe(this, "event_open_object_layer", &BottomBarLayer::openObjectLayerByMenuID);
    observe(this, "refresh_main_task_finish", &BottomBarLayer::unlockEarned);
    observe(this, "event_refresh_by_force", &BottomBarLayer::unlockEarned);
    refreshBadges();
    refreshArrows();
}

void BottomBarLayer::addSwitches(int rootTag) {
    m_pSwitches->removeAll();
    const Point place{0.087f * m_pBar->getWidth(), 0.45f * m_pBar->getHeight()};
    switch (rootTag) {
        case iTAG_LAYER_INNER_CITY:
            return addSwitch("zjmditu01.png", place, switchToNextRegion, Thing::CountryGate, Text::ToCountry);
        case iTAG_LAYER_OUTER_CITY:
            return addSwitch("zjmditu02.png", place, switchToNextRegion, Thing::RegionGate, Text::ToRegion);
        case iTAG_LAYER_BATTLE_MAP:
            addSwitch("zjmditu03.png", place, switchToNextRegion, Thing::None, Text::HelpCity);
            return addWayToWorld({0.1f * getWidth(), BMLayout::choose(0.78f, 0.78f, 0.76f) * getHeight()});
        default:
            addSwitch("thornvale/zjmditu04.png", place, switchToRegionMap, Thing::None, Text::ToRegion);
    }
}

MenuItem* BottomBarLayer::addSwitch(const char* picture, Point place, void (*act)(MenuItem*), Thing thing) {
    MenuItem* button =
        m_pSwitches->add(makeButton({.normal = picture, .pressedOpacity = 178}, {this, act}), {.at = place});
    nameThing(*button, thing);
    return button;
}

void BottomBarLayer::addSwitch(const char* picture, Point place, void (*act)(MenuItem*), Thing thing, Text name) {
    addName(*addSwitch(picture, place, act, thing), name, kBroadestSwitch);
}

void BottomBarLayer::addWayToWorld(Point place) {
    MenuItem* button = addSwitch("thornvale/zjmshijieditun.png", place, switchToWorldMap, Thing::WorldGate);
    // It lies on the map, where a name needs a ground of its own.
    button->add(NamePlate::create(TranslateUI(Text::WorldChannel), {.size = kWorldNameSize}),
                {.at = button->at(0.5f, 0)});
}

BottomMenuItemLayer* BottomBarLayer::getEntry(int id) const {
    return m_pView->getContainer()->child<BottomMenuItemLayer>(id);
}

BottomMenuItemLayer* BottomBarLayer::addEntry(const BottomEntry& entry, float x) {
    auto* button = m_pView->getContainer()->add(BottomMenuItemLayer::create(entry), {.at = {x, getEntryY()}});
    const auto* named = std::ranges::find(kNamedEntries, int{entry.id}, &std::pair<int, Thing>::first);
    if (named == std::end(kNamedEntries)) return button;
    const auto show = [this, button] { showPlace(std::ranges::find(m_vecEntries, button) - m_vecEntries.begin()); };
    nameThing(*button->getItem(), named->second, {this, show});
    return button;
}

void BottomBarLayer::resizeMenu(size_t entries) {
    m_pView->getContainer()->setContentSize({static_cast<float>(entries) * getStep(), m_pView->getHeight()});
}

float BottomBarLayer::getEntryX(size_t place) const {
    return (static_cast<float>(place) + 0.5f) * getStep();
}

void BottomBarLayer::unlockEarned() {
    const std::vector<const BottomEntry*> entries = getBottomEntries(getParent()->getTag());
    for (size_t place = 0; place < entries.size(); ++place) {
        if (getEntry(entries[place]->id) == nullptr) unlockBottomMenu(*entries[place], place);
    }
}

void BottomBarLayer::unlockBottomMenu(const BottomEntry& unlocked, size_t place) {
    BottomMenuItemLayer* entry = addEntry(unlocked, getEntryX(place));
    entry->setVisible(false);
    m_vecEntries.insert(m_vecEntries.begin() + static_cast<std::ptrdiff_t>(place), entry);
    resizeMenu(m_vecEntries.size());
    for (size_t i = 0; i < m_vecEntries.size(); ++i) {
        m_vecEntries[i]->run(moveTo(0.4f, {getEntryX(i), entry->getPosition().y}));
    }
    fly(unlocked, entry, showPlace(place));
}

float BottomBarLayer::showPlace(size_t place) {
    const bool isSeen = place < kManyEntries - 1 && m_vecEntries.size() <= kManyEntries;
    // Nothing lies beyond the last entry.
    const float end = std::min(0.0f, m_pView->getWidth() - m_pView->getContainer()->getWidth());
    const float offset = isSeen ? 0 : std::max(end, -getStep() * static_cast<float>(place));
    // At once: halfway the first and the last one are cut.
    if (!isSeen) m_pView->setOffset({offset, 0});
    return getEntryX(place) + m_pView->getPosition().x + offset;
}

void BottomBarLayer::fly(const BottomEntry& unlocked, BottomMenuItemLayer* entry, float x) {
    Sprite* flying = getParent()->add(Sprite::create(std::string(unlocked.picture) + "n.png"),
                                      {.at = at(0.5f, 0.5f), .z = iZ_POPUP_LAYER - 1});
    if (flying == nullptr) return entry->setVisible(true);
    addName(*flying, unlocked.name);
    const Callback<Node*> arrived{this, [this, entry](Node* node) {
                                      node->removeFromParent();
                                      entry->setVisible(true);
                                      refreshBadges();
                                      refreshArrows();
                                  }};
    flying->run(sequence(delay(1), sineOut(moveTo(1.5f, {x, getEntryY()})), call(arrived)));
}

void BottomBarLayer::openObjectLayerByMenuID(int id) {
    const bool canBeAsked = id == kAllianceEntry || id == kFriendsEntry;
    if (canBeAsked && getEntry(id) != nullptr) openBottomEntry(static_cast<BottomEntryId>(id));
}

void BottomBarLayer::refreshBadges() {
    const WaitingRequests& waiting = *WaitingRequests::sharedInstance();
    const std::pair<int, int> counts[] = {
        {kMailEntry, getUnreadEmailCount()},
        {kHeroEntry,
         toInt(std::ranges::count_if(DataModel::sharedInstance()->getHeroArray(),
                                     [](const Ref<Hero>& hero) { return HeroHelper::hasEndedTraining(*hero); }))},
        {kFriendsEntry, MessageCentre::sharedInstance().getFriendApplyCount()},
        {kAllianceEntry, waiting.getAllianceRequestCount() + waiting.getAllianceCoolingHelpCount()},
    };
    for (const auto& [id, count] : counts) {
        if (BottomMenuItemLayer* entry = getEntry(id)) entry->refreshUnreadIconCount(count);
    }
}

void BottomBarLayer::refreshArrows() {
    const Node& content = *m_pView->getContainer();
    const auto findX = [&](int id) {
        const Node* entry = getEntry(id);
        return entry != nullptr ? entry->getPosition().x + m_pView->getPosition().x + m_pView->getOffset().x : 0;
    };
    BarPlaces::sm_fBackPackX = findX(kPackageEntry);
    BarPlaces::sm_fHeroX = findX(kHeroEntry);

    const float end = m_pView->getWidth() - content.getWidth();
    const float margin = BMLayout::toUnits(50);
    const float offset = m_pView->getOffset().x;
    const bool goesOn[2] = {end < 0 && offset < -margin, end < 0 && offset > end + margin};
    for (int side = 0; side < 2; ++side) {
        m_pArrows[side][0]->setVisible(!goesOn[side]);
        m_pArrows[side][1]->setVisible(goesOn[side]);
    }
}

void BottomBarLayer::turnPage(int side) {
    const float end = std::min(0.0f, m_pView->getWidth() - m_pView->getContainer()->getWidth());
    const float way = static_cast<float>(kManyEntries - 1) * getStep();
    constexpr float kSeconds = 0.25f;
    m_pView->setOffset({std::clamp(m_pView->getOffset().x + (side == 0 ? way : -way), end, 0.0f), 0}, kSeconds);
}

bool BottomBarLayer::touchBegan(const Touch& touch) {
    return touch.location.y <= m_pBar->getHeight();
}

void BottomBarLayer::callChat() {
    openScreen("ChatRoomLayer", {.tag = iTAG_CHAT_ROOM});
}
