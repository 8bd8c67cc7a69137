#pragma once

#include <string>

class Label;
class Node;

/// The coat of arms that goes with an alliance's name.
std::string getCrest(std::string_view alliance);
/// The same number for the same name, below a limit.
int getNumberOf(std::string_view name, int limit);

/// Puts a sign of what a text says before it.
void uiAddSign(const Label& text, std::string_view picture);
