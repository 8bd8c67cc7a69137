#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Layer.h"
#include "localdb/Texts.h"
#include "uikit/panels/KeyboardRoom.h"

class EditBox;
class Label;
class MenuItem;
class TextArea;

struct TextFormOptions {
    std::string text = {};
    std::string placeholder = {};
    /// Several lines, and not just a name.
    bool isLong = false;
    /// Above a window for several lines: where they are written, and by whom. The window has no medal then.
    std::string scene = {};
    std::string writer = {};
    /// Whose they are and what comes of them.
    std::string whose = {};
    /// Before that.
    std::string arms = {};
    std::string about = {};
    /// Where a single line stands, of the panel's height.
    float height = 0.5f;
    /// Beside a single line stand these pictures then, and the chosen one is lit. A tap on another one proposes a text
    /// for it.
    std::vector<std::string> choices = {};
    size_t chosen = 0;
    std::function<std::string(size_t)> draw = {};
    /// Hears each change.
    Callback<std::string> changed = {};
    /// In characters; 0 for any number.
    int maxLength = 0;
    /// A single line tells how much of this length it has; characters of other languages count twice. 0 for any.
    int longest = 0;
    /// As long as it has fewer, it tells how many it takes.
    int shortest = 0;
    std::string button = TranslateUI(Text::Ok);
    /// Where it stands, of the panel's height.
    float buttonHeight = 0.11f;
    /// Nothing can be sent now, whatever it is: the check tells why.
    bool isClosed = false;
    /// Whether a text is right. It tells the player what is wrong: isNameValid, isMessageValid.
    std::function<bool(const std::string&)> check = {};
    /// Gets the text that has passed the check.
    Callback<std::string> commit;
};

/// Asks for one text on a window's panel: a box to type in, and a button. Between them, and above the box, is room for
/// what else there is to say. What was typed stays until the window closes.
///
///     TextForm::addTo(panel, {.text = name, .check = isNameValid, .commit = {this,
///     &HallRenameLayer::callHallRename}});
class TextForm final : public Layer {
public:
    static TextForm* addTo(Node* panel, const TextFormOptions& options);
    bool init(const TextFormOptions& options, Size size);

    const std::string& getText() const;
    MenuItem* getButton() const { return m_pButton; }
    /// Whether anything can be sent may change.
    void close(bool isClosed);

    /// The panel makes room for the keyboard.
    void keyboardWillShow(const KeyboardNotice& notice) override;
    void keyboardWillHide(const KeyboardNotice& notice) override;

private:
    void addLine(const Callback<std::string>& changed);
    /// Gives back how wide they are.
    float addChoices(const Callback<std::string>& changed);
    void choose(size_t choice);
    /// An empty text can't be sent, nor one that is too long.
    void showButton();
    void callCommit();

    TextFormOptions m_oOptions;
    MenuItem* m_pButton = nullptr;
    std::vector<MenuItem*> m_vecChoices;
    EditBox* m_pLine = nullptr;
    Label* m_pLength = nullptr;
    TextArea* m_pArea = nullptr;
    KeyboardRoom m_oRoom;
};
