#pragma once

#include "uikit/widgets/TextMarkup.h"

struct MultiTextOptions {
    /// A width of 0 lets the text be as wide as it is.
    Size box{100, 100};
    float verticalSpace = 4;
    bool centered = false;
};

/// A marked-up text in several colours, with pictures.
class MultiText final : public Node {
public:
    static Ref<MultiText> create(std::string_view markup, const MultiTextOptions& options = {});
    bool init(std::string_view markup, const MultiTextOptions& options);

    /// A text that isn't wrapped in <T> and </T> changes nothing.
    void resetText(std::string_view markup);
    RichText* getRichText() const { return m_pRichText; }

private:
    MultiTextOptions m_oOptions;
    MarkupDefaults m_oDefaults;
    std::string m_oStrMarkup;
    RichText* m_pRichText = nullptr;
};
