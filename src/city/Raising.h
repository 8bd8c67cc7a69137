#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Node.h"

class Sprite;

/// A town hall is put up before the player's eyes. Its old roof pops up like a lid, and walls and towers shoot up one
/// after another, then comes the new roof, and the flags come last. One thing goes wrong each time, and a mason has to
/// see to it.
class Raising final : public Node {
public:
    /// Until all of it stands.
    static constexpr float kSeconds = 1.5f;

    /// From one look to the next, whose pictures lie in the same frame around the foot of both.
    struct Plan {
        std::string before;
        std::string after;
        Rect frame;
        int level = 0;
    };
    static Ref<Raising> create(const Plan& plan) { return make<Raising>(plan); }
    bool init(const Plan& plan);
    void onExit() override;

    /// The parts of this look are painted in the background.
    static void readAhead(std::string_view picture);
    /// The whole picture stands there now: only the mason and the old roof stay.
    void makeWay();

private:
    /// Null where this look has no such part.
    Sprite* addPart(std::string_view look, int part);
    void popLid();
    void addTowers();
    void dropRoof();
    void stickFlags();

    /// The roof lies askew until he jumps on it.
    void jumpOn(Sprite& roof);
    /// The tallest tower leans over until he pushes it back.
    void pushBack(Sprite& tower);
    /// He stands where the first tower is to be.
    void riseWith(const Sprite& tower);
    Sprite* addMason(Point at);
    /// All of it is shaken as something falls into its place.
    void thud(Node* part);

    Plan m_oPlan;
    std::vector<std::string> m_vecPictures;
    std::vector<Ref<Node>> m_vecParts;
};
