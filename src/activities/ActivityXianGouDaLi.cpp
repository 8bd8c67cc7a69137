/*
 * Fills a page of three packs from a table built into the code, all of it within init, with no
 * request and no tap handler of its own. Table and layout are joined by widget names alone: each
 * row names the holder that it fills, and the same inner names are looked up within each holder.
 */
#include "activities/ActivityXianGouDaLi.h"

#include "base/Format.h"
#include "localdb/Texts.h"

namespace {

struct LimitedPack {
    const char* holder;
    Text name;
    const char* picture;
    /// What such a pack is good for, by props.
    int examples[3];
};
constexpr LimitedPack kLimitedPacks[] = {
    {"pack1", Text::IronPack, "SecondUIIcon/box_iron_shut.png", {15020, 15026, 15049}},
    {"pack2", Text::SilverPack, "SecondUIIcon/box_silver_shut.png", {15046, 15028, 15010}},
    {"pack3", Text::GoldPack, "SecondUIIcon/box_gold_shut.png", {15018, 15031, 15048}}};

}  // namespace

bool ActivityXianGouDaLi::init() {
    if (!ActivityCSUILayer::init("cstudioui/activity_xgdl.json", Text::LimitedPacks)) return false;
    setMarkup(getRootLayout(), "desc_lb",
              formatStr(TranslateUI(Text::AboutLimitedPacks), TranslateUI(Text::NoPackOnSale)),
              {.verticalSpace = 4, .centered = true});
    for (const LimitedPack& one : kLimitedPacks) {
        Widget* pack = findWidget(getRootLayout(), one.holder);
        // A holder that the layout lacks costs only its own pack; the others are still filled.
        if (pack == nullptr) continue;
        setText(*pack, "bx_name", TranslateUI(one.name));
        setPicture(*pack, "bx_icon", one.picture);
        setText(*pack, "bx_btn", TranslateUI(Text::PackNotOnSale));
        for (int i = 0; i < 3; ++i) {
            // The layout counts from 1, so examples[0] goes into bx_item1 and examples[2] into
            // bx_item3.
            if (Widget* example = findWidget(*pack, "bx_item" + std::to_string(i + 1)))
                showReward(*example, {one.examples[i]});
        }
    }
    return true;
}
