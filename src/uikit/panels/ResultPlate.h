#pragma once

#include <string_view>

class Label;
class Node;

/// What a form comes to: a dark plate at the lower left of a window, beside the button that agrees. Gives back the
/// number, which is large.
Label* uiAddResult(Node* panel, std::string_view caption, std::string_view icon);
