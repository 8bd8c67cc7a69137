#pragma once

#include <string>

#include "engine/scene/Node.h"

class Label;
class ProgressBar;

/// A row of a board: what there is, what comes next, and a bar whose green tip is what would be gained.
class Gain final : public Node {
public:
    struct Captions {
        std::string now;
        std::string next;
        /// The values are words, too.
        bool isLong = false;
    };
    static Gain* addTo(Node* board, const Captions& captions, float height);
    bool init(const Captions& captions);

    /// The share is what there is of what comes next. What is more then may stand behind it.
    void show(const std::string& now, const std::string& next, float share, const std::string& more = {});
    /// Nothing comes next.
    void showLast(const std::string& now);

private:
    Label* m_pNow = nullptr;
    Label* m_pNext = nullptr;
    Label* m_pMore = nullptr;
    /// What shows only while there is something to gain.
    Node* m_pGain = nullptr;
    ProgressBar* m_pBar = nullptr;
};
