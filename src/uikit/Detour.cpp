/*
 * Turns a detour into the adviser's words and into a callback that leads there. The places are
 * known to a runner set from outside, so nothing here depends on them.
 */
#include "uikit/Detour.h"

#include "base/Format.h"
#include "uikit/GameTerms.h"
#include "uikit/ScreenSlides.h"

namespace {

void (*theRunner)(const Detour& detour) = nullptr;

}  // namespace

std::string describe(const Detour& detour) {
    if (detour.reason == Text::None) return {};
    const std::string text = TranslateUI(detour.reason);
    // The text is a format for the duration only where there is one to tell.
    return detour.seconds > 0 ? formatStr(text, getDuration(detour.seconds)) : text;
}

Callback<> getWay(const Detour& detour) {
    Node* popup = getPopupLayer();
    if (popup == nullptr || detour.errand == Errand::None) return {};
    return {popup, [detour] {
                // Looked up at the call, so the runner may be set after the callback was made.
                if (theRunner != nullptr) theRunner(detour);
            }};
}

void setRunner(void (*runner)(const Detour& detour)) {
    theRunner = runner;
}
