/*
 * A line of text that can be edited, one box at a time. A tap leads to startEditing(), which makes
 * the box the edited one and starts typing. type() and press() then change the text, the caret and
 * the selection, and layOut() brings the labels and the caret in line, so it has to follow every
 * such change. The caret is a byte index that lies on the border of a UTF-8 character. Editing
 * ends through endEditing(), be it by a key, another box, switching off or leaving the stage.
 */
#include "engine/controls/EditBox.h"

#include <algorithm>
#include <utility>

#include "engine/core/Utf8.h"
#include "engine/render/Renderer.h"
#include "engine/text/Label.h"
#include "engine/text/Marks.h"
#include "engine/text/TextLayout.h"
#include "engine/touch/Fingers.h"
#include "engine/touch/Input.h"
#include "engine/touch/Touch.h"

namespace {

constexpr float kMargin = 14;
constexpr float kCaretWidth = 2;

Weak<EditBox>& edited() {
    // Never deleted, so it can still be asked while the program's static objects are being
    // destroyed. Being weak, it doesn't keep a box alive.
    static auto* box = new Weak<EditBox>;
    return *box;
}

}  // namespace

Ref<EditBox> EditBox::create(const EditBoxOptions& options) {
    return make<EditBox>(options);
}

bool EditBox::init(const EditBoxOptions& options) {
    if (!Control::init()) return false;
    setTouchPriority(options.priority);
    m_iMaxLength = options.maxLength;
    m_eMode = options.mode;
    m_bPassword = options.password;
    m_bReadOnly = options.readOnly;
    m_bProposes = options.proposes;
    setPart(m_pBackground, options.background.asNineSlice());
    const TextStyle style{.font = options.font, .size = options.fontSize};
    // Both labels have to be there before the size and the text are set, since these lay them out,
    // and setColor() needs this one.
    setPart(m_pText, Label::create("", style));
    setColor(options.color);
    setPart(m_pPlaceholder, Label::create(options.placeholder, style));
    for (Label* label : {m_pText, m_pPlaceholder}) label->setAnchor({0, 0.5f});
    m_pPlaceholder->setColor(options.placeholderColor);
    const bool sized = options.size != Size{} || m_pBackground == nullptr;
    setContentSize(sized ? options.size : m_pBackground->getContentSize());
    setText(options.text);
    m_oBegan = options.began;
    m_oChanged = options.changed;
    m_oEnded = options.ended;
    m_oReturned = options.returned;
    return true;
}

EditBox* EditBox::getEdited() {
    return edited().get();
}

void EditBox::startEditing() {
    if (isEdited() || m_bReadOnly || !isRunning()) return;
    // The other box is told of its end before this one is told of its beginning.
    endEditing();
    // Set before layOut(), which shows the caret's end of a long text only in the edited box.
    edited() = this;
    m_iCaret = m_oStrText.size();
    // A text that was set and not typed is only a proposal: it starts out selected, so the first
    // character typed replaces it.
    m_bSelected = m_bProposes && !m_bIsOwn && !m_oStrText.empty();
    layOut();
    startTyping(getWorldTransform().apply(Rect{0, 0, getWidth(), getHeight()}));
    m_oBegan(this);
}

void EditBox::endEditing() {
    const Ref<EditBox> box = edited().lock();
    if (box == nullptr) return;
    // Cleared before the callback, which may start editing anew. The reference above keeps the box
    // alive until the callback is done.
    edited() = nullptr;
    box->m_bSelected = false;
    stopTyping();
    // A long text shows its beginning again.
    box->layOut();
    box->m_oEnded(box);
}

void EditBox::leave() {
    if (isEdited()) endEditing();
}

void EditBox::setText(std::string_view text) {
    // Taken as it is: neither the mode nor the maximum length is checked, and m_oChanged is not
    // called.
    m_oStrText = text;
    m_iCaret = m_oStrText.size();
    m_bSelected = m_bIsOwn = false;
    layOut();
}

std::string EditBox::getPlaceholder() const {
    return m_pPlaceholder->getText();
}

void EditBox::setPlaceholder(std::string_view text) {
    m_pPlaceholder->setText(text);
    layOut();
}

void EditBox::keepFree(float width) {
    m_fFree = width;
    layOut();
}

void EditBox::setReadOnly(bool readOnly) {
    m_bReadOnly = readOnly;
    if (readOnly) leave();
}

bool EditBox::accepts(std::string_view character) const {
    const char first = character.front();
    // Control characters are refused, line breaks among them.
    if (static_cast<unsigned char>(first) < ' ' || first == '\x7f') return false;
    // Counts characters, not bytes, and a maximum of 0 means no limit.
    if (m_iMaxLength > 0 && utf8::count(m_oStrText) >= static_cast<size_t>(m_iMaxLength)) return false;
    const bool digit = first >= '0' && first <= '9';
    if (m_eMode == InputMode::Number) return digit;
    if (m_eMode == InputMode::Decimal) return digit || (first == '.' && m_oStrText.find('.') == std::string::npos);
    return true;
}

void EditBox::type(std::string_view text) {
    const std::string before = m_oStrText;
    const size_t caret = m_iCaret;
    // Emptied first, so that the maximum length and the single decimal point are judged without
    // the text that is being replaced.
    if (m_bSelected) {
        m_oStrText.clear();
        m_iCaret = 0;
    }
    bool changed = false;
    while (!text.empty()) {
        const std::string_view character = text.substr(0, utf8::lengthAt(text, 0));
        text.remove_prefix(character.size());
        if (!accepts(character)) continue;
        m_oStrText.insert(m_iCaret, character);
        m_iCaret += character.size();
        changed = true;
    }
    // If nothing was accepted, the old text comes back, still selected. In number mode with "12"
    // selected, "ab" leaves "12" and "a3b" gives "3".
    if (!changed) {
        m_oStrText = before;
        m_iCaret = caret;
        return;
    }
    m_bSelected = false;
    m_bIsOwn = true;
    layOut();
    m_oChanged(this);
}

size_t EditBox::before(size_t index) const {
    size_t start = 0;
    // Characters differ in length, so the way leads from the beginning. For a one-byte character
    // followed by one of two bytes, the place before 3 is 1. Before 0 it stays 0.
    for (size_t next = 0; next < index; next += utf8::lengthAt(m_oStrText, next)) start = next;
    return start;
}

size_t EditBox::after(size_t index) const {
    return index + utf8::lengthAt(m_oStrText, index);
}

void EditBox::erase(size_t from, size_t to) {
    // A selection is always the whole text, and it goes instead of the range that was asked for.
    if (std::exchange(m_bSelected, false)) {
        from = 0;
        to = m_oStrText.size();
    }
    // Backspace at the beginning ends here, without a call to m_oChanged.
    if (from == to) return;
    m_oStrText.erase(from, to - from);
    m_iCaret = from;
    layOut();
    m_oChanged(this);
}

void EditBox::copyText() const {
    if (m_bSelected && !m_bPassword) setClipboard(m_oStrText);
}

bool EditBox::isReadFromRight() const {
    return !m_oStrText.empty() && m_pText->isReadFromRight();
}

void EditBox::press(Key key) {
    // An arrow goes where it points.
    if (isReadFromRight() && (key == Key::Left || key == Key::Right)) key = key == Key::Left ? Key::Right : Key::Left;
    switch (key) {
        case Key::SelectAll:
            m_bSelected = !m_oStrText.empty();
            m_iCaret = m_oStrText.size();
            return layOut();
        case Key::Copy:
            return copyText();
        case Key::Cut:
            copyText();
            // Under the same condition as copying, so that nothing is deleted that was not put on
            // the clipboard.
            if (m_bSelected && !m_bPassword) erase(0, m_oStrText.size());
            return;
        case Key::Paste:
            return type(getClipboard());
        case Key::Backspace:
            return erase(before(m_iCaret), m_iCaret);
        case Key::Delete:
            return erase(m_iCaret, after(m_iCaret));
        case Key::Left:
            m_iCaret = before(m_iCaret);
            break;
        case Key::Right:
            m_iCaret = after(m_iCaret);
            break;
        case Key::Home:
            m_iCaret = 0;
            break;
        case Key::End:
            m_iCaret = m_oStrText.size();
            break;
        case Key::Escape:
            return leave();
        case Key::Return: {
            // The callbacks may let go of the box, and m_oReturned is still needed after m_oEnded
            // has run.
            const Ref<EditBox> held(this);
            leave();
            m_oReturned(this);
            return;
        }
    }
    // Only the keys that move the caret get here, and they give up the selection.
    m_bSelected = false;
    layOut();
}

std::string EditBox::shown(std::string_view text) const {
    // One star for each character, which is why layOut() counts characters for the caret of a
    // password.
    if (m_bPassword) return std::string(utf8::count(text), '*');
    // A number looks like all others until it is edited.
    return m_eMode == InputMode::Number && !isEdited() ? std::string(text) : keepDigits(text);
}

Rect EditBox::getLine() const {
    // The free space lies where a line ends. With a width of 200 and 30 kept free, the line is 142
    // wide and begins at 14, or at 44 when reading from the right.
    const float left = isReadingFromRight() ? kMargin + m_fFree : kMargin;
    return {left, 0, std::max(getWidth() - 2 * kMargin - m_fFree, 0.0f), getHeight()};
}

void EditBox::layOut() {
    m_pText->setText(shown(m_oStrText));
    m_pText->setVisible(!m_oStrText.empty());
    m_pPlaceholder->setVisible(m_oStrText.empty());
    const Rect line = getLine();
    const auto place = [&](Label& label, float width) {
        const bool isRight = isReadingFromRight() || label.isReadFromRight();
        const float left = isRight ? line.right() - width : line.x;
        label.setPosition({left, getHeight() / 2});
        return left;
    };
    place(*m_pPlaceholder, m_pPlaceholder->getWidth());
    // An empty text counts as 0 wide, so the caret stands where the line begins.
    const float left = place(*m_pText, m_oStrText.empty() ? 0 : m_pText->getWidth());
    const std::string_view typed = std::string_view(m_oStrText).substr(0, m_iCaret);
    m_fCaretAt = left + m_pText->getCaretPlace(m_bPassword ? utf8::count(typed) : typed.size());
    if (!isEdited()) return;
    // The caret stays in sight when the text is wider than the box.
    const float shift = std::clamp(m_fCaretAt, line.x, line.right()) - m_fCaretAt;
    m_pText->setPositionX(left + shift);
    m_fCaretAt += shift;
}

void EditBox::setContentSize(Size size) {
    Control::setContentSize(size);
    if (m_pBackground != nullptr) m_pBackground->setContentSize(size);
    centerPart(m_pBackground);
    // The size may be set before the labels exist.
    if (m_pPlaceholder != nullptr) layOut();
}

void EditBox::setColor(Color color) {
    Control::setColor(color);
    m_pText->setColor(color);
}

void EditBox::setEnabled(bool enabled) {
    Control::setEnabled(enabled);
    if (!enabled) leave();
}

void EditBox::setTouchEnabled(bool enabled) {
    Control::setTouchEnabled(enabled);
    if (!enabled) leave();
}

bool EditBox::touchBegan(const Touch& touch) {
    return isEnabled() && !m_bReadOnly && isTapped(*this, touch.location);
}

void EditBox::touchEnded(const Touch& touch) {
    // Editing begins only when the finger is lifted over the box.
    if (!isTapped(*this, touch.location)) return;
    // The second tap leaves the text as it is.
    m_bSelected = false;
    layOut();
    // Comes after the selection was dropped, as it may select a proposed text itself.
    startEditing();
}

void EditBox::onExit() {
    // While the box is still on stage, so m_oEnded runs before the rest of the exit.
    leave();
    Control::onExit();
}

void EditBox::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    if (m_pBackground != nullptr) m_pBackground->visit(renderer, toWorld, opacity);
    const Rect line = getLine();
    // Half a margin wider on each side than the line, so a caret at its very end is not cut off.
    renderer.pushClip(toWorld.apply(Rect{line.x - kMargin / 2, 0, line.width + kMargin, line.height}));
    // Filled before the text is drawn, so it lies behind it.
    if (m_bSelected) {
        constexpr float kMarked = 0.35f;
        renderer.fill(m_pText->getBoundingBox(), toWorld, faded(getColor(), kMarked * opacity));
    }
    m_pText->visit(renderer, toWorld, opacity);
    m_pPlaceholder->visit(renderer, toWorld, opacity);
    if (isEdited()) {
        const float height = std::min(m_pText->getHeight(), getHeight());
        renderer.fill({m_fCaretAt, (getHeight() - height) / 2, kCaretWidth, height}, toWorld,
                      faded(getColor(), opacity));
    }
    renderer.popClip();
}
