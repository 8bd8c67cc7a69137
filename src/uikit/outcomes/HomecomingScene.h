#pragma once

#include "engine/render/Sprite.h"
#include "uikit/outcomes/Outcome.h"

/// Those who have won ride up to the player's hall, with what they have won, and people run to meet them. As large as
/// the window.
class HomecomingScene final : public Node {
public:
    static constexpr float kSeconds = 2.6f;

    static Ref<HomecomingScene> create(const Outcome& outcome, Size window) {
        return make<HomecomingScene>(outcome, window);
    }
    bool init(const Outcome& outcome, Size window);
    /// Its pictures, while something else is seen.
    static void readAhead(const Outcome& outcome);

private:
    void addRoad();
    /// Its foot stands there, as a share of the window. Who is nearer hides the others.
    Sprite* addPicture(const std::string& picture, Point foot, float height);
    /// The same on his way to the hall.
    Sprite* addTraveller(const std::string& picture, Point foot, float height, float step);
    void addCart(const Outcome& outcome);
    void addCrowd();

    /// All heights are shares of this.
    float m_fUnit = 0;
};
