// The client in the inner city. Writes a line as soon as it shows, and waits.
#include <unistd.h>

#include <cstdio>

#include "bench/CityVisit.h"

int main() {
    const CityVisit visit("InnerCityLayer", false);
    std::puts("shown");
    std::fflush(stdout);
    pause();
}
