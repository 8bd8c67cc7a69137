#pragma once

#include "engine/core/Callback.h"
#include "model/shop/Reward.h"

/// What can be wished for at the plaza, by the server's numbers.
enum class Wish : int { Grain = 0, Iron = 1, Soul = 2, Exploit = 3 };
inline constexpr int kWishes = 4;
RsType getWished(Wish wish);

/// Who makes a wish.
struct Wisher {
    int level;
    /// What his VIP level adds to exploit, in 1/10000.
    int additionExploit;
    /// Has the title that adds to it as well.
    bool hasTitle;
};
inline constexpr int kTitleOfExploit = 3;
/// What a wish brings at least.
int getWishAmount(Wish wish, const Wisher& wisher);
/// The same for the player.
int getMyWishAmount(Wish wish);

/// In diamonds, after so many wishes of this kind on one day.
int getWishPrice(int made);

/// With luck there are several portions.
struct WishGranted {
    Wish wish = Wish::Grain;
    int portion = 0;
    int times = 1;
};
/// The first wishes of a day are free.
void makeWish(Wish wish, const Callback<int, WishGranted>& answered);
