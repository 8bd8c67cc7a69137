#pragma once

#include <string>

/// The offices of an alliance. A smaller number ranks higher.
struct Office {
    enum : int { Unknown = 0, Leader = 1, ViceLeader = 2, Elder = 3, Officer = 4, Member = 5 };
};

/// What takes an office in an alliance. The packaged tables tell which one, by these numbers.
enum class AllianceRight : int {
    EditBulletin = 1000,
    ChangeOffices = 1001,
    AnswerRequests = 1003,
    HandOver = 1004,
    Upgrade = 1005,
    Disband = 1007,
    Invite = 1008,
    Expel = 1009,
};

/// Nobody has a right as long as his office isn't known.
bool hasRight(int office, AllianceRight right);
/// Empty for one that doesn't exist.
std::string getOfficeName(int office);
