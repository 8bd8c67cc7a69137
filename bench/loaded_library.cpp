// Loads a library as the Java machine does. Writes a line as soon as it is there, and waits.
#include <dlfcn.h>
#include <unistd.h>

#include <cstdio>

int main(int /*count*/, char** arguments) {
    if (dlopen(arguments[1], RTLD_LAZY) == nullptr) {
        std::fprintf(stderr, "%s\n", dlerror());
        return 1;
    }
    std::puts("loaded");
    std::fflush(stdout);
    pause();
}
