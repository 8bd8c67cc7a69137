// The client in the inner city. Writes a line as soon as it shows, and waits. With the word "software" it does without
// the graphics card.
#include <unistd.h>

#include <cstdio>
#include <string_view>

#include "bench/CityVisit.h"

int main(int count, char** arguments) {
    const CityVisit visit("InnerCityLayer", count > 1 && std::string_view(arguments[1]) == "software");
    std::puts("shown");
    std::fflush(stdout);
    pause();
}
