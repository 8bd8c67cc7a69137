#include "engine/views/ImageWidget.h"

#include "engine/render/Pictures.h"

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
    if (m_pPicture != nullptr) m_pPicture->visit(renderer, toWorld, opacity);
}

void ImageWidget::copyLooks(const Widget& from) {
    Widget::copyLooks(from);
    const auto& image = static_cast<const ImageWidget&>(from);
    m_bSized = image.m_bSized;
    m_bNineSlice = image.m_bNineSlice;
    load(image.m_pFrame);
}
