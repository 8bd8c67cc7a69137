#pragma once

#include <string>

#include "engine/text/Label.h"
#include "model/shop/Reward.h"

class NamePlate;

/// Something that was won, with its name below and a number that counts up. It sits by the middle of its picture.
class Prize final : public Node {
public:
    /// What was fought for is large, and stands in the light.
    enum class Rank : uint8_t { First, Other };

    static Ref<Prize> create(const Reward& reward, float side, Rank rank) { return make<Prize>(reward, side, rank); }
    bool init(const Reward& reward, float side, Rank rank);

    const Reward& getReward() const { return m_oReward; }
    /// How much room it needs beside others: where there is little, a long name stands in two lines.
    float getSlot(bool isTight) const;
    /// From its foot, where its number leaves room for it.
    float getNameDown() const;
    /// On one line, or on two where there is less room. It hangs lower where its neighbours' names do. Returns the
    /// lines.
    size_t writeName(float room, float down = 0);
    /// Leaps to where it stands, after so many seconds, and calls as it lands.
    void leapFrom(Point start, float wait, const Callback<>& landed = {});
    /// It is there at once, with all it counts.
    void finish();

private:
    void count(float wait);
    void write(int64_t amount);

    Reward m_oReward;
    std::string m_strName;
    TextStyle m_oNameStyle;
    int64_t m_lAmount = 0;
    Point m_oPlace;
    Node* m_pWords = nullptr;
    /// Null for a single thing.
    NamePlate* m_pAmount = nullptr;
};
