#pragma once

#include <string>

#include "engine/scene/Node.h"

class Sprite;

/// A building is put up before the player's eyes. Masons stand a scaffold around the old one, raise the new walls and
/// the frame of its roof, and cover it with cloth, which falls in the end.
class Raising final : public Node {
public:
    /// Until then.
    static constexpr float kSeconds = 1.5f;

    /// From one look to the next.
    struct Plan {
        std::string before;
        std::string after;
        /// Its walls stay, only the roof is new.
        bool keepsWalls = false;
    };
    /// All looks lie in the same frame. Its own place is at their foot.
    static Ref<Raising> create(const Plan& plan, const Rect& frame) { return make<Raising>(plan, frame); }
    bool init(const Plan& plan, const Rect& frame);
    void onExit() override;
    /// It will soon be seen.
    static void readAhead(const Plan& plan);

    /// The building stands there itself from now on.
    void uncover();

private:
    /// Where all looks lie.
    Sprite* addPicture(const std::string& name);
    /// Takes the place of the last one after a while.
    void setUp(float wait, const std::string& name);
    void takePlace(const std::string& name);
    void cover();

    Plan m_oPlan;
    Rect m_oFrame;
    Sprite* m_pStep = nullptr;
    Sprite* m_pCloth = nullptr;
};
