#include "activities/ActivityXianGouDaLi.h"

#include "base/Format.h"
#include "localdb/Texts.h"

namespace {

struct LimitedPack {
    Text name;
    const char* picture;
};
constexpr LimitedPack kLimitedPacks[] = {{Text::IronPack, "SecondUIIcon/box_iron.png"},
                                         {Text::SilverPack, "SecondUIIcon/box_silver.png"},
                                         {Text::GoldPack, "SecondUIIcon/box_gold.png"}};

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
        setText(*pack, "bx_btn", TranslateUI(Text::PackNotOnSale));
    }
    return true;
}
