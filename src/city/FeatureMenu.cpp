#include "city/FeatureMenu.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <string>
#include <utility>

#include "base/Lifetime.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/Animation.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Settings.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/alliance/WaitingRequests.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/role/DueAdvice.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "model/shop/DailyRecharge.h"
#include "model/social/MessageCentre.h"
#include "model/world/WorldBoss.h"
#include "net/Notices.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Calls.h"
#include "uikit/Openings.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/BossEntry.h"
#include "uikit/people/ItemCards.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/NamePlate.h"

namespace {

enum Child { kGlow = 102, kBossEffect = 10086 };

constexpr uint8_t kPressed = 178;
/// It keeps off the buttons beside him.
constexpr float kBossLight = 0.65f;
constexpr float kSlideSeconds = 0.2f;
constexpr float kFlightSeconds = 1;
/// How much of the buttons is left while the player draws the land, and how long a touch is before it does so.
constexpr uint8_t kFaded = 60;
constexpr float kFadeEvery = 0.1f;
constexpr int kTouchSteps = 3;
// Fractions of the window. The open menu has rows of three; its first one ends with the button that folds it.
constexpr float kMenuX = 0.92f;
constexpr float kMenuY = 0.78f;
constexpr float kColumnStep = 0.163f;
constexpr float kRowStep = 0.102f;
constexpr size_t kColumns = 3;
/// Of the names below the buttons.
constexpr float kNameSize = 20;
constexpr float kNameGap = 3;
constexpr float kBroadestName = 0.86f;
/// Of the ground below them.
constexpr float kCorner = 24;

Point at(float x, float y) {
    return {x * BMLayout::size().width, y * BMLayout::size().height};
}

/// Where everything folds to.
Point getTogglePlace() {
    return at(kMenuX, kMenuY);
}

/// Of the entries, from left to right and then from top to bottom.
Point getEntryPlace(size_t entry) {
    const size_t cell = entry + (entry + 1 >= kColumns ? 1 : 0);
    return at(kMenuX - kColumnStep * static_cast<float>(kColumns - 1 - cell % kColumns),
              kMenuY - kRowStep * static_cast<float>(cell / kColumns));
}

struct Caller {
    MenuEntry entry;
    /// It shines once the main line has come beyond this mission: until then the missions alone lead.
    int after = 0;
    /// It has a dot while some wait behind it.
    bool hasRewards = false;
};
/// What waited behind the menu when the player last looked: it calls only for what has come since.
std::map<int, int>& getSeen() {
    static auto& seen = ofSession<std::map<int, int>>();
    return seen;
}

/// One button calls at a time, the first of these: gifts before requests, and last what costs money.
constexpr Caller kCallers[] = {{kMissionsEntry, 0, true},
                               {kWelfareEntry, kGreetOthers, true},
                               {kActivitiesEntry, kGreetOthers, true},
                               {kWarTrainingEntry, kGreetOthers},
                               {kBindingEntry},
                               {kFanClubEntry},
                               {kRatingEntry},
                               {kRechargeEventEntry, kRaiseHallForAlliance}};

int countWaiting(const Caller& caller) {
    const std::map<int, int>& waiting = RoleInfoMgr::sharedInstance()->getMenuEffects();
    const auto found = waiting.find(caller.entry);
    if (found == waiting.end()) return 0;
    // The main line's has its banner.
    const bool isTold =
        caller.entry == kMissionsEntry && Mission::getMissionPrimary()->getStatus() == MissionStatus::Finished;
    return found->second - (isTold ? 1 : 0);
}

bool isWaiting(const Caller& caller) {
    return countWaiting(caller) > 0;
}

// What the server wants the player to be asked for, as far as he has come.

struct Advice {
    MenuEntry entry;
    int status;
    int level;
    bool isOnlyInStores;
};
constexpr Advice kAdvice[] = {{kBindingEntry, 1, 15, false}, {kRatingEntry, 2, 20, true}, {kFanClubEntry, 3, 25, true}};

/// 0 for none.
int getDueAdvice() {
    for (const Advice& advice : kAdvice) {
        if (advice.status != DueAdvice::sm_iSysActStatus || getMyRole()->getLevel() < advice.level) continue;
        if (!advice.isOnlyInStores || DueAdvice::sm_iVersionMode == 1) return advice.entry;
    }
    return 0;
}

/// Friends and the alliance count once the missions have led there.
int getMessageCount() {
    const MessageCentre& messages = MessageCentre::sharedInstance();
    const WaitingRequests& waiting = *WaitingRequests::sharedInstance();
    const int mission = Mission::getMissionPrimary()->getId();
    int count = static_cast<int>(messages.getPushArray().size());
    if (mission > kMakeFriend) count += messages.getFriendApplyCount();
    if (mission > kRaiseHallForAlliance)
        count += waiting.getAllianceRequestCount() + waiting.getAllianceCoolingHelpCount();
    return count;
}

struct Feature {
    MenuEntry entry;
    Text name;
    const char* normal;
    /// Whoever has none grows pale.
    const char* pressed;
    void (*open)(Node* menu);
};

void openWarTraining(Node* /*menu*/) {
    if (openScreen("GridFiveLayer", {.slide = ExitDirection::Right, .covers = true}) == nullptr) return;
    Settings::sharedInstance().setValueForKey("1", "NewBeginnerComes");
}
template <int Advice>
void openAdvice(Node* /*menu*/) {
    openScreen("AdviseLayer", Advice);
}

/// In their order: first what the missions earn, one after the other, so that none of them ever moves. Last what comes
/// and goes most often.
constexpr Feature kFeatures[] = {
    {kMissionsEntry, Text::Missions, "thornvale/zjmrenwu.png", "thornvale/zjmrenwup.png",
     [](Node*) { openScreen("MissionMainLayer", {.tag = iTAG_MISSIONS}); }},
    {kWarTrainingEntry, Text::WarTraining, "thornvale/zjmzhanchangn.png", "thornvale/zjmzhanchangnp.png",
     openWarTraining},
    {kWelfareEntry, Text::Gifts, "thornvale/zjmlibaon.png", "thornvale/zjmlibaop.png",
     [](Node*) { openScreen("GiftMainLayer"); }},
    {kActivitiesEntry, Text::ActivitiesTitle, "thornvale/zjmhuodongn.png", "thornvale/zjmhuodongnp.png",
     [](Node*) { openScreen("ActivityMainUILayer"); }},
    {kSettingsEntry, Text::Settings, "thornvale/zjmshezhin.png", "thornvale/zjmshezhip.png",
     [](Node*) { openFromBelow("SystemSettingLayer"); }},
    {kRankingsEntry, Text::Rankings, "thornvale/zjmpaihangn.png", "thornvale/zjmpaihangp.png",
     [](Node*) { openFromBelow("RankMainLayer"); }},
    {kCopiesEntry, Text::Stages, "thornvale/zjmjuqingfubenn.png", "thornvale/zjmjuqingfubennp.png",
     [](Node*) { openCopies(); }},
    {kBindingEntry, Text::Register, "bangdingn.png", "bangdingp.png", openAdvice<1>},
    {kFanClubEntry, Text::EntryFanClub, "fensituann.png", "fensituanp.png", openAdvice<3>},
    {kRatingEntry, Text::EntryRating, "haopingn.png", "haopingp.png", openAdvice<2>},
    {kRechargeEventEntry, Text::DailyRecharge, "chongzhihuodongn.png", "chongzhihuodongp.png",
     [](Node*) { openScreen("DailyRechargeEventLayer"); }},
    {kBossEntry, Text::WorldBoss, "ImgStatic/mengmaboss.png", "", goToBoss},
    {kRequestsEntry, Text::Requests, "zjmshijiantuisongn.png", "zjmshijiantuisongp.png",
     [](Node*) { openScreen("MessageDisposelLayer"); }},
};

void addNameBelow(MenuItem& button, Text name) {
    Label* label = button.add(Label::create(TranslateUI(name), {.font = "Name", .size = kNameSize}),
                              {.at = {button.getWidth() / 2, -BMLayout::toUnits(kNameGap)}, .anchor = {0.5f, 1}});
    label->setScale(std::min(1.0f, kBroadestName * kColumnStep * BMLayout::size().width / label->getWidth()));
    button.setWords(label);
}

/// Four pictures behind a button, as long as they are on.
void setEffect(MenuItem* button, const std::string& pictures, int tag, bool isOn, float scale = 1) {
    if (isOn == (button->getChildByTag(tag) != nullptr)) return;
    if (!isOn) return button->removeByTag(tag);
    std::vector<std::string> names;
    for (int i = 1; i <= 4; ++i) names.push_back(pictures + std::to_string(i) + ".png");
    const Ref<Sprite> effect = Sprite::create(names.front());
    if (button->add(effect, {.at = button->at(0.5f, 0.5f), .z = -1, .tag = tag, .scale = scale}) == nullptr) return;
    effect->setDecoration(true);
    effect->run(forever(animate(Animation::create(names, 0.125f))));
}

}  // namespace

bool FeatureMenu::init() {
    if (!Menu::init()) return false;
    m_pGround = add(NineSlice::create("map/menu.png", {1, 1}, Insets::all(BMLayout::toUnits(kCorner))), {.z = -1});
    nameThing(*m_pGround, Thing::Bar);
    addToggles();
    addEntries();
    m_pBoss = child<MenuItem>(kBossEntry);
    arrange(false);
    refreshGlows();
    const auto unfold = [this] {
        if (!isOpen()) callPulldownMenu();
    };
    nameThing(*child<MenuItem>(kMissionsEntry), Thing::Missions, {this, unfold});
    schedule({this, &FeatureMenu::refreshBoss}, {.every = 1, .delay = 0});
    setPassesOpacity(true);
    schedule({this, &FeatureMenu::refreshOpacity}, {.every = kFadeEvery});
    observe(this, "refresh_MESSAGE_PUSH", &FeatureMenu::refreshEntries);
    observe(this, "event_refresh_menu_effects", [this] {
        showCounts();
        refreshGlows();
    });
    observe(this, "refresh_main_task_finish", &FeatureMenu::refreshMissions);
    observe(this, "event_local_mission_is_change", &FeatureMenu::fold);
    // He is led to a place on the map that lies below.
    observe(this, "event_locate_coord", &FeatureMenu::fold);
    observe(this, "event_refresh_by_force", &FeatureMenu::refreshMissions);
    return true;
}

void FeatureMenu::addEntries() {
    for (const Feature& feature : kFeatures) {
        const auto choose = [this, &feature] {
            // He may keep the player waiting.
            if (feature.entry != kBossEntry) fold();
            feature.open(this);
        };
        const MenuItemLooks looks{.normal = feature.normal,
                                  .pressed = feature.pressed,
                                  .pressedOpacity = *feature.pressed == 0 ? kPressed : uint8_t{255}};
        m_vecEntries.push_back(add(makeButton(looks, {this, choose}), {.tag = feature.entry}));
        addNameBelow(*m_vecEntries.back(), feature.name);
    }
}

void FeatureMenu::addToggles() {
    const auto addToggle = [this](const char* picture) {
        return add(
            MenuItem::create({.normal = picture, .pressedOpacity = kPressed}, {this, &FeatureMenu::callPulldownMenu}),
            {.at = getTogglePlace(), .z = 1});
    };
    m_pFold = addToggle("uiEffects/menuDown.png");
    addNameBelow(*m_pFold, Text::Close);
    m_pUnfold = addToggle("uiEffects/menuUp.png");
    NamePlate* name =
        m_pUnfold->add(NamePlate::create(TranslateUI(Text::FoldedMenu), {.size = 19}), {.at = m_pUnfold->at(0.5f, 0)});
    name->fit(1.9f * (1 - kMenuX) * BMLayout::size().width);
    m_pUnfold->setWords(name);
}

bool FeatureMenu::isThere(int entry) const {
    switch (entry) {
        case kRequestsEntry:
            return getMessageCount() > 0;
        case kBossEntry:
            return WorldBoss::isAnnounced();
        case kRechargeEventEntry:
            return DailyRecharge::sharedInstance()->getDailyRechargeEventExpireTime() != 0;
        default:
            return m_setUnlocked.contains(entry) || entry == getDueAdvice();
    }
}

void FeatureMenu::arrange(bool slides) {
    // While he looks at them, none takes the place of one that goes.
    if (slides || !isOpen()) m_vecPlaces.clear();
    for (MenuItem* button : m_vecEntries) {
        const bool isShown = isThere(button->getTag());
        auto place = std::ranges::find(m_vecPlaces, button);
        if (isShown && place == m_vecPlaces.end()) place = m_vecPlaces.insert(place, button);
        put(button, isShown && isOpen(), getEntryPlace(static_cast<size_t>(place - m_vecPlaces.begin())), slides);
    }
    m_pFold->setVisible(isOpen());
    m_pUnfold->setVisible(!isOpen());
    showCounts();
    layGround(m_vecPlaces.size());
}

void FeatureMenu::showCounts() {
    showMessageCount(child<MenuItem>(kRequestsEntry), getMessageCount(), 0.9f, false);
    bool hasNews = false;
    for (const Caller& caller : kCallers) {
        if (!caller.hasRewards || !m_setUnlocked.contains(caller.entry)) continue;
        showDot(child<MenuItem>(caller.entry), isWaiting(caller));
        // The missions' own button tells of them.
        if (caller.entry != kMissionsEntry) hasNews |= isNew(caller.entry, countWaiting(caller));
    }
    setWaiting(Call::Menu, hasNews);
    // Of what friends and allies want the bottom bar tells.
    const auto requests = static_cast<int>(MessageCentre::sharedInstance().getPushArray().size());
    hasNews |= isNew(kRequestsEntry, requests);
    // The window ends on its right.
    showDot(m_pUnfold, hasNews, 0.1f);
}

bool FeatureMenu::isNew(int entry, int waiting) const {
    int& seen = getSeen()[entry];
    seen = isOpen() ? waiting : std::min(seen, waiting);
    return waiting > seen;
}

void FeatureMenu::layGround(size_t entries) {
    const Size cell{kColumnStep * BMLayout::size().width, kRowStep * BMLayout::size().height};
    const float rows =
        std::round((getTogglePlace().y - getEntryPlace(std::max<size_t>(entries, 1) - 1).y) / cell.height) + 1;
    const Size size{kColumns * cell.width, (rows + 0.12f) * cell.height};
    m_pGround->setContentSize(size);
    // Names hang below their buttons.
    m_pGround->setPosition(getTogglePlace() +
                           Point{(cell.width - size.width) / 2, 0.42f * cell.height - size.height / 2});
    m_pGround->setVisible(isOpen());
}

bool FeatureMenu::covers(Point place) const {
    return isOpen() && m_pGround->containsWorldPoint(place);
}

void FeatureMenu::put(MenuItem* button, bool isShown, Point place, bool slides) const {
    button->stopAllActions();
    const Point target = isShown ? place : getTogglePlace();
    if (!slides) {
        button->setPosition(target);
        button->setVisible(isShown);
        return;
    }
    if (isShown) button->setVisible(true);
    button->run(sequence(sineIn(moveTo(kSlideSeconds, target)), isShown ? nullptr : ::hide()));
}

void FeatureMenu::refreshEntries() {
    // What slides now has its place from the same model a moment ago.
    if (!m_bSlides && getMyRole() != nullptr) arrange(false);
}

void FeatureMenu::refreshGlows() {
    const auto calls = [this](const Caller& caller) {
        const auto* button = child<MenuItem>(caller.entry);
        const bool isThere = isOpen() ? button != nullptr && button->isVisible() : m_setUnlocked.contains(caller.entry);
        return isThere && Mission::getMissionPrimary()->getId() > caller.after && isWaiting(caller);
    };
    // The boss has a light of his own.
    const bool hasBoss = isOpen() && m_pBoss->isVisible() && WorldBoss::isThere();
    const Caller* first = hasBoss ? std::end(kCallers) : std::ranges::find_if(kCallers, calls);
    for (const Caller& caller : kCallers) {
        if (auto* button = child<MenuItem>(caller.entry))
            setEffect(button, "uiEffects/light", kGlow, &caller == first && isOpen());
    }
    setEffect(m_pUnfold, "uiEffects/light", kGlow, first != std::end(kCallers) && isCalling(Call::Menu));
}

void FeatureMenu::refreshOpacity() {
    // Maps clear this switch while a finger is on them.
    m_iHeld = getApplyClick() || isTracking() ? 0 : m_iHeld + 1;
    Node::setOpacity(m_iHeld > kTouchSteps ? kFaded : 255);
}

void FeatureMenu::refreshMissions() {
    const std::set<int> before = std::exchange(m_setUnlocked, getUnlockedEntries());
    const bool hasNewCopies = m_setUnlocked.contains(kCopiesEntry) && !before.contains(kCopiesEntry);
    if (hasNewCopies && isOpen()) return welcomeCopies();
    refreshEntries();
}

void FeatureMenu::refreshBoss() {
    // Nobody tells when he leaves.
    if (m_pBoss->isVisible() && !WorldBoss::isAnnounced()) refreshEntries();
    setEffect(m_pBoss, "ImgStatic/mengmatexiao_", kBossEffect, WorldBoss::isThere(), kBossLight);
    // Buttons come into sight and go without a word, too, and what matters more calls instead.
    showCounts();
    refreshGlows();
}

void FeatureMenu::welcomeCopies() {
    std::vector<Point> before;
    for (const MenuItem* button : m_vecEntries) before.push_back(button->getPosition());
    m_vecPlaces.clear();
    arrange(false);
    for (size_t i = 0; i < m_vecEntries.size(); ++i) {
        MenuItem* button = m_vecEntries[i];
        const Point place = button->getPosition();
        button->setPosition(button->getTag() == kCopiesEntry ? at(0.5f, 0.5f) : before[i]);
        button->run(sineOut(moveTo(kFlightSeconds, place)));
    }
    m_bLocked = true;
    scheduleOnce({this, [this] { m_bLocked = false; }}, kFlightSeconds);
}

void FeatureMenu::callPulldownMenu() {
    if (m_bSlides) return;
    AudioMgr::sharedInstance().musicButtonClick();
    toggle();
}

void FeatureMenu::toggle() {
    // What he has read lies where its buttons come.
    Toast::turnPage();
    m_bSlides = true;
    m_bIsOpen = !isOpen();
    arrange(true);
    scheduleOnce({this,
                  [this] {
                      m_bSlides = false;
                      refreshEntries();
                  }},
                 kSlideSeconds);
}

void FeatureMenu::fold() {
    if (isOpen() && !m_bSlides) toggle();
}
