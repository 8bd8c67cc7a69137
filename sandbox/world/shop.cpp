#include "model/config/CfgObjCache.h"
#include "model/config/DataServiceMgr.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int kSettled = 24006;

Ref<Goods> findGoods(int64_t count) {
    for (const Ref<Goods>& goods : DataServiceMgr::sharedInstance().getGoodsCfg()) {
        if (goods->getCount() == count) return goods;
    }
    return nullptr;
}

/// The operands: the lord, how many diamonds, and the way to pay. The order's number ends with what was ordered.
int order(const Ask& ask, createOrderForm& reply) {
    const Ref<Goods> goods = findGoods(ask.number(1));
    if (goods == nullptr) return kRefused;
    reply.set_trade_no(std::to_string(ask.world.makeId()) + "-" + std::to_string(goods->getCount()));
    reply.set_price(goods->getPrice());
    return kDone;
}

/// The operands: the lord, the order, the way to pay, and the receipt. Each order counts once.
int settle(const Ask& ask, paymentInfo& reply) {
    Lord& lord = ask.lord();
    const std::string number = ask.text(1);
    reply.set_trade_no(number);
    auto* settled = lord.state.mutable_paymentinfo()->mutable_inputmeta();
    if (findIn(settled, [&number](const std::string& one) { return one == number; }) != nullptr) return kSettled;
    const size_t dash = number.find('-');
    const Ref<Goods> goods = dash != number.npos ? findGoods(std::atoll(number.c_str() + dash + 1)) : nullptr;
    if (goods == nullptr) return kRefused;
    *settled->Add() = number;
    loginToCp::RoleInfo& role = lord.getRole();
    reply.set_addmoney(goods->getCount() + goods->getAddition());
    lord.earn({.diamonds = reply.addmoney()});
    role.set_rechargedmoney(role.rechargedmoney() + goods->getCount());
    while (const BaseVip* next = CfgObjCache::sharedInstance().getBaseVipByVipLevel(role.viplevel() + 1)) {
        if (role.rechargedmoney() < next->getDiamond()) break;
        role.set_viplevel(role.viplevel() + 1);
    }
    return kDone;
}

}  // namespace

void addShop(World& world) {
    world.on(order);
    world.on(settle);
}
