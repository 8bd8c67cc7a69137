#pragma once

#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"

class Label;

/// What is in the player's stores and purse, and what an hour brings.
class OvResourceLayer final : public Node {
public:
    static Ref<OvResourceLayer> create(Size size) { return make<OvResourceLayer>(size); }
    bool init(Size size);

    /// As it is now.
    void refreshResourceInfo();

private:
    void addGrain();
    void addIron();
    void addRow(int row, const char* icon, Text caption);
    void addValue(int row, const std::string& value);
    /// How much there is of what the storage can hold.
    void addStock(int row, Text caption, int stock);
    Label* addPerHour(int row, int amount);
};
