#pragma once

class Node;

/// In a language that is read from the right, captions stand to the right of their values, and so on: what is on the
/// panel stands as in a mirror, however deep. Screens do so by themselves; a piece says it only when it asks
/// `isMirrored` before it stands on one.
void followReading(const Node* panel);
/// From what is to what comes, as in "70 → 91".
const char* getArrow();
/// Those that show reversed there, in all screens. To be called once.
void namePicturesWithSides();
