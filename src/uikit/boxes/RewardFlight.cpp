#include "uikit/boxes/RewardFlight.h"

#include <algorithm>
#include <climits>
#include <optional>
#include <utility>
#include <vector>

#include "engine/actions/Actions.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Mirror.h"
#include "engine/scene/Stage.h"
#include "engine/touch/Fingers.h"
#include "engine/touch/Touch.h"
#include "engine/touch/TouchDispatcher.h"
#include "engine/visuals/ColorLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/ScreenSlides.h"
#include "uikit/Things.h"
#include "uikit/boxes/FlyingReward.h"
#include "uikit/boxes/GainedRewards.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/boxes/RewardCloth.h"
#include "uikit/boxes/RewardHomes.h"
#include "uikit/boxes/Turns.h"
#include "uikit/panels/TitleRoom.h"
#include "uikit/prizes/Purse.h"
#include "uikit/widgets/RadioMenu.h"

namespace {

// In the pixels of pictures.
/// Alone on its cloth.
constexpr float kLonePicture = 176;
constexpr float kPictureUp = 30;
constexpr float kArrival = 64;
/// Of the window.
constexpr float kClothY = 0.54f;
/// Over all names that would look out from below it.
constexpr ColorAlpha kShade{8, 14, 30, 150};

/// Whoever claims a present has read what lies in it.
constexpr float kPresentSeen = 0.35f;
constexpr float kSeen = 0.7f;
constexpr float kGlimpse = 0.6f;
constexpr float kSeenForEach = 0.2f;
constexpr float kStays = 3600;
/// What a purse counts at last is read, too.
constexpr float kIsRead = 0.9f;
/// They come and leave one after another.
constexpr float kBetween = 0.06f;

/// Who has turned to another tab has seen what he gained, and spends nothing there.
bool isOnTab(Point place) {
    const Node* tapped = findTapped(place);
    return tapped != nullptr && dynamic_cast<const RadioMenu*>(tapped->getParent()) != nullptr;
}

/// Whether a page comes or goes: what is counted has no place yet.
bool isPageSliding() {
    const std::optional<TitleRoom> room = findTitleRoom();
    const Node* node = room ? room->title : nullptr;
    while (node != nullptr && !(dynamic_cast<const Layer*>(node) != nullptr && node->hasActions()))
        node = node->getParent();
    return node != nullptr && node->getPosition() != Point{};
}

/// Waits for its turn, shows all that was gained at once, and sends it home.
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
        m_oGained.add(rewards);
        if (!options.present.empty()) m_oPresent.emplace(*this, options.present, options.stand);
        // It hears each touch first.
        setTouchPriority(INT_MIN);
        setSwallowsTouches(options.stays);
        schedule({this, &RewardFlight::follow});
        return Layer::init() && m_oGained.count() > 0;
    }
    void onEnter() override {
        Layer::onEnter();
        // It is shut until it is seen to open.
        if (m_oPresent) follow();
    }
    void onExit() override {
        m_oGained.landAll();
        if (m_oPresent) m_oPresent->showStand(true);
        Layer::onExit();
    }

    /// Whether it can bring these, too.
    bool join(const Rewards& rewards, const FlightOptions& options) {
        if (hasBegun() || !options.present.empty() || !options.heading.empty()) return false;
        m_oGained.add(rewards);
        return true;
    }

    bool touchBegan(const Touch& touch) override {
        hurry();
        return swallowsTouches() && !isOnTab(touch.location);
    }

private:
    /// When the first one comes, in seconds, and when the first and the last one go.
    struct Times {
        float comes;
        float firstLeaves;
        float lastLeaves;
    };

    bool hasBegun() const { return m_oHomes.has_value(); }

    void follow() {
        if (hasBegun()) return watchPage();
        const bool isFree = m_pBefore == nullptr || !m_pBefore->isRunning();
        // What comes from elsewhere doesn't lie on a question.
        const bool isHeld = !m_oOptions.heading.empty() && !m_oPresent && isPlayerAsked();
        if (isFree && !isHeld && isTurnOf(Rank::Reward) && !isPageSliding()) begin();
    }

    /// Whoever has opened another page has seen enough. The one on which it began may close meanwhile.
    void watchPage() {
        Node* page = findOnStage(Thing::Back);
        const bool hasClosed = m_bBeganOnPage && (m_pPage == nullptr || !m_pPage->isRunning());
        if (hasClosed) {
            // Nothing hangs over what comes next.
            if (m_bIsBrief) hurry();
            setPage(page);
            // Its place was free on that page only.
            if (m_oHomes->getPurse() != nullptr) m_oHomes->getPurse()->setVisible(false);
        }
        if (page != nullptr && !(m_pPage == page)) removeFromParent();
    }
    void setPage(Node* page) {
        m_pPage = page;
        m_bBeganOnPage = page != nullptr;
    }

    void begin() {
        const Rewards& rewards = m_oGained.getAll();
        const auto isMoney = [](const Reward& reward) { return std::holds_alternative<RsType>(reward.what); };
        m_bIsBrief = m_oOptions.isKnown || (m_oOptions.isBrief && std::ranges::all_of(rewards, isMoney));
        setPage(findOnStage(Thing::Back));
        setTouchEnabled(true);
        const Times times = plan();
        const Point from = m_oPresent ? m_oPresent->open(times.lastLeaves) : toNode(m_oOptions.from);
        m_oHomes.emplace(*this, rewards);
        landBehindPage();
        if (m_bIsBrief) {
            const RewardRows rows{.count = rewards.size(), .isBrief = true};
            sendAll(from, findLeap(from, rows), rows, times);
        } else {
            const RewardCloth* cloth = addCloth(times);
            sendAll(from, cloth->getPosition(), cloth->getRows(), times);
        }
        endAfter(times.lastLeaves);
    }

    Times plan() const {
        const auto count = static_cast<float>(m_oGained.count());
        const float comes = m_oPresent ? Present::kUntilOpen : RewardCloth::kOpens;
        const float seen = m_oOptions.stays ? kStays
                           : m_bIsBrief     ? kGlimpse
                           : m_oPresent     ? kPresentSeen
                                            : kSeen + kSeenForEach * count;
        const float firstLeaves = comes + FlyingReward::kComesOut + kBetween * count + seen;
        return {comes, firstLeaves, firstLeaves + kBetween * count};
    }

    /// The bars behind the page have what a purse counts when the player comes back.
    void landBehindPage() {
        const Purse* purse = m_oHomes->getPurse();
        for (size_t i = 0; i < m_oGained.count(); ++i) {
            if (purse != nullptr && purse->findPlace(m_oGained.getAll()[i]) != nullptr) m_oGained.land(i);
        }
    }

    /// Where the middle of those is that only leap out.
    Point findLeap(Point from, const RewardRows& rows) const {
        const float half = std::min(getWidth(), rows.getColumn() * static_cast<float>(rows.count + 1)) / 2;
        const float leap = BMLayout::toUnits(RewardHomes::isBarThere() ? FlyingReward::kLeap : 2 * FlyingReward::kLeap);
        return {std::clamp(from.x, half, getWidth() - half), std::min(from.y + leap, m_oHomes->getHighest())};
    }

    const RewardCloth* addCloth(const Times& times) {
        Node* shade = add(ColorLayer::create({kShade.red, kShade.green, kShade.blue, 0}), {.z = -2});
        shade->run(sequence(fadeTo(RewardCloth::kOpens, kShade.alpha), delay(times.lastLeaves - RewardCloth::kOpens),
                            fadeTo(FlyingReward::kWayHome, 0)));
        RewardCloth* cloth = add(RewardCloth::create(m_oGained.count(), m_oOptions.heading, m_oOptions.details));
        cloth->setPosition({getWidth() / 2, findClothY(cloth->getClothHeight())});
        cloth->addNames(m_oGained.getAll());
        cloth->show(times.comes, times.lastLeaves);
        return cloth;
    }

    /// Before the foot of a present, or above one that stands too low.
    float findClothY(float height) const {
        if (!m_oPresent) return kClothY * getHeight();
        const Point present = m_oPresent->getMiddle();
        const float away = (m_oPresent->getHeight() + height) / 2;
        const bool isBelow = present.y > getHeight() / 2 || present.y - away > height / 2;
        return isBelow ? std::max(present.y - away, height / 2) : std::min(present.y + away, getHeight() - height / 2);
    }

    void sendAll(Point from, Point middle, const RewardRows& rows, const Times& times) {
        const float size = rows.count > 1 || rows.isBrief ? FlyingReward::kPicture : kLonePicture;
        for (size_t i = 0; i < rows.count; ++i) {
            const Reward& reward = m_oGained.getAll()[i];
            const float after = kBetween * static_cast<float>(i);
            const Point place = middle + rows.getPlace(i) + Point{0, BMLayout::toUnits(kPictureUp)};
            m_vecFlying.emplace_back(
                add(FlyingReward::create(reward, size, 0.96f * rows.getColumn()), {.at = from, .z = 1}));
            send(i, {.place = place,
                     .home = m_oHomes->find(reward, place),
                     .comes = times.comes + after,
                     .leaves = times.firstLeaves + after});
        }
    }

    void send(size_t i, FlyingReward::Way way) {
        const Reward& reward = m_oGained.getAll()[i];
        const float arrives = way.leaves + FlyingReward::kWayHome;
        if (m_oHomes->isKept(reward)) {
            way.landed = call({this, [this, i] { m_oGained.land(i); }});
            addArrival(way.home, arrives);
        }
        m_vecFlying[i]->fly(way);
        // While he reads what he gains he sees what he has now.
        if (Purse* purse = m_oHomes->getPurse())
            purse->count(reward, m_bIsBrief ? arrives : way.comes + FlyingReward::kComesOut);
    }

    void addArrival(Point home, float wait) {
        Node* burst = add(makeLightBurst(kArrival, wait), {.at = home, .z = 2});
        if (burst == nullptr) return;
        burst->setVisible(false);
        burst->run(sequence(delay(wait), ::show()));
    }

    void endAfter(float lastLeaves) {
        const float isCounted = m_bIsBrief && m_oHomes->getPurse() != nullptr ? kIsRead : FlyingReward::kIsCounted;
        run(sequence(delay(lastLeaves + FlyingReward::kWayHome + isCounted), removeSelf()));
        if (m_bIsBrief || m_oOptions.stays) return;
        keepTouchesOnceSeen(*this);
        // Its cloth has gone, and the last of it flies home.
        run(sequence(delay(lastLeaves), call({this, [this] {
                                                  setSwallowsTouches(false);
                                                  touches().rest(RewardCloth::kCloses);
                                              }})));
    }

    /// All of it flies home at once.
    void hurry() {
        if (std::exchange(m_bHurries, true)) return;
        stopAllActions();
        if (m_oHomes->getPurse() != nullptr) m_oHomes->getPurse()->finish();
        for (const Ref<Node>& child : getChildren()) {
            child->stopAllActions();
            child->run(fadeTo(FlyingReward::kHurries, 0));
        }
        for (const Weak<FlyingReward>& flying : m_vecFlying) {
            if (flying != nullptr) flying->hurry();
        }
        run(sequence(delay(FlyingReward::kHurries), removeSelf()));
    }

    FlightOptions m_oOptions;
    GainedRewards m_oGained;
    Weak<Node> m_pBefore;
    /// What it comes out of.
    std::optional<Present> m_oPresent;
    /// What was open when it began.
    Weak<Node> m_pPage;
    bool m_bBeganOnPage = false;
    /// Nothing until it begins.
    std::optional<RewardHomes> m_oHomes;
    std::vector<Weak<FlyingReward>> m_vecFlying;
    /// Everybody knows what he gains: it flies home while he goes on.
    bool m_bIsBrief = false;
    bool m_bHurries = false;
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
