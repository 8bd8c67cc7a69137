#include "social/Desk.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/Things.h"
#include "uikit/panels/Frames.h"

namespace {

/// In the pixels of pictures: how wide the room is, and where its desk begins.
constexpr float kRoomWidth = 738;
constexpr float kDeskBegins = 340;
constexpr float kSheetBelow = 14;
/// Of the board's height: no writer needs more.
constexpr float kRoom = 0.31f;
constexpr float kSheetWidth = 0.93f;
// Of the room: where he sits, and how high he is.
constexpr float kWriterX = 0.21f;
constexpr float kWriter = 1.16f;

}  // namespace

Node* uiAddDesk(Node* board, std::string_view writer, float foot) {
    const float begins = BMLayout::toUnits(kDeskBegins);
    Node* inner = uiAddWholeBoard(board);
    const Size size = inner->getContentSize();
    const float room = std::min(kRoom * size.height, begins);
    const float edge = size.height - room;
    inner->add(Sprite::create("mail/room.png"),
               {.at = {size.width / 2, edge + begins}, .anchor = {0.5f, 1}, .width = size.width});
    if (const Ref<Sprite> figure = writer.empty() ? nullptr : Sprite::create(writer)) {
        // He ends where the desk begins, however wide the room is shown.
        const float desk = edge + begins - kDeskBegins * size.width / kRoomWidth;
        inner->add(
            figure,
            {.at = {kWriterX * size.width, desk}, .anchor = {0.5f, 0}, .scale = kWriter * room / figure->getHeight()});
    }
    const float top = board->getHeight() - room - BMLayout::toUnits(kSheetBelow);
    const float bottom = foot * board->getHeight();
    const Size sheet{kSheetWidth * board->getWidth(), top - bottom};
    Node* paper = board->add(NineSlice::create("youjiandi.png", sheet),
                             {.at = {board->getWidth() / 2, bottom + sheet.height / 2}});
    nameThing(*paper, Thing::Letter);
    return paper;
}

void uiRule(Node* sheet, float height) {
    constexpr ColorAlpha kInk{120, 74, 30, 110};
    constexpr float kMargin = 0.05f;
    const Size line{(1 - 2 * kMargin) * sheet->getWidth(), BMLayout::toUnits(2)};
    sheet->add(ColorLayer::create(kInk, line), {.at = {kMargin * sheet->getWidth(), height}, .anchor = {0, 0}});
}
