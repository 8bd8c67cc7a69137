#pragma once

#include <string_view>

#include "engine/scene/Node.h"

class ScrollView;

/// The last row of a list sinks into the dark or into its paper as long as there are more below it. It follows the list
/// by itself.
class MoreBelow final : public Node {
public:
    static constexpr const char* kDusk = "vista/dusk.png";
    /// On parchment.
    static constexpr const char* kMist = "vista/mist.png";
    static void addTo(ScrollView& list, std::string_view veil = kDusk);
    /// The same with an arrow down, where the rows alone don't tell. It stands so far along them, where nothing else
    /// does.
    static void addSignedTo(ScrollView& list, float x = 0.94f, std::string_view veil = kDusk);
    /// How tall rows are, at least as given, so that only whole ones stand in a view of this height and the next one
    /// just looks out below them.
    static float fitRow(float view, float least);
    bool init(Size size, std::string_view veil);

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;

private:
    /// They hide nothing, and so are no children.
    Ref<Node> m_pDusk;
    Ref<Node> m_pSign;
};
