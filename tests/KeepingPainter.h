#pragma once

#include "engine/render/Pictures.h"
#include "sandbox/painter/Painter.h"

/// Paints each picture once for all tests: what one program has painted, the others read.
class KeepingPainter final : public StandInPainter {
public:
    Bitmap paint(std::string_view name) override;
    bool hasFrame(std::string_view name) override { return m_oPainter.hasFrame(name); }

private:
    Painter m_oPainter;
};
