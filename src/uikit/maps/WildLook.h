#pragma once

/// Who holds wild land of this kind are bands that hide treasures; other kinds give grain or iron.
constexpr bool isWildBand(int wildId) {
    return wildId >= 21 && wildId <= 32;
}
/// What stands there. Its sheet is loadWildPictures'.
const char* getWildPicture(int wildId);
void loadWildPictures();
