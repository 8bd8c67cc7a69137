#pragma once

class Node;
struct Forecast;

/// Why a fight is dear, in one line of pictures: how hard one of the player's soldiers strikes, and what one of his
/// foes withstands; or the other way round. Null where his are the better ones.
Node* addManForMan(Node* panel, float height, const Forecast& forecast);
