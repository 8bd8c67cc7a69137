#pragma once

#include "engine/scene/Node.h"
#include "engine/text/TextStyle.h"
#include "localdb/rows/GoodsCfg.h"

/// Diamonds that can be bought for money, with the price on a button. The card's tag is their count.
class GoodsCard final : public Node {
public:
    static Ref<GoodsCard> create(const Ref<GoodsCfg>& goods, std::string_view picture, std::string_view name,
                                 const Callback<>& buy) {
        return make<GoodsCard>(goods, picture, name, buy);
    }
    bool init(const Ref<GoodsCfg>& goods, std::string_view picture, std::string_view name, const Callback<>& buy);

    /// The first purchase brings twice as many: a badge tells so until then.
    void showBonus(bool isShown);

private:
    void addWords(const GoodsCfg& goods);
    /// A dark one, so much of the card high.
    void addStrip(float height, float share);
    /// Words on a strip.
    void addBanner(const std::string& text, const TextStyle& style, float height, float share);
};
