#include "model/shop/ResourceTradeOrder.h"

#include <cmath>

int64_t getTradePrice(int amount, float unitPrice) {
    return static_cast<int64_t>(std::floor(static_cast<float>(amount) * unitPrice));
}
