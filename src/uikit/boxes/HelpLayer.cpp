#include "uikit/boxes/HelpLayer.h"

#include "base/SceneTable.h"
#include "engine/actions/Actions.h"
#include "engine/controls/Menu.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/Texts.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Things.h"
#include "uikit/boxes/ScrollableText.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/widgets/Buttons.h"

namespace {

constexpr int kPanelZOrder = 5;
constexpr int kAdviserZOrder = 6;

}  // namespace

void HelpLayer::show(Node* screen, Text text) {
    show(screen, TranslateUI(text));
}

void HelpLayer::show(Node* screen, std::string_view text) {
    const auto help = create();
    help->setDesc(checkStrEnter(std::string(text)));
    screen->add(help, {.z = iZ_HELP});
    help->beginAction();
}

MenuItem* HelpLayer::addButtonTo(Node* panel, Node* screen, Text text) {
    const MenuItemLooks looks{.normal = "SecondUIBtn/yuananniun.png", .pressedOpacity = 127};
    MenuItem* button =
        uiAddButton(panel, makeButton(looks, {screen, [screen, text] { show(screen, text); }}), 0.1f, 0.856f);
    button->setScale(0.45f);
    return button;
}

bool HelpLayer::init() {
    if (!Layer::init()) return false;
    setModal(true);
    takeTouches(iTOUCH_HELP);
    return true;
}

void HelpLayer::beginAction() {
    add(ColorLayer::create({0, 0, 0, 0}))->run(fadeTo(0.2f, 180));
    Node* adviser =
        add(Sprite::create("AdrMain/merisse.pvr.ccz"), {.z = kAdviserZOrder, .anchor = {0, 0}, .scale = 0.5f});
    if (adviser == nullptr) return showText();
    adviser->setPositionX(-adviser->getWidth() / 2);
    adviser->run(sequence(moveTo(0.5f, {0, 0}), call({this, &HelpLayer::showText})));
}

void HelpLayer::showText() {
    pictures().loadSheet("SecondUIBG/tanchukuangh.plist", "SecondUIBG/tanchukuangh.pvr.ccz");
    const Ref<Sprite> picture = Sprite::create("tanchukuangh.png");
    Sprite* panel = add(picture != nullptr ? picture : Sprite::create(), {.z = kPanelZOrder});
    const Size size = panel->getContentSize();
    uiAddTitleSub(panel, TranslateUI(Text::HelpMember), 0.5f, 0.76f);
    auto* buttons = panel->add(Menu::create({.priority = iTOUCH_HELP_BUTTONS}));
    MenuItem* close =
        buttons->add(MenuItem::create({.normal = "SecondUIBtn/guanbin.png", .pressed = "SecondUIBtn/guanbip.png"},
                                      {this, &HelpLayer::callClose}),
                     {.at = panel->at(0.92f, 0.8f)});
    nameThing(*close, Thing::CloseHelp);
    const auto text =
        Label::create(m_oStrText, {.font = "Arial", .size = 21, .box = {0.69f * size.width, 0}, .align = Align::Left});
    panel->add(makeScrollable(text, {0.71f * size.width, 0.6f * size.height}, iTOUCH_HELP_BUTTONS),
               {.at = panel->at(0.53f, 0.38f), .anchor = {0.5f, 0.5f}});

    const float height = getHeight() * (BMLayout::iphone5() ? 0.45f : 0.55f);
    panel->setPosition({getWidth() + size.width / 2, height});
    panel->run(moveTo(0.52f, {getWidth() / 2, height}));
}

void HelpLayer::callClose() {
    AudioMgr::sharedInstance().musicButtonClick();
    removeFromParent();
}
