#pragma once

#include <array>

#include "engine/scene/Node.h"
#include "model/shop/Wishes.h"

class Label;
class MenuItem;

/// Four wishes, of which the first of a day are free. After the last of these they rest, so that nobody who taps on
/// pays: whoever wants more says so elsewhere.
class WishPage final : public Node {
public:
    static Ref<WishPage> create(Size size) { return make<WishPage>(size); }
    bool init(Size size);

private:
    void addWish(Wish wish, Point place);
    void refresh();
    void showWish(Wish wish, int free);
    void callMore();
    /// Whoever taps a card beside its button spends nothing.
    void showWhereToTap(Wish wish);
    void wishOnClick(Wish wish);
    /// The storage may be too full for it.
    void reqMakeAWish(Wish wish);
    void respMakeAWish(int status, const WishGranted& granted);

    Label* m_pTitle = nullptr;
    Label* m_pAbout = nullptr;
    MenuItem* m_pMore = nullptr;
    bool m_bPays = false;
    std::array<MenuItem*, kWishes> m_arrWishes{};
    /// On the cards; none while they rest.
    std::array<MenuItem*, kWishes> m_arrButtons{};
};
