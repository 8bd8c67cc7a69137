#pragma once

#include <iterator>

#include "sandbox/painter/Ink.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/emblems/Emblems.h"

// Who stands on a picture of a battle, as its number tells.

namespace kind {

/// The colours of the side that a picture's last digit tells: 4 is nobody's. Without a number, others. The player's
/// flags show those of his house.
inline const Ink& sideOf(int number, const Ink& otherwise) {
    constexpr const Ink* kSides[] = {&ink::kSapphire, &ink::kRuby, &ink::kEmerald, &ink::kCoal};
    const int side = number % 10;
    const int house = number / 10 % 10 - 1;
    if (side == 1 && house >= 0 && house < static_cast<int>(std::size(ink::kHouseInks))) return *ink::kHouseInks[house];
    return side > 0 && side <= 4 ? *kSides[side - 1] : otherwise;
}
inline const Ink& sideOf(const Subject& subject, const Ink& otherwise) {
    return sideOf(subject.number, otherwise);
}
/// Of a castle's roofs: those of strangers are grey.
inline const Ink& roofsOf(const Subject& subject) {
    return subject.number % 10 == 4 ? ink::kSlate : sideOf(subject, ink::kSapphire);
}
/// The digit before it tells whose animal its flags show: 1 for the first house, 0 for none.
inline emblem::Beast beastOf(int number) {
    return emblem::beastOf(number / 10 % 10 - 1);
}
inline emblem::Beast beastOf(const Subject& subject) {
    return beastOf(subject.number);
}

}  // namespace kind
