#include "uikit/panels/Reading.h"

#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "localdb/TextConfig.h"

void followReading(const Node* panel) {
    constexpr int kAnyWord = 56;
    if (Label::create(TranslateUI(kAnyWord))->isReadFromRight()) setMirrored(*panel, true);
}
