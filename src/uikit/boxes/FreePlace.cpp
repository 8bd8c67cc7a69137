/*
 * Looks for the height at which something laid over a screen hides the least of it. findWritten()
 * walks the node tree and lists the rectangles of texts, buttons, bars and frame edges in window
 * coordinates. findFreeDepth() then tries a few heights against that list and weighs them with
 * getCovered(). Depth is measured down from the window's top, whereas rectangles have their y at
 * the lower edge. The list is a snapshot and has to be taken anew when the screen changes.
 */
#include "uikit/boxes/FreePlace.h"

#include <algorithm>

#include "engine/controls/Composite.h"
#include "engine/scene/Stage.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"
#include "engine/visuals/NineSlice.h"
#include "engine/visuals/ProgressBar.h"

namespace {

/// Of the window: what is higher is a list, not a button.
constexpr float kHighestButton = 0.2f;
/// Of the window: below it lie lists and main buttons.
constexpr float kLowest = 0.75f;

/// Whatever crosses the edge of a card or a window hangs between two things.
void addEdges(const Rect& frame, std::vector<Rect>& written) {
    constexpr float kEdge = 5;
    // Strips just inside the frame, so its interior stays free to be covered.
    written.insert(written.end(), {{frame.x, frame.y, frame.width, kEdge},
                                   {frame.x, frame.top() - kEdge, frame.width, kEdge},
                                   {frame.x, frame.y, kEdge, frame.height},
                                   {frame.right() - kEdge, frame.y, kEdge, frame.height}});
}

// Goes down the tree with two things that change on the way: the transform to the window, and the
// part of the window that clipping ancestors leave visible.
void collect(const Node& node, const Affine& toWindow, const Rect& seen, std::vector<Rect>& written) {
    // Leaves out the whole branch, since the children are reached only through here.
    if (!node.isVisible() || node.getOpacity() == 0) return;
    const Rect place = toWindow.apply(Rect{0, 0, node.getWidth(), node.getHeight()}).intersection(seen);
    const auto* text = dynamic_cast<const Label*>(&node);
    const bool isText = text != nullptr ? !text->getText().empty() : dynamic_cast<const RichText*>(&node) != nullptr;
    // The visible height decides: in a window 1000 high, a touchable node of 150 is a button and
    // one of 300 is not.
    const bool isButton = node.getTouchedPart().width > 0 && place.height < kHighestButton * stage().size().height;
    const bool isBar = dynamic_cast<const ProgressBar*>(&node) != nullptr;
    const bool isSeen = place.width > 0 && place.height > 0;
    if (isSeen && (isText || isButton || isBar)) written.push_back(place);
    if (isSeen && dynamic_cast<const NineSlice*>(&node) != nullptr) addEdges(place, written);
    const auto goOn = [&](const Ref<Node>& part) {
        // Only a clipping node narrows what is seen. Others may have children outside their own
        // rectangle, so the walk goes on even where the node itself has no visible size.
        collect(*part, toWindow.around(part->getTransform()), node.isClipping() ? place : seen, written);
    };
    std::ranges::for_each(node.getChildren(), goOn);
    // The parts of a composite are held apart from its children and would be missed by the loop
    // above.
    if (const auto* composite = dynamic_cast<const Composite*>(&node))
        std::ranges::for_each(composite->getParts(), goOn);
}

}  // namespace

std::vector<Rect> findWritten(const Node& screen) {
    std::vector<Rect> written;
    const Size window = stage().size();
    // As if it had arrived already.
    collect(screen, {}, {0, 0, window.width, window.height}, written);
    return written;
}

// Rectangles that overlap count again: a button of 100 by 50 with a text of 60 by 20 on it adds
// 5000 + 1200 when fully covered, so places with text weigh more.
float getCovered(const std::vector<Rect>& written, const Rect& own) {
    float covered = 0;
    for (const Rect& place : written) {
        const Rect both = own.intersection(place);
        covered += both.width * both.height;
    }
    return covered;
}

float findFreeDepth(const std::vector<Rect>& written, Size size, float from) {
    const Size window = stage().size();
    std::vector<float> depths{from};
    // Directly below something is where a gap can begin, so these depths are enough to try: in a
    // window 1000 high, a place with its lower edge at 700 gives 300.
    for (const Rect& place : written) depths.push_back(window.height - place.y);
    // In that window the lower limit is 750: a thing 100 high may start at 300, but not at 700,
    // where it would reach 800.
    std::erase_if(depths, [&](float depth) { return depth < from || depth + size.height > kLowest * window.height; });
    // The smallest cover is searched from the front and the first of equals wins, so sorting makes
    // that the highest place.
    std::ranges::sort(depths);
    const auto cover = [&](float depth) {
        return getCovered(
            written, {(window.width - size.width) / 2, window.height - depth - size.height, size.width, size.height});
    };
    const auto best = std::ranges::min_element(depths, {}, cover);
    // With no depth left within the limits, the starting depth is returned although it was ruled
    // out as well.
    return best != depths.end() ? *best : from;
}
