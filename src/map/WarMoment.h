#pragma once

#include <string>

/// The player has declared war on a lord: both face each other, and the treaty between them tears.
void showWar(const std::string& lord);
