#include "uikit/widgets/MultiText.h"

#include <iterator>

#include "base/BMLog.h"
#include "base/GameConfigs.h"
#include "base/NumberText.h"

namespace {

constexpr int kAreaWithLatin = 1;

bool keepsWords() {
    return GameConfigs::shareConfigs().getToArea() == kAreaWithLatin;
}

constexpr Color kCodedColors[] = {{255, 255, 255}, {0, 0, 0},    {255, 0, 0},   {2, 129, 44},  {6, 57, 249},
                                  {166, 1, 251},   {0, 255, 54}, {248, 8, 217}, {255, 174, 0}, {255, 255, 0}};
constexpr size_t kCodeSize = 4;

/// "#c02" to "#c09"; an unknown code keeps the colour.
void readCode(std::string_view code, Color& color) {
    if (!code.starts_with("#c0") || code.size() < kCodeSize) return;
    const auto index = static_cast<size_t>(code[3] - '0');
    if (index < std::size(kCodedColors)) color = kCodedColors[index];
}

}  // namespace

Ref<MultiText> MultiText::create(std::string_view markup, const MultiTextOptions& options) {
    return make<MultiText>(markup, options);
}

bool MultiText::init(std::string_view markup, const MultiTextOptions& options) {
    if (!Node::init()) return false;
    m_oOptions = options;
    const bool isBoxed = options.box.width > 0;
    if (isBoxed) setContentSize(options.box);
    m_pRichText = add(RichText::create({}, {.box = isBoxed ? options.box : Size{},
                                            .lineSpacing = options.verticalSpace,
                                            .align = options.centered ? Align::Center : Align::Left,
                                            .keepsWords = keepsWords()}));
    m_pRichText->setAnchor({0, 0});
    resetText(markup);
    return true;
}

void MultiText::resetText(std::string_view markup) {
    if (markup == m_oStrMarkup) return;
    m_oStrMarkup = markup;
    if (!markup.starts_with("<T") || !markup.ends_with("</T>")) {
        LOG_WARN("MultiText checkText: no <T> around %s", markup);
        return;
    }
    m_pRichText->setElements(parseMarkup(markup, m_oDefaults));
    if (m_oOptions.box.width <= 0) setContentSize(m_pRichText->getContentSize());
}

Ref<RichText> createLabelRich(std::string_view text, std::string_view font, float size, Size box) {
    std::vector<RichElement> elements;
    Color color = kBlack;
    const auto addLines = [&](std::string_view segment) {
        const std::vector<std::string> lines = splitStr(segment, "_");
        for (size_t i = 0; i < lines.size(); ++i) {
            if (i > 0) elements.emplace_back(RichBreak{});
            if (!lines[i].empty()) elements.emplace_back(RichPiece{lines[i], std::string(font), size, color});
        }
    };
    const size_t first = std::min(text.find('#'), text.size());
    addLines(text.substr(0, first));
    text.remove_prefix(first);
    while (!text.empty()) {
        readCode(text.substr(0, kCodeSize), color);
        text.remove_prefix(std::min(kCodeSize, text.size()));
        const size_t next = std::min(text.find('#'), text.size());
        addLines(text.substr(0, next));
        text.remove_prefix(next);
    }
    return RichText::create(std::move(elements), {.box = {box.width, 0}, .keepsWords = keepsWords()});
}
