/*
 * Turns resource types, cost kinds and prop numbers into pictures. Enum values serve directly as
 * indexes into the tables, so the order of each table has to follow its enum; values past the end
 * get a default. Props have no table: their file name is made from their number.
 */
#include "uikit/prizes/ResourceIcons.h"

#include <array>

#include "base/BMLog.h"
#include "engine/render/Pictures.h"

namespace {

constexpr int kPropWithFile = 15061;
constexpr const char* kCoin = "SecondUIIcon/icon_zyjinbi.png";

constexpr std::array<const char*, 7> kResources = {
    "SecondUIIcon/icon_zyliangshi.png",       "SecondUIIcon/icon_zytiekuang.png",
    "SecondUIIcon/icon_zyzuanshi.png",        kCoin,
    "SecondUIIcon/icon_zylinghunsuipian.png", "SecondUIIcon/exp.png",
    "SecondUIIcon/icon_zyjungong.png"};
// Parallel to kResources: the same index means the same resource in both, and 3 is the coin, the
// default of both.
constexpr std::array<const char*, 7> kEmblems = {"emblem/grain.png", "emblem/ingot.png", "emblem/diamond.png",
                                                 "emblem/coin.png",  "emblem/soul.png",  "emblem/level.png",
                                                 "emblem/merit.png"};
// In the order of IconType: Coin is 6 and finds kCoin.
constexpr std::array<const char*, 8> kIcons = {"SecondUIIcon/icon_zyliangshi.png",
                                               "SecondUIIcon/icon_zytiekuang.png",
                                               "SecondUIIcon/icon_zyrenkou.png",
                                               "SecondUIIcon/icon_zychengqiang.png",
                                               "SecondUIIcon/icon_zyshijian.png",
                                               "SecondUIIcon/icon_zyjungong.png",
                                               kCoin,
                                               "SecondUIIcon/icon_zyzuanshi.png"};

template <size_t N, class Kind>
const char* choose(const std::array<const char*, N>& pictures, Kind kind, const char* other) {
    // A negative value becomes a huge index here, so the one comparison below catches both ends.
    const auto index = static_cast<size_t>(kind);
    return index < N ? pictures[index] : other;
}

}  // namespace

const char* getResourceIcon(RsType type) {
    return choose(kResources, type, kCoin);
}
const char* getResourceEmblem(RsType type) {
    return choose(kEmblems, type, kEmblems[3]);
}
const char* getIcon(IconType type) {
    return choose(kIcons, type, kIcons[0]);
}

Ref<Sprite> findGoodsIcon(int propId) {
    // 15000 gives "P_15000.png"; only kPropWithFile is looked up in the folder, as
    // "PropIcon/P_15061.png".
    const std::string name = "P_" + std::to_string(propId) + ".png";
    return Sprite::create(propId == kPropWithFile ? "PropIcon/" + name : name);
}

Ref<Sprite> getGoodsIconSP(int propId) {
    Ref<Sprite> icon = findGoodsIcon(propId);
    if (icon != nullptr) return icon;
    LOG_DEBUG("res is null.....set a default image");
    return Sprite::create("uiEffects/guanbin2.png");
}
