#pragma once

#include <string>
#include <vector>

#include "engine/scene/Layer.h"
#include "model/troops/Team.h"
#include "soldiers/GetUp.h"

class Sprite;

/// The page on which injured soldiers are treated: they lie in the healer's ward, and below them is a board for what
/// there is to decide, so high on the page.
class Ward final : public Node {
public:
    static Ward* addTo(Layer* screen, const std::string& title, float board);
    bool init(float board);

    /// Each kind has a bed; a single one stands beside the healer, and several on both sides of her.
    void layBeds(const std::vector<Ref<Team>>& injured);
    /// They get up and run out. Gives back how long it takes.
    float getUp();

private:
    Sprite* m_pRoom = nullptr;
    Node* m_pBeds = nullptr;
    /// From the title down to the board.
    float m_fRoom = 0;
    std::vector<TakenBed> m_vecBeds;
};
