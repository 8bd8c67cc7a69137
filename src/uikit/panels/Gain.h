#pragma once

#include <string>

#include "engine/scene/Node.h"

class Label;
class ProgressBar;

/// On a vista's plate: what there is, what comes next, and a bar whose green tip is what would be gained.
class Gain final : public Node {
public:
    struct Captions {
        std::string now;
        std::string next;
        /// Long values stand below one another, not side by side.
        bool isLong = false;
    };
    static Gain* addTo(Node* plate, const Captions& captions);
    bool init(const Captions& captions, Size size);

    /// The share is what there is of what comes next.
    void show(const std::string& now, const std::string& next, float share);
    /// Nothing comes next.
    void showLast(const std::string& now);

private:
    Label* m_pNow = nullptr;
    Label* m_pNext = nullptr;
    /// What shows only while there is something to gain.
    Node* m_pGain = nullptr;
    ProgressBar* m_pBar = nullptr;
};
