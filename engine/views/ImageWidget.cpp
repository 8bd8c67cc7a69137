/*
 * Shows one frame as a NineSlice part, or lets Stirring draw it where the texture has one. The
 * frame is kept so that setNineSlice can build the part anew. Changes of size, colour or picture
 * end in updateParts, which hands size and tint on to the picture parts, those of subclasses
 * included.
 */
#include "engine/views/ImageWidget.h"

#include "engine/render/Pictures.h"
#include "engine/render/Stirring.h"

Ref<ImageWidget> ImageWidget::create() {
    return make<ImageWidget>();
}

bool ImageWidget::init() {
    setAnchor({0.5f, 0.5f});
    return Widget::init();
}

bool ImageWidget::loadFile(std::string_view picture) {
    return load(pictures().find(picture));
}

bool ImageWidget::loadFrame(std::string_view frame) {
    return load(pictures().frame(frame));
}

bool ImageWidget::load(const Ref<SpriteFrame>& frame) {
    if (frame == nullptr) return false;
    m_pFrame = frame;
    m_pStirring = Stirring::of(*frame->getTexture());
    // The base method, since the override would set m_bSized and later pictures could no longer
    // bring their own size.
    if (!m_bSized) Widget::setContentSize(frame->getSize());
    setPicture(m_pPicture, frame);
    return true;
}

void ImageWidget::setPicture(NineSlice*& part, const Ref<SpriteFrame>& frame) {
    const Ref<NineSlice> picture = frame != nullptr ? NineSlice::create(frame) : nullptr;
    if (picture != nullptr && !m_bNineSlice) picture->setInsets({});
    setPart(part, picture);
    updateParts();
}

void ImageWidget::updateParts() {
    for (const Ref<Node>& part : getParts()) {
        // Other parts, such as a button's title, are only centred.
        if (dynamic_cast<NineSlice*>(part.get()) != nullptr) {
            part->setContentSize(getContentSize());
            part->setColor(getTint());
        }
        centerPart(part);
    }
}

void ImageWidget::setNineSlice(bool nineSlice) {
    m_bNineSlice = nineSlice;
    setPicture(m_pPicture, m_pFrame);
}

void ImageWidget::setContentSize(Size size) {
    Widget::setContentSize(size);
    m_bSized = true;
    updateParts();
}

void ImageWidget::setColor(Color color) {
    Widget::setColor(color);
    updateParts();
}

void ImageWidget::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    // One quad is stretched over the whole widget here, so nine-slices are left out. When the call
    // returns false, the ordinary part is drawn instead.
    if (m_pStirring != nullptr && !m_bNineSlice) {
        const Rect& all = m_pFrame->getTexels();
        const Texels texels{Point{all.x, all.top()}, {all.right(), all.top()}, {all.right(), all.y}, all.origin()};
        const ColorAlpha tint = faded(getTint(), opacity);
        const Rect target{0, 0, getWidth(), getHeight()};
        if (m_pStirring->draw(renderer, *m_pFrame->getTexture(), {texels, target, toWorld, tint, getBlend()})) return;
    }
    if (m_pPicture != nullptr) m_pPicture->visit(renderer, toWorld, opacity);
}

void ImageWidget::copyLooks(const Widget& from) {
    Widget::copyLooks(from);
    const auto& image = static_cast<const ImageWidget&>(from);
    m_bSized = image.m_bSized;
    m_bNineSlice = image.m_bNineSlice;
    // Needs both flags set: it reads m_bSized, and m_bNineSlice through setPicture. A source
    // without a picture changes nothing here.
    load(image.m_pFrame);
}
