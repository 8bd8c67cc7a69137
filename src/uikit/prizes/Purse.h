#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "localdb/Texts.h"
#include "model/shop/Reward.h"

class ResTagLayer;
struct TitleRoom;

/// What the player has of the money that he gains, where no bar tells it: it counts up as more arrives. Behind it stand
/// his bag and his heroes, where all else goes.
class Purse final : public Node {
public:
    /// He has it already.
    static Ref<Purse> create(const Rewards& gains) { return make<Purse>(gains); }
    bool init(const Rewards& gains);

    /// Below the bar with a page's title, or where it lies: where it covers less. False where it covers too much there,
    /// too.
    bool findRoom(const TitleRoom& room);
    /// Where it belongs; null for what nobody counts.
    const Node* findPlace(const Reward& gain) const;
    /// It arrives after so many seconds.
    void count(const Reward& gain, float wait);
    /// All has arrived.
    void finish();

private:
    struct Stock {
        Reward gain;
        ResTagLayer* tag;
        int64_t held;
    };
    Stock* findStock(const Reward& gain);
    /// With its name, as on the lower bar.
    Node* addPlace(const char* picture, Text name, float x);

    std::vector<Stock> m_vecStocks;
    Node* m_pBag = nullptr;
    Node* m_pHeroes = nullptr;
};
