#include "uikit/panels/TextForm.h"

#include "engine/controls/EditBox.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/TextArea.h"
#include "uikit/widgets/Buttons.h"

namespace {

/// In the pixels of pictures.
constexpr float kLineHeight = 58;

}  // namespace

TextForm* TextForm::addTo(Node* panel, const TextFormOptions& options) {
    return panel->add(make<TextForm>(options, panel->getContentSize()));
}

bool TextForm::init(const TextFormOptions& options, Size size) {
    if (!Layer::init()) return false;
    setContentSize(size);
    m_oOptions = options;
    if (options.isLong) {
        m_pArea = add(TextArea::create({.size = {0.8f * size.width, 0.5f * size.height},
                                        .text = options.text,
                                        .placeholder = options.placeholder,
                                        .maxLength = options.maxLength}),
                      {.at = at(0.5f, 0.48f)});
    } else {
        m_pLine = add(EditBox::create({.background = "SecondUIBG/shurukuang03.png",
                                       .size = {0.76f * size.width, BMLayout::toUnits(kLineHeight)},
                                       .text = options.text,
                                       .placeholder = options.placeholder,
                                       .placeholderColor = kOnBoard.caption,
                                       .maxLength = options.maxLength}),
                      {.at = at(0.5f, 0.5f)});
    }
    uiAddButton(this, options.button, 0.5f, options.isLong ? 0.12f : 0.15f, {this, &TextForm::callCommit});
    return true;
}

const std::string& TextForm::getText() const {
    return m_pArea != nullptr ? m_pArea->getText() : m_pLine->getText();
}

void TextForm::callCommit() {
    const std::string text = getText();
    if (m_oOptions.check == nullptr || m_oOptions.check(text)) m_oOptions.commit(text);
}

void TextForm::keyboardWillShow(const KeyboardNotice& notice) {
    m_oRoom.keyboardShows(*getParent(), *getParent(), notice);
}

void TextForm::keyboardWillHide(const KeyboardNotice& notice) {
    m_oRoom.keyboardHides(*getParent(), notice);
}
