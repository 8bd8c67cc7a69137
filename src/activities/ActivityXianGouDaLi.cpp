#include "activities/ActivityXianGouDaLi.h"

#include "base/Format.h"

namespace {

struct LimitedPack {
    int name;
    const char* picture;
};
constexpr LimitedPack kLimitedPacks[] = {
    {1142, "SecondUIIcon/box_iron.png"}, {1143, "SecondUIIcon/box_silver.png"}, {1144, "SecondUIIcon/box_gold.png"}};

}  // namespace

bool ActivityXianGouDaLi::init() {
    constexpr int kBuy = 1146;
    if (!ActivityCSUILayer::init("cstudioui/activity_xgdl.json", 14)) return false;
    setMarkup(getRootLayout(), "desc_lb", formatStr(getActivityText(1141), ""), {.verticalSpace = 4, .centered = true});
    auto* row = findWidget<ScrollWidget>(getRootLayout(), "wupin_sv");
    const Widget* pattern = findWidget(getRootLayout(), "baoxiang");
    if (row == nullptr || pattern == nullptr) return true;
    for (const LimitedPack& one : kLimitedPacks) {
        Widget* pack = addCopy(*row, *pattern);
        setText(*pack, "bx_name", getActivityText(one.name));
        setPicture(*pack, "bx_icon", one.picture);
        setText(*pack, "bx_btn", getActivityText(kBuy));
    }
    return true;
}
