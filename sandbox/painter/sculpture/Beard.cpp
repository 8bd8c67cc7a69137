/*
 * Grows a beard out of locks that are placed by the measures of the face, in the directions of the
 * head. The kind of beard picks lengths and thicknesses; a moustache is two locks, while a jaw
 * beard is a solid mass with a fringe of locks and a broad one in front. Long beards are pushed
 * forward until they lie on the chest, for which places go from head to chest and back, so head
 * and chest must have their final pose before.
 */
#include "sandbox/painter/sculpture/Face.h"
#include "sandbox/painter/sculpture/Locks.h"

namespace sculpture {

namespace {

// Keeps references to sculpture, bones and ink, so it must not outlive the call that made it.
class Whiskers {
public:
    Whiskers(Sculpture& sculpture, const Bones& bones, const Looks& looks)
        : m_oSculpture(sculpture),
          m_oBones(bones),
          m_oInk(*looks.hairInk),
          m_hasFur(looks.hasFur()),
          m_isNear(!looks.isAfar),
          m_oFace(looks, bones) {}

    /// Below the nose, over the corners of the mouth.
    void moustache(float width, float length, float curl) {
        const float high = between(m_oFace.upperLip(0), m_oFace.nose.y - 1, 0.62f);
        const float corner = m_oFace.mouthWidth;
        const float low = m_oFace.upperLip(corner);
        // The curl lifts the tip against the fall of 0.9 * length: 2.4 long with a curl of 2.2
        // ends about level with the corner of the mouth, while 2 long without one ends 1.8 below
        // it.
        for (const float side : kBothSides)
            add({{side * 0.15f, high, 9.3f},
                 {side * 0.6f * corner, high - 0.1f, 9},
                 {side * (corner + 0.5f), low + 0.2f, 7.9f},
                 {side * (corner + 0.5f + length), low - 0.9f * length + curl, 7.3f - 0.5f * length}},
                width, 0.75f * width, 0.7f);
    }

    /// So far below the chin; what is longer falls on the chest.
    void jaw(float length, float thick) {
        mass(thick);
        const float wide = 6.4f + 0.5f * m_oFace.own.jaw;
        const Vector chin = m_oFace.chin;
        const Vector middle{0, chin.y - 1 - length, chin.z + 2.4f};
        // How far the middle tip has to move to lie on the chest. It is found once and shared out
        // among the locks, so that they move as one beard.
        const Vector held = onChest(middle) - middle;
        constexpr int kLocks = 9;
        for (const float side : kBothSides) {
            for (int i = 0; i < kLocks; ++i) {
                // Runs from near the ear, 0.04, to near the chin, 0.93. With its root below it
                // makes a quarter of a circle: the sixth lock has front 0.6 and round 0.8.
                const float front = (static_cast<float>(i) + 0.4f) / kLocks;
                const float round = std::sqrt(1 - front * front);
                const Vector root{side * round * wide, between(-0.6f, m_oFace.mouthHeight - 1.9f, front),
                                  between(1, 8.3f, front)};
                const Vector below{side * round * (wide - 0.6f), between(-7, chin.y - 0.6f, front),
                                   between(2, chin.z + 1.4f, front) + 0.4f * thick};
                // No two neighbours end together.
                const float down = length * between(0.35f, 1, front) * (i % 2 == 0 ? 1.1f : 0.75f);
                // A lock takes as much of the shift as it has of the length, so short ones at the
                // ears stay at the cheek. The length must not be 0.
                const Vector tip =
                    Vector{side * round * 0.6f * wide, below.y - down, below.z + 0.6f} + held * (down / length);
                add({root, below + held * (0.4f * front * front), tip}, 1.1f + 0.2f * thick, 0.8f * thick, 0.35f,
                    m_isNear);
            }
        }
        // Before buttons and collars.
        add({{0, m_oFace.lowerLip(0) - 1.7f, 7.9f},
             Vector{0, chin.y - 0.5f, chin.z + 2.6f} + held * 0.4f,
             middle + held + Vector{0, 0, 2.5f}},
            2, thick, 0.4f);
    }

private:
    void add(std::vector<Vector> through, float width, float thick, float root, bool isNear = false) {
        lock(m_oSculpture, m_oBones.head, m_oInk,
             {.through = std::move(through),
              .width = width,
              .thick = thick,
              .root = root,
              .rough = 0.3f,
              .isNear = isNear});
    }
    /// What is so long lies on his chest, or on the fur that covers it.
    Vector onChest(const Vector& tip) const {
        // The chest may be turned against the head, so its surface has to be compared in its own
        // directions.
        Vector at = m_oBones.chest.in(m_oBones.head.out(tip));
        // The larger value can push a tip forward but never back; one that already hangs before
        // the chest stays there. Fur reaches further out, up to 20 instead of 13.
        at.z = std::max(at.z, m_hasFur ? 20 * smooth(21, 9, at.y) : 13 * smooth(17, 2, at.y));
        return m_oBones.head.in(m_oBones.chest.out(at));
    }
    /// What is below the locks.
    void mass(float thick) {
        Body& body = m_oSculpture.add(m_oBones.head, {.kind = Stuff::Kind::Hair, .colour = colour(m_oInk.middle)});
        const Chisel chisel(body);
        // The ink is copied, as the dye is still needed when the whiskers are gone.
        body.dye = [ink = m_oInk](const Vector& at, Stuff& stuff) {
            comb(stuff, {.across = at.x, .along = 0.3f, .way = {0.05f * at.x, -1, 0}}, ink, 1);
        };
        const Vector chin = m_oFace.chin;
        for (const float side : kBothSides)
            chisel.add(1).limb({side * (5.4f + 0.5f * m_oFace.own.jaw), -4, 0.8f}, chin + Vector{side * 1.6f, 0, -0.8f},
                               1.5f + 0.4f * thick, 1.9f + 0.4f * thick);
        // Thickness adds the same to the three measures: 1.2 makes them 0.36 larger.
        chisel.add(1).ball(chin + Vector{0, -0.2f, 0.3f}, Vector{2.6f, 2.1f, 2} + Vector{1, 1, 1} * (0.3f * thick));
    }

    Sculpture& m_oSculpture;
    const Bones& m_oBones;
    const Ink& m_oInk;
    bool m_hasFur;
    bool m_isNear;
    Face m_oFace;
};

}  // namespace

void beard(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    // Leaves before the whiskers are made, since these dereference the ink of the hair.
    if (looks.beard == Looks::Beard::Shaven) return;
    Whiskers whiskers(sculpture, bones, looks);
    switch (looks.beard) {
        case Looks::Beard::Shaven:
            return;
        case Looks::Beard::Moustache:
            return whiskers.moustache(0.95f, 2.4f, 2.2f);
        case Looks::Beard::Trimmed:
            whiskers.moustache(0.6f, 0.9f, 0);
            return whiskers.jaw(1.2f, 0.45f);
        case Looks::Beard::Full:
            whiskers.moustache(0.95f, 2, 0);
            return whiskers.jaw(4.5f, 1.2f);
        case Looks::Beard::Flowing:
            whiskers.moustache(1, 3, 0);
            return whiskers.jaw(9, 1.2f);
    }
}

}  // namespace sculpture
