/*
 * Turns an index from 0 to 3 into a chest's picture; outside that range the result is null.
 */
#include "welfare/GiftChests.h"

#include <iterator>

Ref<Sprite> createGiftChest(int index) {
    static constexpr const char* kPictures[] = {"jinbi", "liangshi", "shengtie", "zuanshi"};
    if (index < 0 || index >= static_cast<int>(std::size(kPictures))) return nullptr;
    return Sprite::create(std::string("uiEffects/giftEx/daoju_") + kPictures[index] + ".png");
}
