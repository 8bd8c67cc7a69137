#pragma once

#include <string>
#include <vector>

class Alliance;

/// The members greet the player at their table, where a chair has been left free for him. He sits down, and the leader
/// sends him a goblet along the table.
void showWelcome(const Alliance& alliance, const std::vector<std::string>& fellows);
