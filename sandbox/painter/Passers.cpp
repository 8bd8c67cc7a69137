/*
 * Paints small figures that move: a townsman and a townswoman, seen from the front or from behind,
 * and a flying pigeon. The number of the picture is a step in a repeating movement, worked out
 * with a sine or cosine, so that numbers in a row make an animation. Walker holds the body parts
 * that the two people share, and each figure calls them from back to front, as later parts cover
 * earlier ones. Everything is laid out in 100 by 100 units, which brush.within fits to the
 * picture.
 */
#include <cmath>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/People.h"
#include "sandbox/painter/figures/Parts.h"

using namespace ink;

namespace people {

namespace {

/// Somebody on his way, in 100 by 100 units: his feet at 92, his shoulders at 46.
struct Walker {
    // Only borrowed: a walker must not outlive the brush it was made with.
    Brush& brush;
    /// From -1 to 1: which foot is in front.
    float step;

    // 1.5708 is a quarter turn, so four pictures make a full walk: numbers 0 to 3 give about 0, 1,
    // 0 and -1, and 4 begins again.
    Walker(Brush& painter, int number) : brush(painter), step(std::sin(static_cast<float>(number) * 1.5708f)) {}

    // Has to come before the legs, which stand on it.
    void shadow() const {
        brush.soft(3, [&] { brush.ellipse({53, 92}, 23, 5).fill(0, 0.45f); });
    }

    /// A part that is round: light from the left runs along it.
    void round(std::initializer_list<Point> way, const Ink& ink, float thick) const {
        // Three strokes along the same way. With a thickness of 8 the dark one is 11.4 wide and
        // leaves a rim of 1.7 on both sides. The gleam is 4 wide and moved 1.28 to the left, so
        // its edge stays 0.72 inside the body.
        brush.bend(way).line(ink.dark, thick + 3.4f).line(mixed(ink.middle, ink.dark, 0.25f), thick);
        std::vector<Point> lit(way);
        for (Point& at : lit) at += Point{-thick * 0.16f, 0};
        brush.bend(lit).line(mixed(ink.middle, ink.light, 0.55f), thick * 0.5f);
    }
    // Only the foot on the side of the step is lifted, by up to 5: at step 1 the right one is at
    // 85 and the left one stays at 90. The boot starts above the end of the hose, and the cuff
    // covers the seam.
    void legs(const Ink& hose, const Ink& boots) const {
        for (const float side : {-1.0f, 1.0f}) {
            const float lift = 5 * std::max(0.0f, side * step);
            const Point hip{50 + side * 5.4f, 68};
            const Point foot{50 + side * 7, 90 - lift};
            round({hip, (hip + foot) / 2 + Point{side * 0.6f, -1}, foot - Point{0, 5}}, hose, 8);
            round({foot - Point{0, 10}, foot - Point{0, 4}, foot}, boots, 9);
            brush.path({foot + Point{-5.6f, -11}, foot + Point{5.6f, -11}}).line(boots.dark, 4).line(boots.light, 2);
        }
    }
    /// The arms swing against the legs.
    void arm(float side, const Ink& sleeve, const Ink& hand) const {
        // At step 1 the right foot is lifted and the right wrist goes up by 5 to 64, while the
        // left one sinks to 74. The elbow follows with 0.3 of that.
        const float swing = -side * step * 5;
        const Point elbow{50 + side * 18, 59 + swing * 0.3f};
        const Point wrist{50 + side * 17.4f, 69 + swing};
        round({{50 + side * 12.4f, 49}, elbow, wrist}, sleeve, 7.4f);
        brush.circle(wrist + Point{0, 2}, 4).shade(hand, 1.6f);
    }
    /// Who comes towards us.
    void head(const Looks& looks) const {
        const figure::Skull skull(looks);
        constexpr float kSize = 30;
        // The square for the head spans 35 to 65 across and 18 to 48 down, so it reaches 2 below
        // the shoulders and leaves no gap at the neck. Hair behind, face, hair in front and
        // headgear must keep this order.
        brush.within({50 - kSize / 2, 48 - kSize, kSize, kSize}, [&] {
            figure::hairBehind(brush, looks, skull);
            figure::face(brush, looks, skull);
            figure::hairInFront(brush, looks, skull);
            figure::headgear(brush, looks, skull);
        });
    }
    /// And who goes away.
    void backOfHead(const Ink& hair, float low) const {
        // Low is how far the hair hangs down: 40 ends at the neck, 52 falls over the shoulders.
        brush.curve({{50, 17}, {60, 21}, {62, 32}, {60, low}, {50, low + 3}, {40, low}, {38, 32}, {40, 21}})
            .shade(hair, 2);
        brush
            .gather([&] {
                for (const float x : {45.0f, 50.0f, 55.0f})
                    brush.sweep({{50 + (x - 50) * 0.5f, 24}, {x, 34}, {x, low}}, 1.6f);
            })
            .fill(hair.dark, 0.6f);
    }
};

/// A tunic down to his knees, with a belt.
void tunic(Brush& brush, const Ink& cloth) {
    // Must be painted after legs and arms: it hides the hips at 68 and the tops of the sleeves.
    brush
        .curve({{35, 50},
                {43, 45.4f},
                {57, 45.4f},
                {65, 50},
                {61, 62},
                {66, 77},
                {58, 80},
                {50, 79},
                {42, 80.6f},
                {34, 77},
                {39, 62}})
        .fillAlong({36, 46}, mixed(cloth.middle, cloth.light, 0.7f), {66, 80}, mixed(cloth.middle, cloth.dark, 0.6f))
        .rim(cloth.dark, 2.4f);
    brush
        .gather([&] {
            // The folds spread towards the hem: the one for 42 starts at 44.4 and ends at 40.4,
            // while the middle one hangs straight.
            for (const float x : {42.0f, 50.0f, 58.0f})
                brush.sweep({{50 + (x - 50) * 0.7f, 66}, {x, 72}, {50 + (x - 50) * 1.2f, 79}}, 2.2f, 0.2f);
        })
        .fill(cloth.dark, 0.6f);
}

// Looks keeps only a pointer to an ink, so this has to be a constant that stays alive and not a
// local value.
constexpr Ink kWhiskers{0xb8763e, 0x7a4420, 0x341807};

}  // namespace

// Shadow, legs, arms, tunic and belt are the same from both sides. Then the view decides: from
// behind come hair, load and cap, and from the front the buckle and a full head.
void townsman(Brush& brush, int number, bool away) {
    brush.within(brush.all(), [&] {
        const Walker man(brush, number);
        man.shadow();
        man.legs(kThatch, kWood);
        for (const float side : {-1.0f, 1.0f}) man.arm(side, kLeaf, kSkin);
        tunic(brush, kLeaf);
        brush.bend({{37, 65}, {50, 67}, {63, 65}}).line(kLeather.dark, 5).line(kWood.light, 2.8f);
        if (away) {
            man.backOfHead(kWhiskers, 40);
            // What he carries home.
            brush.curve({{37, 50}, {50, 46}, {64, 50}, {65, 68}, {50, 73}, {36, 68}}).shade(kThatch, 2.4f);
            brush.sweep({{50, 48}, {47, 58}, {50, 71}}, 2.4f).fill(kThatch.dark, 0.6f);
            brush.curve({{37, 30}, {37, 18}, {50, 12}, {63, 18}, {63, 30}, {50, 27}}).shade(kWine, 2.2f);
            return;
        }
        brush.box({47.6f, 63, 6, 6}, 1).shade(kGold, 1.3f);
        Looks looks;
        looks.pose = Looks::Pose::Front;
        looks.gaze = Looks::Gaze::Right;
        looks.mood = Looks::Mood::Smile;
        looks.hairInk = &kWhiskers;
        looks.beard = Looks::Beard::Trimmed;
        looks.headgear = Looks::Headgear::FeatherCap;
        looks.gear = &kWine;
        man.head(looks);
    });
}

// She has no legs to paint, as the gown reaches the ground. Her step shows in the arms and in the
// sway of the hem, which moves by up to 2 to each side while waist and shoulders stay where they
// are.
void townswoman(Brush& brush, int number, bool away) {
    brush.within(brush.all(), [&] {
        const Walker woman(brush, number);
        woman.shadow();
        for (const float side : {-1.0f, 1.0f}) woman.arm(side, kCloth, kSkin);
        const float sway = woman.step * 2;
        const Ink& cloth = kAmethyst;
        brush
            .curve(
                {{39, 48}, {50, 45}, {61, 48}, {59, 60}, {71 + sway, 89}, {50 + sway, 93}, {29 + sway, 89}, {41, 60}})
            .fillAlong({36, 50}, mixed(cloth.middle, cloth.light, 0.6f), {70, 92},
                       mixed(cloth.middle, cloth.dark, 0.6f))
            .rim(cloth.dark, 2.4f);
        brush
            .gather([&] {
                // Only the lower ends of the folds take the sway, like the hem they run to.
                for (const float x : {35.0f, 43.0f, 57.0f, 65.0f})
                    brush.sweep({{50 + (x - 50) * 0.4f, 62}, {50 + (x - 50) * 0.75f, 76}, {x + sway, 91}}, 2.8f, 0.2f);
            })
            .fill(cloth.dark, 0.55f);
        if (away) {
            woman.backOfHead(kRed, 52);
            brush.curve({{37, 32}, {37, 20}, {50, 14}, {63, 20}, {63, 32}, {50, 29}}).shade(kCloth, 2);
        } else {
            // The apron is seen only from the front. Its lower edge and its fold sway with the
            // gown, or they would slide over it.
            brush.curve({{42, 62}, {50, 63}, {58, 62}, {62 + sway, 83}, {50 + sway, 86}, {38 + sway, 83}})
                .shade(kCloth, 1.6f);
            brush.sweep({{51, 64}, {52, 74}, {53 + sway, 85}}, 2, 0.2f).fill(kCloth.dark, 0.6f);
            Looks looks;
            looks.sex = Looks::Sex::Woman;
            looks.pose = Looks::Pose::Front;
            looks.gaze = Looks::Gaze::Right;
            looks.mood = Looks::Mood::Smile;
            looks.hair = Looks::Hair::Short;
            looks.hairInk = &kRed;
            looks.headgear = Looks::Headgear::Kerchief;
            looks.gear = &kCloth;
            woman.head(looks);
        }
        // Bread and apples.
        brush.arc({70, 70}, 8, 180, 360).line(kWood.dark, 2.4f);
        // The basket is carried in both views and lies over arm and gown. It covers the ends of
        // the handle at 62 and 78; the apples come after it and lie on its upper part.
        brush.ellipse({71, 71}, 10, 6).shade(kThatch, 1.8f);
        for (const float x : {66.0f, 71.0f, 76.0f}) brush.circle({x, 66}, 3).fill(kRuby.middle);
    });
}

void pigeon(Brush& brush, int number) {
    constexpr float kBeats = 16;
    // The fraction comes to an eighth of a turn for each number, so the beat repeats after 8
    // pictures.
    const float beat = std::cos(static_cast<float>(number) * 4 * 3.14159f / kBeats);
    brush.within(brush.all(), [&] {
        const auto wing = [&](float root, float shade) {
            // The tip is at 10 with the wing fully up (number 0), at 46 level with the body
            // (number 2) and at 82 fully down (number 4).
            const float tip = 46 - 36 * beat;
            brush
                .curve({{root + 10, 48},
                        {root - 2, (48 + tip) / 2},
                        {root - 16, tip},
                        {root - 20, tip + 8},
                        {root - 12, 54}})
                .shade(kSilver, 2.5f)
                .fill(kSteel.dark, shade);
        };
        // The far wing goes behind the body and is darkened by 0.35. The near one comes last, over
        // the body, with a shade of 0 that leaves its silver as it is.
        wing(58, 0.35f);
        brush.polygon({{24, 48}, {4, 42}, {6, 56}}).shade(kSteel, 2);
        brush.curve({{18, 50}, {40, 42}, {68, 42}, {78, 50}, {60, 60}, {36, 60}}).shade(kSilver, 2.5f);
        brush.circle({79, 44}, 9).shade(kSteel, 2.5f);
        brush.polygon({{87, 42}, {97, 45}, {87, 48}}).shade(kAmber, 1);
        brush.circle({81, 42}, 1.6f).fill(0x20120a);
        wing(50, 0);
    });
}

}  // namespace people
