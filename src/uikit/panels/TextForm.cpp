/*
 * Builds a form for one text on a panel: a box of one or several lines, and a button below it.
 * Whatever changes the text goes through one callback, which tells the caller first and then
 * repaints the button and the length. The options are copied into m_oOptions, which afterwards
 * also holds the chosen picture and whether the form is closed. The button hands the text over
 * only when the check, if there is one, accepts it.
 */
#include "uikit/panels/TextForm.h"

#include "base/Format.h"
#include "base/InputCheck.h"
#include "engine/controls/EditBox.h"
#include "engine/render/Sprite.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/OpenStage.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/TextArea.h"
#include "uikit/people/Crest.h"
#include "uikit/widgets/Buttons.h"

namespace {

/// In the pixels of pictures.
constexpr float kLineHeight = 58;
constexpr float kLetters = 30;
/// Of the panel.
constexpr float kLineWidth = 0.76f;
/// Between the line and the pictures beside it, and how large the chosen one is.
constexpr float kGap = 10;
constexpr float kChoice = 96;
/// Of the line.
constexpr float kLengthX = 0.97f;

/// Where several lines are written, of the panel, and what stands above them.
constexpr Rect kArea{0.07f, 0.195f, 0.86f, 0.415f};
// The area ends at 0.195 + 0.415 = 0.61 of the panel, so both of these lie above it; move them
// along when kArea grows.
constexpr float kWhoseY = 0.725f;
constexpr float kAboutY = 0.655f;

}  // namespace

TextForm* TextForm::addTo(Node* panel, const TextFormOptions& options) {
    // The stage goes onto the panel before the form does, so that the texts and the area come to
    // lie on it.
    if (options.isLong) {
        OpenStage* stage = OpenStage::addTo(panel, options.scene);
        if (!options.writer.empty()) stage->stand(options.writer);
    }
    return panel->add(make<TextForm>(options, panel->getContentSize()));
}

bool TextForm::init(const TextFormOptions& options, Size size) {
    if (!Layer::init()) return false;
    setContentSize(size);
    m_oOptions = options;
    // The caller hears the text first. If it calls close() from there, showButton already sees the
    // new state.
    const Callback<std::string> changed{this, [this](const std::string& text) {
                                            m_oOptions.changed(text);
                                            showButton();
                                        }};
    if (options.isLong) {
        const float width = kArea.width * size.width;
        const Label* whose =
            add(Label::create(options.whose, {.font = "Title", .size = 40, .color = kOnPanel.value, .maxWidth = width}),
                {.at = at(0.5f, kWhoseY)});
        if (!options.arms.empty()) uiAddSign(*whose, options.arms);
        add(Label::create(options.about, {.size = 26, .color = kOnPanel.caption, .maxWidth = width}),
            {.at = at(0.5f, kAboutY)});
        // kArea is given by its corner but the area sits by its middle, hence half the size is
        // added: 0.07 + 0.43 = 0.5 across and 0.195 + 0.2075 = 0.4025 up.
        m_pArea = add(TextArea::create({.size = {kArea.width * size.width, kArea.height * size.height},
                                        .text = options.text,
                                        .placeholder = options.placeholder,
                                        .maxLength = options.maxLength,
                                        .changed = changed}),
                      {.at = at(kArea.x + kArea.width / 2, kArea.y + kArea.height / 2)});
    } else {
        addLine(changed);
    }
    m_pButton = uiAddButton(this, options.button, 0.5f, options.buttonHeight, {this, &TextForm::callCommit},
                            ButtonSize::LLL, ButtonRank::Main);
    // Needs both the button and a box to read from, so it comes after all of them are made.
    showButton();
    return true;
}

// Pictures take their room from the right end of the line, while its left edge stays at (1 - 0.76)
// / 2 = 0.12 of the width. The box accepts twice the longest length, so a text can become too long
// and be shown as such instead of being cut off while typing.
void TextForm::addLine(const Callback<std::string>& changed) {
    const TextFormOptions& options = m_oOptions;
    const float width =
        kLineWidth * getWidth() - (options.choices.empty() ? 0 : addChoices(changed) + BMLayout::toUnits(kGap));
    const float left = (1 - kLineWidth) / 2 * getWidth();
    m_pLine = add(EditBox::create({.background = "SecondUIBG/youjianwenzishurudi.png",
                                   .size = {width, BMLayout::toUnits(kLineHeight)},
                                   .text = options.text,
                                   .placeholder = options.placeholder,
                                   .fontSize = kLetters,
                                   .color = kOnPanel.value,
                                   .placeholderColor = kOnPanel.wanted,
                                   .maxLength = options.longest > 0 ? 2 * options.longest : options.maxLength,
                                   .changed = {this, [changed](EditBox* box) { changed(box->getText()); }},
                                   // Whoever comes back to a name begins anew.
                                   .ended = {this, [](EditBox* box) { box->setText(std::string(box->getText())); }}}),
                  {.at = {left, options.height * getHeight()}, .anchor = {0, 0.5f}});
    // Anchored at its right end, so a longer count grows to the left and stays within the line.
    m_pLength = m_pLine->add(Label::create("", {.size = 24}), {.at = m_pLine->at(kLengthX, 0.5f), .anchor = {1, 0.5f}});
}

// Places the pictures from right to left, starting at (1 + 0.76) / 2 = 0.88 of the width, where a
// line without pictures would end. This runs before m_pLine exists; only a tap may touch the line.
// Choices need a draw function, since a tap calls it without a test.
float TextForm::addChoices(const Callback<std::string>& changed) {
    const float side = BMLayout::toUnits(kChoice);
    float right = (1 + kLineWidth) / 2 * getWidth();
    for (size_t i = m_oOptions.choices.size(); i-- > 0;) {
        const Ref<Node> picture = Node::create();
        picture->setContentSize({side, side});
        picture->setPassesOpacity(true);
        picture->add(Sprite::create(m_oOptions.choices[i]), {.at = picture->at(0.5f, 0.5f), .height = side});
        // Holds copies of the callback and the index, because it outlives both this call and the
        // loop.
        const auto draw = [this, changed, i] {
            // A tap on the picture that is lit already must not replace what the player has typed.
            if (i == m_oOptions.chosen) return;
            choose(i);
            m_pLine->setText(m_oOptions.draw(i));
            changed(m_pLine->getText());
        };
        MenuItem* button = uiAddButton(this, makeButton({.normal = picture}, {this, draw}), 0, m_oOptions.height);
        button->setPositionX(right - side / 2);
        // The loop runs backwards, so inserting at the front keeps each button at the index of its
        // choice, which choose() relies on.
        m_vecChoices.insert(m_vecChoices.begin(), button);
        right -= side;
    }
    choose(m_oOptions.chosen);
    return side * static_cast<float>(m_vecChoices.size());
}

// Also remembers the choice, which the next tap is compared with. An index beyond the pictures
// leaves all of them small and pale.
void TextForm::choose(size_t choice) {
    constexpr float kSmaller = 0.8f;
    constexpr uint8_t kPale = 160;
    m_oOptions.chosen = choice;
    for (size_t i = 0; i < m_vecChoices.size(); ++i) {
        m_vecChoices[i]->setScale(i == choice ? 1 : kSmaller);
        m_vecChoices[i]->setPassesOpacity(true);
        m_vecChoices[i]->setOpacity(i == choice ? 255 : kPale);
    }
}

void TextForm::close(bool isClosed) {
    m_oOptions.isClosed = isClosed;
    showButton();
}

// Brings button and length in line with the text; call it after anything that changes the text or
// the limits. Sizes are those of getTextContentSize and not bytes. A form of several lines has
// neither m_pLength nor m_pLine, so it must leave longest at 0 and return early here.
void TextForm::showButton() {
    const int length = getTextContentSize(getText());
    const bool isTooLong = m_oOptions.longest > 0 && length > m_oOptions.longest;
    const bool isTooShort = length < m_oOptions.shortest;
    setPale(*m_pButton, m_oOptions.isClosed || length == 0 || isTooLong || isTooShort);
    if (m_oOptions.longest == 0) return;
    // Before anything is typed, too, where a proposed name leaves room for it.
    const bool isUntouched = getText() == m_oOptions.text && 3 * length <= 2 * m_oOptions.longest;
    // With 2 to 12 allowed, a proposed text of up to 8 still shows the range, as 3 * 8 <= 2 * 12;
    // one of 9 shows "9 / 12". Any text below the shortest length shows the range as well.
    m_pLength->setText(m_oOptions.shortest > 0 && (isTooShort || isUntouched)
                           ? formatStr(TranslateUI(Text::LettersFromTo), m_oOptions.shortest, m_oOptions.longest)
                           : formatStr("%d / %d", length, m_oOptions.longest));
    m_pLength->setColor(isTooLong || isTooShort ? kOnPanel.bad : kOnPanel.wanted);
    // Measured after the new words are set, as their width changes with them.
    m_pLine->keepFree(m_pLength->getWidth());
}

// Exactly one of the two boxes is made in init. The reference belongs to that box, so copy the
// text before anything may change or remove it.
const std::string& TextForm::getText() const {
    return m_pArea != nullptr ? m_pArea->getText() : m_pLine->getText();
}

void TextForm::callCommit() {
    // A copy, since the check or the commit may alter the box or close the window while the text
    // is still in use.
    const std::string text = getText();
    if (m_oOptions.check == nullptr || m_oOptions.check(text)) m_oOptions.commit(text);
}

void TextForm::keyboardWillShow(const KeyboardNotice& notice) {
    m_oRoom.keyboardShows(*getParent(), *getParent(), notice);
}

void TextForm::keyboardWillHide(const KeyboardNotice& notice) {
    m_oRoom.keyboardHides(*getParent(), notice);
}
