#pragma once

class Brush;

/// What people do in the streets of a town: two pictures of each go on for ever. They are 100 units high.
namespace streetlife {

/// Recruits learn to use their pikes.
void drill(Brush& brush, int step);
void forge(Brush& brush, int step);
/// A queue before a stall.
void market(Brush& brush, int step);
/// A child runs after geese, to the right.
void chase(Brush& brush, int step);
/// A pig has run away from its farmer, to the right.
void runaway(Brush& brush, int step);
/// Two people try to push a cart out of a hole.
void stuckCart(Brush& brush, int step);
/// Children throw a ball to each other.
void ballGame(Brush& brush, int step);

}  // namespace streetlife
