/*
 * A field for text of several lines. An edit box takes the input and keeps the text, while a label
 * above it shows the text over ruled lines. Whenever editing begins, changes or ends, showText
 * reads the box again and renews the label and the count.
 */
#include "uikit/panels/TextArea.h"

#include "base/Format.h"
#include "engine/controls/EditBox.h"
#include "engine/core/Utf8.h"
#include "engine/text/Label.h"
#include "engine/text/Marks.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/Parchment.h"

namespace {

/// Above the first line, in the pixels of pictures.
constexpr float kTextMargin = 22;
/// Below the last line, where a number tells how much was written.
constexpr float kCountRoom = 56;

}  // namespace

bool TextArea::init(const TextAreaOptions& options) {
    // Set first, because the places below are fractions of this size.
    setContentSize(options.size);
    setAnchor({0.5f, 0.5f});
    m_oStrPlaceholder = options.placeholder;
    const Callback<EditBox*> show{this, [this](EditBox*) { showText(); }};
    const Place middle{.at = at(0.5f, 0.5f)};
    m_pBox = add(EditBox::create({.size = options.size,
                                  .text = options.text,
                                  .maxLength = options.maxLength,
                                  .proposes = false,
                                  .began = show,
                                  .changed = {this,
                                              [this, changed = options.changed](EditBox* box) {
                                                  // The label is up to date before the caller hears of
                                                  // the change.
                                                  showText();
                                                  changed(box->getText());
                                              }},
                                  .ended = show}),
                 middle);
    // It covers what the box itself shows in one line.
    if (options.hasSheet) add(createParchment(options.size), middle);
    // With no sheet to cover it, the box is made transparent but stays in place for the input.
    if (!options.hasSheet) m_pBox->setOpacity(0);
    const TextStyle style{.size = 28, .box = {0.9f * options.size.width, 0}, .align = Align::Left};
    // The rules get the same style as the label, so that both agree on the lines. More room stays
    // free at the bottom when there is a count.
    uiAddRules(this, style, getHeight() - BMLayout::toUnits(kTextMargin),
               BMLayout::toUnits(options.maxLength > 0 ? kCountRoom : kTextMargin));
    m_pText = add(Label::create({}, style),
                  {.at = at(0.05f, 1) - Point{0, BMLayout::toUnits(kTextMargin)}, .anchor = {0, 1}});
    // Without a limit there is no count, and showText checks for that.
    if (options.maxLength > 0) {
        m_iMost = options.maxLength;
        m_pCount =
            add(Label::create("", {.size = 23, .color = kOnPanel.value}), {.at = at(0.94f, 0.05f), .anchor = {1, 0}});
    }
    // Needs the label and the count, so it comes last. It shows the text given at the start, or
    // the placeholder.
    showText();
    return true;
}

const std::string& TextArea::getText() const {
    return m_pBox->getText();
}

void TextArea::showText() {
    const bool isEdited = m_pBox->isEdited();
    // The placeholder gives way as soon as editing begins. An empty field then shows only the bar
    // that stands for the cursor.
    const bool isEmpty = m_pBox->getText().empty() && !isEdited;
    m_pText->setText(isEmpty ? m_oStrPlaceholder : asWritten(m_pBox->getText()) + (isEdited ? "|" : ""));
    m_pText->setColor(isEmpty ? kOnPanel.wanted : kOnPanel.value);
    // Counts characters and not bytes: 12 of them with a limit of 50 read as 12 / 50.
    if (m_pCount != nullptr) m_pCount->setText(formatStr("%d / %d", utf8::count(m_pBox->getText()), m_iMost));
}
