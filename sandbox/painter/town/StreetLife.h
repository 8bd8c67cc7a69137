#pragma once

class Brush;

/// What people do in a town: pictures of each go on for ever. They are 100 units high.
namespace streetlife {

/// Recruits learn to use their pikes.
void drill(Brush& brush, int step);
void forge(Brush& brush, int step);
/// Somebody chooses long.
void market(Brush& brush, int step);
/// A child runs after a goose, to the right.
void chase(Brush& brush, int step);
void sweep(Brush& brush, int step);
/// Two neighbours have much to tell.
void chat(Brush& brush, int step);
/// Lord Varn's man talks; from the third picture on he shakes his fist at who has touched him.
void robber(Brush& brush, int step);
/// They dance around a cask.
void feast(Brush& brush, int step);
/// They have seen who camps outside.
void fear(Brush& brush, int step);
void appleTree(Brush& brush, int picked);
void geese(Brush& brush, int number);
/// He rode for Lord Varn, and likes the beer here better.
void captain(Brush& brush, int step);
/// Of the town's lord, hung up after a victory.
void ownBanner(Brush& brush, int livery);

// Before the gate.

/// They bring in the corn.
void harvest(Brush& brush, int step);
/// On the meadow, with a foal.
void horses(Brush& brush, int step);

// Those who put up a building.

/// He hews a stone.
void mason(Brush& brush, int step);
void porter(Brush& brush, int step);
/// With each pull on his rope a beam hangs higher.
constexpr int kPulls = 6;
void hoist(Brush& brush, int step);
/// He lies on some boards, and his hat keeps out the sun.
void sleeper(Brush& brush, int who);

/// Somebody is glad about what has grown; each number is another one.
void cheer(Brush& brush, int who);
/// The same with a friend.
void friends(Brush& brush, int company);

}  // namespace streetlife
