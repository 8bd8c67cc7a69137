#pragma once

#include "engine/render/Sprite.h"

class Label;
struct ItemPiece;

/// The large card of a team that fights, with the number of its soldiers.
class TeamCard final : public Sprite {
public:
    static Ref<TeamCard> create(const ItemPiece& team) { return make<TeamCard>(team); }
    bool init(const ItemPiece& team);
    void setCount(int count);

private:
    Label* m_pCount = nullptr;
};
