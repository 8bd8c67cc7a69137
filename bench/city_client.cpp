// The client in the city that is named. Writes a line as soon as it shows, and waits.
#include <unistd.h>

#include <cstdio>

#include "bench/CityVisit.h"

int main(int count, char** arguments) {
    if (count != 2) return 2;
    const CityVisit visit(arguments[1], false);
    std::puts("shown");
    std::fflush(stdout);
    pause();
}
