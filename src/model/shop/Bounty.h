#pragma once

/// Gifts, wheels and hunts give a great lord more than one who has just begun. How many times as much he is worth, by
/// the level of his town hall.
int getStanding(int townHall);

/// How many of a prop he gets where a beginner gets so many: treasure and stores grow with his standing, coins and
/// hired soldiers with its square, as what he earns and leads. Diamonds and tools are worth the same to everybody.
int getBounty(int prop, int count, int townHall);
