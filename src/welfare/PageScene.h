#pragma once

#include <string_view>

class Node;

/// Fills a page of the plaza with a scene, before which all the rest stands.
void addPageScene(Node* page, std::string_view picture);
