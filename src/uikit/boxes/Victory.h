#pragma once

class Node;

/// A battle is won: the word in gold before pale rays, in front of all screens for two seconds. Touches pass through
/// it. Whoever shows it may end it sooner; null when there is no place for it.
Node* showVictory();
