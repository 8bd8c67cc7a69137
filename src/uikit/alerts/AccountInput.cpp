/*
 * Checks account names and passwords as typed, and shows a warning for the first fault found. Both
 * public checks pass their shortest length and their own texts to one helper, which looks at the
 * length before the characters.
 */
#include "uikit/alerts/AccountInput.h"

#include "base/InputCheck.h"
#include "localdb/Texts.h"
#include "uikit/boxes/Toast.h"

namespace {

constexpr size_t kLongestAccount = 20;

/// The interface texts that tell what is wrong.
struct Refusals {
    Text tooShort;
    Text tooLong;
    Text badCharacter;
};

// Lengths count bytes, and both limits are allowed: 20 passes, 21 is too long.
bool check(std::string_view text, size_t shortest, const Refusals& refusals) {
    const Text refusal = text.size() < shortest          ? refusals.tooShort
                         : text.size() > kLongestAccount ? refusals.tooLong
                         : !isLettersAndDigits(text)     ? refusals.badCharacter
                                                         : Text::None;
    if (refusal != Text::None) showWarning(TranslateUI(refusal));
    return refusal == Text::None;
}

}  // namespace

bool isUidValid(std::string_view userId) {
    return check(userId, 4, {Text::UserNameTooShort, Text::UserNameTooLong, Text::UserNameCharacters});
}

bool isPwdValid(std::string_view password, PasswordField field) {
    // Each fault has its three texts in the order of the password boxes, so New adds 2 to each.
    // Reordering the enum would show the wrong text.
    const int place = static_cast<int>(field);
    return check(password, 6,
                 {Text::PasswordTooShort + place, Text::PasswordTooLong + place, Text::PasswordCharacters + place});
}
