#include "model/shop/ResourceTradeOrder.h"

#include <algorithm>
#include <cmath>

namespace {

/// Whole coins.
int64_t toCoins(float price) {
    constexpr float kHighest = 1e15f;
    return price > 0 ? static_cast<int64_t>(std::min(price, kHighest)) : 0;
}

float getExactPrice(int amount, float unitPrice) {
    return static_cast<float>(amount) * unitPrice;
}

}  // namespace

int64_t getTradePrice(int amount, float unitPrice) {
    return toCoins(std::floor(getExactPrice(amount, unitPrice)));
}

int64_t getCoinsNeeded(int amount, float unitPrice) {
    return toCoins(std::ceil(getExactPrice(amount, unitPrice)));
}
