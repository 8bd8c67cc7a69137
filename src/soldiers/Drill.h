#pragma once

#include <vector>

class OpenStage;
class Sprite;

/// Soldiers who are trained, as they stand on a stage. Their youngest drums for them.
class Drill {
public:
    /// How long he drums them ready.
    static constexpr float kDrums = 0.55f;

    Drill() = default;
    /// So many of this kind; what is built stands there without a drummer.
    Drill(OpenStage& stage, int soldierType, int count);

    /// Fast, and all hop to it.
    void drum() const;

private:
    struct Man {
        Sprite* picture;
        int type;
    };
    std::vector<Man> m_vSoldiers;
    Sprite* m_pDrummer = nullptr;
};
