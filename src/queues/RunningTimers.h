#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "localdb/TextConfig.h"
#include "localdb/Texts.h"
#include "model/troops/Troop.h"

/// Something of the player's that takes time, and what can be done about it.
struct RunningTimer {
    enum class Kind : uint8_t { Troop, Training, FreeAction, Build, Research };

    Kind kind;
    std::string text;
    /// Server milliseconds; of a crew, when it takes work again.
    int64_t end;
    /// Who is busy with it, as wide as a row.
    std::string picture;
    /// What the time tells.
    Text caption = Text::None;
    /// Of a crew that is too tired; 0 for others.
    int queue = 0;
    Ref<Troop> troop = nullptr;
    /// All that it takes, in milliseconds; 0 where nobody knows.
    int64_t whole = 0;
    /// Leads to where soldiers or a hero are trained.
    std::function<void()> visit = {};
};

/// Troops that are out or attacked, who is being trained, free actions of which none is left, and all crews of a kind
/// as long as none of them can work.
std::vector<RunningTimer> getRunningTimers();

/// Whether a queue of this kind takes no more work now.
bool isQueueFull(RunningTimer::Kind kind, int queue);
