#include "shop/MoveTarget.h"

#include "base/BMLog.h"
#include "base/NodeId.h"
#include "base/NumberText.h"
#include "engine/controls/EditBox.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/widgets/Choice.h"
#include "uikit/widgets/RadioMenu.h"

namespace {

constexpr Text kLandNames[MoveTarget::kLands] = {Text::SnowLand, Text::GreenPlains, Text::Wasteland};

constexpr float kTargetLeft = 0.14f;
constexpr float kTargetRight = 0.84f;
constexpr float kTargetTextX = 0.23f;
constexpr float kCoordinateBoxX = 0.58f;

bool isCoordinate(int64_t number) {
    constexpr int kHighest = 239;
    return 1 <= number && number <= kHighest;
}

int read(const EditBox& box) {
    return string2int(box.getText());
}

void addHeader(Node* panel, Text text, float height) {
    panel->add(Label::create(TranslateUI(text), {.font = "Helvetica-Bold", .size = 28, .color = kOnPanel.caption}),
               {.at = panel->at(kTargetLeft, height), .anchor = {0, 0.5f}});
}

}  // namespace

MoveTarget* MoveTarget::addTo(Node* panel, const Callback<>& changed) {
    return panel->add(make<MoveTarget>(changed, panel->getContentSize()));
}

bool MoveTarget::init(const Callback<>& changed, Size size) {
    setContentSize(size);
    m_oChanged = changed;
    const TextStyle style{
        .font = "Arial", .color = kOnPanel.value, .box = {0.7f * size.width, 0}, .align = Align::Left};
    add(Label::create(TranslateUI(Text::AboutTargetedMove), style),
        {.at = at(kTargetLeft, 0.71f), .anchor = {0, 0.5f}});
    addHeader(this, Text::ChooseLand, 0.63f);
    addLands();
    uiAddSpSpliter(this, 0.365f);
    addHeader(this, Text::Coordinates, 0.325f);
    m_pX = addCoordinate(Text::RangeOfX, "X = ", 0.26f);
    m_pY = addCoordinate(Text::RangeOfY, "Y = ", 0.18f);
    return true;
}

void MoveTarget::addLands() {
    const Size row{(kTargetRight - kTargetLeft) * getWidth(), 0.075f * getHeight()};
    RadioMenu* menu = add(RadioMenu::create());
    for (int land = 1; land <= kLands; ++land) {
        const float height = 0.64f - 0.075f * static_cast<float>(land);
        uiAddPlainText(this, TranslateUI(kLandNames[land - 1]), kTargetTextX, height);
        const auto choose = [this, land] {
            LOG_DEBUG("Select No[%d] land to move city!", land);
            m_iLand = land;
            m_oChanged();
        };
        MenuItem* choice =
            menu->add(makeChoice("", row, {this, choose}), {.at = at((kTargetLeft + kTargetRight) / 2, height)});
        if (land == m_iLand) menu->setSelectedRadioItem(choice);
    }
}

EditBox* MoveTarget::addCoordinate(Text hint, const char* name, float height) {
    uiAddPlainText(this, TranslateUI(hint), kTargetTextX, height)->setMaxWidth(0.2f * getWidth());
    add(Label::create(name, {.font = "Helvetica-Bold", .size = 28, .color = kOnPanel.value}),
        {.at = at(kCoordinateBoxX - 0.01f, height), .anchor = {1, 0.5f}});
    return add(EditBox::create({.background = "SecondUIBG/shurukuang01.png",
                                .maxLength = 3,
                                .mode = InputMode::Number,
                                .changed = {this, &MoveTarget::typed},
                                .ended = {this, &MoveTarget::ended}}),
               {.at = at(kCoordinateBoxX, height), .anchor = {0, 0.5f}});
}

int MoveTarget::getNodeId() const {
    const int x = read(*m_pX);
    const int y = read(*m_pY);
    return isCoordinate(x) && isCoordinate(y) ? combine(m_iLand, x, y) : 0;
}

void MoveTarget::typed(EditBox* box) {
    // No number begins with a 0.
    if (box->getText().starts_with('0')) box->setText(rmZeros(box->getText()));
    m_oChanged();
}

void MoveTarget::ended() {
    const int x = read(*m_pX);
    const int y = read(*m_pY);
    if (x == 0 || y == 0) return showToast(TranslateUI(Text::EnterBothCoordinates));
    if (!isCoordinate(x)) return showToast(TranslateUI(Text::XOutOfRange));
    if (!isCoordinate(y)) showToast(TranslateUI(Text::YOutOfRange));
}
