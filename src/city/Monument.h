#pragma once

#include <string>

#include "engine/scene/Node.h"

/// After his first victory a lord's people set up the golden image of his strongest hero, in all that he wears. A tap
/// opens his page.
class Monument final : public Node {
public:
    /// Lies on the map of the town.
    static void addTo(Node& map);
    bool init(const Node& map);

    static void openHero();

private:
    /// He may have got something new to wear, or another one is stronger.
    void look();

    float m_fHeight = 0;
    std::string m_strPicture;
};
