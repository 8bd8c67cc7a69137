#pragma once

#include <cstdint>
#include <string_view>

class Enemy;

/// Questions about the player's standing: who is with him or against him.
class RoleHelper {
public:
    static Enemy* getEnemyByRoleId(int64_t roleId);
    /// Whether a hostility with the role is in force.
    static bool isEnemy(int64_t roleId);
    static bool isEnemy(std::string_view roleName);
    static bool isAlly(int64_t allianceId);
};
