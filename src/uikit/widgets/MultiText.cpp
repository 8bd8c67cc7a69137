/*
 * Shows marked-up text in a rich text child. The child starts out empty, and the first text takes
 * the same way through resetText as later ones.
 */
#include "uikit/widgets/MultiText.h"

#include "base/BMLog.h"

Ref<MultiText> MultiText::create(std::string_view markup, const MultiTextOptions& options) {
    return make<MultiText>(markup, options);
}

bool MultiText::init(std::string_view markup, const MultiTextOptions& options) {
    if (!Node::init()) return false;
    m_oOptions = options;
    const bool isBoxed = options.box.width > 0;
    if (isBoxed) setContentSize(options.box);
    // Without a width the box is left empty, even if a height was given.
    m_pRichText = add(RichText::create({}, {.box = isBoxed ? options.box : Size{},
                                            .lineSpacing = options.verticalSpace,
                                            .align = options.centered ? Align::Center : Align::Left,
                                            .keepsWords = true}));
    m_pRichText->setAnchor({0, 0});
    resetText(markup);
    return true;
}

void MultiText::resetText(std::string_view markup) {
    if (markup == m_oStrMarkup) return LOG_DEBUG("MultiText::resetText  error same text :%s", markup);
    // Kept before the checks, so a text that fails them also counts as the current one, while the
    // elements shown before stay.
    m_oStrMarkup = markup;
    if (!markup.starts_with("<T")) return LOG_WARN("There is no <T in %s", markup);
    if (!markup.ends_with("</T>")) return LOG_WARN("There is no </T> in %s", markup);
    m_pRichText->setElements(parseMarkup(markup, m_oDefaults));
    // Without a box the node takes the size of its text, which may change with each new one; a
    // boxed node keeps its size.
    if (m_oOptions.box.width <= 0) setContentSize(m_pRichText->getContentSize());
}
