/*
 * Sets the pictures for the long or the short form, replacing any the caller has put into the
 * options.
 */
#include "uikit/widgets/Sliders.h"

#include <utility>

Ref<Slider> makeSlider(SliderOptions options, bool isLong) {
    options.background = isLong ? "SecondUIBG/huadongdi.png" : "SecondUIBG/slide_short.png";
    options.progress = isLong ? "SecondUIBG/huadongset.png" : "SecondUIBG/slide_set.png";
    options.thumb = "SecondUIBtn/huadongn.png";
    return Slider::create(options);
}
