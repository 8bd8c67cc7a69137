#pragma once

#include <string>
#include <vector>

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
    /// Where all looks lie; not seen yet.
    Sprite* addPicture(const std::string& name);
    /// Takes the place of the last one after a while.
    void setUp(const std::string& name, float wait);
    void takePlace(Node* step);

    Rect m_oFrame;
    Node* m_pStep = nullptr;
    Sprite* m_pCloth = nullptr;
    /// Nobody else shows them.
    std::vector<std::string> m_vecPassing;
};
