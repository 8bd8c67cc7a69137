#include "replay/Arms.h"

#include <algorithm>
#include <iterator>

#include "model/ModelTypes.h"

namespace {

constexpr const char* kArrow = "shot/arrow.png";

constexpr Arms kEngines{"AdrMain/gongchengche.png", 24021, "shot/stone.png"};
constexpr Arms kSpies{"AdrMain/jiandie.png", 24022};
constexpr Arms kByClass[] = {
    {"AdrMain/xianjing.png", 24014},
    {"AdrMain/jianta.png", 24015, kArrow},
    {"AdrMain/fashi.png", 24016, "shot/fire.png"},
    {"AdrMain/qibing.png", 24017},
    {"AdrMain/gongbing.png", 24018, kArrow},
    {"AdrMain/bubing.png", 24019},
    {"AdrMain/nupao.png", 24020, kArrow},
};

}  // namespace

const Arms& getArms(int soldierType) {
    const SoldierKind kind{soldierType};
    // Their class says something else.
    if (kind.grade() == 3) return kEngines;
    if (kind.inHouse() == 230) return kSpies;
    return kByClass[std::clamp(kind.soldierClass(), 0, static_cast<int>(std::size(kByClass)) - 1)];
}
