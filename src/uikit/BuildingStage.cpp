#include "uikit/BuildingStage.h"

#include <algorithm>

#include "engine/render/Sprite.h"

namespace {

/// The levels from which on a building looks larger than before.
constexpr int kStages[] = {2, 3, 4, 12};

}  // namespace

std::string getStageOf(std::string_view picture, int level) {
    const auto grown = std::ranges::count_if(kStages, [level](int from) { return level >= from; });
    std::string stage(picture);
    if (grown > 0) stage.insert(std::min(stage.rfind('.'), stage.size()), "_" + std::to_string(grown));
    return stage;
}

void showStage(Sprite& building, std::string_view picture, int level) {
    if (!building.setPicture(getStageOf(picture, level))) building.setPicture(picture);
}
