#pragma once

#include <string_view>
#include <vector>

#include "engine/render/Sprite.h"

/// They rise behind the walls of a city's large picture, the highest in its middle. None without their picture.
std::vector<Sprite*> addFlames(Sprite& city);

/// Above a window a city burns. The more buckets come, the more people pass them on, and the lower are the flames; pots
/// feed them.
class BurningCity final : public Node {
public:
    /// Its name may be empty.
    static BurningCity* addTo(Node* panel, std::string_view name, const Ref<Sprite>& city);
    bool init(Size size, std::string_view name, const Ref<Sprite>& city);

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

    std::vector<Sprite*> m_vecFlames;
    std::vector<Person> m_vecHelpers;
    std::vector<Person> m_vecFoes;
};
