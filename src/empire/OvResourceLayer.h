#pragma once

#include <string>

#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"
#include "uikit/prizes/ResourceIcons.h"

class Label;
class MenuItem;

/// What is in the player's stores and purse, and what an hour brings.
class OvResourceLayer final : public Node {
public:
    static Ref<OvResourceLayer> create(Size size) { return make<OvResourceLayer>(size); }
    bool init(Size size);

    /// As it is now.
    void refreshResourceInfo();

private:
    struct Stock {
        int64_t held;
        int64_t most;
    };
    void addPurse();
    /// Where it comes from, and a bar that tells how much of what fits is there. The plate of its card has room above.
    Node* addStock(int row, const std::string& text, const Stock& stock);
    static void addPerHour(int kind, Node* plate, int city, int outside);

    Label* m_pDiamonds = nullptr;
    Label* m_pSouls = nullptr;
    Label* m_pExploit = nullptr;
    Node* m_pRows = nullptr;
    /// For whoever loses some.
    MenuItem* m_pMoreGrain = nullptr;
};
