#pragma once

#include "engine/scene/Layer.h"
#include "localdb/rows/GoodsCfg.h"

class GoodsCard;
class ScrollView;
class getFirstRechargeAmount;

/// The shop for diamonds. It makes the order; what is paid then is the session's: see Responser.
class RechargeLayer final : public Layer {
public:
    static Ref<RechargeLayer> create() { return make<RechargeLayer>(); }
    bool init() override;

private:
    void load();
    /// Unless they are there.
    void addGoods();
    GoodsCard* findCard(int diamonds) const;
    void reqFirstRecharge();
    void respFirstRecharge(const getFirstRechargeAmount& result);
    void eventRecharged();
    void callRecharge(const GoodsCfg& goods);
    void callGetVipInfo();

    /// Tells of the first purchases, while any is still to come.
    Node* m_pDoubles = nullptr;
    ScrollView* m_pGoods = nullptr;
    Node* m_pCards = nullptr;
};
