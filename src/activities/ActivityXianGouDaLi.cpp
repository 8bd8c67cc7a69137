#include "activities/ActivityXianGouDaLi.h"

#include "base/Format.h"
#include "localdb/Texts.h"

namespace {

struct LimitedPack {
    Text name;
    const char* picture;
    /// The finer, the larger.
    float scale;
    /// What such a pack is good for, by props.
    int examples[3];
};
constexpr LimitedPack kLimitedPacks[] = {
    {Text::IronPack, "SecondUIIcon/box_iron_shut.png", 0.8f, {15020, 15026, 15049}},
    {Text::SilverPack, "SecondUIIcon/box_silver_shut.png", 0.92f, {15046, 15028, 15010}},
    {Text::GoldPack, "SecondUIIcon/box_gold_shut.png", 1.08f, {15018, 15031, 15048}}};

}  // namespace

bool ActivityXianGouDaLi::init() {
    if (!ActivityCSUILayer::init("cstudioui/activity_xgdl.json", Text::LimitedPacks)) return false;
    setMarkup(getRootLayout(), "desc_lb",
              formatStr(TranslateUI(Text::AboutLimitedPacks), TranslateUI(Text::NoPackOnSale)),
              {.verticalSpace = 4, .centered = true});
    auto* row = findWidget<ScrollWidget>(getRootLayout(), "wupin_sv");
    const Widget* pattern = findWidget(getRootLayout(), "baoxiang");
    if (row == nullptr || pattern == nullptr) return true;
    for (const LimitedPack& one : kLimitedPacks) {
        Widget* pack = addCopy(*row, *pattern);
        setText(*pack, "bx_name", TranslateUI(one.name));
        setPicture(*pack, "bx_icon", one.picture);
        if (Widget* chest = findWidget(*pack, "bx_icon")) chest->setScale(one.scale);
        setText(*pack, "bx_btn", TranslateUI(Text::PackNotOnSale));
        for (int i = 0; i < 3; ++i) {
            if (Widget* example = findWidget(*pack, "bx_item" + std::to_string(i + 1)))
                showReward(*example, {one.examples[i]});
        }
    }
    return true;
}
