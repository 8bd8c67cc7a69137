#pragma once

#include <string>

struct News {
    std::string text = {};
    /// The picture before it.
    std::string sign = {};
    /// Opens what it is about; it acts also when all that was there before has gone.
    void (*open)() = nullptr;
    /// Of what waits for the player: what there is to read of it now. It goes as soon as that is empty, and gives him
    /// time for his tap.
    std::string (*waits)() = nullptr;
};

/// Tells what has happened without being asked for, in a narrow strip over the names in the bar of a city or a map. It
/// waits until nothing else is told, and until the player is back from all pages. A tap on it opens what it is about.
/// Of those that wait and open the same only the newest one comes. What has waited for long comes no more: the player
/// finds it where it leads.
void showNews(const News& news);
