#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"

struct ParadeOptions {
    struct Person {
        /// Stands with his feet at its lower edge.
        Ref<Node> figure;
        std::string name;
        /// Before his name; soldiers have none.
        int level = 0;
    };
    std::string title;
    /// Where they stand.
    const char* ground;
    std::vector<Person> people;
    /// How many have room at a time.
    size_t inSight;
    Size size;
};
/// People stand side by side, each with his name below. Where there are more than have room, an arrow leads to them.
Ref<Node> createParade(const ParadeOptions& options);
