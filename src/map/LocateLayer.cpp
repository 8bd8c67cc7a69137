#include "map/LocateLayer.h"

#include "base/Format.h"
#include "base/NodeId.h"
#include "base/NumberText.h"
#include "engine/controls/EditBox.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/panels/Frames.h"
#include "uikit/widgets/RadioMenu.h"

namespace {

constexpr float kGoalLeft = 0.15f;
constexpr int kHighestCoord = 240;
constexpr int kCoordinateText = 9;

struct Land {
    int id;
    Text name;
    float height;
};
constexpr Land kLands[] = {
    {1, Text::SnowLand, 0.62f}, {2, Text::GreenPlainsOnMap, 0.54f}, {3, Text::WastelandOnMap, 0.46f}};

/// As wide as a finger needs it, the name included.
Ref<Node> makeLook(const char* dot, std::string_view name) {
    const Ref<Node> look = Node::create();
    const Node* mark = look->add(Sprite::create(dot));
    const Ref<Label> label = Label::create(name, {.font = "Arial", .size = 24, .color = kOnPanel.value});
    look->setContentSize({1.3f * mark->getWidth() + label->getWidth(), 1.3f * mark->getHeight()});
    look->getChildren().front()->setPosition({mark->getWidth() / 2, look->getHeight() / 2});
    look->add(label, {.at = look->at(1, 0.5f), .anchor = {1, 0.5f}});
    return look;
}

void keepOnMap(EditBox* box) {
    if (box->getText().starts_with('0')) box->setText("");
    if (string2int(box->getText()) > kHighestCoord) box->setText(std::to_string(kHighestCoord));
}

}  // namespace

bool LocateLayer::init() {
    if (!Layer::init()) return false;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(Text::GoTo)}).panel;
    addLands(panel);
    addCoords(panel);
    uiAddButton(panel, TranslateUI(Text::Locate), 0.5f, 0.12f, {this, &LocateLayer::callLocate});
    return true;
}

void LocateLayer::addLands(Node* panel) {
    uiAddCaption(panel, TranslateUI(Text::ChooseLand), kGoalLeft, 0.71f);
    auto* menu = panel->add(RadioMenu::create());
    for (const Land& land : kLands) {
        const std::string name = TranslateUI(land.name);
        menu->add(makeButton({.normal = makeLook("SecondUIBtn/danxuann02.png", name),
                              .pressed = makeLook("SecondUIBtn/danxuann01.png", name)},
                             {this, [this, id = land.id] { m_iLand = id; }}),
                  {.at = panel->at(kGoalLeft, land.height), .tag = land.id, .anchor = {0, 0.5f}});
    }
    const int current = ShownLand::sm_eLandType;
    m_iLand = current == 1 || current == 2 ? current : 3;
    menu->setSelectedRadioItem(menu->child<MenuItem>(m_iLand));
}

void LocateLayer::addCoords(Node* panel) {
    uiAddCaption(panel, TranslateUI(Text::CoordinatesTitle), kGoalLeft, 0.36f);
    m_pX = addCoordBox(panel, "X", kGoalLeft);
    m_pY = addCoordBox(panel, "Y", 0.52f);
}

EditBox* LocateLayer::addCoordBox(Node* panel, const char* name, float x) {
    return panel->add(
        EditBox::create({.background = "SecondUIBG/shurukuang01.png",
                         .placeholder = formatStr(TextConfig::getText(TextFile::PubText, kCoordinateText), name),
                         .maxLength = 3,
                         .mode = InputMode::Number,
                         .changed = {this, keepOnMap}}),
        {.at = panel->at(x, 0.27f), .anchor = {0, 0.5f}});
}

void LocateLayer::callLocate() {
    showNode(combine(m_iLand, string2int(m_pX->getText()), string2int(m_pY->getText())));
    closeScreen(this);
}
