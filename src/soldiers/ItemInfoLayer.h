#pragma once

#include <vector>

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "model/battle/SoldierCard.h"

class Label;
class Soldier;
struct AddInfo;

/// The card of a soldier kind or a wall defence: what one of them can do, what strengthens him where he is met, and, in
/// the camp and on the wall, what he costs.
class ItemInfoLayer final : public Layer {
public:
    static Ref<ItemInfoLayer> create(const SoldierCard& card) { return make<ItemInfoLayer>(card); }
    bool init(const SoldierCard& card);

private:
    struct Value;

    /// The thing itself above the window, and what is told of it.
    void addHead(const Soldier& soldier, int looks);
    void addSoldier(const Soldier& soldier, const SoldierCard& card);
    void addDefence(const Soldier& soldier, float rate);
    // Give back where the next section begins.

    float addSection(const Soldier& soldier, Text title, const std::vector<Value>& values, float top);
    /// A long bar for each class of attackers.
    float addDefences(const Soldier& soldier, Text title, const AddInfo& bonus, float top);
    /// Side by side, each with its sign.
    void addQualities(const Soldier& soldier, const std::vector<Value>& values, float top);
    void addTitle(Text title, float top, int lines);
    void addSign(const char* picture, Point place);
    void addBonus(const Label& value, int bonus);
    /// The few things that there are to tell, and a sentence below them.
    void addLarge(const Soldier& soldier, const std::vector<Value>& values, Text sentence);
    void addCosts(const Soldier& soldier, float rate);

    Node* m_pPanel = nullptr;
};
