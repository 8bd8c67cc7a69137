/*
 * Checks names and messages that players type. Finding a name's fault shows nothing; the yes-or-no
 * checks warn the player as well.
 */
#include "uikit/alerts/NameInput.h"

#include "base/InputCheck.h"
#include "localdb/Texts.h"
#include "model/social/SensitiveWords.h"
#include "uikit/boxes/Toast.h"

namespace {

constexpr int kLongestMessage = 300;

// The number of a fault is the distance of its text from ForbiddenWord, so a new kind of fault
// needs its text at the matching place.
Text findMissing(std::string_view name) {
    const InputCheck fault = checkInputText(name, kLongestName, kShortestName);
    // Their texts stand in the same order.
    return fault == InputCheck::Valid ? Text::None : Text::ForbiddenWord + static_cast<int>(fault);
}

bool warn(Text fault) {
    if (fault != Text::None) showWarning(TranslateUI(fault));
    return fault == Text::None;
}

}  // namespace

Text findNameFault(std::string_view name) {
    // Form comes before words, so a name of the wrong length is refused without a search for
    // forbidden ones.
    const Text missing = findMissing(name);
    if (missing != Text::None) return missing;
    return SensitiveWords::createInstance()->hasForbidden(name) ? Text::ForbiddenWord : Text::None;
}

bool isNameValid(std::string_view name) {
    return warn(findNameFault(name));
}

bool isNameComplete(std::string_view name) {
    return warn(findMissing(name));
}

bool isMessageValid(std::string_view text) {
    // A length of 300 still passes; 0 gets a text of its own.
    const int length = getTextContentSize(text);
    if (length > 0 && length <= kLongestMessage) return true;
    showWarning(TranslateUI(length == 0 ? Text::EnterText : Text::TextTooLong));
    return false;
}
