#pragma once

#include <string>
#include <vector>

#include "city/BuildingParts.h"

/// A building is put up before the player's eyes. Its old roof pops up like a lid, and walls and towers shoot up one
/// after another, then comes the new roof, and the flags come last. One thing goes wrong each time, and a mason has to
/// see to it.
class Raising final : public BuildingParts {
public:
    /// From one look to the next.
    struct Plan {
        std::string before;
        std::string after;
        Rect frame;
        int level = 0;
    };
    static Ref<Raising> create(const Plan& plan) { return make<Raising>(plan); }
    bool init(const Plan& plan);
    /// It will soon be seen.
    static void readAhead(std::string_view before, std::string_view after);

private:
    void popLid();
    std::vector<Sprite*> addTowers();
    void drop(Sprite& roof);
    void stickFlags();

    /// Another thing at each level, as far as there are towers and a roof.
    void goWrong(const std::vector<Sprite*>& towers, Sprite* roof);
    /// The roof lies askew until he jumps on it.
    void jumpOn(Sprite& roof);
    /// The tallest tower leans over until he pushes it back.
    void pushBack(Sprite& tower);
    /// The player's adviser stands where the first tower is to be.
    void riseWith(const Sprite& tower);
    /// So high beside the frame.
    Sprite* addPerson(const char* picture, float high, Point at);
    /// All of it is shaken as something falls into its place.
    void thud(Node* part);

    Plan m_oPlan;
};
