#pragma once

#include <string>

#include "engine/render/Pictures.h"
#include "sandbox/painter/Painter.h"

/// Paints each picture once for all programs that share a folder: what one has painted, the others read.
class KeepingPainter final : public StandInPainter {
public:
    /// Nothing is kept without a folder.
    explicit KeepingPainter(std::string folder) : m_oFolder(std::move(folder)) {}
    Bitmap paint(std::string_view name) override;
    float getFineness(std::string_view name) const override;
    bool hasFrame(std::string_view name) override { return m_oPainter.hasFrame(name); }
    std::vector<std::string> listFrames(std::string_view sheet) override { return m_oPainter.listFrames(sheet); }

private:
    std::string m_oFolder;
    Painter m_oPainter;
};
