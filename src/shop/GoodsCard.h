#pragma once

#include <string>

#include "engine/scene/Node.h"
#include "localdb/rows/GoodsCfg.h"

class MenuItem;

/// Diamonds that can be bought for money, with the price on a button. The card's tag is their count.
class GoodsCard final : public Node {
public:
    enum class Shape {
        /// Texts on the left, the picture on the right.
        Broad,
        /// The same, larger, with gems that spill over its edge.
        Greatest,
        /// The picture on a shelf, and texts below.
        Niche
    };
    struct Look {
        std::string ground;
        std::string picture;
        std::string name;
        Shape shape = Shape::Broad;
    };
    static Ref<GoodsCard> create(const Ref<GoodsCfg>& goods, const Look& look, Size size, const Callback<>& buy) {
        return make<GoodsCard>(goods, look, size, buy);
    }
    bool init(const Ref<GoodsCfg>& goods, const Look& look, Size size, const Callback<>& buy);

    /// Says that no other pack brings more for its price.
    void praise();
    /// The first purchase brings twice as many: a badge tells so until then.
    void showBonus(bool isShown);

private:
    void addToNiche(const GoodsCfg& goods, const Look& look);
    void addBroad(const GoodsCfg& goods, const Look& look);
    MenuItem* addPrice(int diamonds, Point place);

    Shape m_eShape = Shape::Broad;
    Callback<> m_oBuy;

    /// What comes with the diamonds.
    static std::string getExtra(const GoodsCfg& goods);
};
