#include "map/Inhabitants.h"

#include <algorithm>
#include <span>

#include "base/Format.h"
#include "base/NodeType.h"
#include "engine/actions/Actions.h"
#include "model/ModelTypes.h"
#include "model/world/Scouted.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/panels/OpenStage.h"
#include "uikit/people/Livery.h"
#include "uikit/people/SoldierLooks.h"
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
    size_t guards;
};
constexpr Post kMilitia[] = {{0.535f, 0.25f, 0.15f, 1},
                             {0.645f, 0.25f, 0.15f, 1},
                             {0.48f, 0.31f, 0.03f, 0},
                             {0.59f, 0.31f, 0.03f, 0},
                             {0.7f, 0.31f, 0.03f, 0}};
/// From the other side the player comes.
constexpr Post kRebels[] = {{0.71f, 0.42f, 0.06f, 1}, {0.83f, 0.54f, 0.02f, 0}, {0.95f, 0.56f, 0.02f, 0}};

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
        hop(*somebody, wait);
        wait += 0.23f;
    }
}

/// Whom the player meets there: they wait for whoever comes, or laugh about him.
void addGuards(OpenStage& stage, std::span<const Post> posts, const std::vector<WildGuard>& guards, bool areMerry) {
    int number = 0;
    for (const auto& [x, height, lift, group] : posts) {
        const int type = guards[std::min(group, guards.size() - 1)].soldierType;
        const bool isEngine = SoldierKind{type}.isSiege();
        const int looks = getLooks("", type, Colours::Foe);
        const char* pose = areMerry && !isEngine ? "laugh" : "warrior";
        // It rises above those before it.
        constexpr float kEngine = 1.6f;
        Sprite* guard = stage.stand(formatStr("battle/%s_%d.png", pose, isEngine ? looks : asNeighbour(looks, number)),
                                    isEngine ? kEngine * height : height, x, lift);
        if (guard == nullptr) continue;
        guard->setFlipX(true);
        if (!isEngine) areMerry ? hop(*guard, 0.23f * static_cast<float>(number)) : waitOnFeet(*guard, number);
        ++number;
    }
}

}  // namespace

void addInhabitants(OpenStage& stage, const getMapInfo_NodeInfo& place, bool isPlayers) {
    const NodeType type{place.nodetype()};
    if (type == NodeType::Village && isPlayers) return addVillagers(stage);
    const bool areRebels = type == NodeType::RebelCamp;
    if (areRebels || type == NodeType::Village)
        addGuards(stage, areRebels ? std::span<const Post>(kRebels) : kMilitia,
                  getMilitia(place.nodeid(), place.halllevel()), areRebels);
}
