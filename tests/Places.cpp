#include "tests/Places.h"

std::string sourceFile(const std::string& name) {
    return SOURCE_ROOT + name;
}

std::string packagedFile(const std::string& name) {
    return PACKAGE + name;
}

std::string paintedFile(const std::string& name) {
    return PAINTED + name;
}

std::string painterFile() {
    return PAINTER;
}
