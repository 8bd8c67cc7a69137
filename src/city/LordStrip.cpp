/*
 * Builds the strip with the lord's portrait, level, names and stocks, whose buttons open screens,
 * and keeps its numbers current. init() creates the labels first, as the steps after that write to
 * them. Reported changes mostly just raise m_bHasChanged through refreshSoon(), and a timer turns
 * however many there were into one refresh(); another timer refreshes each second regardless.
 * Coins and diamonds remember the value last shown, so they can count on from it, and names are
 * laid out again only when they differ.
 */
#include "city/LordStrip.h"

#include <algorithm>
#include <utility>

#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/scene/Stage.h"
#include "engine/text/Marks.h"
#include "engine/visuals/ProgressBar.h"
#include "model/DataModel.h"
#include "model/Experience.h"
#include "model/city/City.h"
#include "model/city/ResourceMgr.h"
#include "model/city/Storage.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/TextFit.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/Counters.h"
#include "uikit/panels/Ground.h"
#include "uikit/prizes/Tally.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/NamePlate.h"

namespace {

/// Opens a screen that comes from below.
MenuItem::Call opening(Node* owner, std::string_view screen) {
    // The view is kept, not the text, so the screen's name has to outlive the button; string
    // literals do.
    return {owner, [screen] { openScreen(screen, {.slide = ExitDirection::Down, .covers = true}); }};
}

/// After a page has closed.
constexpr float kRest = 0.5f;

// Places on the strip: the portrait, within the ring that closes with each level, beside it names and stocks.
constexpr float kLordX = 0.11f;
constexpr float kLordY = 0.57f;
constexpr float kLordLevelY = 0.275f;
constexpr float kNamesY = 0.87f;
constexpr float kStocksY = 0.605f;
/// Of the width.
constexpr float kNamesRoom = 0.36f;
constexpr float kStockRoom = 0.1f;
/// Of their button: on the sign of the grain.
constexpr float kDwindlesX = 0.095f;
const TextStyle kStockStyle{.font = "Helvetica-Bold", .size = 28};

/// Red where nothing more finds room, and where it is soon gone.
void showStock(Label* label, int amount, bool dwindles = false) {
    // The limit itself is already red: with storage for 5000, 5000 is red, and 4999 is white
    // unless it dwindles.
    label->setText(res2str(amount));
    label->setColor(dwindles || amount >= getStorageMax() ? kOnBoard.bad : kWhite);
}

/// What has changed on a page was seen there.
void showMoney(Label& label, int64_t& shown, int64_t now) {
    // The new value is kept even when the label is hidden, so later counting starts from there. A
    // negative one means that nothing has been shown yet.
    const int64_t before = std::exchange(shown, now);
    if (before < 0 || !label.isVisibleWithAncestors()) {
        // A count still running would overwrite the text.
        label.stopAllActions();
        return label.setText(res2str(now));
    }
    if (before != now) runTo(label, before, now);
}

/// Without what still flies there.
int64_t count(RsType what, int64_t held) {
    // With 1000 held and 300 in flight it gives 700; with only 100 held it stops at 0.
    return std::max<int64_t>(held - getInFlight(what), 0);
}

}  // namespace

bool LordStrip::init() {
    addBackground();
    addLord();
    addStocks();
    // This has to follow the three calls above, since each counter is dereferenced here.
    for (const auto& [counter, what] : {std::pair<Node*, RsType>(m_pLevel, RsType::Experience),
                                        {m_pGrain, RsType::Grain},
                                        {m_pIron, RsType::Iron},
                                        {m_pCoin, RsType::Coin},
                                        {m_pDiamonds, RsType::Diamond}})
        nameCounter(*counter, what, {this, &LordStrip::refreshSoon});
    refresh();
    schedule({this, &LordStrip::refresh}, {.every = 1});
    // The flag is lowered before refresh(), so a change reported meanwhile isn't lost.
    schedule({this, "changes", [this](float) {
                  if (std::exchange(m_bHasChanged, false)) refresh();
              }});
    observe(this, "event_refresh_role_info", &LordStrip::refreshSoon);
    observe(this, "event_change_self_name", &LordStrip::refreshNames);
    return Node::init();
}

void LordStrip::addBackground() {
    const Ref<Sprite> background = createGround("mainBg/zjmditushang.png");
    // The size has to be known before at() turns fractions into places.
    setContentSize({BMLayout::size().width, background->getHeight()});
    add(background, {.at = at(0.5f, 0.5f)});
    add(Sprite::create("mainBg/zjmditushang02.png"), {.at = at(0.5f, 0.5f)});
    m_pExperience =
        add(ProgressBar::create("mainBg/zjmjingyantiao.png", ProgressBar::Fill::Clockwise), {.at = at(kLordX, kLordY)});
}

void LordStrip::addLord() {
    const bool isWoman = getMyRole()->getSexType() == SexType::Female;
    const char* portrait = isWoman ? "AdrMain/touxiangnv.pvr.ccz" : "AdrMain/touxiangnan.pvr.ccz";
    const Ref<Sprite> pressed = createGround(portrait);
    pressed->setColor({128, 128, 128});
    uiAddButton(this, makeButton({.normal = portrait, .pressed = pressed}, opening(this, "RoleInfoLayer")), kLordX,
                kLordY);
    MenuItem* vip = uiAddButton(
        this, makeButton({.normal = "zjmvipn.png", .pressed = "zjmvipp.png"}, opening(this, "VipManagerLayer")), 0.1f,
        0.1f);
    // The shift is a share of the strip, while addCaption() counts in widths of the button. With a
    // strip of 640 and a button of 160 it is 0.026 * 640 / 160 = 0.104.
    m_pVip = addCaption(vip, 0.026f * getWidth() / vip->getWidth(),
                        {.font = "Title", .size = 27, .color = kOnCloth.caption}, 0.5f);
    m_pLevel =
        add(NamePlate::create("", {.size = 24}), {.at = at(kLordX, kLordLevelY), .z = 1, .tag = iTAG_ROLE_LEVEL});
    // The lord's name grows to the right from 0.225, the city's to the left from 0.975. With 0.36
    // of the width each they end at 0.585 and 0.615, so they don't meet.
    m_pName = addName(0.225f, 0, iTAG_ROLE_NAME);
    m_pCity = addName(0.975f, 1, iTAG_CITY_NAME);
    m_pCity->setColor(kOnCloth.caption);
}

void LordStrip::addStocks() {
    MenuItem* stocks = uiAddButton(
        this, makeButton({.normal = "zjmziyuann.png", .pressed = "zjmziyuanp.png"}, opening(this, "OvMainLayer")), 0.5f,
        kStocksY);
    // Measured from the button's middle: -0.375 lies at 0.125 of its width from the left edge.
    m_pGrain = addCaption(stocks, -0.375f, kStockStyle);
    m_pDwindles = stocks->add(Sprite::create("state/dwindles.png"), {.at = stocks->at(kDwindlesX, 0.3f)});
    m_pIron = addCaption(stocks, -0.042f, kStockStyle);
    m_pCoin = addCaption(stocks, 0.292f, kStockStyle);
    addShop();
    m_pDiamonds = addText("", kStockStyle, {.at = at(0.85f, kStocksY), .anchor = {0, 0.5f}});
    for (Label* stock : {m_pGrain, m_pIron, m_pCoin, m_pDiamonds}) stock->setMaxWidth(kStockRoom * getWidth());
}

void LordStrip::addShop() {
    const Ref<MenuItem> shop =
        makeButton({.normal = "zjmzuanshin.png", .pressed = "zjmzuanship.png"}, opening(this, "RechargeLayer"));
    // Pages have their way back close above it: whoever taps beside it, or twice, doesn't mean the shop.
    Node* place = add(Node::create(), {.at = at(0.88f, kStocksY), .anchor = {0.5f, 0.5f}});
    place->setContentSize(shop->getContentSize());
    place->setClipping(true);
    uiAddButton(place, shop, 0.5f, 0.5f);
    // A root layer that takes no touches means that a page covers the strip. The time in free
    // starts at kRest, so the button works at once; the tick that finds the cover gone sets it to
    // 0, and with ticks of 0.25 seconds the button is back two ticks later.
    const auto rest = [button = shop.get(), free = kRest, wasCovered = false](float seconds) mutable {
        const Node* root = stage().getRootLayer();
        const bool isCovered = root != nullptr && !root->isTouchEnabled();
        free = std::exchange(wasCovered, isCovered) && !isCovered ? 0 : free + seconds;
        button->setEnabled(free >= kRest);
    };
    // The timer hangs on the node that also holds the button, so the plain pointer in it doesn't
    // outlive its target.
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

Label* LordStrip::addName(float x, float anchor, int tag) {
    const TextStyle style{.font = "Helvetica-Bold", .size = 26, .maxWidth = kNamesRoom * getWidth()};
    Label* name = addText("", style, {.at = at(x, kNamesY), .tag = tag, .anchor = {anchor, 0.5f}});
    name->setShadow({BMLayout::toUnits(2), -BMLayout::toUnits(3)}, 0, 0.7f);
    return name;
}

void LordStrip::refreshSoon() {
    m_bHasChanged = true;
}

void LordStrip::refresh() {
    const Role* role = getMyRole();
    if (role == nullptr) return;
    m_pLevel->setText(formatStr("Lv %d", role->getLevel()));
    if (m_pExperience != nullptr) m_pExperience->setPercent(getExperiencePercentage());
    m_pVip->setText(num2str(role->getVipInForce()));
    // The number is a child of its button, so this hides or shows both.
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
    // Compared with the full name, as the label may hold a cut one.
    if (shown == name) return;
    shown = name;
    label->setText(asWritten(cutName(name, label->getStyle())));
    addOutline(*label);
}

void LordStrip::refreshStocks() {
    const City* city = getMyCity();
    if (city == nullptr) return;
    const int gain = ResourceMgr::sharedInstance()->getGrainGainPerHour();
    // Reckoned from all the grain held, while the number shown leaves out what is still in flight.
    const bool dwindles = ResourceMgr::getSecondsToHunger(city->getTotalGrain(), gain) > 0;
    showStock(m_pGrain, count(RsType::Grain, city->getTotalGrain()), dwindles);
    showStock(m_pIron, count(RsType::Iron, city->getTotalIron()));
    if (m_pDwindles != nullptr) m_pDwindles->setVisible(dwindles);
}
