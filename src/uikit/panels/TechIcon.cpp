/*
 * Draws the picture of a technology in the middle of its frame, and gives back null when there is
 * no frame.
 */
#include "uikit/panels/TechIcon.h"

#include "base/Format.h"

Ref<Sprite> createTechIcon(int techId) {
    const Ref<Sprite> frame = Sprite::create("SecondUIBG/buduibingkuang.png");
    if (frame != nullptr) {
        frame->add(Sprite::create(formatStr("techIcon/%d.pvr.ccz", techId)), {.at = frame->at(0.5f, 0.5f)});
    }
    return frame;
}
