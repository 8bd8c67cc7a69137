#pragma once

#include <cstdint>
#include <functional>
#include <map>

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"
#include "model/heroes/Hero.h"
#include "model/troops/Troop.h"

/// Troops whose heroes have handed them over for a moment. Each of them leads his troop again in any case; where an
/// answer was lost, with the next login.
class Relief final : public Object, public SessionSingleton<Relief> {
public:
    Relief();

    /// The troop that he could hand over now; null without any.
    static Ref<Troop> findTroopAtHome(const Hero& hero);
    /// Whether its hero comes back to it: it is no other's.
    static bool isHandedOver(const Troop& troop);

    /// Does something that nobody can who leads a troop. Whoever leads none at home does it as he is.
    using Act = std::function<void(const Callback<int>& done)>;
    void during(const Ref<Hero>& hero, const Act& act, const Callback<int>& answered);

private:
    void leadAgain(int64_t troopId, const Callback<int>& answered);

    struct Post {
        int64_t heroId = 0;
        TroopStatus stand{};
    };
    /// By the troop.
    std::map<int64_t, Post> m_mapPosts;
};
