#pragma once

#include <string>

#include "engine/scene/Node.h"

/// After his first victory a lord's people set up the golden image of one of his heroes, in all that he wears. A tap
/// puts the next one in its place, where he stays.
class Monument final : public Node {
public:
    /// Lies on the map of the town.
    static void addTo(Node& map);
    bool init(const Node& map);

    void turn();

private:
    /// He may have got something new to wear.
    void look();

    float m_fHeight = 0;
    std::string m_strPicture;
};
