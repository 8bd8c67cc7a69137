/*
 * Turns a list of text pieces, pictures and breaks into one laid-out text and draws it. A change
 * of elements or style ends in layOut, which builds a new layout and then asks it where the
 * sprites stand. When drawing, the sharpness chooses a resolution first, which may drop an old
 * picture of the text, and only then is the picture for that resolution fetched.
 */
#include "engine/text/RichText.h"

#include "engine/render/Renderer.h"
#include "engine/render/Sprite.h"
#include "engine/text/Fonts.h"
#include "engine/text/TextLayout.h"

namespace {

Ref<Sprite> createPicture(const RichPicture& picture) {
    auto sprite = Sprite::create(picture.name);
    if (sprite == nullptr) return nullptr;
    // The layout tells the lower left corner of the room that it kept, so the sprite is placed by
    // that corner.
    sprite->setAnchor({0, 0});
    sprite->setScale(picture.scaleX, picture.scaleY);
    sprite->setOpacity(picture.opacity);
    return sprite;
}

/// Of the font's size.
constexpr float kCapitalHeight = 0.72f;

}  // namespace

RichText::RichText() = default;
RichText::~RichText() = default;

Ref<RichText> RichText::create(std::vector<RichElement> elements, const RichStyle& style) {
    return make<RichText>(std::move(elements), style);
}

bool RichText::init(std::vector<RichElement> elements, const RichStyle& style) {
    if (!Node::init()) return false;
    m_oStyle = style;
    setAnchor({0.5f, 0.5f});
    // The style has to be stored before this, for the text is laid out with it at once.
    setElements(std::move(elements));
    return true;
}

void RichText::setElements(std::vector<RichElement> elements) {
    m_vecElements = std::move(elements);
    layOut();
}

std::string RichText::getText() const {
    std::string result;
    for (const RichElement& element : m_vecElements) {
        if (const auto* piece = std::get_if<RichPiece>(&element)) result += piece->text;
        if (std::holds_alternative<RichBreak>(element)) result += '\n';
    }
    return result;
}

void RichText::setBox(Size box) {
    m_oStyle.box = box;
    layOut();
}

void RichText::setLineSpacing(float units) {
    m_oStyle.lineSpacing = units;
    layOut();
}

void RichText::setCheckNewLineWords(bool keepsWords) {
    m_oStyle.keepsWords = keepsWords;
    layOut();
}

float RichText::getRealLineWidth() const {
    // Needs init to have run, since the first layout is made there.
    return m_pLayout->getLineWidth();
}

void RichText::layOut() {
    m_vecPictures.clear();
    std::vector<TextPiece> pieces;
    std::vector<size_t> pictures;
    // Pictures and breaks take their font and size from the text before them. This stands in until
    // there is one.
    TextPiece last{.font = "Helvetica", .size = fontSizeInUnits(20)};
    for (const RichElement& element : m_vecElements) {
        if (const auto* piece = std::get_if<RichPiece>(&element)) {
            last = {piece->text,
                    piece->font,
                    fontSizeInUnits(piece->size),
                    {piece->color.red, piece->color.green, piece->color.blue, piece->opacity}};
            pieces.push_back(last);
        } else if (const auto* picture = std::get_if<RichPicture>(&element)) {
            const Ref<Sprite> sprite = createPicture(*picture);
            // A picture that can't be made takes no room. It is left out of both lists, so that
            // their indices still belong together.
            if (sprite == nullptr) continue;
            m_vecPictures.push_back(sprite);
            pictures.push_back(pieces.size());
            const Size size = sprite->getBoundingBox().size();
            // The drop is how far the picture reaches below the baseline. With a height of 40
            // beside letters of size 20 it is (40 - 14.4) / 2 = 12.8, so the middle lies 7.2 above
            // the baseline, at half the height of a capital.
            pieces.push_back({.font = last.font,
                              .size = last.size,
                              .picture = size,
                              .drop = (size.height - kCapitalHeight * last.size) / 2});
        } else {
            last.text = "\n";
            pieces.push_back(last);
        }
    }
    m_pLayout = Ref<TextLayout>::adopt(new TextLayout(pieces, {.box = m_oStyle.box,
                                                               .align = m_oStyle.align,
                                                               .lineSpacing = m_oStyle.lineSpacing,
                                                               .keepsWords = m_oStyle.keepsWords,
                                                               .cutsOff = false,
                                                               .hasColors = true}));
    setContentSize(m_pLayout->getSize());
    for (size_t i = 0; i < pictures.size(); ++i) {
        m_vecPictures[i]->setPosition(m_pLayout->getPicturePlace(pictures[i]));
    }
}

void RichText::draw(Renderer& renderer, const Affine& seen, float opacity) {
    const Affine toWorld = keepReadable(seen, getWidth());
    if (!renderer.isInSight(m_pLayout->getReach(), toWorld)) return;
    const float resolution = m_oSharpness.choose(renderer.toPixels(toWorld), *m_pLayout);
    drawText(renderer, *m_pLayout->getPicture(resolution), toWorld, faded(getColor(), opacity), getBlend());
    // Being no children, the sprites are visited here, with the same transform as the text, so
    // that they stay in their gaps where it was mirrored back.
    for (const Ref<Sprite>& picture : m_vecPictures) picture->visit(renderer, toWorld, opacity);
}

Ref<Node> RichText::copyAlone() const {
    return create(m_vecElements, m_oStyle);
}
