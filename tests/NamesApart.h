/*
 * Compares rectangles on a map: riders are gathered first, then each label with text is held
 * against the buttons and against all gathered before it, so a pair is tested once.
 */
#pragma once

#include <gtest/gtest.h>

#include "engine/text/Label.h"
#include "robot/NodeText.h"
#include "robot/Robot.h"
#include "uikit/Roots.h"
#include "uikit/WindowArea.h"
#include "uikit/maps/MapView.h"
#include "uikit/maps/TroopSprite.h"

/// Each text on a map can be read: no other one, no button and none of the player's riders lies on it.
inline void expectNamesApart(const Robot& robot) {
    // Shrinks the box before it is moved to the stage: 100 by 20 at the origin becomes 80 by 12 at
    // (10, 4).
    const auto getLetters = [](const Node& text, Rect part) {
        // Plates may touch each other.
        const Rect middle{part.x + 0.1f * part.width, part.y + 0.2f * part.height, 0.8f * part.width,
                          0.6f * part.height};
        return text.getWorldTransform().apply(middle);
    };
    const Node& map = robot.see<MapView>();
    const std::vector<Rect> buttons = getCoveredAreas(stage().getRootLayer());
    std::vector<std::pair<const Node*, Rect>> seen;
    for (const Node* rider : robot.all(a<TroopSprite>()))
        seen.emplace_back(rider, getLetters(*rider, rider->getTouchedPart()));
    const size_t riders = seen.size();
    for (const Node* text : robot.all(a<Label>())) {
        if (!text->isInside(&map) || textOf(*text).empty()) continue;
        const Rect letters = getLetters(*text, {0, 0, text->getWidth(), text->getHeight()});
        const auto isOnIt = [&letters](const Rect& other) { return overlap(letters, other); };
        EXPECT_TRUE(std::ranges::none_of(buttons, isOnIt)) << "a button lies on " << textOf(*text);
        for (const auto& [other, area] : seen) {
            // A label that belongs to a rider may lie on him.
            if (!text->isInside(other)) EXPECT_FALSE(isOnIt(area)) << textOf(*other) << " lies on " << textOf(*text);
        }
        seen.emplace_back(text, letters);
    }
    // At least one label must have been tested, or a map without names would pass.
    EXPECT_GT(seen.size(), riders);
}
