#pragma once

#include <cstdint>
#include <string>

class Node;

/// In a language that is read from the right, captions stand to the right of their values, and so on: what is on the
/// panel stands as in a mirror, however deep. Screens do so by themselves; a piece says it only when it asks
/// `isMirrored` before it stands on one.
void followReading(const Node* panel);
/// Turns the pictures that lie directly on a panel which stands as in a mirror: what is drawn on them has its place
/// there. To be called on stage.
void turnPictures(const Node& panel);
/// Behind a number on the panel, how large it can be: "/ 120".
std::string getOutOf(const Node& panel, int64_t most);
