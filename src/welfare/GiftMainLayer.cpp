#include "welfare/GiftMainLayer.h"

#include <algorithm>
#include <string>
#include <utility>

#include "engine/actions/Actions.h"
#include "engine/visuals/Animation.h"
#include "localdb/Texts.h"
#include "model/role/RoleInfoMgr.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/LordParts.h"
#include "welfare/GiftAchivement.h"
#include "welfare/GiftActivity.h"
#include "welfare/GiftFriends.h"
#include "welfare/GiftLevel.h"
#include "welfare/GiftLogin.h"
#include "welfare/GiftSign.h"

namespace {

constexpr int kGiftBadge = 1001;
/// Where the last gift of a page was claimed, in the window.
constexpr Point kNextPlace{0.5f, 0.064f};

/// Of the panel.
constexpr float kTilesMiddle = 0.525f;
/// Where the tiles stand beside each other: the others around the first one, which is twice as large.
constexpr Point kPlaces[] = {{0.343f, 0.575f}, {0.814f, 0.715f}, {0.814f, 0.435f},
                             {0.186f, 0.156f}, {0.5f, 0.156f},   {0.814f, 0.156f}};
// In the pixels of pictures: all tiles, and from a tile's foot the middle of its name, and by how much its scene lies
// above its own.
constexpr float kTilesHeight = 980;
constexpr float kNameRow = 26;
constexpr float kSceneRise = 20;
/// Of the glow around others than the first one.
constexpr uint8_t kCalm = 110;
/// On the first one.
constexpr float kLargeDot = 1.4f;
/// What is done for today lies in the shade.
constexpr Color kTaken{130, 130, 140};

template <class Page>
Ref<Layer> makePage() {
    return Page::create();
}

struct GiftPageEntry {
    GiftKind kind;
    Text title;
    Ref<Layer> (*make)();
};
constexpr GiftPageEntry kGiftPages[] = {
    {GiftKind::SignIn, Text::SignInTitle, &makePage<GiftSign>},
    {GiftKind::LoginDays, Text::LoginRewards, &makePage<GiftLogin>},
    {GiftKind::Liveness, Text::DailyChests, &makePage<GiftActivity>},
    {GiftKind::Level, Text::LevelGifts, &makePage<GiftLevel>},
    {GiftKind::Achievements, Text::GiftsForAchievements, &makePage<GiftAchivement>},
    {GiftKind::Invitations, Text::InviteFriends, &makePage<GiftFriends>},
};

Point getMiddleOfScene(const Node& tile) {
    return tile.at(0.5f, 0.5f) + Point{0, BMLayout::toUnits(kSceneRise)};
}

/// Whether something can be claimed there.
bool hasGift(size_t page) {
    const Ref<Gift>& progress = RoleInfoMgr::sharedInstance()->getGiftInfo();
    return progress != nullptr &&
           std::ranges::count(progress->getCangetAwVec(), static_cast<int>(kGiftPages[page].kind)) > 0;
}

/// Nobody is led from one calendar to the other: they look like the same gift twice.
bool isCalendar(size_t page) {
    const GiftKind kind = kGiftPages[page].kind;
    return kind == GiftKind::SignIn || kind == GiftKind::LoginDays;
}

/// What can be taken each day is done when nothing of it is left.
GiftState getState(size_t page) {
    if (hasGift(page)) return GiftState::Waits;
    return isCalendar(page) ? GiftState::Done : GiftState::Open;
}

void addDot(Node& badge, bool isFirst) {
    badge.add(Sprite::create("vista/dot.png"), {.at = badge.at(1, 1),
                                                .anchor = isFirst ? Point{1.5f, 1.5f} : Point{1.1f, 1.1f},
                                                .scale = isFirst ? kLargeDot : 1});
}

/// A glow, and a dot. That of the one which calls turns for ever.
void addBadge(Node* button, bool isFirst, bool calls) {
    const std::string glow = isFirst ? "uiEffects/gift/first_guangquan0" : "uiEffects/gift/texiao_libao_guangquan0";
    std::vector<std::string> pictures;
    for (int i = 1; i <= 5; ++i) pictures.push_back(glow + std::to_string(i) + ".png");
    Sprite* badge =
        button->add(Sprite::create(pictures.front()), {.at = getMiddleOfScene(*button), .z = 2, .tag = kGiftBadge});
    if (badge == nullptr) return;
    addDot(*badge, isFirst);
    badge->setDecoration(true);
    // One thing calls at a time.
    if (!calls) return badge->setOpacity(kCalm);
    badge->run(forever(animate(Animation::create(pictures, 0.1f))));
}

}  // namespace

bool GiftMainLayer::init() {
    if (!Layer::init()) return false;
    Node* panel = uiAddSceneWindow(this, TranslateUI(Text::Gifts), "vista/stage_limelight.png");
    // The tiles stay side by side, however high the panel is.
    m_pPages = panel->add(Node::create(), {.at = panel->at(0.5f, kTilesMiddle), .anchor = {0.5f, 0.5f}});
    m_pPages->setContentSize({panel->getWidth(), BMLayout::toUnits(kTilesHeight)});
    observe(this, "event_refresh_gifts", &GiftMainLayer::refresh);
    refresh();
    return true;
}

void GiftMainLayer::onEnter() {
    Layer::onEnter();
    RoleInfoMgr::sharedInstance()->reqGetGiftInfo();
}

void GiftMainLayer::refresh() {
    const Ref<Gift>& progress = RoleInfoMgr::sharedInstance()->getGiftInfo();
    if (progress == nullptr) return;
    std::vector<GiftState> states;
    for (size_t page = 0; page < std::size(kGiftPages); ++page) states.push_back(getState(page));
    if (std::exchange(m_vecStates, states) != states) addPages();
}

void GiftMainLayer::open(size_t page) {
    Node* opened = openScreen(kGiftPages[page].make(), {.in = this});
    m_iOpen = page;
    m_pOpen = hasGift(page) ? opened : nullptr;
    if (m_pOpen != nullptr) schedule({this, &GiftMainLayer::leadOn}, {.every = 0.2f});
}

void GiftMainLayer::leadOn() {
    if (m_pOpen != nullptr && m_pOpen->isRunning() && (hasGift(m_iOpen) || isInFlight())) return;
    unschedule({this, &GiftMainLayer::leadOn});
    const Ref<Node> done = std::exchange(m_pOpen, nullptr).lock();
    if (done == nullptr || !done->isRunning()) return;
    size_t next = 0;
    while (next < std::size(kGiftPages) && (!hasGift(next) || (isCalendar(m_iOpen) && isCalendar(next)))) ++next;
    if (next == std::size(kGiftPages)) return;
    const auto go = [this, next, page = done.get()] {
        closeScreen(page);
        open(next);
    };
    const auto* calendar = dynamic_cast<const GiftLogin*>(done.get());
    const Point place = calendar != nullptr ? calendar->getClaimPlace() : kNextPlace;
    uiAddButton(done.get(), TranslateUI(Text::NextStep), place.x, place.y, {this, go}, ButtonSize::LLL,
                ButtonRank::Main);
}

void GiftMainLayer::addPages() {
    m_pPages->removeAll();
    // What is claimed stays where it is, and so does what the player wants to tap next.
    if (m_vecOrder.empty()) {
        for (size_t page = 0; page < m_vecStates.size(); ++page) m_vecOrder.push_back(page);
        std::ranges::stable_sort(m_vecOrder, {}, [this](size_t page) { return m_vecStates[page]; });
    }
    const auto calling =
        std::ranges::find(m_vecOrder, GiftState::Waits, [this](size_t page) { return m_vecStates[page]; });
    for (size_t place = 0; place < m_vecOrder.size(); ++place)
        addPage(m_vecOrder[place], place, calling != m_vecOrder.end() && *calling == m_vecOrder[place]);
}

void GiftMainLayer::addPage(size_t page, size_t place, bool calls) {
    const bool isFirst = place == 0;
    const GiftPageEntry& entry = kGiftPages[page];
    const std::string frame = isFirst ? "uiEffects/gift/lb_1.png" : "uiEffects/gift/lb_2.png";
    MenuItem* button = uiAddButton(
        m_pPages, makeButton({.normal = frame, .pressedOpacity = 204}, {this, [this, page] { open(page); }}),
        kPlaces[place].x, kPlaces[place].y);
    std::string scene = (isFirst ? "uiEffects/gift/first_daoju_" : "uiEffects/gift/libao_daoju_") +
                        std::to_string(static_cast<int>(entry.kind));
    // The player himself is on this one.
    if (entry.kind == GiftKind::Level) scene += "_" + getOwnLook();
    Sprite* picture = button->add(Sprite::create(scene + ".png"), {.at = getMiddleOfScene(*button), .z = 1});
    button->add(Label::create(TranslateUI(entry.title), {.font = "Title",
                                                         .size = isFirst ? 36.0f : 26.0f,
                                                         .color = kOnCloth.caption,
                                                         .maxWidth = 0.9f * button->getWidth()}),
                {.at = {button->getWidth() / 2, BMLayout::toUnits(kNameRow)}, .z = 3});
    // The name keeps its place when the tile is pressed.
    button->closeAutoMoveLabel();
    if (m_vecStates[page] == GiftState::Waits) addBadge(button, isFirst, calls);
    if (m_vecStates[page] != GiftState::Done || picture == nullptr) return;
    picture->setColor(kTaken);
    button->add(Sprite::create("uiEffects/huodonggou.png"), {.at = getMiddleOfScene(*button), .z = 2});
}
