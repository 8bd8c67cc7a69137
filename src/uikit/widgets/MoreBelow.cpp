#include "uikit/widgets/MoreBelow.h"

#include <algorithm>
#include <cmath>

#include "engine/views/ScrollView.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"

namespace {

/// In the pixels of pictures.
constexpr float kDusk = 48;
/// Of the first row out of sight.
constexpr float kPeek = 34;
constexpr float kDarkest = 0.85f;

}  // namespace

void MoreBelow::addTo(ScrollView& list, std::string_view veil) {
    list.add(make<MoreBelow>(Size{list.getWidth(), BMLayout::toUnits(kDusk)}, veil), {.z = 1});
}

float MoreBelow::fitRow(float view, float least) {
    const float room = view - BMLayout::toUnits(kPeek);
    return room / std::max(std::floor(room / least), 1.0f);
}

bool MoreBelow::init(Size size, std::string_view veil) {
    setContentSize(size);
    m_pDusk = NineSlice::create(veil, size);
    if (m_pDusk == nullptr) return false;
    m_pDusk->setPosition(at(0.5f, 0.5f));
    return true;
}

void MoreBelow::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    const auto* list = dynamic_cast<const ScrollView*>(getParent());
    const float below = list != nullptr ? -list->getOffset().y : 0;
    // The very last row comes up out of it.
    m_pDusk->visit(renderer, toWorld, opacity * kDarkest * std::clamp(below / getHeight(), 0.0f, 1.0f));
}
