#pragma once

#include <string>

#include "engine/text/TextStyle.h"
#include "uikit/widgets/HeldHint.h"

/// The title of a row, which explains the row while a finger rests on it.
class ExplainedTitle final : public HeldHint {
public:
    static Ref<ExplainedTitle> create(std::string_view text, const TextStyle& style, std::string_view explanation) {
        return make<ExplainedTitle>(text, style, explanation);
    }
    bool init(std::string_view text, const TextStyle& style, std::string_view explanation);

protected:
    Ref<Node> makeHint() const override;

private:
    std::string m_oStrTitle;
    std::string m_oStrExplanation;
};
