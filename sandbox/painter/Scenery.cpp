#include "sandbox/painter/Scenery.h"

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/LandPieces.h"

using namespace ink;

namespace scenery {

namespace {

constexpr int kGreenLand = 2;

}  // namespace

void land(Brush& brush) {
    using land::Piece;
    const land::Climate& green = land::climateOf(kGreenLand);
    land::meadows(brush, green);
    // In cells, as the towns of the story.
    std::vector<Point> brook{{13.2f, -0.5f}, {12.4f, 2},     {12.1f, 4.6f},  {11.3f, 7},     {11.4f, 8.6f},
                             {10.9f, 10},    {11.2f, 11.4f}, {11.6f, 12.6f}, {10.4f, 14.1f}, {8.7f, 14.5f},
                             {8.1f, 15.8f},  {8.9f, 17.8f},  {8, 20.5f}};
    std::vector<std::vector<Point>> roads{
        {{-0.5f, 9}, {2, 10.4f}, {4.4f, 10.2f}, {7, 10.4f}, {8.6f, 10.9f}, {10, 11.4f}},
        {{10, 11.4f}, {11.1f, 10.8f}, {12.1f, 10.4f}, {12.7f, 9.4f}, {13, 8.4f}, {14.4f, 7}, {15, 6.4f}, {20.5f, 4}},
        {{10, 11.4f}, {11.3f, 11.8f}, {12.2f, 13}, {13, 13.4f}, {16, 13}, {20.5f, 14}},
        {{10, 11.4f},
         {9.7f, 10.4f},
         {10, 9.3f},
         {9.2f, 8.2f},
         {10, 7.4f},
         {9.3f, 5.8f},
         {10, 4.4f},
         {9, 2},
         {10, -0.5f}},
        {{7, 10.4f}, {6.4f, 11.6f}, {5, 12.4f}, {4.3f, 13.4f}, {4, 14.3f}, {4.4f, 15.3f}, {4, 16.4f}, {3, 20.5f}}};
    const auto toGround = [](std::vector<Point>& way) {
        for (Point& at : way) at = at * land::kTile;
    };
    toGround(brook);
    std::ranges::for_each(roads, toGround);
    land::ways(brush, green, brook, 30, roads);
    struct Part {
        Piece::Kind kind;
        Rect area;
    };
    constexpr Part kParts[] = {{Piece::Mountains, {1215, 420, 280, 280}}, {Piece::Wood, {560, 470, 330, 270}},
                               {Piece::Fields, {735, 850, 220, 170}},     {Piece::Wood, {700, 1140, 260, 230}},
                               {Piece::Lake, {1240, 1060, 240, 200}},     {Piece::Mountains, {470, 1310, 280, 250}},
                               {Piece::Fields, {190, 1440, 200, 170}},    {Piece::Wood, {440, 650, 230, 250}},
                               {Piece::Wood, {240, 1060, 200, 190}},      {Piece::Mountains, {40, 420, 330, 300}},
                               {Piece::Find, {820, 620, 100, 100}},       {Piece::Find, {560, 1060, 100, 100}},
                               {Piece::Find, {1350, 870, 100, 100}},      {Piece::Find, {120, 880, 100, 100}},
                               {Piece::Find, {1190, 1200, 100, 100}},     {Piece::Growth, {1060, 520, 100, 100}},
                               {Piece::Growth, {880, 1000, 100, 100}},    {Piece::Growth, {1040, 1240, 100, 100}},
                               {Piece::Growth, {560, 930, 100, 100}},     {Piece::Growth, {1230, 870, 100, 100}},
                               {Piece::Mountains, {700, 40, 330, 290}},   {Piece::Wood, {60, 60, 480, 300}},
                               {Piece::Wood, {1500, 760, 420, 360}},      {Piece::Lake, {1560, 120, 380, 260}},
                               {Piece::Mountains, {980, 1500, 420, 310}}, {Piece::Wood, {1420, 1420, 480, 340}},
                               {Piece::Wood, {420, 1660, 380, 260}}};
    int number = 0;
    for (const Part& part : kParts) land::paint(brush, kGreenLand, part.kind, part.area, number++);
}

void footsteps(Brush& brush) {
    const float step = brush.width() / 2;
    for (const float x : steps(step / 2, brush.width(), step)) {
        brush.circle({x, brush.height() / 2}, brush.height() * 0.3f).fill(kGold.light).line(kRuby.dark, 2);
    }
}

}  // namespace scenery
