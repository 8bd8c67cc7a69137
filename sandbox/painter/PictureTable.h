#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "sandbox/painter/PictureKinds.h"

/// What the pictures of a name pattern are and how many pixels they have on a screen of 768 x 1024.
struct PictureRow {
    /// Of the name without its ending: with a folder the whole name, else its last part. * and ? as in a shell.
    std::string pattern;
    void (*kind)(Brush&, const Subject&);
    int width;
    int height;
    const Ink* ink = nullptr;
    void (*sign)(Brush&) = nullptr;
    const char* word = nullptr;
    /// Where the sign's middle lies across the picture: maps put some pictures down off their middle.
    float middle = 0.5f;
};

/// The name with its folders, but without what tells the kind of file, and whose colours it shows.
std::string_view withoutEnding(std::string_view name);

/// The rows of all tables, the one that tells most of a name first: of two that fit, the one that names a folder wins,
/// then the one with more letters of its own. So no row has to stand before another.
std::span<const PictureRow> allRows();
/// The first row that fits the name; the last row fits all names.
const PictureRow& rowOf(std::string_view name);
/// So many pixels are painted, across and down, for each one of its size: more of what screens also show larger.
float finenessOf(std::string_view name);
/// Whether a row was written for this name.
bool isKnown(std::string_view name);
/// The names asked for so far that no row was written for: their pictures are guessed by the folder.
std::vector<std::string> listGuessed();
