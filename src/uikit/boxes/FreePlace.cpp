#include "uikit/boxes/FreePlace.h"

#include <algorithm>

#include "engine/controls/Composite.h"
#include "engine/scene/Stage.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"

namespace {

/// Of the window: what is higher is a list, not a button.
constexpr float kHighestButton = 0.2f;
/// The lower edge belongs to what a page is for.
constexpr float kLowest = 0.88f;

void collect(const Node& node, const Affine& toWindow, const Rect& seen, std::vector<Rect>& written) {
    if (!node.isVisible() || node.getOpacity() == 0) return;
    const Rect place = toWindow.apply(Rect{0, 0, node.getWidth(), node.getHeight()}).intersection(seen);
    const auto* text = dynamic_cast<const Label*>(&node);
    const bool isText = text != nullptr ? !text->getText().empty() : dynamic_cast<const RichText*>(&node) != nullptr;
    const bool isButton = node.getTouchedPart().width > 0 && place.height < kHighestButton * stage().size().height;
    if ((isText || isButton) && place.width > 0 && place.height > 0) written.push_back(place);
    const auto goOn = [&](const Ref<Node>& part) {
        collect(*part, toWindow.around(part->getTransform()), node.isClipping() ? place : seen, written);
    };
    std::ranges::for_each(node.getChildren(), goOn);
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

float findFreeDepth(const std::vector<Rect>& written, Size size, float from) {
    const Size window = stage().size();
    std::vector<float> depths{from};
    for (const Rect& place : written) depths.push_back(window.height - place.y);
    std::erase_if(depths, [&](float depth) { return depth < from || depth + size.height > kLowest * window.height; });
    std::ranges::sort(depths);
    const auto getCovered = [&](float depth) {
        const Rect own{(window.width - size.width) / 2, window.height - depth - size.height, size.width, size.height};
        float covered = 0;
        for (const Rect& place : written) {
            const Rect both = own.intersection(place);
            covered += both.width * both.height;
        }
        return covered;
    };
    const auto best = std::ranges::min_element(depths, {}, getCovered);
    return best != depths.end() ? *best : from;
}
