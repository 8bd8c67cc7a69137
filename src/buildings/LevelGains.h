#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "uikit/panels/LevelEffect.h"

/// What a level gives beside what the next one does, on parchment: one thing large, or a tile for each of several.
class LevelGains final : public Node {
public:
    static Ref<LevelGains> create(Size size, const std::vector<LevelEffect>& now,
                                  const std::vector<LevelEffect>& next) {
        return make<LevelGains>(size, now, next);
    }
    bool init(Size size, const std::vector<LevelEffect>& now, const std::vector<LevelEffect>& next);

private:
    struct Line;

    /// From one height on.
    void addAlone(const Line& line, float foot);
    void addTiles(const std::vector<Line>& lines);
    void addTile(const Line& line, const Rect& place);
};
