#include "replay/Arms.h"

#include <algorithm>
#include <iterator>

#include "localdb/Texts.h"
#include "model/ModelTypes.h"

namespace {

constexpr const char* kArrow = "shot/arrow.png";

constexpr Arms kEngines{"AdrMain/gongchengche.png", Text::EnginesStrike, "shot/stone.png"};
constexpr Arms kShieldBearers{"SecondUIIcon/icon_fangyu.png", Text::ShieldsTogether};
constexpr Arms kSpies{"AdrMain/jiandie.png", Text::DaggersFromTheDark};
constexpr Arms kByClass[] = {
    {"AdrMain/xianjing.png", Text::TrapsSnapShut},
    {"AdrMain/jianta.png", Text::TowersShoot, kArrow},
    {"AdrMain/fashi.png", Text::FireFromTheSky, "shot/fire.png"},
    {"AdrMain/qibing.png", Text::RidersCharge},
    {"AdrMain/gongbing.png", Text::RainOfArrows, kArrow},
    {"AdrMain/bubing.png", Text::AxesUp},
    {"AdrMain/nupao.png", Text::BoltsFromTheWall, kArrow},
};

}  // namespace

const Arms& getArms(int soldierType) {
    const SoldierKind kind{soldierType};
    // Their class says something else.
    if (kind.grade() == 3) return kEngines;
    if (kind.inHouse() == 230) return kSpies;
    if (kind.inHouse() == 150) return kShieldBearers;
    return kByClass[std::clamp(kind.soldierClass(), 0, static_cast<int>(std::size(kByClass)) - 1)];
}
