#pragma once

#include "engine/scene/Node.h"
#include "localdb/rows/GoodsCfg.h"

/// Diamonds that can be bought for money, with the price on a button. The card's tag is their count.
class GoodsCard final : public Node {
public:
    static Ref<GoodsCard> create(const Ref<GoodsCfg>& goods, std::string_view picture, const Callback<>& buy) {
        return make<GoodsCard>(goods, picture, buy);
    }
    bool init(const Ref<GoodsCfg>& goods, std::string_view picture, const Callback<>& buy);

    /// The first purchase brings twice as many: a badge tells so until then.
    void showBonus(bool isShown);

private:
    void addWords(const GoodsCfg& goods);
    /// What a card brings day by day.
    void addBanner(const std::string& text);
};
