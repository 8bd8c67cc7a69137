#pragma once

class Node;
struct KeyboardNotice;

/// Lifts a panel as long as an on-screen keyboard would cover it.
class KeyboardRoom {
public:
    /// The one that is moved is the panel itself, or what it stands on.
    void keyboardShows(Node& moved, const Node& panel, const KeyboardNotice& notice);
    void keyboardHides(Node& moved, const KeyboardNotice& notice);

private:
    void lift(Node& moved, float distance, float seconds);

    float m_fLifted = 0;
};
