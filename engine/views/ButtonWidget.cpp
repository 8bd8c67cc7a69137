/*
 * Draws a button as one of three pictures with a title on top. ImageWidget looks after the normal
 * picture; those for pressed and dull come in through loadOthers and may be null, which draw and
 * getTint make up for. The tint is stored in the picture parts, so whatever changes it has to end
 * in updateParts.
 */
#include "engine/views/ButtonWidget.h"

#include "engine/render/Pictures.h"

namespace {

constexpr Color kDullTint{120, 120, 120};
constexpr float kPressedOpacity = 0.7f;

Ref<SpriteFrame> findFile(std::string_view name) {
    return name.empty() ? nullptr : SpriteFrame::create(pictures().texture(name));
}

Ref<SpriteFrame> findFrame(std::string_view name) {
    return name.empty() ? nullptr : pictures().frame(name);
}

Ref<SpriteFrame> frameOf(const NineSlice* picture) {
    return picture != nullptr ? picture->getFrame() : nullptr;
}

}  // namespace

Ref<ButtonWidget> ButtonWidget::create() {
    return make<ButtonWidget>();
}

bool ButtonWidget::init() {
    setPart(m_pTitle, Label::create(""));
    setTouchEnabled(true);
    return ImageWidget::init();
}

void ButtonWidget::loadFiles(std::string_view normal, std::string_view pressed, std::string_view dull) {
    // A normal picture that isn't found leaves the old one in place, but the other two are
    // replaced either way, an empty name giving null.
    loadFile(normal);
    loadOthers(findFile(pressed), findFile(dull));
}

void ButtonWidget::loadFrames(std::string_view normal, std::string_view pressed, std::string_view dull) {
    loadFrame(normal);
    loadOthers(findFrame(pressed), findFrame(dull));
}

void ButtonWidget::loadOthers(const Ref<SpriteFrame>& pressed, const Ref<SpriteFrame>& dull) {
    setPicture(m_pPressed, pressed);
    setPicture(m_pDull, dull);
}

void ButtonWidget::setTitle(std::string_view text) {
    m_pTitle->setText(text);
    centerPart(m_pTitle);
}

void ButtonWidget::setTitleStyle(const TextStyle& style) {
    setPart(m_pTitle, Label::create(getTitle(), style));
    centerPart(m_pTitle);
}

void ButtonWidget::setBright(bool bright) {
    m_bBright = bright;
    updateParts();
}

Color ButtonWidget::getTint() const {
    return m_bBright || m_pDull != nullptr ? getColor() : kDullTint;
}

void ButtonWidget::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    const bool pressed = isPressed() && m_bBright;
    // A dull button doesn't look pressed. Null means that the normal picture stands in: at 0.7 of
    // the opacity when pressed, so 0.5 becomes 0.35, or in the dull tint.
    NineSlice* picture = pressed ? m_pPressed : (m_bBright ? nullptr : m_pDull);
    if (picture != nullptr) {
        picture->visit(renderer, toWorld, opacity);
    } else {
        ImageWidget::draw(renderer, toWorld, pressed ? opacity * kPressedOpacity : opacity);
    }
    m_pTitle->visit(renderer, toWorld, opacity);
}

void ButtonWidget::copyLooks(const Widget& from) {
    // Comes first because it takes over the nine-slice flag, which setPicture reads when
    // loadOthers builds this button's own pictures.
    ImageWidget::copyLooks(from);
    const auto& button = static_cast<const ButtonWidget&>(from);
    loadOthers(frameOf(button.m_pPressed), frameOf(button.m_pDull));
    setTitleStyle(button.m_pTitle->getStyle());
    setTitle(button.getTitle());
    setBright(button.m_bBright);
}
