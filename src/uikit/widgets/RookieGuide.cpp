#include "uikit/widgets/RookieGuide.h"

#include <algorithm>
#include <utility>

#include "engine/actions/Actions.h"
#include "engine/controls/MenuItem.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/scene/Stage.h"
#include "engine/text/Label.h"
#include "engine/touch/Fingers.h"
#include "engine/visuals/ProgressBar.h"
#include "uikit/BMLayout.h"
#include "uikit/Things.h"
#include "uikit/WindowArea.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/widgets/GuideSigns.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/TalkText.h"

namespace {

constexpr float kFoot = 0.15f;

/// How far the hand draws back, of its size.
constexpr float kSwing = 0.15f;
/// Where the picture has the finger's tip, and from there on finger and fist, as fractions of its size.
constexpr Point kTip{0.2f, 0.07f};
constexpr Rect kHandParts[] = {{0, 0, 0.3f, 0.3f}, {0, 0.28f, 0.75f, 0.65f}};

/// Where its arm lies level, of its size from the finger's tip on, and how far it is turned for that.
constexpr Rect kLevelHand{0, -0.3f, 1.25f, 0.6f};
constexpr float kLevelTurn = 53;

/// How far from its middle a control is touched, of its size: in the middle third.
constexpr float kReach = 0.16f;
/// Nearer to its edge, where its middle shows what it is.
constexpr float kFarReach = 2.2f;
/// At its very edge, where nothing of it is hidden.
constexpr float kEdgeReach = 2.9f;
/// Nothing is touched that closely.
constexpr float kMargin = 8;

/// How bad it is to hide something.
constexpr float kBuilding = 0.3f;
constexpr float kButton = 1;
constexpr float kPicture = 2;
constexpr float kText = 8;
constexpr float kSpeech = 9;
/// What a button says.
constexpr float kOwnWords = 9;
/// An arm that comes from outside looks cut off.
constexpr float kBeyondWindow = 2.5f;
constexpr float kLost = 6;
/// And nobody sees a hand of whose finger or fist less is left.
constexpr float kLeastSeen = 0.6f;
constexpr float kNoHand = 60;
/// A finger from the side is less usual.
constexpr float kFromAside = 0.6f;
/// Costs and bars are above what is pressed.
constexpr float kFromAbove = 0.7f;
/// Of a place on a map: its frame leaves it free.
constexpr float kAroundPlace = 8;
/// Of the window's width.
constexpr float kLargestThing = 0.16f;
/// Nobody shall tap there in vain.
constexpr float kBesideIt = 1e6f;

/// So much of what can be read, and of other buttons, may lie under a whole hand, of its size.
constexpr float kHidden = 0.02f;
constexpr float kSmallHand = 0.62f;

/// How high the hand hops, in pixels of the widest device.
constexpr float kHop = 46;

struct Obstacle {
    Rect place;
    float weight;
};

/// What can be read or pressed beside a control, on its own screen and in front of that.
class Surroundings {
public:
    explicit Surroundings(const Node& control)
        : m_rControl(control),
          m_oButton(getAreaInWindow(control)),
          m_bIsButton(dynamic_cast<const MenuItem*>(&control) != nullptr) {
        const Size window = stage().size();
        if (const Scene* scene = stage().getScene()) collect(*scene, {0, 0, window.width, window.height});
    }

    float getCost(const Rect& hand, float leastSeen, float lost) const {
        const Size window = stage().size();
        const Rect seen = hand.intersection({0, 0, window.width, window.height});
        const float whole = hand.width * hand.height;
        const float left = seen.width * seen.height;
        float cost = (left < leastSeen * whole ? lost : kBeyondWindow) * (whole - left);
        for (const auto& [place, weight] : m_vecObstacles) {
            const Rect hidden = place.intersection(hand);
            cost += weight * hidden.width * hidden.height;
        }
        return cost;
    }

    /// How much it hides of what can be read, and of other buttons.
    float getHidden(const Rect& hand) const {
        float all = 0;
        for (const auto& [place, weight] : m_vecObstacles) {
            const Rect hidden = place.intersection(hand);
            if (weight >= kText || weight == kButton) all += hidden.width * hidden.height;
        }
        return all;
    }

private:
    void collect(const Node& node, Rect room) {
        if (!node.isVisible() || dynamic_cast<const RookieGuide*>(&node) != nullptr) return;
        if (node.isModal() && m_rControl.isInside(&node)) m_vecObstacles.clear();
        const auto getPlace = [&] { return getAreaInWindow(node).intersection(room); };
        if (node.isClipping()) room = getPlace();
        if (const float weight = getWeight(node); weight > 0) {
            const float margin = BMLayout::toUnits(kMargin);
            const Rect place = getPlace();
            const bool isOnButton = m_bIsButton && weight == kText &&
                                    m_oButton.contains({place.x + place.width / 2, place.y + place.height / 2});
            m_vecObstacles.push_back(
                {{place.x - margin, place.y - margin, place.width + 2 * margin, place.height + 2 * margin},
                 isOnButton ? kOwnWords : weight});
        }
        for (const Ref<Node>& child : node.getChildren()) collect(*child, room);
    }

    float getWeight(const Node& node) const {
        if (dynamic_cast<const TalkText*>(&node) != nullptr) return kSpeech;
        if (dynamic_cast<const Label*>(&node) != nullptr) return kText;
        if (&node == &m_rControl) return 0;
        // Others write there all the time.
        if (&node == m_pChat) return kText;
        if (dynamic_cast<const ProgressBar*>(&node) != nullptr) return kText;
        if (dynamic_cast<const BuildSprite*>(&node) != nullptr) return kBuilding;
        if (dynamic_cast<const MenuItem*>(&node) != nullptr) return kButton;
        // Loot, for example. Larger ones are grounds.
        const bool isSmall = std::max(node.getWidth(), node.getHeight()) < kLargestThing * stage().size().width;
        return isSmall && dynamic_cast<const Sprite*>(&node) != nullptr ? kPicture : 0;
    }

    const Node& m_rControl;
    const Rect m_oButton;
    const bool m_bIsButton;
    const Node* const m_pChat = findOnStage(Thing::Chat);
    std::vector<Obstacle> m_vecObstacles;
};

/// Below what the hand shows of a place on a map.
float getFoot(Size shown) {
    return shown.height * kFoot / (1 - kFoot);
}

/// A name on a map, or a sign with all names that hang on it. Empty for pictures.
Rect getSignArea(const Node& part) {
    if (dynamic_cast<const NamePlate*>(&part) != nullptr) return getAreaInWindow(part);
    Rect area;
    for (const Ref<Node>& child : part.getChildren()) {
        const Rect names = child->isVisible() ? getSignArea(*child) : Rect{};
        if (names.height > 0) area = (area.height > 0 ? area : getAreaInWindow(part)).united(names);
    }
    return area;
}

/// How much higher than this a light ends that leaves the place's signs free.
float getRiseAboveSigns(const Node& place, float lowest) {
    for (const Ref<Node>& child : place.getChildren()) {
        // Pictures with names of their own float above its roof.
        if (!child->isVisible() || dynamic_cast<const Sprite*>(child.get()) != nullptr) continue;
        const Rect sign = getSignArea(*child);
        if (sign.y <= lowest && lowest < sign.top()) return sign.top() - lowest;
    }
    return 0;
}

}  // namespace

Rect getPointedArea(const Node& control) {
    const auto* building = dynamic_cast<const BuildSprite*>(&control);
    if (building == nullptr) return getTapArea(control);
    // On maps its name lies over its foot.
    Rect seen = building->getSeenPart();
    seen.y += kFoot * seen.height;
    seen.height *= 1 - kFoot;
    return building->getWorldTransform().apply(seen);
}

bool RookieGuide::init() {
    setVisible(false);
    // It stands where its control shows, however the screen is read.
    setMirrored(*this, false);
    m_pFrame = add(Node::create());
    addHand();
    schedule({this, &RookieGuide::follow});
    return true;
}

void RookieGuide::addHand() {
    m_pHand = add(Node::create(), {.z = 1});
    Sprite* finger = m_pHand->add(Sprite::create("SecondUIIcon/finger_point.png"), {.at = {0, 0}, .anchor = kTip});
    if (finger == nullptr) return;
    m_oHandSize = finger->getContentSize();
    finger->run(
        forever(sequence(sineInOut(moveTo(0.4f, finger->at(kSwing, kSwing))), sineInOut(moveTo(0.4f, {0, 0})))));
}

void RookieGuide::pointAt(const Node* control) {
    if (m_pControl == control) return;
    m_pControl = control;
    m_pFrame->setContentSize({});
    m_bIsPlaced = false;
    m_oArea = {};
    follow();
}

void RookieGuide::setGlow(bool isGlowing) {
    if (std::exchange(m_bGlows, isGlowing) != isGlowing) m_pFrame->setContentSize({});
}

void RookieGuide::hop() {
    if (m_pHand->hasActions()) return;
    const Point up{0, BMLayout::toUnits(kHop)};
    const Ref<Action> one = sequence(sineOut(moveBy(0.1f, up)), sineInOut(moveBy(0.1f, up * -1)));
    m_pHand->run(repeat(2, one));
}

void RookieGuide::follow() {
    const Node* control = m_pControl.get();
    setVisible(control != nullptr && control->isRunning());
    if (!isVisible() || getParent() == nullptr) return;
    const Rect area = getPointedArea(*control);
    setPosition(getParent()->toNode({area.x + area.width / 2, area.y + area.height / 2}));
    if (m_pFrame->getContentSize() != area.size()) surround(area.size());
    // Signs make room for one another at any time.
    const bool isOnMap = dynamic_cast<const BuildSprite*>(control) != nullptr;
    m_pFrame->setPositionY(isOnMap ? getRiseAboveSigns(*control, area.y - getFoot(area.size()) / 2) : 0);
    // Nor does it stay on what somebody begins to say.
    const Node* speech = findOnStage(Thing::Speech);
    const Rect words = speech != nullptr && speech->isVisibleWithAncestors() ? getAreaInWindow(*speech) : Rect{};
    if (std::exchange(m_oWords, words) != words) m_bIsPlaced = false;
    const bool isResting = area == m_oArea;
    m_oArea = area;
    if (isResting && !m_bIsPlaced) placeHand(*control, area);
    m_bIsPlaced = isResting;
    // Nobody shall take what lies on its way for what is meant.
    m_pHand->setVisible(m_bHasHand && !m_bGlows && m_bIsPlaced);
    m_pFrame->setVisible(m_bIsPlaced);
}

float RookieGuide::getFittingScale(Point tip, Point side) const {
    constexpr float kSmallest = 0.6f;
    const Size window = stage().size();
    const float across = side.x > 0 ? window.width - tip.x : tip.x;
    const float up = side.y > 0 ? window.height - tip.y : tip.y;
    const Size whole = m_oHandSize * (1 + kSwing);
    return std::clamp(std::min(across / whole.width, up / whole.height), kSmallest, 1.0f);
}

void RookieGuide::placeHand(const Node& control, const Rect& area) {
    m_pHand->stopAllActions();
    // Among many words and buttons a smaller one finds its place.
    if (placeHand(control, area, 1) > kHidden * m_oHandSize.width * m_oHandSize.height)
        placeHand(control, area, kSmallHand);
}

float RookieGuide::placeHand(const Node& control, const Rect& area, float largest) {
    const Surroundings surroundings(control);
    const Size hand = m_oHandSize * largest;
    float hidden = 0;
    const Point middle{area.x + area.width / 2, area.y + area.height / 2};
    // A tap may reach it beyond what is seen of it.
    const Rect shown = getAreaInWindow(control).intersection(area);
    const Point reach = Point{shown.width, shown.height} * kReach;
    // A map hears taps for what is marked on it.
    const Node* meant = findTapped(middle);
    const bool isButton = dynamic_cast<const MenuItem*>(&control) != nullptr;
    const bool isOnMap = dynamic_cast<const BuildSprite*>(&control) != nullptr;
    float least = std::numeric_limits<float>::max();
    // From below first: words are read from above.
    for (const Point side : {Point{1, -1}, Point{-1, -1}, Point{1, 1}, Point{-1, 1}}) {
        for (const Point place :
             {Point{0, 0}, Point{0, 1}, Point{1, 0}, Point{1, 1}, Point{kFarReach, 0}, Point{0, kFarReach},
              Point{kFarReach, 1}, Point{0, kEdgeReach}, Point{kEdgeReach, 0}, Point{kEdgeReach, kFarReach}}) {
            // Beside a building there is only ground.
            if (isOnMap && std::max(place.x, place.y) >= kEdgeReach) continue;
            const Point tip{side.x * place.x * reach.x, side.y * place.y * reach.y};
            float cost = findTapped(middle + tip) == meant ? 0 : kBesideIt;
            float covered = 0;
            for (const Rect& part : kHandParts) {
                // With the way that it draws back.
                const Rect swept{part.x * hand.width, part.y * hand.height, (part.width + kSwing) * hand.width,
                                 (part.height + kSwing) * hand.height};
                const Affine toWindow{side.x, 0, 0, side.y, middle.x + tip.x, middle.y + tip.y};
                cost += surroundings.getCost(toWindow.apply(swept), kLeastSeen, kNoHand);
                covered += surroundings.getHidden(toWindow.apply(swept));
                if (isButton && side.y > 0) cost += kFromAbove * swept.width * swept.height;
            }
            if (cost >= least) continue;
            least = cost;
            hidden = covered;
            m_pHand->setPosition(tip);
            const float scale = std::min(largest, getFittingScale(middle + tip, side));
            m_pHand->setScale(scale * side.x, scale * side.y);
            m_pHand->setRotation(0);
        }
    }
    if (!isButton) return hidden;
    // From either side, or from above.
    for (const Point side : {Point{1, 0}, Point{-1, 0}, Point{0, 1}}) {
        const bool isUpright = side.y > 0;
        const float flip = isUpright ? 1 : side.x;
        const Point tip{kEdgeReach * reach.x * side.x, kEdgeReach * reach.y * side.y};
        const Rect level{kLevelHand.x * hand.width, kLevelHand.y * hand.height, kLevelHand.width * hand.width,
                         kLevelHand.height * hand.height};
        const Rect arm = isUpright ? Rect{level.y, level.x, level.height, level.width} : level;
        const Affine toWindow{flip, 0, 0, 1, middle.x + tip.x, middle.y + tip.y};
        const float cost = surroundings.getCost(toWindow.apply(arm), 1, kLost) +
                           (isUpright ? kFromAbove : kFromAside) * arm.width * arm.height +
                           (findTapped(middle + tip) == meant ? 0 : kBesideIt);
        if (cost >= least) continue;
        least = cost;
        hidden = surroundings.getHidden(toWindow.apply(arm));
        m_pHand->setPosition(tip);
        m_pHand->setScale(flip * largest, largest);
        m_pHand->setRotation(isUpright ? kLevelTurn - 90 : flip * kLevelTurn);
    }
    return hidden;
}

void RookieGuide::surround(Size size) {
    m_pFrame->removeAll();
    m_pFrame->setContentSize(size);
    // Places on a map have no corners. The light lies on the ground between its foot and its name.
    const float around = 2 * BMLayout::toUnits(kAroundPlace);
    if (dynamic_cast<const BuildSprite*>(m_pControl.get()) != nullptr)
        return (void)m_pFrame->add(createGroundGlow({size.width + around, size.height + getFoot(size)}));
    if (m_bGlows) return (void)m_pFrame->add(createGuideGlow(size));
    m_pFrame->add(createGuideFrame(size));
    m_pFrame->add(createGuideRing(size));
}
