/*
 * Turns rows of letters into pictures and the frame back into letters, so that a test can paint a
 * texture, show it and compare the result as text. paint() and look() use the same letters for the
 * plain colours, and look() measures in design units. The fixture opens an offscreen stage, takes
 * packaged files from a test folder and collects the log lines that logged() searches.
 */
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Log.h"
#include "engine/io/Files.h"
#include "engine/render/Pictures.h"
#include "engine/render/Snapshot.h"
#include "engine/render/Sprite.h"
#include "tests/TestFolder.h"
#include "tests/engine/StageTest.h"

/// A small stage whose picture is looked at, with a folder for packaged files and the log lines that were written.
class PictureTest : public StageTest {
protected:
    void SetUp() override {
        files().setPackageRoot(m_oFolder.path());
        setEngineLog([this](LogLevel, const std::string& line) { m_vecLog.push_back(line); });
        open({.offscreen = true});
    }
    void TearDown() override {
        // The stage closes before the pictures it shows are dropped, and the logger goes because
        // it writes into this fixture.
        stage().close();
        pictures().dropAll();
        pictures().setStandIn(nullptr);
        setEngineLog(nullptr);
    }
    // A test can call this again for a stage with other options; the frame is 60 by 40 whatever
    // they say.
    void open(StageOptions options) {
        stage().close();
        options.frame = {60, 40};
        stage().open(options);
        stage().replaceScene(Scene::create());
        stage().step(0);
    }

public:
    /// Plain colours, each on a square of so many pixels; rows from the top, told by letters. A dot is transparent.
    static Bitmap paint(const std::vector<std::string>& rows, int square = 1) {
        // The first row sets the width, so there must be one, and none may be shorter. With square
        // 2 the row "rg" becomes 4 by 2 pixels: x 0 and 1 are red, 2 and 3 green.
        const int width = static_cast<int>(rows.front().size()) * square;
        Bitmap bitmap(width, static_cast<int>(rows.size()) * square);
        for (int y = 0; y < bitmap.height; ++y) {
            for (int x = 0; x < width; ++x) {
                const ColorAlpha color =
                    colorOf(rows[static_cast<size_t>(y / square)][static_cast<size_t>(x / square)]);
                // Counts on red, green, blue and alpha lying next to each other in this order.
                std::copy_n(&color.red, 4, bitmap.at(x, y));
            }
        }
        return bitmap;
    }
    static Ref<Texture> texture(const std::vector<std::string>& rows, int square = 1) {
        return Texture::create(paint(rows, square), 1);
    }
    static ColorAlpha colorOf(char letter) {
        switch (letter) {
            case 'r':
                return {255, 0, 0, 255};
            case 'g':
                return {0, 255, 0, 255};
            case 'b':
                return {0, 0, 255, 255};
            case 'y':
                return {255, 255, 0, 255};
            case 'w':
                return {255, 255, 255, 255};
            case 'k':
                return {0, 0, 0, 255};
            default:
                return {0, 0, 0, 0};
        }
    }
    /// The letter of the colour that comes closest.
    static char letterOf(const uint8_t* pixel) {
        const bool red = pixel[0] > 127;
        const bool green = pixel[1] > 127;
        const bool blue = pixel[2] > 127;
        // Yellow has red and green, 4 + 2 = 6, which is the y. Magenta and cyan give a question
        // mark, and alpha is not looked at.
        return "kbg?r?yw"[red * 4 + green * 2 + blue];
    }

    /// What the frame shows of an area (design units), as letters: one for each square, rows from the top.
    static std::vector<std::string> look(const Rect& area, float square) {
        const Bitmap picture = takePicture();
        std::vector<std::string> rows(static_cast<size_t>(area.height / square));
        // Starts in the middle of the top left square and goes down, as y grows upward. For {0, 0,
        // 60, 40} and square 20 it reads at y 30 and 10, each time at x 10, 30 and 50.
        Point middle{0, area.top() - square / 2};
        for (std::string& row : rows) {
            middle.x = area.x + square / 2;
            while (middle.x < area.right()) {
                const Point pixel = stage().toPixels(middle);
                row += letterOf(picture.at(static_cast<int>(pixel.x), static_cast<int>(pixel.y)));
                middle.x += square;
            }
            middle.y -= square;
        }
        return rows;
    }

protected:
    void write(const std::string& name, std::string_view bytes) const { files().write(m_oFolder / name, bytes); }
    bool logged(std::string_view part) const {
        return std::any_of(m_vecLog.begin(), m_vecLog.end(),
                           [part](const std::string& line) { return line.find(part) != std::string::npos; });
    }

    const TestFolder m_oFolder;
    std::vector<std::string> m_vecLog;
};

using Rows = std::vector<std::string>;
