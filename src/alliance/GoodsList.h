#pragma once

#include <string>
#include <vector>

#include "engine/controls/MenuItem.h"
#include "localdb/rows/BaseAllianceShopGoods.h"
#include "model/alliance/Alliance.h"
#include "uikit/Missing.h"
#include "uikit/lists/RowList.h"

class Layer;

/// What the alliance can spend on, below a strip that tells how much it has. Rows go on a list as they are; goods stand
/// two by two.
class GoodsList final : public Node {
public:
    struct Purse {
        const char* icon;
        std::string caption;
        int64_t (*getAmount)(const Alliance& alliance);
    };
    /// The coins and diamonds of the player's alliance.
    static std::vector<Purse> getFunds();
    static GoodsList* addTo(Node* page, const std::vector<Purse>& purses, const RowListOptions& rows);
    bool init(const std::vector<Purse>& purses, const RowListOptions& rows, Size size);

    /// Fills a shelf for each of the goods.
    static GoodsList* addShelves(Node* page, const std::vector<Purse>& purses, const Callback<TableCell*, int>& fill,
                                 const NoRows& nothing = {});

    void reload(int count);

private:
    void addPurse(const Purse& purse, const Rect& place);
    void showPurses();
    void fillShelf(TableCell* row, int index);

    std::vector<Purse> m_vecPurses;
    std::vector<Label*> m_vecAmounts;
    RowList* m_pRows = nullptr;
    /// Null for plain rows.
    Callback<TableCell*, int> m_oFillCard;
    int m_iGoods = 0;
};

struct GoodsOffer {
    /// How many there are; 0 where there is no end of them.
    int left = 0;
    /// What it is paid in.
    std::string_view icon;
    int price = 0;
    /// A tap tells what there is too little of.
    Missing missing = {};
    MenuItem::Call buy;
};
/// Puts goods on an empty shelf, with a button that tells their price.
void addGoods(Node* shelf, const BaseAllianceShopGoods& goods, const GoodsOffer& offer);
/// Their name is the prop's.
std::string getNameOf(const BaseAllianceShopGoods& goods);
/// A box that belongs to the screen and asks whether to buy something.
void askToBuy(Layer* screen, const BaseAllianceShopGoods& goods, const std::string& question, const Callback<>& agreed);
