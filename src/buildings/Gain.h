#pragma once

#include <string>

#include "engine/scene/Node.h"

class Label;

/// A row of a board: what there is, and what comes next, both large.
class Gain final : public Node {
public:
    struct Captions {
        std::string now;
        std::string next;
        /// What it is about.
        const char* sign = "";
        /// The values are words, too.
        bool isLong = false;
    };
    static Gain* addTo(Node* board, const Captions& captions, float height);
    bool init(const Captions& captions);

    /// What is more then may stand above it.
    void show(const std::string& now, const std::string& next, const std::string& more = {});
    /// Nothing comes next.
    void showLast(const std::string& now);

private:
    Label* m_pNow = nullptr;
    Label* m_pNext = nullptr;
    Label* m_pMore = nullptr;
    /// What shows only while there is something to gain.
    Node* m_pGain = nullptr;
};
