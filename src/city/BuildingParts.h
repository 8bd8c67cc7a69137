#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Node.h"

class Sprite;

/// The parts of buildings, as they come to their places before the player's eyes. In the end the whole picture stands
/// there instead.
class BuildingParts : public Node {
public:
    /// Until then.
    static constexpr float kSeconds = 1.5f;

    void onExit() override;
    /// Only what doesn't belong to the building stays.
    void makeWay();

protected:
    enum Part { Walls, FirstTower, LastTower = 7, Roof, Flags };

    /// They are painted in the background.
    static void readAhead(std::string_view look, int first, int last);

    /// All looks lie in the same one. Its own place is at their foot.
    void setFrame(const Rect& frame) { m_oFrame = frame; }
    const Rect& getFrame() const { return m_oFrame; }
    /// Where it belongs, and hidden. Null where this look has no such part.
    Sprite* addPart(std::string_view look, int part);
    /// It no longer belongs to the building.
    void keep(const Node& part);

private:
    Rect m_oFrame;
    std::vector<std::string> m_vecPictures;
    std::vector<Ref<Node>> m_vecParts;
};
