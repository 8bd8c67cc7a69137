#pragma once

class Node;

/// Tells that the lesson wants something else.
void showWarHint();
/// Around what is to be tapped.
Node* pointAt(Node& control);
