/*
 * Decides what is turned round for languages read from the right: panels, arrows and pictures.
 */
#include "uikit/widgets/Reading.h"

#include "engine/render/Pictures.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/text/TextLayout.h"
#include "localdb/Texts.h"

// The translated word itself is measured, on a label made just for that. A panel is only ever
// switched to mirrored here, not back.
void followReading(const Node* panel) {
    if (Label::create(TranslateUI(Text::Back))->isReadFromRight()) setMirrored(*panel, true);
}

const char* getArrow() {
    return isReadingFromRight() ? "←" : "→";
}

// Names have no file extension, and those ending in a slash or underscore are mere beginnings.
void namePicturesWithSides() {
    pictures().setSided({
        // Bars on which things have their places.
        "mainBg/zjmditushang",
        "mainBg/zjmdituxia",
        "vista/",
        "di007",
        "alliance/place_",
        "ward/",
        "tavern/table",
        // Who looks at something.
        "figure/",
        "hero/aside_",
        "battle/warrior_",
        "small/warrior_",
        "raise/soldier_",
        // Arrows.
        "mainBg/zjmyoujiantou",
        "mainBg/zjmzuojiantou",
        "SecondUIBtn/shijiantishianniu",
        "shijiantishidi01",
        "SecondUIBtn/turn_",
        "uiEffects/weapon/zhuangbei_zhixiang",
    });
}
