#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"

class Sprite;

/// A building is put up before the player's eyes. Masons stand a scaffold around the old one and raise the new walls
/// and the frame of its roof; the roof drops on it, and last its flags shoot up.
class Raising final : public Node {
public:
    /// Until it is finished.
    static constexpr float kSeconds = 1.5f;

    /// From one look to the next.
    struct Plan {
        /// Empty where nothing stood.
        std::string before;
        std::string after;
        /// Its walls stay, only the roof is new.
        bool keepsWalls = false;
        /// Fields have no roof that drops on them, and no flags.
        bool isField = false;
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
    Sprite* addPicture(const std::string& name, int z = 0);
    void after(float wait, void (Raising::*step)(const std::string& name), const std::string& name);
    /// Takes the place of the last one.
    void setUp(const std::string& name);
    void dropRoof(const std::string& name);
    /// It hits the walls.
    void land();
    void raiseFlags(const std::string& name);

    Rect m_oFrame;
    Sprite* m_pStep = nullptr;
};

/// Clouds of dust, so wide altogether, roll away from a node's place, so many times.
void addDust(Node& place, float width, int times);
