#include "uikit/boxes/RewardFlight.h"

#include <algorithm>
#include <climits>
#include <cmath>
#include <optional>
#include <utility>
#include <vector>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Mirror.h"
#include "engine/scene/Stage.h"
#include "engine/text/Label.h"
#include "engine/touch/Fingers.h"
#include "engine/touch/Touch.h"
#include "engine/touch/TouchDispatcher.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "model/shop/Treasures.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/ScreenSlides.h"
#include "uikit/TextFit.h"
#include "uikit/TextLook.h"
#include "uikit/Things.h"
#include "uikit/WindowArea.h"
#include "uikit/boxes/Counters.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/boxes/Turns.h"
#include "uikit/panels/TitleRoom.h"
#include "uikit/prizes/HeldBehindTitle.h"
#include "uikit/prizes/Purse.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/EvenLetters.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/RadioMenu.h"

namespace {

// Lengths are in the pixels of pictures.
constexpr float kPicture = 116;
/// Alone on its cloth.
constexpr float kLonePicture = 176;
constexpr float kDrifts = 90;
constexpr float kArrival = 64;
/// Side by side on a cloth, so many in a row.
constexpr size_t kMostInRow = 5;
constexpr float kColumn = 176;
constexpr float kRow = 200;
constexpr float kPictureUp = 30;
/// Names stand clear of the cloth's fringe.
constexpr float kFringe = 34;
constexpr float kAmountDown = -62;
constexpr float kNameDown = -64;
constexpr float kBandEdge = 34;
/// Of the window's width: what stands on the widest cloth.
constexpr float kStanding = 0.84f;
constexpr float kClothSide = 72;
constexpr float kClothCorner = 120;
constexpr size_t kFewestColumns = 2;
constexpr float kHeadingHeight = 84;
constexpr float kDetailsHeight = 64;
constexpr float kLeap = 120;
constexpr float kPurseFoot = 6;
/// Of the window.
constexpr float kBandY = 0.54f;
constexpr float kBarFoot = 0.9f;
constexpr float kHighest = 0.6f;
/// Over all names that would look out from below it.
constexpr ColorAlpha kShade{8, 14, 30, 150};

constexpr float kOpens = 0.1f;
constexpr float kComesOut = 0.2f;
/// Whoever claims a present has read what lies in it.
constexpr float kPresentSeen = 0.35f;
constexpr float kSeen = 0.7f;
constexpr float kGlimpse = 0.2f;
constexpr float kSeenForEach = 0.2f;
constexpr float kStays = 3600;
constexpr float kCloses = 0.15f;
constexpr float kWayHome = 0.35f;
/// It is small before it crosses what can be read.
constexpr float kShrinks = 0.15f;
/// So long it stands at the counter, and covers nothing beside it.
constexpr float kIsCounted = 0.2f;
constexpr float kIsRead = 0.9f;
constexpr float kAtCounter = 0.42f;
constexpr float kHurries = 0.2f;
/// They come and leave one after another.
constexpr float kBetween = 0.06f;

/// It flies to where that is counted.
Reward asTreasure(const Reward& reward) {
    const int* prop = std::get_if<int>(&reward.what);
    const auto treasure = prop != nullptr ? getTreasureOf(*prop) : std::nullopt;
    return treasure ? Reward{*treasure, reward.amount} : reward;
}

bool isMoney(const Reward& reward) {
    return std::holds_alternative<RsType>(reward.what);
}

/// Whether the player sees the bar that counts his money: some windows reach up to the window's head.
bool isBarThere() {
    const std::optional<TitleRoom> room = isBarSeen() ? findTitleRoom() : std::nullopt;
    return isBarSeen() &&
           (!room || getAreaInWindow(*room->title->getParent()).top() < kBarFoot * stage().size().height);
}

/// Who has turned to another tab has seen what he gained, and spends nothing there.
bool isOnTab(Point place) {
    const Node* tapped = findTapped(place);
    return tapped != nullptr && dynamic_cast<const RadioMenu*>(tapped->getParent()) != nullptr;
}

/// The page in front.
Node* findPage() {
    return findOnStage(Thing::Back);
}

/// Whether a page comes or goes: what is counted has no place yet.
bool isPageSliding() {
    const std::optional<TitleRoom> room = findTitleRoom();
    const Node* node = room ? room->title : nullptr;
    while (node != nullptr && !(dynamic_cast<const Layer*>(node) != nullptr && node->hasActions()))
        node = node->getParent();
    return node != nullptr && node->getPosition() != Point{};
}

class RewardFlight final : public Layer {
public:
    static Ref<RewardFlight> create(const Rewards& rewards, const FlightOptions& options, Node* before) {
        return make<RewardFlight>(rewards, options, before);
    }
    bool init(const Rewards& rewards, const FlightOptions& options, Node* before) {
        // It flies between places of the window.
        setMirrored(*this, false);
        m_oOptions = options;
        m_pBefore = before;
        if (!options.present.empty()) m_oPresent.emplace(*this, options.present, options.stand);
        // It hears each touch first.
        setTouchPriority(INT_MIN);
        setSwallowsTouches(options.stays);
        schedule({this, &RewardFlight::follow});
        return Layer::init() && join(rewards, {});
    }
    void onEnter() override {
        Layer::onEnter();
        // It is shut until it is seen to open.
        if (m_oPresent) follow();
    }
    void onExit() override {
        for (size_t i = 0; i < m_vecRewards.size(); ++i) land(i);
        if (m_oPresent) m_oPresent->showStand(true);
        Layer::onExit();
    }

    /// Whether it can bring these, too.
    bool join(const Rewards& rewards, const FlightOptions& options) {
        if (m_pBand != nullptr || !options.present.empty() || !options.heading.empty()) return false;
        for (const Reward& reward : rewards) {
            if (!isThere(reward)) continue;
            const Reward treasure = asTreasure(reward);
            const auto same = std::ranges::find(m_vecRewards, treasure.what, &Reward::what);
            if (same == m_vecRewards.end()) {
                m_vecRewards.push_back(treasure);
                m_vecAwaited.push_back(changeInFlight(treasure, treasure.amount));
                continue;
            }
            same->amount += treasure.amount;
            // All of it is awaited, or nothing.
            if (m_vecAwaited[static_cast<size_t>(same - m_vecRewards.begin())])
                changeInFlight(treasure, treasure.amount);
        }
        return !m_vecRewards.empty();
    }

    bool touchBegan(const Touch& touch) override {
        hurry();
        return swallowsTouches() && !isOnTab(touch.location);
    }

private:
    void land(size_t i) {
        if (std::exchange(m_vecAwaited[i], false)) changeInFlight(m_vecRewards[i], -m_vecRewards[i].amount);
    }

    struct Flying {
        Weak<Node> node;
        Point home;
    };

    void follow() {
        if (m_pBand != nullptr) {
            // Whoever has opened another page has seen enough. The one on which it began may close meanwhile.
            Node* page = findPage();
            const bool hasClosed = m_bBeganOnPage && (m_pPage == nullptr || !m_pPage->isRunning());
            if (hasClosed) {
                // Nothing hangs over what comes next.
                if (m_bIsBrief) hurry();
                setPage(page);
                // Its place was free on that page only.
                if (m_pPurse != nullptr) m_pPurse->setVisible(false);
            }
            if (page != nullptr && !(m_pPage == page)) removeFromParent();
        } else if ((m_pBefore == nullptr || !m_pBefore->isRunning()) && isTurnOf(Rank::Reward) && !isHeld() &&
                   !isPageSliding()) {
            begin();
        }
    }

    /// What comes from elsewhere doesn't lie on a question.
    bool isHeld() const { return !m_oOptions.heading.empty() && !m_oPresent && isPlayerAsked(); }

    void setPage(Node* page) {
        m_pPage = page;
        m_bBeganOnPage = page != nullptr;
    }

    void begin() {
        setPage(findPage());
        setTouchEnabled(true);
        m_bIsBrief = m_oOptions.isKnown || (m_oOptions.isBrief && std::ranges::all_of(m_vecRewards, isMoney));
        const float comes = m_oPresent ? Present::kUntilOpen : kOpens;
        const auto count = static_cast<float>(m_vecRewards.size());
        const float seen = m_oOptions.stays ? kStays
                           : m_bIsBrief     ? kGlimpse
                           : m_oPresent     ? kPresentSeen
                                            : kSeen + kSeenForEach * count;
        const float firstLeaves = comes + kComesOut + kBetween * count + seen;
        const float lastLeaves = firstLeaves + kBetween * count;
        Point from = toNode(m_oOptions.from);
        if (m_oPresent) from = m_oPresent->open(lastLeaves);
        if (!isBarThere()) addPurse();
        // The bars behind the page have it when the player comes back.
        for (size_t i = 0; i < m_vecRewards.size(); ++i) {
            if (m_pPurse != nullptr && m_pPurse->findPlace(m_vecRewards[i]) != nullptr) land(i);
        }
        if (m_bIsBrief) {
            const float half = std::min(getWidth(), getColumn() * (count + 1)) / 2;
            // Below what counts it, or high above a purse at the window's foot.
            float highest = kHighest * getHeight();
            if (m_pPurse != nullptr && m_pTitle != nullptr)
                highest = std::min(highest, m_pPurse->getBoundingBox().y - BMLayout::toUnits(kPicture));
            const float leap = BMLayout::toUnits(isBarThere() ? kLeap : 2 * kLeap);
            m_pBand = add(Node::create(),
                          {.at = {std::clamp(from.x, half, getWidth() - half), std::min(from.y + leap, highest)}});
        } else {
            Node* shade = add(ColorLayer::create({kShade.red, kShade.green, kShade.blue, 0}), {.z = -2});
            shade->run(sequence(fadeTo(kOpens, kShade.alpha), delay(lastLeaves - kOpens), fadeTo(kWayHome, 0)));
            addBand(comes, lastLeaves);
        }
        for (size_t i = 0; i < m_vecRewards.size(); ++i) {
            const float after = kBetween * static_cast<float>(i);
            addReward(i, from, comes + after, firstLeaves + after);
        }
        evenLetters(m_vecNames);
        // What a purse counts at last is read, too.
        const float isCounted = m_bIsBrief && m_pPurse != nullptr ? kIsRead : kIsCounted;
        run(sequence(delay(lastLeaves + kWayHome + isCounted), removeSelf()));
        if (m_bIsBrief || m_oOptions.stays) return;
        keepTouchesOnceSeen(*this);
        // Its cloth has gone, and the last of it flies home.
        run(sequence(delay(lastLeaves), call({this, [this] {
                                                  setSwallowsTouches(false);
                                                  touches().rest(kCloses);
                                              }})));
    }

    /// Below the bar with the page's title, or at the foot of the window; none where it would cover something. What the
    /// player has of it may stand in the bar already.
    void addPurse() {
        const std::optional<TitleRoom> room = findTitleRoom();
        m_pTitle = room ? room->title : nullptr;
        Rewards uncounted;
        std::ranges::copy_if(m_vecRewards, std::back_inserter(uncounted),
                             [this](const Reward& reward) { return findBehindTitle(reward) == nullptr; });
        m_pPurse = add(Purse::create(uncounted), {.at = {getWidth() / 2, BMLayout::toUnits(kPurseFoot)}, .z = 1});
        if (m_pPurse == nullptr || !room || m_pPurse->findRoom(*room)) return;
        m_pPurse->removeFromParent();
        m_pPurse = nullptr;
    }

    const Node* findBehindTitle(const Reward& reward) const {
        const auto* money = std::get_if<RsType>(&reward.what);
        return m_pTitle != nullptr && money != nullptr ? findHeldBehindTitle(*m_pTitle.get(), *money) : nullptr;
    }

    float countRows() const { return std::ceil(static_cast<float>(m_vecRewards.size()) / kMostInRow); }

    /// Before the foot of a present, or above one that stands too low.
    float findBandY(float height) const {
        if (!m_oPresent) return kBandY * getHeight();
        const Point present = m_oPresent->getMiddle();
        const float away = (m_oPresent->getHeight() + height) / 2;
        const bool isBelow = present.y > getHeight() / 2 || present.y - away > height / 2;
        return isBelow ? std::max(present.y - away, height / 2) : std::min(present.y + away, getHeight() - height / 2);
    }

    /// It bears their names, and is gone when the last one leaves: nobody looks at an empty one.
    void addBand(float comes, float lastLeaves) {
        const bool hasHeading = !m_oOptions.heading.empty();
        const float room = kStanding * getWidth();
        const TextStyle style{.font = "Title", .size = 32, .color = kOnCloth.caption, .maxWidth = room};
        const Ref<Label> heading = Label::create(m_oOptions.heading, style);
        const auto columns = static_cast<float>(std::max(countInRow(), kFewestColumns));
        const float width = std::max(columns * getColumn(), hasHeading ? heading->getWidth() : 0);
        const Size size{std::min(width + 2 * BMLayout::toUnits(kClothSide), getWidth()),
                        BMLayout::toUnits(countRows() * kRow + 2 * kBandEdge + getHeadHeight())};
        m_pBand = add(Node::create(), {.at = {getWidth() / 2, findBandY(size.height)}});
        m_pBand->setPassesOpacity(true);
        m_pBand->setOpacity(0);
        const float corner = BMLayout::toUnits(kClothCorner);
        m_pBand->add(NineSlice::create("victory/cloth.png", size, Insets::all(corner)), {.anchor = {0.5f, 0.5f}});
        if (hasHeading)
            m_pBand->add(heading, {.at = {0, size.height / 2 - BMLayout::toUnits(kBandEdge + kHeadingHeight / 4)}});
        if (!m_oOptions.details.empty()) {
            const float top = size.height / 2 - BMLayout::toUnits(kBandEdge + kHeadingHeight / 2 + kDetailsHeight / 2);
            m_pBand->add(makeFittingLabel(m_oOptions.details,
                                          {.size = 24,
                                           .color = kOnCloth.value,
                                           .box = {size.width - 2 * BMLayout::toUnits(kClothSide), 0},
                                           .align = Align::Center},
                                          BMLayout::toUnits(kDetailsHeight)),
                         {.at = {0, top}});
        }
        m_pBand->run(
            sequence(delay(comes - kOpens), fadeIn(kOpens), delay(lastLeaves - comes - kCloses), fadeOut(kCloses)));
    }

    /// Of what stands above the rewards, in pixels.
    float getHeadHeight() const {
        if (m_bIsBrief || m_oOptions.heading.empty()) return 0;
        return kHeadingHeight + (m_oOptions.details.empty() ? 0 : kDetailsHeight);
    }

    size_t countInRow() const {
        const auto rows = static_cast<size_t>(countRows());
        return (m_vecRewards.size() + rows - 1) / rows;
    }

    /// On the band.
    Point findPlace(size_t i) const {
        const size_t rows = static_cast<size_t>(countRows());
        const size_t inRow = countInRow();
        const size_t row = i / inRow;
        const auto here = static_cast<float>(std::min(m_vecRewards.size() - row * inRow, inRow));
        return {(static_cast<float>(i % inRow) - (here - 1) / 2) * getColumn(),
                BMLayout::toUnits(((static_cast<float>(rows) - 1) / 2 - static_cast<float>(row)) * kRow -
                                  getHeadHeight() / 2 + (m_bIsBrief ? 0 : kFringe))};
    }
    float getColumn() const {
        return std::min(BMLayout::toUnits(m_bIsBrief ? kPicture : kColumn),
                        kStanding * getWidth() / static_cast<float>(countInRow()));
    }

    const Node* findPlaceOf(const Reward& reward) const {
        if (const Node* inTitle = findBehindTitle(reward)) return inTitle;
        const Node* inPurse = m_pPurse != nullptr ? m_pPurse->findPlace(reward) : nullptr;
        return inPurse != nullptr ? inPurse : findCounter(reward);
    }

    /// Where it is kept; what nobody counts rises from its place and fades.
    Point findHome(const Reward& reward, Point place) const {
        if (const Node* counter = findPlaceOf(reward)) return toNode(counter->toWorld(counter->at(0.5f, 0.5f)));
        if (isBarThere() && std::holds_alternative<int>(reward.what)) return toNode(BarPlaces::sm_oBag);
        if (isBarThere() && std::holds_alternative<EquipmentReward>(reward.what)) return toNode(BarPlaces::sm_oHeroes);
        return place + Point{0, BMLayout::toUnits(kDrifts)};
    }

    void addReward(size_t i, Point from, float comes, float leaves) {
        const Reward& reward = m_vecRewards[i];
        const Point onBand = findPlace(i);
        const TextStyle style{.size = 25, .color = kOnCloth.caption, .maxWidth = 0.94f * getColumn()};
        if (!m_bIsBrief)
            m_vecNames.push_back(
                m_pBand->add(Label::create(getRewardName(reward), style),
                             {.at = onBand + Point{0, BMLayout::toUnits(kNameDown)}, .z = 1, .anchor = {0.5f, 1}}));
        const Point place = m_pBand->getPosition() + onBand + Point{0, BMLayout::toUnits(kPictureUp)};
        Node* flying = add(Node::create(), {.at = from, .z = 1, .scale = 0.3f});
        flying->setPassesOpacity(true);
        flying->setVisible(false);
        NamePlate* amount =
            flying->add(NamePlate::create("+" + writeRewardAmount(reward.amount), {.size = 34, .color = kOnBoard.good}),
                        {.at = {0, BMLayout::toUnits(kAmountDown)}, .z = 1});
        amount->fit(0.96f * getColumn());
        // It has been read.
        amount->run(sequence(delay(leaves), hide()));
        const float side = BMLayout::toUnits(m_vecRewards.size() > 1 || m_bIsBrief ? kPicture : kLonePicture);
        if (const Ref<Sprite> picture = createPrizePicture(reward))
            flying->add(picture, {.at = {0, (side - BMLayout::toUnits(kPicture)) / 2}, .width = side, .height = side});
        const Point home = findHome(reward, place);
        // In a bar, in the bag, or with the heroes.
        const bool isKept = findPlaceOf(reward) != nullptr || (isBarThere() && !isMoney(reward));
        const Point up{0, BMLayout::toUnits(kLeap)};
        const Ref<Action> goes = sineIn(moveTo(kWayHome, home));
        flying->run(sequence(
            delay(comes), ::show(),
            together(sineOut(curveTo(kComesOut, {from + up, place + up * 0.5f, place})), scaleTo(kComesOut, 1)),
            delay(leaves - comes - kComesOut),
            isKept ? sequence(together(goes, sineOut(scaleTo(kShrinks, kAtCounter))),
                              call({this, [this, i] { land(i); }}), fadeOut(kIsCounted))
                   : together(goes, fadeOut(kWayHome)),
            removeSelf()));
        m_vecFlying.push_back({flying, home});
        // While he reads what he gains he sees what he has now.
        if (m_pPurse != nullptr) m_pPurse->count(reward, m_bIsBrief ? leaves + kWayHome : comes + kComesOut);
        if (isKept) addArrival(home, leaves + kWayHome);
    }

    void addArrival(Point home, float wait) {
        Node* burst = add(makeLightBurst(kArrival, wait), {.at = home, .z = 2});
        if (burst == nullptr) return;
        burst->setVisible(false);
        burst->run(sequence(delay(wait), ::show()));
    }

    /// All of it flies home at once.
    void hurry() {
        if (std::exchange(m_bHurries, true)) return;
        stopAllActions();
        if (m_pPurse != nullptr) m_pPurse->finish();
        for (const Ref<Node>& child : getChildren()) {
            child->stopAllActions();
            child->run(fadeTo(kHurries, 0));
        }
        for (const auto& [node, home] : m_vecFlying) {
            if (node == nullptr) continue;
            node->setVisible(true);
            node->run(together(sineIn(moveTo(kHurries, home)), scaleTo(kHurries, kAtCounter)));
        }
        run(sequence(delay(kHurries), removeSelf()));
    }

    FlightOptions m_oOptions;
    Rewards m_vecRewards;
    /// Which of them a bar will count as soon as they have landed.
    std::vector<char> m_vecAwaited;
    Weak<Node> m_pBefore;
    /// What was open when it began.
    Weak<Node> m_pPage;
    bool m_bBeganOnPage = false;
    /// Null until it begins.
    Node* m_pBand = nullptr;
    std::vector<Label*> m_vecNames;
    /// Null where bars count all.
    Purse* m_pPurse = nullptr;
    /// Of the page on which a purse counts.
    Weak<Node> m_pTitle;
    /// What it comes out of.
    std::optional<Present> m_oPresent;
    std::vector<Flying> m_vecFlying;
    bool m_bHurries = false;
    /// Everybody knows what he gains: it flies home while he goes on.
    bool m_bIsBrief = false;
};

/// The last one.
Weak<RewardFlight>& shownFlight() {
    static auto* shown = new Weak<RewardFlight>;
    return *shown;
}

void (*s_pEnter)(int heroId) = nullptr;

void fly(const Rewards& rewards, const FlightOptions& options) {
    if (isInFlight() && shownFlight()->join(rewards, options)) return;
    Node* popup = getPopupLayer();
    if (popup == nullptr) return;
    shownFlight() = popup->add(RewardFlight::create(rewards, options, shownFlight().get()));
    tell(Rank::Reward, shownFlight().get());
}

}  // namespace

void setHeroEntrance(void (*enter)(int heroId)) {
    s_pEnter = enter;
}

void showFlight(const Rewards& rewards, const FlightOptions& options) {
    Rewards things;
    std::vector<int> heroes;
    for (const Reward& reward : rewards) {
        const auto* hero = std::get_if<HeroReward>(&reward.what);
        if (hero != nullptr && s_pEnter != nullptr)
            heroes.push_back(hero->variant);
        else
            things.push_back(reward);
    }
    if (!things.empty()) fly(things, options);
    for (const int hero : heroes) s_pEnter(hero);
}

bool isInFlight() {
    return shownFlight() != nullptr && shownFlight()->isRunning();
}
