#pragma once

#include <string>
#include <vector>

#include "engine/controls/MenuItem.h"
#include "localdb/rows/BaseAllianceShopGoods.h"
#include "model/alliance/Alliance.h"
#include "uikit/panels/RowList.h"

class Layer;

/// Goods of the alliance in rows, below a strip that tells what can be spent on them.
class GoodsList final : public Node {
public:
    struct Purse {
        std::string caption;
        int64_t (*getAmount)(const Alliance& alliance);
    };
    /// The coins and diamonds of the player's alliance.
    static std::vector<Purse> getFunds();
    static GoodsList* addTo(Node* page, const std::vector<Purse>& purses, const RowListOptions& rows);
    bool init(const std::vector<Purse>& purses, const RowListOptions& rows, Size size);

    void reload(int count) { m_pRows->reload(count); }

private:
    void showPurses();

    std::vector<Purse> m_vecPurses;
    std::vector<Label*> m_vecAmounts;
    RowList* m_pRows = nullptr;
};

struct GoodsOffer {
    /// How many there are; 0 where there is no end of them.
    int left = 0;
    /// What it is paid in.
    std::string_view icon;
    int price = 0;
    /// He can ask anyway, and hears what is missing.
    bool isTooDear = false;
    MenuItem::Call buy;
};
/// Puts goods on an empty row, with a button that tells their price.
void addGoods(Node* row, const BaseAllianceShopGoods& goods, const GoodsOffer& offer);
/// Their name is the prop's.
std::string getNameOf(const BaseAllianceShopGoods& goods);
/// A box that belongs to the screen and asks whether to buy something.
void askToBuy(Layer* screen, const BaseAllianceShopGoods& goods, const std::string& question, const Callback<>& agreed);
