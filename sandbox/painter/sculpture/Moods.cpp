/*
 * Holds one fixed expression for each mood, and hands it out by the mood's place in the table. A
 * row names just the fields that matter to it, and the others keep the defaults of Expression;
 * those named have to stay in the order in which Expression declares them, or the row won't
 * compile. Other code turns the numbers into a face: teeth() in Mouth.cpp, for one, paints nothing
 * for a gap of 0 or less, and leaves out the tongue where isClenched is set, as in Grin, Sneer and
 * Strained.
 */
#include "sandbox/painter/Rows.h"
#include "sandbox/painter/sculpture/Face.h"

namespace sculpture {

namespace {

/// In the order of the moods.
constexpr std::array kMoods{
    // Firm
    Expression{.innerBrow = -0.65f, .outerBrow = 0.2f, .open = 0.78f, .squint = 0.3f, .corners = -0.08f, .wide = 1},
    // Smirk
    Expression{.innerBrow = 0,
               .raisedBrow = 1.1f,
               .open = 0.84f,
               .squint = 0.3f,
               .corners = 0.85f,
               .smirk = 0.95f,
               .wide = 1.15f,
               .cheeks = 0.4f},
    // Smile
    Expression{.innerBrow = 0.2f, .open = 0.88f, .squint = 0.35f, .corners = 1.4f, .wide = 1.2f, .cheeks = 0.8f},
    // Laugh
    Expression{.innerBrow = 0.25f,
               .outerBrow = 0.15f,
               .open = 0.68f,
               .squint = 0.6f,
               .corners = 1,
               .wide = 1.24f,
               .gap = 2.1f,
               .cheeks = 0.9f},
    // Worried
    Expression{.innerBrow = 1.15f, .outerBrow = -0.5f, .open = 0.96f, .corners = -0.6f, .wide = 0.95f, .gap = 0.35f},
    // Fierce
    Expression{.innerBrow = -1.45f,
               .outerBrow = 0.7f,
               .open = 0.8f,
               .squint = 0.35f,
               .corners = -0.2f,
               .wide = 1.12f,
               .gap = 1.6f,
               .cheeks = 0.3f},
    // Calm
    Expression{.innerBrow = 0.3f, .open = 0.78f, .squint = 0.15f, .corners = 0.85f, .wide = 1.04f, .cheeks = 0.35f},
    // Speaking
    Expression{.innerBrow = 0.2f,
               .outerBrow = 0.2f,
               .raisedBrow = 0.4f,
               .open = 0.95f,
               .corners = 0.45f,
               .wide = 0.88f,
               .gap = 1.5f,
               .cheeks = 0.3f},
    // Beaten
    Expression{.innerBrow = 0.75f,
               .outerBrow = -0.55f,
               .open = 0.45f,
               .squint = 0.15f,
               .corners = -0.7f,
               .wide = 0.95f,
               .gap = 0.3f},
    // Grin
    Expression{.innerBrow = -0.3f,
               .outerBrow = 0.2f,
               .raisedBrow = 0.6f,
               .open = 0.8f,
               .squint = 0.35f,
               .corners = 0.9f,
               .smirk = 0.45f,
               .wide = 1.24f,
               .gap = 0.95f,
               .isClenched = true,
               .cheeks = 0.7f},
    // Proud
    Expression{.innerBrow = 0.05f,
               .outerBrow = 0.5f,
               .open = 0.74f,
               .squint = 0.15f,
               .corners = 0.9f,
               .wide = 1.02f,
               .cheeks = 0.4f},
    // Sneer
    Expression{.innerBrow = -1.15f,
               .outerBrow = 0.75f,
               .raisedBrow = 0.5f,
               .open = 0.78f,
               .squint = 0.45f,
               .corners = 0.35f,
               .smirk = 0.75f,
               .wide = 1.18f,
               .gap = 0.45f,
               .isClenched = true,
               .cheeks = 0.5f},
    // Surprised
    Expression{.innerBrow = 1.1f, .outerBrow = 0.75f, .open = 1.22f, .corners = 0.35f, .wide = 0.72f, .gap = 1.9f},
    // Strained
    Expression{.innerBrow = -1.5f,
               .outerBrow = 0.55f,
               .open = 0.62f,
               .squint = 0.6f,
               .corners = -0.45f,
               .wide = 1.25f,
               .gap = 1.15f,
               .isClenched = true,
               .cheeks = 0.7f},
    // Asleep
    Expression{.innerBrow = 0.5f, .open = 0.02f, .corners = 0.2f, .wide = 0.8f, .gap = 1.2f},
};

}  // namespace

// Finds the row by the mood's place alone, as nothing in a row tells which mood it is for. Whoever
// adds or moves a mood has to do the same in kMoods: if a new one came between Firm and Smirk
// without a row, Smirk would get the face of Smile, and so on to the end. The reference leads into
// a constant table that lives as long as the program, so callers may keep it without a copy.
const Expression& expressionOf(Looks::Mood mood) {
    return rowFor(kMoods, mood);
}

}  // namespace sculpture
