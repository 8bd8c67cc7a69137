#pragma once

class Node;

/// In a language that is read from the right, captions stand to the right of their values, and so on: what is on the
/// panel stands as in a mirror. Pages, windows, lists, and all that uiAddLbl adds texts to, do so by themselves.
void followReading(const Node* panel);
