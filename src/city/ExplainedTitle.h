#pragma once

#include <string>

#include "engine/text/Label.h"

/// The title of a row. A finger that rests on it is told what the row means.
class ExplainedTitle final : public Label {
public:
    static Ref<ExplainedTitle> create(std::string_view text, const TextStyle& style, std::string_view explanation) {
        return make<ExplainedTitle>(text, style, explanation);
    }
    bool init(std::string_view text, const TextStyle& style, std::string_view explanation);

    bool touchBegan(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;

private:
    void explain();

    std::string m_oStrExplanation;
    Node* m_pBubble = nullptr;
};
