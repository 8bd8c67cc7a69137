#pragma once

#include <string_view>

class Node;

/// The desk of whoever writes a letter fills a board: he sits behind it, and before him lies his sheet, which is given
/// back. So much stays free below that, of the board's height.
Node* uiAddDesk(Node* board, std::string_view writer, float foot);
/// A line of ink across the sheet.
void uiRule(Node* sheet, float height);
