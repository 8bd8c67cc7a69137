#pragma once

#include <string_view>

#include "engine/scene/Node.h"

class ScrollView;

/// What a list has beyond its first edge fades away, and where it runs sideways, beyond the last one too: an
/// arrow points there. It follows the list by itself. What lies below is MoreBelow's.
class MoreAround final : public Node {
public:
    /// On parchment.
    static constexpr const char* kMist = "vista/mist.png";
    /// On a scene that begins with the sky.
    static constexpr const char* kSky = "vista/sky.png";
    static MoreAround* addTo(ScrollView& list, std::string_view veil = kMist);
    /// Where the list lies on something else than parchment.
    void setGround(const Color& color);
    bool init(Size size, bool isWide, std::string_view veil);

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;

private:
    // Veils that hide nothing, and so no children.
    Ref<Node> m_arrVeils[2];
    bool m_bIsWide = false;
};
