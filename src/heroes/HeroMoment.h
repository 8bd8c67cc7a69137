#pragma once

#include <string>
#include <vector>

class AudioMgr;
enum class Text : int;

/// Celebrates what has happened to a hero, as a text tells it, and what he has gained; without that, who he is. He goes
/// by his variant.
void showHeroMoment(int heroId, Text text, void (AudioMgr::*sound)(), const std::vector<std::string>& gains = {});
