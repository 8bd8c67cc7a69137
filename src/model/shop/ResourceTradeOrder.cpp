#include "model/shop/ResourceTradeOrder.h"

#include <algorithm>
#include <cmath>

int64_t getTradePrice(int amount, float unitPrice) {
    constexpr float kHighest = 1e15f;
    const float price = std::floor(static_cast<float>(amount) * unitPrice);
    return price > 0 ? static_cast<int64_t>(std::min(price, kHighest)) : 0;
}
