#pragma once

class Brush;

namespace siege {

/// What Lord Varn does outside the player's wall while he waits, in a picture of 768 by 1024; the fourth tells of his
/// old captain. With each of them his tower has come nearer.
void beforeWall(Brush& brush, int number);

}  // namespace siege
