#pragma once

#include <string_view>

class Node;

/// Fills a page of the plaza with a scene, before which all the rest stands. The board's edge stays in sight.
void addPageScene(Node* page, std::string_view picture);
