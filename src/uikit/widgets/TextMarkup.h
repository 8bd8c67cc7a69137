#pragma once

#include <string_view>
#include <vector>

#include "engine/text/RichText.h"

/// What texts look like that don't say it themselves: the first font, size and colour that a widget's texts have named.
struct MarkupDefaults {
    std::string font;
    float size = 0;
    std::string color;
};

/// Reads a marked-up text:
///
///     <T fn='Helvetica' fs='24' fc='ff4500'>Ada </T></N><I fp='coin.png' sx='0.5' sy='0.5'></I>
///
/// T sets font, size and colour of what is in it, and may hold another T; one that names only some of them takes the
/// others from the first T in it. N breaks the line; I shows a picture; C and all in it is left out. Signs without a
/// partner are plain text.
std::vector<RichElement> parseMarkup(std::string_view text, MarkupDefaults& defaults);

// Colours as they stand there: "ff4500" or "0xff4500". What is no number is black.

uint32_t strHex16ToInt(std::string_view text);
Color iToColor3(uint32_t number);
