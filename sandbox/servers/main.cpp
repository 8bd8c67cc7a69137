// The servers around the client, on this machine, until they are told to end. At present there is one, which gives out
// the resources that small builds come without.
#include <signal.h>

#include <cstdio>
#include <stdexcept>

#include "sandbox/web/WebServer.h"

int main() {
    sigset_t endings;
    sigemptyset(&endings);
    sigaddset(&endings, SIGINT);
    sigaddset(&endings, SIGTERM);
    // The servers' threads leave the signals to this one.
    pthread_sigmask(SIG_BLOCK, &endings, nullptr);
    try {
        const WebServer resources(RESOURCE_PACK, RESOURCE_PORT);
        int signal = 0;
        sigwait(&endings, &signal);
    } catch (const std::runtime_error& failure) {
        std::fprintf(stderr, "%s\n", failure.what());
        return 1;
    }
}
