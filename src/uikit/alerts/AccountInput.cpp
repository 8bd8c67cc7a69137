#include "uikit/alerts/AccountInput.h"

#include "base/InputCheck.h"
#include "localdb/TextConfig.h"
#include "uikit/boxes/Toast.h"

namespace {

constexpr size_t kLongestAccount = 20;

/// The interface texts that tell what is wrong.
struct Refusals {
    int tooShort;
    int tooLong;
    int badCharacter;
};

bool check(std::string_view text, size_t shortest, const Refusals& refusals) {
    const int refusal = text.size() < shortest          ? refusals.tooShort
                        : text.size() > kLongestAccount ? refusals.tooLong
                        : !isLettersAndDigits(text)     ? refusals.badCharacter
                                                        : 0;
    if (refusal != 0) showToast(TranslateUI(refusal));
    return refusal == 0;
}

}  // namespace

bool isUidValid(std::string_view userId) {
    return check(userId, 4, {70004, 70005, 70006});
}

bool isPwdValid(std::string_view password, PasswordField field) {
    const int place = static_cast<int>(field);
    return check(password, 6, {70008 + place, 70011 + place, 70014 + place});
}
