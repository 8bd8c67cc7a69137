#pragma once

#include <string>

#include "engine/controls/Control.h"
#include "engine/controls/Look.h"
#include "engine/core/Callback.h"

class EditBox;
class Label;

/// Which characters may be typed. Any other number accepts all of them too.
enum class InputMode : uint8_t { Any, Number, Decimal };

enum class Key : uint8_t { Backspace, Delete, Left, Right, Home, End, Return, Escape, SelectAll, Copy, Cut, Paste };

struct EditBoxOptions {
    /// A picture stretches to the size.
    Look background;
    /// The background's size when not given.
    Size size;
    std::string text;
    std::string placeholder;
    std::string font = "Helvetica";
    /// As in a TextStyle.
    float fontSize = 24;
    Color color = kWhite;
    Color placeholderColor = kGray;
    /// In characters; 0 for any number.
    int maxLength = 0;
    InputMode mode = InputMode::Any;
    bool password = false;
    bool readOnly = false;
    /// What stands there when the player enters it is only proposed: what he types takes its place.
    bool proposes = true;
    int priority = Control::kPriority;
    Callback<EditBox*> began;
    Callback<EditBox*> changed;
    Callback<EditBox*> ended;
    /// After ended, when the player finished with the return key.
    Callback<EditBox*> returned;
};

/// A line of text to type. A tap starts the editing; a touch elsewhere, the return key, or the box's going ends it.
class EditBox : public Control {
public:
    static Ref<EditBox> create(const EditBoxOptions& options);
    bool init(const EditBoxOptions& options);

    /// The box that takes what is typed, if any.
    static EditBox* getEdited();
    /// Ends the editing, whichever box is edited.
    static void endEditing();
    void startEditing();
    bool isEdited() const { return getEdited() == this; }

    const std::string& getText() const { return m_oStrText; }
    /// Reports nothing, and takes any text.
    void setText(std::string_view text);
    std::string getPlaceholder() const;
    void setPlaceholder(std::string_view text);
    /// At the end of the line, for what stands there.
    void keepFree(float width);
    bool isReadOnly() const { return m_bReadOnly; }
    void setReadOnly(bool readOnly);

    // What the player does.

    void type(std::string_view text);
    void press(Key key);

    void setEnabled(bool enabled) override;
    void setTouchEnabled(bool enabled) override;
    void setContentSize(Size size) override;
    /// The text's colour.
    void setColor(Color color) override;
    bool touchBegan(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void onExit() override;

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;

private:
    void leave();
    /// Whether this character may be typed now.
    bool accepts(std::string_view character) const;
    void erase(size_t from, size_t to);
    /// A password stays here.
    void copyText() const;
    bool isReadFromRight() const;
    size_t before(size_t index) const;
    size_t after(size_t index) const;
    /// The text as it is shown.
    std::string shown(std::string_view text) const;
    /// Where the text is seen.
    Rect getLine() const;
    void layOut();

    Node* m_pBackground = nullptr;
    Label* m_pText = nullptr;
    Label* m_pPlaceholder = nullptr;
    std::string m_oStrText;
    size_t m_iCaret = 0;
    float m_fCaretAt = 0;
    float m_fFree = 0;
    /// All of the text is marked: what is typed takes its place.
    bool m_bSelected = false;
    bool m_bProposes = true;
    /// He has typed it himself.
    bool m_bIsOwn = false;
    int m_iMaxLength = 0;
    InputMode m_eMode = InputMode::Any;
    bool m_bPassword = false;
    bool m_bReadOnly = false;
    Callback<EditBox*> m_oBegan;
    Callback<EditBox*> m_oChanged;
    Callback<EditBox*> m_oEnded;
    Callback<EditBox*> m_oReturned;
};
