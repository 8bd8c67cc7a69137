#pragma once

#include <functional>

#include "net/Notices.h"

/// A screen that shows what the server told it asks now, and again after each login that follows a lost connection: the
/// first answer may never have come, or be true no longer.
///
///     keepLoaded(this, &RankingLayer::reqRanking);
///
/// A function that isn't the screen's own takes nothing.
template <class Screen, class... Loads>
void keepLoaded(Screen* screen, Loads... loads) {
    const auto run = [screen](const auto& load) {
        if constexpr (std::is_invocable_v<decltype(load)>) {
            load();
        } else {
            std::invoke(load, screen);
        }
    };
    const auto load = [=] { (run(loads), ...); };
    load();
    observe(screen, "event_refresh_by_force", load);
}
