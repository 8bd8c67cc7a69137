#pragma once

#include <string>
#include <vector>

class BaseVip;

struct Privilege {
    /// Of its picture.
    int number;
    /// Empty where the level lacks it.
    std::string text;
    /// The levels that bring it, or more of it; on the first page all is new.
    std::vector<int> newAt = {};
};

/// What a level brings, and behind it what the next one does.
struct PrivilegeLine {
    Privilege now;
    std::string next;
};

/// What a level and the next one grant: first what is new, then what the next one adds to. The last level has no next
/// one.
std::vector<PrivilegeLine> listPrivileges(const BaseVip& vip, const BaseVip* next);
bool isNew(const Privilege& privilege, int level);

/// What grows, one or two of a kind, and by how much: "Friends|+60|Enemies|+60".
struct PrivilegeText {
    std::vector<std::string> names;
    std::vector<std::string> values;
};
PrivilegeText readPrivilege(const std::string& text);
