#pragma once

#include <vector>

#include "engine/render/Renderer.h"
#include "engine/scene/Node.h"

/// The low sun lies on what the player looks at; around it the land is quieter.
class EveningLight final : public Node {
public:
    /// As large as the window.
    static Ref<EveningLight> create() { return make<EveningLight>(); }
    bool init() override;

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;

private:
    std::vector<Vertex> m_vecPoints;
    std::vector<int> m_vecTriangles;
};
