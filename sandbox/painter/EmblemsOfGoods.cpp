/*
 * Paints a group of three people and an opened letter, both from back to front, so the order of
 * the strokes decides what hides what.
 */
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/figures/Figure.h"

using namespace ink;

namespace emblem {

void people(Brush& brush) {
    struct One {
        float x;
        float rise;
        const Ink* cloth;
        const Ink* hair;
        Looks::Sex sex;
        Looks::Beard beard;
    };
    // The two at the back come first, 9 units higher, so the one in front covers part of them.
    const One all[] = {{23, -9, &kSapphire, &kRed, Looks::Sex::Woman, Looks::Beard::Shaven},
                       {77, -9, &kSapphire, &kBlond, Looks::Sex::Man, Looks::Beard::Trimmed},
                       {50, 0, &kRuby, &kWood, Looks::Sex::Man, Looks::Beard::Shaven}};
    for (const auto& [x, rise, cloth, hair, sex, beard] : all) {
        Looks looks;
        looks.sex = sex;
        looks.pose = Looks::Pose::Front;
        looks.mood = Looks::Mood::Smile;
        looks.hairInk = hair;
        looks.beard = beard;
        constexpr float kSize = 44;
        // The head's square of 44 ends at 63 + rise, just above the collar, which starts at 65 +
        // rise; both move together with rise.
        brush.within({x - kSize / 2, 63 + rise - kSize, kSize, kSize}, [&] { figure::head(brush, looks); });
        // His collar lies around his neck.
        brush
            .curve({{x - 24, 97 + rise},
                    {x - 21, 74 + rise},
                    {x - 8, 65 + rise},
                    {x, 69 + rise},
                    {x + 8, 65 + rise},
                    {x + 21, 74 + rise},
                    {x + 24, 97 + rise}})
            .shade(*cloth);
    }
}

void openLetter(Brush& brush) {
    brush.polygon({{8, 32}, {50, 4}, {92, 32}}).shade(kParchment);
    brush.box({18, 18, 64, 44}, 2).shade(kCloth, 2);
    for (const float y : {28.0f, 37.0f, 46.0f}) brush.path({{28, y}, {72, y}}).line(kWood.dark, 2, 0.5f);
    // The envelope's front comes last and hides the lower corners of the sheet.
    brush.polygon({{8, 32}, {50, 64}, {92, 32}, {92, 82}, {8, 82}}).shade(kParchment);
}

}  // namespace emblem
