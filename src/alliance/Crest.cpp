/*
 * Hashes an alliance's name to a number from 0 to 34, which picks its crest picture.
 */
#include "alliance/Crest.h"

#include "base/Format.h"

std::string getCrest(std::string_view alliance) {
    constexpr unsigned kCrests = 35;
    unsigned number = 0;
    for (const char letter : alliance) number = (31 * number + static_cast<unsigned char>(letter)) % kCrests;
    return formatStr("alliance/crest_%d.png", static_cast<int>(number));
}
