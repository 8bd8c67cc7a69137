#include "uikit/alerts/NameInput.h"

#include "base/InputCheck.h"
#include "localdb/Texts.h"
#include "model/social/SensitiveWords.h"
#include "uikit/boxes/Toast.h"

namespace {

constexpr int kShortest = 4;
constexpr int kLongestMessage = 300;

}  // namespace

bool isNameValid(std::string_view name) {
    if (!isNameComplete(name)) return false;
    if (!SensitiveWords::createInstance()->hasForbidden(name)) return true;
    showWarning(TranslateUI(Text::ForbiddenWord));
    return false;
}

bool isNameComplete(std::string_view name) {
    const InputCheck fault = checkInputText(name, kLongestName, kShortest);
    if (fault == InputCheck::Valid) return true;
    // Their texts stand in the same order.
    showWarning(TranslateUI(Text::ForbiddenWord + static_cast<int>(fault)));
    return false;
}

bool isMessageValid(std::string_view text) {
    const int length = getTextContentSize(text);
    if (length > 0 && length <= kLongestMessage) return true;
    showWarning(TranslateUI(length == 0 ? Text::EnterText : Text::TextTooLong));
    return false;
}
