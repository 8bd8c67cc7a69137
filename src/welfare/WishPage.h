#pragma once

#include <array>

#include "engine/scene/Node.h"
#include "model/shop/Wishes.h"

class Label;
class MenuItem;

/// Four wishes, of which the first of a day are free.
class WishPage final : public Node {
public:
    static Ref<WishPage> create(Size size) { return make<WishPage>(size); }
    bool init(Size size);

private:
    void addWish(Wish wish, Point place);
    void refresh();
    void wishOnClick(Wish wish);
    /// The storage may be too full for it.
    void reqMakeAWish(Wish wish);
    void respMakeAWish(int status, const WishGranted& granted);

    Label* m_pTitle = nullptr;
    std::array<MenuItem*, kWishes> m_arrWishes{};
};
