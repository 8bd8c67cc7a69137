#pragma once

#include <functional>

#include "net/Notices.h"

/// A screen that shows what the server told it asks now, and again after each login that follows a lost connection: the
/// first answer may never have come, or be true no longer.
///
///     keepLoaded(this, &RankingLayer::reqRanking);
template <class Screen, class... Loads>
void keepLoaded(Screen* screen, Loads... loads) {
    const auto load = [=] { (std::invoke(loads, screen), ...); };
    load();
    observe(screen, "event_refresh_by_force", load);
}
