/*
 * Fills the window of a place on the map with figures: cheering villagers in the player's own
 * village, or else the guards that findGuards tells of. The guards' teams are first merged by
 * soldier type and sorted by number. That order carries the rest, as posts pick their man by rank
 * in it and the counts below name the first two kinds.
 */
#include "map/Inhabitants.h"

#include <algorithm>
#include <functional>
#include <optional>
#include <ranges>
#include <span>
#include <vector>

#include "base/Format.h"
#include "base/NodeType.h"
#include "engine/actions/Actions.h"
#include "model/ModelTypes.h"
#include "model/world/Scouted.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/panels/OpenStage.h"
#include "uikit/people/Livery.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/people/TroopScene.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Steps.h"

namespace {

struct Inhabitant {
    const char* picture;
    float x;
    float height;
    float lift = 0.02f;
};
/// Before their houses, which are higher.
constexpr Inhabitant kVillagers[] = {{"growth/cheer_4.png", 0.455f, 0.14f, 0.15f},
                                     {"growth/cheer_6.png", 0.565f, 0.14f, 0.15f},
                                     {"growth/cheer_2.png", 0.4f, 0.18f, 0.08f},
                                     {"growth/cheer_5.png", 0.61f, 0.18f, 0.08f},
                                     {"growth/cheer_8.png", 0.48f, 0.15f, 0.05f}};
/// Those who guard a place stand in two ranks: most of them in front.
struct Post {
    float x;
    float height;
    float lift;
    /// Of those who are there, the largest first.
    size_t kind;
};
// The order matters twice: the rear rank comes first, and the last entry but one is the middle of
// the front rank, where addInhabitants centres the counts. A new post must keep that place.
constexpr Post kMilitia[] = {{0.535f, 0.25f, 0.15f, 1},
                             {0.645f, 0.25f, 0.15f, 1},
                             {0.48f, 0.31f, 0.03f, 0},
                             {0.59f, 0.31f, 0.03f, 0},
                             {0.7f, 0.31f, 0.03f, 0}};
/// Beside it there is less room.
constexpr Post kWonderGuards[] = {{0.725f, 0.3f, 0.17f, 1},
                                  {0.815f, 0.3f, 0.17f, 1},
                                  {0.68f, 0.36f, 0.05f, 0},
                                  {0.77f, 0.36f, 0.05f, 0},
                                  {0.86f, 0.36f, 0.05f, 0}};
/// From the other side the player comes.
constexpr Post kRebels[] = {{0.71f, 0.42f, 0.06f, 1}, {0.83f, 0.54f, 0.02f, 0}, {0.95f, 0.56f, 0.02f, 0}};

// An empty span means that nobody is shown at such a place, and addInhabitants then does not even
// look for guards.
std::span<const Post> getPosts(NodeType place) {
    switch (place) {
        case NodeType::Village:
            return kMilitia;
        case NodeType::RebelCamp:
            return kRebels;
        case NodeType::SmallWonder:
        case NodeType::MiddleWonder:
            return kWonderGuards;
        default:
            return {};
    }
}

/// All who wait there, the largest kind first.
std::vector<WildGuard> listKinds(const scoutEnd& seen) {
    std::vector<WildGuard> kinds;
    for (const auto& troop : seen.troopinfo()) {
        for (const auto& team : troop.teaminfo()) {
            // Teams of one type are added up across all troops: 300 of one type, 200 of another
            // and 150 more of the first give 450 and 200.
            const auto known = std::ranges::find(kinds, team.soldiertype(), &WildGuard::soldierType);
            if (known == kinds.end())
                kinds.push_back({team.soldiertype(), team.count()});
            else
                known->count += team.count();
        }
    }
    // Stable, so kinds of equal number keep the order in which they were reported.
    std::ranges::stable_sort(kinds, std::greater(), &WildGuard::count);
    return kinds;
}

// The wait stands outside the endless part and so happens once, which keeps the hoppers out of
// step. Each round lasts 0.8 seconds and ends where it began, so nobody drifts away.
void hop(Sprite& somebody, float wait) {
    constexpr Point kHop{0, 7};
    somebody.run(sequence(delay(wait),
                          forever(sequence(sineOut(moveBy(0.16f, kHop)), sineIn(moveBy(0.14f, -kHop)), delay(0.5f)))));
}

/// They hop for joy.
void addVillagers(OpenStage& stage) {
    float wait = 0;
    for (const Inhabitant& one : kVillagers) {
        Sprite* somebody = stage.stand(one.picture, one.height, one.x, one.lift);
        if (somebody == nullptr) continue;
        // All look to the middle.
        somebody->setFlipX(one.x > 0.5f);
        // Somebody without a picture was skipped above and uses up no wait. With all five present
        // the last starts after 0.92 seconds, when the first is already in his second round.
        hop(*somebody, wait);
        wait += 0.23f;
    }
}

/// They wait for whoever comes, or laugh about him.
void addGuards(OpenStage& stage, std::span<const Post> posts, const std::vector<int>& looks, bool areMerry) {
    int number = 0;
    for (const auto& [x, height, lift, kind] : posts) {
        // With a single kind, rank 1 falls back to 0 and every post shows the same soldiers. The
        // list must not be empty, since its size less one would wrap around; addInhabitants
        // returns before that.
        const int man = looks[std::min(kind, looks.size() - 1)];
        // An engine neither laughs, hops nor varies its looks by neighbour. It is only drawn
        // larger: a post of height 0.25 gives it 0.4.
        const bool isEngine = SoldierKind{man}.grade() == 3;
        const char* pose = areMerry && !isEngine ? "laugh" : "warrior";
        // It rises above those before it.
        constexpr float kEngine = 1.6f;
        Sprite* guard = stage.stand(formatStr("battle/%s_%d.png", pose, isEngine ? man : asNeighbour(man, number)),
                                    isEngine ? kEngine * height : height, x, lift);
        if (guard == nullptr) continue;
        guard->setFlipX(true);
        if (!isEngine) areMerry ? hop(*guard, 0.23f * static_cast<float>(number)) : waitOnFeet(*guard, number);
        // Counts only those who really stand there. The number varies their looks and staggers
        // their movement.
        ++number;
    }
}

/// At their feet, side by side, up to the button that closes the window.
void addCounts(OpenStage& stage, float x, const std::vector<WildGuard>& kinds) {
    constexpr float kStep = 0.17f;
    constexpr size_t kMost = 2;
    constexpr float kLast = 0.79f;
    const auto told = static_cast<float>(std::min(kinds.size(), kMost));
    // The row is centred on x, but its last count may not pass kLast. Two kinds around 0.59 stand
    // at 0.505 and 0.675; around 0.83 they would reach 0.915, so they move to 0.62 and 0.79.
    x = std::min(x - kStep * (told - 1) / 2, kLast - kStep * (told - 1));
    for (const auto& [type, count] : kinds | std::views::take(kMost)) {
        stage.add(TroopScene::createCount(type, count, {.size = 27, .maxWidth = kStep * stage.getWidth()}),
                  {.at = stage.at(x, 0.02f), .z = 6, .anchor = {0.5f, 0}});
        x += kStep;
    }
}

}  // namespace

void addInhabitants(OpenStage& stage, const getMapInfo_NodeInfo& place, bool isPlayers) {
    const NodeType type{place.nodetype()};
    // In any other place of his own nothing is added. The void() only gives both branches the same
    // type.
    if (isPlayers) return type == NodeType::Village ? addVillagers(stage) : void();
    const std::span<const Post> posts = getPosts(type);
    const std::optional<scoutEnd> seen = posts.empty() ? std::nullopt : findGuards(place);
    const std::vector<WildGuard> kinds = seen ? listKinds(*seen) : std::vector<WildGuard>();
    // What follows relies on this: at least one kind means that there is a first troop to ask for
    // its role name, and that the posts are not empty either.
    if (kinds.empty()) return;
    std::vector<int> looks;
    for (const WildGuard& kind : kinds)
        looks.push_back(getLooks(seen->troopinfo(0).rolename(), kind.soldierType, Colours::Foe));
    addGuards(stage, posts, looks, type == NodeType::RebelCamp);
    addCounts(stage, posts[posts.size() - 2].x, kinds);
}
