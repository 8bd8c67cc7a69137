#include "map/Inhabitants.h"

#include <span>

#include "engine/actions/Actions.h"
#include "uikit/panels/OpenStage.h"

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
/// From the other side the player comes.
constexpr Inhabitant kRebels[] = {{"battle/laugh_201129040.png", 0.71f, 0.42f, 0.06f},
                                  {"battle/laugh_202129010.png", 0.83f, 0.54f},
                                  {"battle/laugh_200129010.png", 0.95f, 0.56f, 0.02f}};

std::span<const Inhabitant> getInhabitants(NodeType place) {
    if (place == NodeType::Village) return kVillagers;
    if (place == NodeType::RebelCamp) return kRebels;
    return {};
}

}  // namespace

void addInhabitants(OpenStage& stage, NodeType place) {
    constexpr Point kHop{0, 7};
    float wait = 0;
    for (const Inhabitant& one : getInhabitants(place)) {
        Sprite* somebody = stage.stand(one.picture, one.height, one.x, one.lift);
        if (somebody == nullptr) continue;
        // All look to the middle.
        somebody->setFlipX(one.x > 0.5f);
        somebody->run(sequence(
            delay(wait), forever(sequence(sineOut(moveBy(0.16f, kHop)), sineIn(moveBy(0.14f, -kHop)), delay(0.5f)))));
        wait += 0.23f;
    }
}
