#pragma once

#include <string>

#include "engine/scene/Node.h"
#include "uikit/TextLook.h"

/// From its number on, with the sign before it: "+6.5%" of "Grain from your farms +6.5%".
std::string getNumberOf(const std::string& line);

/// What a level gives, line by line, and behind it what the next one gives. It hangs down from its place.
///
///     m_pGain = GainLines::addTo(panel, {0.1f, 0.5f});
///     m_pGain->show("Levy: 980", "Levy: 1620\nNew building: Market");
class GainLines final : public Node {
public:
    static GainLines* addTo(Node* panel, Point place, const ValueLook& look = kOnPanel, float right = 0.95f);
    bool init(float width, const ValueLook& look);

    /// Lines belong together that say the same up to their number. Gives back how high all of them are.
    float show(const std::string& now, const std::string& next);

private:
    float addLine(const std::string& now, const std::string& next, float top);

    ValueLook m_oLook;
};
