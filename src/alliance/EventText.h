#pragma once

#include <string>
#include <vector>

// What the server says of events, as "10:Tilda:Maren:2".

/// What an event is about, which gives it its colour.
enum class EventTheme : uint8_t { Member, Office, Progress, Wealth, Glory, Loss };

/// What the log tells.
struct EventStory {
    std::string emblem = {};
    /// A sentence, cut before and behind each of its names: every second part is one.
    std::vector<std::string> parts = {};
    /// All have won something that lasts.
    bool isMilestone = false;
    /// Who has done it, if a lord has.
    std::string lord = {};
    EventTheme theme = EventTheme::Member;
};
/// Empty for an event that it doesn't know.
EventStory describeEvent(const std::string& content);

/// A battle of the alliance's, and where it is fought.
struct BattleEvent {
    std::string text;
    int nodeId = 0;
    /// A member attacks, or is attacked.
    bool isAttack = false;
    std::string member = {};
    /// Whom he attacks. Nobody tells who attacks him.
    std::string foe = {};
};
/// Without a text for what is no battle. One that is over is told otherwise.
BattleEvent readBattle(const std::string& content, bool isOver = false);
