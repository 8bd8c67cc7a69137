#pragma once

#include <vector>

#include "buildings/LevelEffect.h"
#include "engine/scene/Node.h"

/// What a level gives beside what the next one does, on parchment: one thing large, or several in a table.
class LevelGains final : public Node {
public:
    static Ref<LevelGains> create(Size size, const std::vector<LevelEffect>& now,
                                  const std::vector<LevelEffect>& next) {
        return make<LevelGains>(size, now, next);
    }
    bool init(Size size, const std::vector<LevelEffect>& now, const std::vector<LevelEffect>& next);

private:
    struct Line;

    void addAlone(const Line& line);
    void addTable(const std::vector<Line>& lines);
    Node* addGround(float middle, float height);
};
