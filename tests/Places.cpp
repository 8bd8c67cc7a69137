/*
 * Puts fixed roots before names, and offers the folder of pictures only to a program at least as
 * new as the painter.
 */
#include "tests/Places.h"

#include <filesystem>

std::string sourceFile(const std::string& name) {
    // No separator is added between the two.
    return SOURCE_ROOT + name;
}

std::string packagedFile(const std::string& name) {
    return PACKAGE + name;
}

std::string paintedFile(const std::string& name) {
    return PAINTED + name;
}

std::string keptPictures() {
    std::error_code error;
    const bool isUpToDate =
        std::filesystem::last_write_time("/proc/self/exe", error) >= std::filesystem::last_write_time(PAINTER, error);
    return isUpToDate ? PAINTED : "";
}
