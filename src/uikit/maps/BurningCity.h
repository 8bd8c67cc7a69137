#pragma once

#include <string_view>
#include <vector>

#include "engine/render/Sprite.h"

enum class Colours : int;

/// Above a window a city burns. The more buckets come, the more people pass them on, and the lower are the flames; pots
/// feed them.
class BurningCity final : public Node {
public:
    /// Its name may be empty.
    static BurningCity* addTo(Node* panel, std::string_view name, Colours roofs);
    bool init(Size size, std::string_view name, Colours roofs);

    /// Where nothing burns yet, pots set it on fire.
    void show(int buckets, int pots, bool isBurning);

private:
    struct Person {
        Sprite* himself;
        /// What he passes on, again and again.
        Sprite* load;
    };
    Sprite* stand(std::string_view picture, Point place, float height);
    void addPeople(std::vector<Person>& people, float side, const char* load);
    void addFlames();

    std::vector<Sprite*> m_vecFlames;
    std::vector<Person> m_vecHelpers;
    std::vector<Person> m_vecFoes;
};
