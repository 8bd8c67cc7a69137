#include "city/LordStrip.h"

#include <algorithm>
#include <utility>

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "base/TimeText.h"
#include "engine/core/Utf8.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/scene/Stage.h"
#include "engine/text/Marks.h"
#include "engine/visuals/ProgressBar.h"
#include "model/DataModel.h"
#include "model/Experience.h"
#include "model/city/City.h"
#include "model/city/Storage.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/Counters.h"
#include "uikit/panels/Explained.h"
#include "uikit/panels/Ground.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/prizes/Tally.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/NamePlate.h"

namespace {

/// Opens a screen that comes from below.
MenuItem::Call opening(Node* owner, std::string_view screen) {
    return {owner, [screen] { openScreen(screen, {.slide = ExitDirection::Down, .covers = true}); }};
}

/// After a page has closed.
constexpr float kRest = 0.5f;

/// Of the width.
constexpr float kCoinRoom = 0.112f;

/// Cuts what would be smaller than this part of its usual size.
constexpr float kSmallestName = 0.85f;

std::string cutName(const std::string& name, TextStyle style) {
    const float room = std::exchange(style.maxWidth, 0) / kSmallestName;
    std::string shown = name;
    for (size_t end = name.size(); end > 0 && Label::create(shown, style)->getWidth() > room;) {
        end = utf8::cut(name, end - 1).size();
        shown = name.substr(0, end) + "…";
    }
    return shown;
}

void showStock(Label* label, int amount) {
    label->setText(res2str(amount));
    label->setColor(amount >= getStorageMax() ? kOnBoard.bad : kWhite);
}

/// What has changed behind a page runs when it has closed.
void showMoney(Label& label, int64_t& shown, int64_t now) {
    if (!label.isVisibleWithAncestors()) return;
    const int64_t before = std::exchange(shown, now);
    if (before < 0) return label.setText(res2str(now));
    if (before != now) runTo(label, before, now);
}

/// Without what still flies there.
int64_t count(RsType what, int64_t held) {
    return std::max<int64_t>(held - getInFlight(what), 0);
}

}  // namespace

bool LordStrip::init() {
    addBackground();
    addLord();
    addStocks();
    m_pClock = addText("", {.font = "Helvetica-Bold", .size = 25}, {.at = at(0.98f, 0.89f), .anchor = {1, 0.5f}});
    for (const auto& [counter, what] : {std::pair(m_pLevel, RsType::Experience),
                                        {m_pGrain, RsType::Grain},
                                        {m_pIron, RsType::Iron},
                                        {m_pCoin, RsType::Coin},
                                        {m_pDiamonds, RsType::Diamond}})
        nameCounter(*counter, what, {this, &LordStrip::refresh});
    refresh();
    schedule({this, &LordStrip::refresh}, {.every = 1});
    observe(this, "event_refresh_role_info", &LordStrip::refresh);
    observe(this, "event_change_self_name", &LordStrip::refreshNames);
    return Node::init();
}

void LordStrip::addBackground() {
    const Ref<Sprite> background = createGround("mainBg/zjmditushang.png");
    setContentSize({BMLayout::size().width, background->getHeight()});
    add(background, {.at = at(0.5f, 0.5f)});
    const Ref<Sprite> plate = Sprite::create("mainBg/zjmditushang03.png");
    add(plate, {.at = {getWidth(), getHeight()}, .anchor = {1, 1}});
    m_pExperience = add(ProgressBar::create("mainBg/zjmjingyantiao.png"), {.at = at(0.66f, 0.389f)});
    add(Sprite::create("mainBg/zjmditushang02.png"), {.at = at(0.5f, 0.5f)});
}

void LordStrip::addLord() {
    const bool isWoman = getMyRole()->getSexType() == SexType::Female;
    const char* portrait = isWoman ? "AdrMain/touxiangnv.pvr.ccz" : "AdrMain/touxiangnan.pvr.ccz";
    const Ref<Sprite> pressed = createGround(portrait);
    pressed->setColor({128, 128, 128});
    uiAddButton(this, makeButton({.normal = portrait, .pressed = pressed}, opening(this, "RoleInfoLayer")), 0.11f,
                0.57f);
    MenuItem* vip = uiAddButton(
        this, makeButton({.normal = "zjmvipn.png", .pressed = "zjmvipp.png"}, opening(this, "VipManagerLayer")), 0.1f,
        0.1f);
    m_pVip = addCaption(vip, 0.026f * getWidth() / vip->getWidth(),
                        {.font = "Title", .size = 27, .color = kOnCloth.caption}, 0.5f);
    m_pLevel = addText("", {.font = "Helvetica-Bold", .size = 24, .color = kOnCloth.caption},
                       {.at = at(0.38f, 0.385f), .tag = iTAG_ROLE_LEVEL, .anchor = {1, 0.5f}});
    // His page tells how much he lacks for the next level.
    const Ref<Node> way = Node::create();
    way->setContentSize({0.65f * getWidth(), 0.2f * getHeight()});
    add(Explained::create(way, getRewardName({RsType::Experience, 1}), ""), {.at = at(0.62f, 0.385f)})
        ->setTapped({this, [] { openScreen("RoleInfoLayer", {.slide = ExitDirection::Down, .covers = true}); }});
    m_pName = addName(0.22f, 0.32f, iTAG_ROLE_NAME);
    m_pCity = addName(0.58f, 0.22f, iTAG_CITY_NAME);
}

void LordStrip::addStocks() {
    MenuItem* stocks = uiAddButton(
        this, makeButton({.normal = "zjmziyuann.png", .pressed = "zjmziyuanp.png"}, opening(this, "OvMainLayer")), 0.5f,
        0.58f);
    m_pGrain = addCaption(stocks, -0.375f, {.size = 26});
    m_pIron = addCaption(stocks, -0.055f, {.size = 26});
    // It is whole for a while when it has changed.
    m_pCoin = addCaption(stocks, 0.275f, {.size = 26, .maxWidth = kCoinRoom * getWidth()});
    addShop();
    m_pDiamonds = addText("", {.size = 28, .color = kOnCloth.caption}, {.at = at(0.85f, 0.6f), .anchor = {0, 0.5f}});
}

void LordStrip::addShop() {
    const Ref<MenuItem> shop =
        makeButton({.normal = "zjmzuanshin.png", .pressed = "zjmzuanship.png"}, opening(this, "RechargeLayer"));
    // Pages have their way back close above it: whoever taps beside it, or twice, doesn't mean the shop.
    Node* place = add(Node::create(), {.at = at(0.88f, 0.6f), .anchor = {0.5f, 0.5f}});
    place->setContentSize(shop->getContentSize());
    place->setClipping(true);
    uiAddButton(place, shop, 0.5f, 0.5f);
    const auto rest = [button = shop.get(), free = kRest, wasCovered = false](float seconds) mutable {
        const Node* root = stage().getRootLayer();
        const bool isCovered = root != nullptr && !root->isTouchEnabled();
        free = std::exchange(wasCovered, isCovered) && !isCovered ? 0 : free + seconds;
        button->setEnabled(free >= kRest);
    };
    place->schedule({place, "rest", rest});
}

Label* LordStrip::addCaption(MenuItem* button, float fromMiddle, const TextStyle& style, float anchor) {
    // It stands behind a sign that the button's picture shows.
    setMirrored(*button, false);
    button->closeAutoMoveLabel();
    return button->add(Label::create("", style), {.at = button->at(0.5f + fromMiddle, 0.5f), .anchor = {anchor, 0.5f}});
}

Label* LordStrip::addText(std::string_view text, const TextStyle& style, const Place& place) {
    Label* label = add(Label::create(text, style), place);
    label->setZOrder(1);
    return label;
}

Label* LordStrip::addName(float x, float room, int tag) {
    const TextStyle style{.font = "Helvetica-Bold", .size = 26, .maxWidth = room * getWidth()};
    Label* name = addText("", style, {.at = at(x, 0.87f), .tag = tag, .anchor = {0, 0.5f}});
    name->setShadow({BMLayout::toUnits(2), -BMLayout::toUnits(3)}, 0, 0.7f);
    return name;
}

void LordStrip::refresh() {
    const Role* role = getMyRole();
    if (role == nullptr) return;
    m_pClock->setText(getTimeFormat(getMillisServer()));
    m_pLevel->setText(formatStr("Lv %d", role->getLevel()));
    if (m_pExperience != nullptr) m_pExperience->setPercent(getExperiencePercentage());
    m_pVip->setText(num2str(role->getVipInForce()));
    m_pVip->getParent()->setVisible(isVipKnown());
    showMoney(*m_pCoin, m_lCoins, count(RsType::Coin, role->getCoin()));
    showMoney(*m_pDiamonds, m_lDiamonds, count(RsType::Diamond, role->getMoney()));
    refreshNames();
    refreshStocks();
}

void LordStrip::refreshNames() {
    showName(m_pName, m_strName, getMyRole()->getName());
    if (const City* city = getMyCity()) showName(m_pCity, m_strCity, city->getName());
}

void LordStrip::showName(Label* label, std::string& shown, const std::string& name) {
    if (shown == name) return;
    shown = name;
    label->setText(asWritten(cutName(name, label->getStyle())));
    addOutline(*label);
}

void LordStrip::refreshStocks() {
    const City* city = getMyCity();
    if (city == nullptr) return;
    showStock(m_pGrain, count(RsType::Grain, city->getTotalGrain()));
    showStock(m_pIron, count(RsType::Iron, city->getTotalIron()));
}
