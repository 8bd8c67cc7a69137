#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/scene/Node.h"

class EditBox;
class Label;

struct TextAreaOptions {
    Size size;
    std::string text = {};
    std::string placeholder = {};
    /// In characters; 0 for any number.
    int maxLength = 0;
    /// Without one it lies on a sheet that is there already.
    bool hasSheet = true;
    /// Hears each change.
    Callback<std::string> changed = {};
};

/// A text of several lines to type. It sits by its middle.
class TextArea final : public Node {
public:
    static Ref<TextArea> create(const TextAreaOptions& options) { return make<TextArea>(options); }
    bool init(const TextAreaOptions& options);

    const std::string& getText() const;

private:
    void showText();

    std::string m_oStrPlaceholder;
    /// Takes the text, which has more lines than it can show.
    EditBox* m_pBox = nullptr;
    Label* m_pText = nullptr;
    int m_iMost = 0;
    /// How much of it is written; null for any number.
    Label* m_pCount = nullptr;
};
