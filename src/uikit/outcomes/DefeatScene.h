#pragma once

#include "engine/render/Sprite.h"
#include "uikit/outcomes/Outcome.h"

/// Where a battle was lost, at night and in the rain: who has led it kneels among his men below their torn banner. As
/// large as the window.
class DefeatScene final : public Node {
public:
    static Ref<DefeatScene> create(const Outcome& outcome, Size window) { return make<DefeatScene>(outcome, window); }
    bool init(const Outcome& outcome, Size window);

private:
    /// Its foot stands there, and it is so high: all are shares of the window.
    Sprite* addPicture(const std::string& picture, Point foot, float height, int order);
    void addMen(const std::vector<int>& soldiers);
    void addHero(const Outcome& outcome);
    void addVictor(int hero);
};
