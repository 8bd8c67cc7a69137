#pragma once

// A hero helps in a fight only with soldiers of his own. Whoever has just come asks a young lord for some.

/// A hero of this variant has been hired.
void askForSoldiers(int variant);
/// Somebody has been trained: whoever was promised soldiers asks for them.
void recallPromise();
/// Whether somebody is about to ask: until then nobody else takes those who are at home.
bool isHeroAsking();
