/*
 * Makes a technology's picture from its number, alone or centred in a frame; without the frame's
 * picture the result is null.
 */
#include "uikit/people/TechIcon.h"

#include "base/Format.h"

Ref<Sprite> createTechPicture(int techId) {
    return Sprite::create(formatStr("techIcon/%d.pvr.ccz", techId));
}

Ref<Sprite> createTechIcon(int techId) {
    const Ref<Sprite> frame = Sprite::create("SecondUIBG/buduibingkuang.png");
    if (frame != nullptr) {
        frame->add(createTechPicture(techId), {.at = frame->at(0.5f, 0.5f)});
    }
    return frame;
}
