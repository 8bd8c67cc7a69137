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
constexpr float kFactValue = 0.27f;
constexpr float kFactTop = 0.482f;
constexpr float kFactStep = 0.047f;
constexpr float kOrderStep = 0.079f;
constexpr float kBetweenOrders = 0.26f;

// Fractions of the vista's plate.

constexpr float kPlateLeft = 0.05f;
constexpr float kPlateColumn = 0.4f;
constexpr float kPlateValue = 0.5f;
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
    text->setFont("Title", 30);
    text->setColor(color);
    text->setMaxWidth(kPlateValue * m_pPlate->getWidth());
    m_fPlateHeight -= kPlateStep;
    return text;
}

void PlaceFacts::addWarning(Text text) const {
    uiAddAlarm(m_pPanel, TranslateUI(text), kFactLeft, kFactTop - kFactStep * static_cast<float>((m_iFacts + 1) / 2));
}

std::vector<MenuItem*> uiAddPlaceOrders(Node* panel, float height, const PlaceOrder& main,
                                        const std::vector<PlaceOrder>& others) {
    std::vector<MenuItem*> buttons;
    for (const PlaceOrder& order : others) {
        // Four stand in two rows of two.
        const size_t inRow = others.size() == 4 ? 2 : 3;
        const size_t row = buttons.size() / inRow;
        const size_t count = std::min(inRow, others.size() - row * inRow);
        const float fromMiddle = static_cast<float>(buttons.size() % inRow) - 0.5f * static_cast<float>(count - 1);
        buttons.push_back(uiAddButton(panel, TranslateUI(order.caption), 0.5f + kBetweenOrders * fromMiddle,
                                      height - kOrderStep * static_cast<float>(row + 1), order.act));
        if (!order.isOn) ashing(buttons.back());
    }
    buttons.push_back(uiAddButton(panel, TranslateUI(main.caption), 0.5f, height, main.act, ButtonSize::LLL));
    return buttons;
}
