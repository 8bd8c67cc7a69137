#pragma once

class AudioMgr;
enum class Text : int;

/// Celebrates what has happened to a hero, as a text tells it. He goes by his variant.
void showHeroMoment(int heroId, Text text, void (AudioMgr::*sound)());
