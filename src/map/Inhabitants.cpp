#include "map/Inhabitants.h"

#include <span>

#include "engine/actions/Actions.h"
#include "uikit/panels/OpenStage.h"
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
/// Its militia, as one meets it in the fight.
constexpr Inhabitant kMilitia[] = {{"battle/warrior_200129140.png", 0.535f, 0.25f, 0.15f},
                                   {"battle/warrior_201129140.png", 0.645f, 0.25f, 0.15f},
                                   {"battle/warrior_202129150.png", 0.48f, 0.31f, 0.03f},
                                   {"battle/warrior_203129150.png", 0.59f, 0.31f, 0.03f},
                                   {"battle/warrior_204129150.png", 0.7f, 0.31f, 0.03f}};
/// From the other side the player comes.
constexpr Inhabitant kRebels[] = {{"battle/laugh_201129040.png", 0.71f, 0.42f, 0.06f},
                                  {"battle/laugh_202129010.png", 0.83f, 0.54f},
                                  {"battle/laugh_200129010.png", 0.95f, 0.56f, 0.02f}};

/// They hop for joy, or laugh.
void addMerry(OpenStage& stage, std::span<const Inhabitant> people) {
    constexpr Point kHop{0, 7};
    float wait = 0;
    for (const Inhabitant& one : people) {
        Sprite* somebody = stage.stand(one.picture, one.height, one.x, one.lift);
        if (somebody == nullptr) continue;
        // All look to the middle.
        somebody->setFlipX(one.x > 0.5f);
        somebody->run(sequence(
            delay(wait), forever(sequence(sineOut(moveBy(0.16f, kHop)), sineIn(moveBy(0.14f, -kHop)), delay(0.5f)))));
        wait += 0.23f;
    }
}

/// They wait for whoever comes.
void addReady(OpenStage& stage, std::span<const Inhabitant> guards) {
    int number = 0;
    for (const Inhabitant& one : guards) {
        Sprite* guard = stage.stand(one.picture, one.height, one.x, one.lift);
        if (guard == nullptr) continue;
        guard->setFlipX(true);
        waitOnFeet(*guard, number++);
    }
}

}  // namespace

void addInhabitants(OpenStage& stage, NodeType place, bool isPlayers) {
    if (place == NodeType::RebelCamp) addMerry(stage, kRebels);
    if (place == NodeType::Village) isPlayers ? addMerry(stage, kVillagers) : addReady(stage, kMilitia);
}
