#pragma once

/// As soon as the player looks at a city or a map again, cards of what has come with the new town hall fly in. A tap on
/// one of them leads there.
void tellOfNewPlaces();
