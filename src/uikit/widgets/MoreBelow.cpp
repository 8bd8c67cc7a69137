#include "uikit/widgets/MoreBelow.h"

#include <algorithm>
#include <cmath>

#include "engine/render/Sprite.h"
#include "engine/views/ScrollView.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"

namespace {

/// In the pixels of pictures: less than the edge of a card, so that no button looks as if it were off.
constexpr float kVeil = 30;
/// Of the first row out of sight: its frame, and no letters.
constexpr float kPeek = 14;
/// The dusk begins so far below the view: rounding would leave a bright line at its foot.
constexpr float kBelowView = 2;
/// Of the sign that says so, as a share of the dusk.
constexpr float kSign = 1.6f;

}  // namespace

void MoreBelow::addSignedTo(ScrollView& list, float x, std::string_view veil) {
    const Ref<MoreBelow> more = make<MoreBelow>(Size{list.getWidth(), BMLayout::toUnits(kVeil)}, veil);
    list.add(more, {.z = 1});
    more->m_pSign = Sprite::create("AdrMain/zhiyinjiantouzuo01.png");
    if (more->m_pSign == nullptr) return;
    // It is painted to the left.
    more->m_pSign->setRotation(-90);
    more->m_pSign->setScale(kSign * more->getHeight() / more->m_pSign->getWidth());
    more->m_pSign->setPosition(more->at(x, 0.6f));
}

void MoreBelow::addTo(ScrollView& list, std::string_view veil) {
    list.add(make<MoreBelow>(Size{list.getWidth(), BMLayout::toUnits(kVeil)}, veil), {.z = 1});
}

float MoreBelow::fitRow(float view, float least) {
    const float room = view - BMLayout::toUnits(kPeek);
    return room / std::max(std::floor(room / least), 1.0f);
}

bool MoreBelow::init(Size size, std::string_view veil) {
    setContentSize(size);
    const float below = BMLayout::toUnits(kBelowView);
    m_pDusk = NineSlice::create(veil, {size.width, size.height + below});
    if (m_pDusk == nullptr) return false;
    m_pDusk->setPosition(at(0.5f, 0.5f) - Point{0, below / 2});
    return true;
}

void MoreBelow::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    const auto* list = dynamic_cast<const ScrollView*>(getParent());
    const float below = list != nullptr ? -list->getOffset().y : 0;
    // The very last row comes up out of it.
    const float shown = opacity * std::clamp(below / getHeight(), 0.0f, 1.0f);
    m_pDusk->visit(renderer, toWorld, shown);
    if (m_pSign != nullptr) m_pSign->visit(renderer, toWorld, shown);
}
