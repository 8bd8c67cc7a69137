#pragma once

#include <string>

#include "uikit/widgets/HeldHint.h"

class Label;
enum class Text : int;

/// A word or a picture that is explained while a finger rests on it.
class Explained final : public HeldHint {
public:
    static Ref<Explained> create(const Ref<Node>& shown, std::string_view name, std::string_view explanation) {
        return make<Explained>(shown, name, explanation);
    }
    bool init(const Ref<Node>& shown, std::string_view name, std::string_view explanation);

protected:
    Ref<Node> makeHint() const override;

private:
    std::string m_oStrName;
    std::string m_oStrExplanation;
};

/// A part of the node tells what this word means, which stands there or whose sign does. One table has all such words.
void explain(Node& node, const Rect& part, Text word);
/// The same for a text with the sign before it.
void explain(const Label& text, Text word);
