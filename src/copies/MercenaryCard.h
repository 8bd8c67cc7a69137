#pragma once

#include <array>

#include "engine/controls/MenuItem.h"
#include "model/ModelTypes.h"

struct Mercenaries;

/// A kind of mercenaries that the player can hire. Held for a while, it tells about itself instead.
class MercenaryCard final : public MenuItem {
public:
    static Ref<MercenaryCard> create(Size size, const Call& chosen, const Callback<>& held) {
        return make<MercenaryCard>(size, chosen, held);
    }
    bool init(Size size, const Call& chosen, const Callback<>& held);

    /// They are paid with this.
    void show(const Mercenaries& offer, RsType price);
    void setHired(bool isHired);
    /// So many more gates would fall with them; nothing for none.
    void showGain(int gates);

    void select() override;
    void unselect() override;
    void activate() override;

private:
    void hold();

    Callback<> m_oHeld;
    Node* m_pSoldiers = nullptr;
    /// Seen while they are.
    std::array<Node*, 2> m_arrHired{};
    Node* m_pGain = nullptr;
    bool m_bWasHeld = false;
};
