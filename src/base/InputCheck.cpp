/*
 * Checks typed texts and names the first rule that is broken, so the order of the tests decides
 * what the player is told. Names are measured by weight, codes by bytes.
 */
#include "base/InputCheck.h"

#include <algorithm>

#include "base/GameConfigs.h"
#include "engine/core/Utf8.h"

namespace {

bool isAscii(char c) {
    // In UTF-8 each byte of a longer character is 0x80 or more, so this can be asked byte by byte.
    return static_cast<unsigned char>(c) < 0x80;
}
bool isLetterOrDigit(char c) {
    return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}

}  // namespace

bool isLettersAndDigits(std::string_view text) {
    return std::all_of(text.begin(), text.end(), isLetterOrDigit);
}

int getTextContentSize(std::string_view text) {
    int size = 0;
    // Steps from character to character: "aé" counts 1 + 2 = 3.
    for (size_t i = 0; i < text.size(); i += utf8::lengthAt(text, i)) size += isAscii(text[i]) ? 1 : 2;
    return size;
}

InputCheck checkInputText(std::string_view text, int max, int min) {
    if (text.empty()) return InputCheck::Empty;
    const int size = getTextContentSize(text);
    if (size < min) return InputCheck::TooShort;
    const bool allowsBlanks = GameConfigs::shareConfigs().isEnglish();
    const bool isAllowed = text.front() != ' ' && std::all_of(text.begin(), text.end(), [allowsBlanks](char c) {
                               return !isAscii(c) || isLetterOrDigit(c) || (c == ' ' && allowsBlanks);
                           });
    // A bad character is reported before too great a length, but after too small a one.
    if (!isAllowed) return InputCheck::BadCharacter;
    return size > max ? InputCheck::TooLong : InputCheck::Valid;
}

// Here the minimum comes before the maximum, the other way round than in checkInputText.
InputCheck checkCodeText(std::string_view text, int min, int max) {
    if (text.empty()) return InputCheck::Empty;
    const int size = static_cast<int>(text.size());
    if (size > max || size < min) return InputCheck::TooLong;
    return isLettersAndDigits(text) ? InputCheck::Valid : InputCheck::BadCharacter;
}
