#pragma once

#include <cstdint>
#include <string>

class Node;
class ScrollView;

/// In a language that is read from the right, captions stand to the right of their values, and so on: what is on the
/// panel stands as in a mirror. Pages, windows, lists, and all that uiAddLbl adds texts to, do so by themselves.
void followReading(const Node* panel);
/// The same for what is dragged sideways: it begins on the right. To be called when all of it is there.
void followReadingSideways(ScrollView* strip);
/// Behind a number on the panel, how large it can be: "/ 120".
std::string getOutOf(const Node& panel, int64_t most);
