#pragma once

#include <string>

class Label;
class Node;

/// The coat of arms that goes with an alliance's name.
std::string getCrest(std::string_view alliance);
/// The same number for the same name, below a limit.
int getNumberOf(std::string_view name, int limit);

// On a row of a list, as high as it fits. The place is a fraction of the row's width.

void uiAddShield(Node* row, std::string_view picture, float x);
/// Puts a sign of what a text says before it.
void uiAddSign(const Label& text, std::string_view picture);
