#pragma once

#include "engine/render/Pictures.h"
#include "sandbox/painter/Sheets.h"

/// Paints every picture that has no file: its name tells what it is.
class Painter final : public StandInPainter {
public:
    Bitmap paint(std::string_view name) override;
    /// So many rows of it, from one on.
    static Bitmap paintRows(std::string_view name, int first, int rows);
    /// On this thread alone.
    static Bitmap paintAlone(std::string_view name);
    /// In a quarter of the time: as large as ever, but with half of its pixels across and down.
    static Bitmap paintCoarsely(std::string_view name);
    float getFineness(std::string_view name) const override;
    bool hasFrame(std::string_view name) override;
    std::vector<std::string> listFrames(std::string_view sheet) override { return listFramesOf(sheet); }
};
