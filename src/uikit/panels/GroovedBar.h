#pragma once

#include <cstdint>

#include "engine/scene/Node.h"

class ProgressBar;

struct GroovedBarLook {
    const char* groove;
    const char* bar;
};
constexpr GroovedBarLook kPlainBar{"SecondUIBG/jindutiaodi04.png", "SecondUIBG/jindutiao04.png"};

/// How full or how far something is: a bar in its groove, so wide and so many times as tall as its picture. It sits by
/// its centre, and is an empty place without its pictures.
class GroovedBar final : public Node {
public:
    static Ref<GroovedBar> create(const GroovedBarLook& look, float width, float taller = 1);
    bool init(const GroovedBarLook& look, float width, float taller);

    void setPercent(float percent);
    /// Of something that takes time, in milliseconds: it is empty when that begins, and full when it ends.
    void fillUntil(int64_t end, int64_t whole);
    /// It fills before one's eyes, and begins anew after it has been full.
    void fillTo(float percent, bool wasFull);

private:
    ProgressBar* m_pBar = nullptr;
};
