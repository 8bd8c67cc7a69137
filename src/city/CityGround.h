#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/Node.h"

/// What a city stands on: two halves that make one land, which goes on beyond its edges. It grows with
/// the castle.
class CityGround final : public Node {
public:
    struct Kind {
        /// The names of its halves, without their endings.
        std::string_view left;
        std::string_view right;
        /// What lies before the left one and beyond the right one, as wide as that; empty for a mirror.
        std::string_view before = {};
        std::string_view beyond = {};
        /// Its upper edge goes on so high above it.
        float sky = 0;
    };
    /// As it looks when the castle has this level. Null without pictures.
    static Ref<CityGround> create(const Kind& kind, int level) { return make<CityGround>(kind, level); }
    bool init(const Kind& kind, int level);

    /// The castle will soon be seen with another level.
    void readAhead(int level) const;
    /// The land follows as soon as its picture is at hand.
    void grow(int level);
    /// So much of it lies beyond each side.
    float getBeyond() const { return m_fBeyond; }

    /// Signs are drawn in front of all that stands, walks and flies on the land. Only what grows is nearer.
    static constexpr int kSignsZ = 1000;
    void visit(Renderer& renderer, const Affine& parentToWorld, float passedOpacity) override;
    /// Whether the land on which a sign stands will draw it then.
    static bool drawsLater(Node& sign, const Affine& parentToWorld, float passedOpacity);

private:
    class Signs;

    void drawSigns(Renderer& renderer);
    /// With what goes on beyond its edges.
    Ref<Node> makeLand();
    Node* addLand();
    void change();
    /// Nobody shows the pictures of another level any more.
    void forget(int level) const;

    Kind m_oKind;
    int m_iLevel = 0;
    /// What it grows to.
    int m_iNext = 0;
    float m_fBeyond = 0;
    Node* m_pLand = nullptr;
    struct Sign {
        Node* node;
        Affine parentToWorld;
        float passedOpacity;
    };
    std::vector<Sign> m_vecSigns;
    bool m_bGathersSigns = false;
};

/// Whether the town's wall is of stones by now.
bool hasStoneWall();
