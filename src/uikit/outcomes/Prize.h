#pragma once

#include "engine/scene/Node.h"
#include "model/shop/Reward.h"

class Label;
class NamePlate;

/// Something that was won, with its name below and a number that counts up. It sits by the middle of its picture.
class Prize final : public Node {
public:
    /// What was fought for falls down hard; the others fly out of it.
    enum class Rank : uint8_t { First, Other };

    static Ref<Prize> create(const Reward& reward, float side, Rank rank) { return make<Prize>(reward, side, rank); }
    bool init(const Reward& reward, float side, Rank rank);

    /// Comes to where it stands, after so many seconds, and calls as it lands.
    void land(float wait, const Callback<>& landed = {});
    void flyFrom(Point start, float wait);
    /// It is there at once, with all it counts.
    void finish();

private:
    void count(float wait);
    void write(int64_t amount);

    int64_t m_lAmount = 0;
    Point m_oPlace;
    NamePlate* m_pAmount = nullptr;
    Label* m_pName = nullptr;
};
