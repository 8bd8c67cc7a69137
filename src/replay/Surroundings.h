#pragma once

#include <vector>

#include "replay/BattleField.h"
#include "replay/Formation.h"
#include "replay/Ground.h"

/// What stands in the field of some places, and what both sides make of it.
class Surroundings final : public Node {
public:
    struct Options {
        FieldLook look;
        bool isVillage;
        Ground ground;
        /// Among those who fight.
        Node* field;
        Color light;
        /// Null where nobody holds one.
        const Formation::Wall* wall;
        /// In so many seconds.
        float begins;
        bool isFirst;
    };
    static Ref<Surroundings> create(const Options& options) { return make<Surroundings>(options); }
    bool init(const Options& options);
    void leave();

private:
    /// As large as told, if it stood in front.
    Sprite* stand(const char* picture, Point place, float size, Point anchor = {0.5f, 0.06f});
    /// Robbers throw it at those who come.
    void hurlBoulder();
    void addWall(const Formation::Wall& wall);

    Options m_oOptions{};
    std::vector<Weak<Node>> m_vecThings;
};
