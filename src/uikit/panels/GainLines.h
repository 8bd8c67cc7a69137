#pragma once

#include <string>

#include "engine/scene/Node.h"

/// What a level gives, line by line, and behind it what the next one gives. It hangs down from its place.
///
///     m_pGain = GainLines::addTo(panel, {0.1f, 0.5f});
///     m_pGain->show("Levy: 980", "Levy: 1620\nNew building: Market");
class GainLines final : public Node {
public:
    static GainLines* addTo(Node* panel, Point place);
    bool init(float width);

    /// Lines belong together that say the same up to their number.
    void show(const std::string& now, const std::string& next);

private:
    float addLine(const std::string& now, const std::string& next, float top);
};
