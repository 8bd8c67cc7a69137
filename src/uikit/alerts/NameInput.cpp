#include "uikit/alerts/NameInput.h"

#include "base/InputCheck.h"
#include "localdb/TextConfig.h"
#include "model/social/SensitiveWords.h"
#include "uikit/boxes/Toast.h"

namespace {

constexpr int kLongestName = 12;
constexpr int kShortest = 4;
constexpr int kLongestMessage = 300;
/// Of a forbidden word; the texts on other faults follow.
constexpr int kFaultTexts = 96;

}  // namespace

bool isNameValid(std::string_view name) {
    if (!isNameComplete(name)) return false;
    if (!SensitiveWords::sharedInstance()->hasForbidden(name)) return true;
    showToast(TranslateUI(kFaultTexts));
    return false;
}

bool isNameComplete(std::string_view name) {
    const InputCheck fault = checkInputText(name, kLongestName, kShortest);
    if (fault == InputCheck::Valid) return true;
    showToast(TranslateUI(kFaultTexts + static_cast<int>(fault)));
    return false;
}

bool isMessageValid(std::string_view text) {
    const int length = getTextContentSize(text);
    if (length > 0 && length <= kLongestMessage) return true;
    showToast(TranslateUI(length == 0 ? 56013 : 56014));
    return false;
}
