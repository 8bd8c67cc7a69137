#pragma once

#include <string>

#include "localdb/TranslateTables.h"
#include "model/ModelTypes.h"

// Texts of the packaged tables in the language that was last chosen.

void setLanguage(Language language);
/// A word of the interface, by its number.
std::string getWord(int number);
std::string nameOf(int buildingType);
std::string describe(int buildingType);
