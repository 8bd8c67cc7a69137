#pragma once

/// What a city without a storage keeps.
inline constexpr int kStorageWithoutLimit = 999'999'999;

/// The most grain, and the most iron, that the main city keeps. A storage of a level that the tables lack keeps what it
/// kept before.
int getStorageMax();
