#include "uikit/panels/PlaceFacts.h"

#include <algorithm>
#include <utility>

#include "uikit/panels/Frames.h"
#include "uikit/panels/Vista.h"

namespace {

// Fractions of the panel.

constexpr float kFactLeft = 0.08f;
constexpr float kFactRight = 0.53f;
constexpr float kFactCaption = 0.16f;
constexpr float kFactValue = 0.24f;
/// Beside it there may be a link.
constexpr float kWarning = 0.49f;
constexpr float kFactTop = 0.482f;
constexpr float kFactStep = 0.049f;
constexpr float kOrderStep = 0.083f;
/// Between two that are equally large.
constexpr float kPairStep = 0.095f;
constexpr float kLastOrder = 0.07f;
constexpr float kBetweenOrders = 0.26f;
constexpr float kBetweenFew = 0.36f;

// Fractions of the vista's plate.

constexpr float kPlateLeft = 0.05f;
constexpr float kPlateColumn = 0.37f;
constexpr float kPlateValue = 0.61f;
constexpr float kPlateStep = 0.24f;

}  // namespace

PlaceFacts::PlaceFacts(Node* panel, const Vista& vista, std::string none)
    : m_pPanel(panel), m_pPlate(vista.getPlate()), m_strNone(std::move(none)) {}

Label* PlaceFacts::add(Text caption, const std::string& value) {
    if (value == m_strNone) return nullptr;
    const float x = m_iFacts % 2 == 0 ? kFactLeft : kFactRight;
    const float y = kFactTop - kFactStep * static_cast<float>(m_iFacts++ / 2);
    Label* text = uiAddValue(m_pPanel, TranslateUI(caption), value, x, y, kOnPanel, x + kFactCaption);
    text->setMaxWidth(kFactValue * m_pPanel->getWidth());
    return text;
}

Label* PlaceFacts::addLarge(Text caption, const std::string& value, Color color) {
    if (value == m_strNone) return nullptr;
    Label* text = uiAddValue(m_pPlate, TranslateUI(caption), value, kPlateLeft, m_fPlateHeight, kOnBoard, kPlateColumn);
    text->setFont("Title", 28);
    text->setColor(color);
    text->setMaxWidth(kPlateValue * m_pPlate->getWidth());
    m_fPlateHeight -= kPlateStep;
    return text;
}

void PlaceFacts::addWarning(Text text) const {
    uiAddAlarm(m_pPanel, TranslateUI(text), kFactLeft, kFactTop - kFactStep * static_cast<float>((m_iFacts + 1) / 2))
        ->setMaxWidth(kWarning * m_pPanel->getWidth());
}

std::vector<MenuItem*> uiAddPlaceOrders(Node* panel, const PlaceOrder& main, const std::vector<PlaceOrder>& others) {
    // Four stand in two rows of two. Where there are few, they are larger.
    const size_t inRow = others.size() % 3 == 1 ? 2 : 3;
    const bool isFew = others.size() <= 2;
    const size_t rows = (others.size() + inRow - 1) / inRow;
    const float step = others.size() == 1 ? kPairStep : kOrderStep;
    const float height = kLastOrder + step * static_cast<float>(rows) +
                         (others.size() == 1 ? 0.01f
                          : rows < 2         ? 0.02f
                                             : 0.012f);
    std::vector<MenuItem*> buttons;
    for (const PlaceOrder& order : others) {
        const size_t row = buttons.size() / inRow;
        const size_t count = std::min(inRow, others.size() - row * inRow);
        const float fromMiddle = static_cast<float>(buttons.size() % inRow) - 0.5f * static_cast<float>(count - 1);
        const float x = 0.5f + (inRow == 2 || isFew ? kBetweenFew : kBetweenOrders) * fromMiddle;
        buttons.push_back(uiAddButton(panel, TranslateUI(order.caption), x, height - step * static_cast<float>(row + 1),
                                      order.act,
                                      others.size() == 1 ? ButtonSize::LLL
                                      : inRow == 2       ? ButtonSize::LL
                                                         : ButtonSize::M));
    }
    buttons.push_back(
        uiAddButton(panel, TranslateUI(main.caption), 0.5f, height, main.act, ButtonSize::LLL, ButtonRank::Main));
    return buttons;
}
