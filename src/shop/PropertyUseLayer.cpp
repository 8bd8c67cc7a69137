/*
 * Builds the page that asks how a prop is to be used, and carries out the answer. init takes one
 * of five layouts by the owned count, the prop's id and its type, and each layout leaves its
 * confirming button in m_pUse. getUse turns that state into one PropUse, which the storage
 * preview, the check for obstacles and the request share. A use runs from callUseProperty through
 * reqUseProperty to respUseProperty, where a failed answer leaves the page open. City moves take
 * their own way: they send the request and close at once.
 */
#include "shop/PropertyUseLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/City.h"
#include "model/city/CityMove.h"
#include "model/city/ResourceChange.h"
#include "model/city/Storage.h"
#include "model/shop/Backpack.h"
#include "model/shop/BoughtAtOnce.h"
#include "model/troops/Troop.h"
#include "shop/MoveTarget.h"
#include "uikit/BMLayout.h"
#include "uikit/Missing.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/CityMoveCheck.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/PriceText.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/StorageWarning.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/CountPicker.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/panels/Parchment.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"
#include "uikit/people/NewSoldiers.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr float kQuestionWidth = 0.86f;
/// That have a name.
constexpr int kHeroQualities = 5;

/// The shelf's plank, of its width below its top, and the thing on it, of the room above.
constexpr float kPlankDown = 0.8f;
constexpr float kThingHeight = 0.84f;
// Up from the page's foot, in pixels.
constexpr float kUseThingUp = 58;
// With a picker the use button goes down to kUseThingUp and the picker stands above it; without
// one the button stands at kAnswerUp.
constexpr float kCountUp = 230;
constexpr float kStockUp = 318;
constexpr float kAboutUp = 404;
// Lower than kAboutUp, because no storage plate stands between the text and what is below it.
constexpr float kAboutUnstoredUp = 330;
constexpr float kAnswerUp = 150;
constexpr float kQuestionUp = 290;
/// Whoever stands in a whole picture has his feet above the plate for its text.
constexpr float kPlateUp = 338;
constexpr float kOnPlateUp = 236;
// Beside the number of soldiers, where not all have room.
constexpr float kMoreBeds = 0.905f;
constexpr float kMoreBedsUp = 231;
constexpr float kMoreBedsSize = 0.82f;
// Of a hero who may be won.
constexpr float kHeroPaperUp = 430;
constexpr float kHeroNameUp = 427;
constexpr float kQualityUp = 370;
constexpr float kSoulsUp = 222;
/// Of the plate that tells what he costs.
constexpr float kSoulsHeight = 104;
/// The plate that tells how full the storage is: of the page's width, and in pixels.
constexpr Size kStock{0.86f, 84};
/// Of it, where something is lost.
constexpr float kStockAboveLoss = 0.66f;
constexpr float kLossY = 0.24f;

// Both ends belong to the range, so three ids count. initNomal gives them a question, with neither
// picker nor storage plate.
bool isPeace(int propId) {
    return 15029 <= propId && propId <= 15031;
}

// Goes by two steps: the prop's hero id finds a variant, and the variant names its base hero. Null
// where there is no such variant; init turns such a prop away, so initHero uses the result
// unchecked.
Ref<BaseHero> findHero(const BaseProperty& soul) {
    const Ref<BaseHeroEx> variant = rowsOf<BaseHeroEx>().find(soul.getHeroid());
    return Ref<BaseHero>(variant != nullptr ? variant->getBaseHero() : nullptr);
}

}  // namespace

// The three parts don't exclude each other: one gain may bring a flight, soldiers and a text. Pack
// 0 means no pack, and then the flight gets an empty picture name.
void showGained(const PropGain& gain) {
    showFlight(gain.rewards, {.present = gain.pack != 0 ? "present/pack_" + std::to_string(gain.pack) : ""});
    if (gain.soldiers > 0) presentSoldiers(gain.soldierType, gain.soldiers);
    if (!gain.text.empty()) showToast(gain.text);
}

// All refusals come before the first node is added. The owned count is read once, here; the
// layouts and getUse go by m_iOwned and don't ask the backpack again.
bool PropertyUseLayer::init(const Ref<BaseProperty>& prop, int wanted) {
    if (!Layer::init() || getMyCity() == nullptr) return false;
    m_pProp = prop;
    m_iOwned = Backpack::sharedInstance()->getPropertyCount(prop->getId());
    if (m_iOwned < 1 && !isBoughtAtOnce(prop->getId())) return false;
    if (prop->getType() == kHeroProp && findHero(*prop) == nullptr) return false;
    setTag(iTAG_USE_PROP);
    // This case has to come first: a random move card that the player lacks must get the page with
    // the price, not the one that spends a card.
    if (m_iOwned < 1) {
        initNeedMoney();
    } else if (prop->getId() == kRandomMoveCard) {
        initRandom();
    } else if (prop->getId() == kMoveCard) {
        initSuper();
    } else if (prop->getType() == kHeroProp) {
        initHero();
    } else {
        initNomal(wanted);
    }
    return true;
}

// The panel is as large as the layer, so fractions from up(), which divides by the layer's height,
// fit the panel too.
void PropertyUseLayer::addPage(std::string_view title) {
    uiAddPage(this, {.title = std::string(title), .board = Board::None});
    m_pPanel = add(Node::create());
    m_pPanel->setContentSize(getContentSize());
    m_pScene = uiAddRoomBelowTitle(*m_pPanel);
}

void PropertyUseLayer::addText(const std::string& text, float pixels) {
    const TextStyle style{.size = 32, .color = kOnPanel.value, .box = {kQuestionWidth * getWidth(), 0}};
    m_pPanel->add(Label::create(text, style), {.at = m_pPanel->at(0.5f, up(pixels))});
}

/// Two buttons: one does it, the other closes the panel.
void PropertyUseLayer::addAnswers(Text use, const Callback<>& act) {
    // act is copied into the lambda, since the callers pass a temporary that is gone when this
    // method returns.
    m_pUse = uiAddButton(m_pPanel, TranslateUI(use), 0.5f, up(kAnswerUp), {this, [act] { act(); }}, ButtonSize::LLL,
                         ButtonRank::Main);
    uiAddButton(m_pPanel, TranslateUI(Text::Close), 0.5f, up(kUseThingUp), {this, [this] { closeScreen(this); }},
                ButtonSize::L, ButtonRank::Quiet);
}

void PropertyUseLayer::initNomal(int wanted) {
    addShelf(m_pProp->getName());
    if (isPeace(m_pProp->getId())) {
        const std::string question = formatStr(TranslateUI(Text::AskUseItem), m_pProp->getName());
        addText(question + "\n" + m_pProp->getDesc(), kQuestionUp);
        return addUse(up(kAnswerUp));
    }
    // There is no picker yet, so getUse speaks of one piece. That is enough to learn whether the
    // prop goes into the storage at all.
    const bool isStored = !getStoredGain(getUse()).empty();
    addText(m_pProp->getDesc(), isStored ? kAboutUp : kAboutUnstoredUp);
    if (isStored) addStorage();
    // Soldiers are wanted all at once.
    const bool isSoldier = m_pProp->getType() == kSoldierProp;
    // With a single piece there is nothing to choose: m_pCount stays null and getUse counts 1.
    // showGain still has to run, since addStorage leaves its labels empty.
    if (m_iOwned == 1) {
        addUse(up(kAnswerUp));
        return showGain();
    }
    // At least 1, because std::clamp below needs a lower bound that isn't above the upper one.
    // With most = 4, a wanted 10 becomes 4 and a wanted 0 becomes 1; soldiers start at 4 whatever
    // was wanted.
    const int most = std::max(getMostUsed(*m_pProp, m_iOwned), 1);
    m_pCount = CountPicker::addTo(m_pPanel, {.caption = TranslateUI(Text::ItemNumber),
                                             .height = up(kCountUp),
                                             .most = most,
                                             .least = 1,
                                             .count = isSoldier ? most : std::clamp(wanted, 1, most),
                                             .look = kOnPanel,
                                             .changed = {this, [this](int64_t) { showGain(); }}});
    // Owning 10 where 3 can be used gives a picker up to 3, and this button tells why the other 7
    // are out of reach.
    if (most < m_iOwned)
        uiAddButton(m_pPanel, TranslateUI(Text::FewBeds), kMoreBeds, up(kMoreBedsUp), {this, [] { tell(missBeds()); }})
            ->setScale(kMoreBedsSize);
    addUse(up(kUseThingUp));
    // Draws the plate for the starting count. It follows addUse because showGain also sets the
    // rank of that button.
    showGain();
}

// Since at() multiplies by the height again, a thing placed this way keeps its distance from the
// foot on pages of every height.
float PropertyUseLayer::up(float pixels) const {
    return BMLayout::toUnits(pixels) / getHeight();
}

void PropertyUseLayer::addShelf(std::string_view title) {
    addPage(title);
    const float top = m_pScene->getHeight();
    // Low screens hide the shelf's upper part, and on high ones it is larger.
    const float plank = BMLayout::choose(0.78f, 0.98f, 0.58f) * getWidth();
    // The picture must fill the page's width and also reach the scene's top. On a page 600 wide, a
    // plank 468 down needs only 468 / 0.8 = 585, so the width stays 600 and the picture begins 12
    // above the scene. A plank 588 down needs 735, and the picture begins just at the top.
    const float width = std::max(getWidth(), plank / kPlankDown);
    m_pScene->add(Sprite::create("bag/shelf.png"),
                  {.at = {getWidth() / 2, top - plank + kPlankDown * width}, .anchor = {0.5f, 1}, .width = width});
    // Its foot is on the same line as the plank, and as its height is 0.84 of the room above, it
    // ends below the scene's top.
    m_pScene->add(Sprite::create(formatStr("raise/P_%d.png", m_pProp->getId())),
                  {.at = {getWidth() / 2, top - plank}, .anchor = {0.5f, 0}, .height = kThingHeight * plank});
}

void PropertyUseLayer::addUse(float height) {
    m_pUse = uiAddButton(m_pPanel, TranslateUI(Text::UseItem), 0.5f, height, {this, &PropertyUseLayer::callUseProperty},
                         ButtonSize::LLL, ButtonRank::Main);
    nameThing(*m_pUse, Thing::ConfirmUse);
}

// There is no picker here, and with nothing owned getUse gives the count 0, which callUseProperty
// takes as a purchase.
void PropertyUseLayer::initNeedMoney() {
    addShelf(TranslateUI(Text::Notice));
    const PriceText price{.first = TranslateUI(Text::ItemMissing),
                          .before = TranslateUI(Text::Spend),
                          .amount = m_pProp->getMoney(),
                          .after = TranslateUI(Text::ToBuyAndUse)};
    m_pPanel->add(createPriceText(price, kQuestionWidth * getWidth()),
                  {.at = m_pPanel->at(0.5f, up(kQuestionUp)), .anchor = {0.5f, 0.5f}});
    const bool isMove = m_pProp->getId() == kRandomMoveCard;
    m_pUse = uiAddButton(m_pPanel, TranslateUI(Text::Confirm), 0.5f, up(kAnswerUp),
                         {this, isMove ? &PropertyUseLayer::callStartRandom : &PropertyUseLayer::callUseProperty},
                         ButtonSize::LLL, ButtonRank::Main);
}

/// How full the storage is before and after.
void PropertyUseLayer::addStorage() {
    const Size size{kStock.width * getWidth(), BMLayout::toUnits(kStock.height)};
    Node* plate = m_pPanel->add(createParchment(size), {.at = m_pPanel->at(0.5f, up(kStockUp))});
    // front() needs a gain that isn't empty; initNomal has checked that before it comes here.
    const RsType type = getStoredGain(getUse()).front().first;
    // A picture that can't be had is left out, here and for the arrow below; the numbers stand
    // without it.
    if (const Ref<Sprite> sign = Sprite::create(getIcon(type == RsType::Grain ? IconType::Grain : IconType::Iron)))
        plate->add(sign, {.at = plate->at(0.09f, 0.5f), .scale = 0.72f * plate->getHeight() / sign->getHeight()});
    const TextStyle style{.font = "Title", .size = 40, .color = kOnPanel.value, .maxWidth = 0.34f * plate->getWidth()};
    // Kept for showGain, which reckons each chosen count from this same amount.
    m_lHeld = getHeld(type);
    plate->add(Label::create(num2str(m_lHeld), style), {.at = plate->at(0.35f, 0.5f)});
    if (const Ref<Sprite> arrow = Sprite::create("vista/arrow.png"))
        plate->add(arrow, {.at = plate->at(0.57f, 0.5f), .scale = 0.5f * plate->getHeight() / arrow->getHeight()});
    // Empty until showGain runs. From here on a non-null m_pStock marks a prop that goes into the
    // storage.
    m_pStock = plate->add(Label::create("", style), {.at = plate->at(0.79f, 0.5f)});
    m_pStock->setColor(kOnPanel.good);
    m_pLost = plate->add(
        Label::create("", {.font = "Helvetica-Bold", .size = 26, .color = kOnPanel.bad, .maxWidth = style.maxWidth}),
        {.at = plate->at(0.79f, kLossY)});
}

// Called at the start and whenever the picker changes. For props that aren't stored it does
// nothing, so callers needn't ask.
void PropertyUseLayer::showGain() {
    if (m_pStock == nullptr) return;
    const int64_t gain = getStoredGain(getUse()).front().second;
    // With 900 held, a gain of 300 and room for 1000, 1000 remain and 200 are lost. The outer max
    // is for a storage that is already too full: 1200 held stay 1200, and the whole 300 are lost.
    const int64_t after = std::max(m_lHeld, std::min<int64_t>(m_lHeld + gain, getStorageMax()));
    m_pStock->setText(num2str(after));
    // What doesn't fit is lost.
    const int64_t lost = m_lHeld + gain - after;
    // Makes room for the line about the loss, and goes back to the middle when a smaller count
    // fits again.
    m_pStock->setPositionY((lost > 0 ? kStockAboveLoss : 0.5f) * m_pStock->getParent()->getHeight());
    m_pLost->setText(lost > 0 ? formatStr(TranslateUI(Text::LostOf), num2str(lost)) : "");
    // The picker's callback is set before the button exists, hence the check for null.
    if (m_pUse != nullptr) setRank(m_pUse, lost > 0 ? ButtonRank::Grave : ButtonRank::Main, ButtonSize::LLL);
}

void PropertyUseLayer::initHero() {
    const int needed = m_pProp->getCombine();
    const std::string& name = findHero(*m_pProp)->getName();
    const HeroLook look(m_pProp->getHeroid(), getOwnLivery());
    addPage(TranslateUI(Text::WinHero));
    for (const std::string& part : {look.getDoorstep(), look.getPoster()}) uiAddWholePicture(*m_pScene, part);
    uiAddPaperBelow(*m_pScene, up(kHeroPaperUp));
    m_pPanel->add(PanelTitle::create(name, {.size = 64, .maxWidth = kQuestionWidth * getWidth()}),
                  {.at = m_pPanel->at(0.5f, up(kHeroNameUp))});
    // The grade serves as an offset into the texts that follow QualityCommon: 1 takes the first, 5
    // the fifth. The clamp keeps any other quality within these names.
    const int grade = std::clamp(look.quality, 1, kHeroQualities);
    m_pPanel->add(NamePlate::create(TranslateUI(Text::QualityCommon + (grade - 1)),
                                    {.font = "Title", .size = 34, .color = kOnBoard.ofQuality(grade)}),
                  {.at = m_pPanel->at(0.5f, up(kQualityUp))});
    addSouls(formatStr(TranslateUI(Text::AskCombineHero), needed, m_iOwned, name));
    // The button below is added even while souls are lacking; pressing it goes through the check
    // for obstacles first.
    if (m_iOwned < needed) addMissingSouls(needed);
    addAnswers(Text::UseAndWinHero, {this, &PropertyUseLayer::callUseProperty});
}

void PropertyUseLayer::addSouls(const std::string& question) {
    const Size size{kStock.width * getWidth(), BMLayout::toUnits(kSoulsHeight)};
    Node* plate = m_pPanel->add(createParchment(size), {.at = m_pPanel->at(0.5f, up(kQuestionUp))});
    if (plate == nullptr) return;
    plate->add(Sprite::create("emblem/soul.png"), {.at = plate->at(0.1f, 0.5f), .height = 0.8f * size.height});
    // Centred at 0.58, the box spans 0.20 to 0.96 of the plate and leaves the left fifth to the
    // emblem.
    plate->add(Label::create(question, {.size = 30, .color = kOnPanel.value, .box = {0.76f * size.width, 0}}),
               {.at = plate->at(0.58f, 0.5f)});
}

void PropertyUseLayer::addMissingSouls(int needed) {
    const Ref<Sprite> groove = Sprite::create("SecondUIBG/jindutiaodi03.png");
    if (groove == nullptr) return;
    // 12 of 30 give 40 percent; without the casts the division would drop the fraction. The
    // divisor can't be 0, as this runs only when needed is greater than the owned count, which is
    // at least 1 here.
    groove->add(ProgressBar::create("SecondUIBG/jindutiao03.png"), {.at = groove->at(0.5f, 0.5f)})
        ->setPercent(100 * static_cast<float>(m_iOwned) / static_cast<float>(needed));
    groove->add(Label::create(formatStr("%d / %d", m_iOwned, needed), {.size = 26}), {.at = groove->at(0.5f, 0.5f)});
    m_pPanel->add(groove, {.at = m_pPanel->at(0.5f, up(kSoulsUp))});
}

void PropertyUseLayer::initRandom() {
    addPage(TranslateUI(Text::RandomMove));
    uiAddWholePicture(*m_pScene, "bag/journey.png");
    uiAddPlateBelow(*m_pScene, up(kPlateUp));
    addText(TranslateUI(Text::AboutRandomMove), kOnPlateUp);
    // At least one card is owned on this page, so callStartRandom doesn't turn to diamonds.
    addAnswers(Text::Move, {this, &PropertyUseLayer::callStartRandom});
}

// Uses a window instead of addPage, so m_pScene stays null and up(), which goes by the layer's
// height, isn't used here.
void PropertyUseLayer::initSuper() {
    m_pPanel =
        uiAddWindow(this,
                    {.title = TranslateUI(Text::TargetedMove), .emblem = "emblem/map.png", .size = WindowSize::Tall})
            .panel;
    // The callback reads m_pUse when it fires, not when it is made; that lets the button be added
    // to the finished target afterwards.
    m_pTarget = MoveTarget::addTo(m_pPanel, {this, [this] { setUsable(m_pUse, m_pTarget->getNodeId() != 0); }});
    m_pUse = uiAddButton(m_pTarget, TranslateUI(Text::Move), 0.5f, 0.062f, {this, &PropertyUseLayer::callStartSuper},
                         ButtonSize::LLL, ButtonRank::Main);
    // No node is chosen yet. From the first choice on, the target's callback decides whether the
    // button can be used.
    ashing(m_pUse);
}

// The order matters: 0 stands for a piece still to be bought, whatever its type. A hero takes the
// full number of souls, even if fewer are owned.
PropUse PropertyUseLayer::getUse() const {
    if (m_iOwned < 1) return {m_pProp, 0};
    if (m_pProp->getType() == kHeroProp) return {m_pProp, m_pProp->getCombine()};
    return {m_pProp, m_pCount != nullptr ? static_cast<int>(m_pCount->getCount()) : 1};
}

// Obstacles come before the price, so nobody is asked for diamonds for a thing he can't use now.
// The request itself waits in the callback given to takeIntoStorage.
void PropertyUseLayer::callUseProperty() {
    const PropUse use = getUse();
    const std::string obstacle = findObstacle(use);
    if (!obstacle.empty()) return showWarning(obstacle);
    if (use.count == 0 && !checkDiamonds(m_pProp->getMoney())) return closeScreen(this);
    Rewards stored;
    for (const auto& [type, amount] : getStoredGain(use)) stored.push_back({type, amount});
    // use is captured by value: what is sent is what was checked, even if the picker has moved
    // since.
    takeIntoStorage(stored, {this, [this, use] { reqUseProperty(use); }},
                    TranslateUI(Text::StorageTooSmallForItem) + "\n" + TranslateUI(Text::AskUseAndLoseRest));
}

void PropertyUseLayer::reqUseProperty(const PropUse& use) {
    useProps(use, {this, &PropertyUseLayer::respUseProperty});
}

// On failure the gain isn't looked at, and the page stays for another try.
void PropertyUseLayer::respUseProperty(int status, const PropGain& gain) {
    if (status != iSUCCESS) return alertRespInfo(status);
    showGained(gain);
    closeScreen(this);
}

// The target isn't known beforehand, so the check is made for kAnywhere. How it is paid is settled
// before leaveTroops and handed on by value.
void PropertyUseLayer::callStartRandom() {
    if (!checkCityMove(kAnywhere)) return;
    const bool inDiamonds = m_iOwned < 1;
    if (inDiamonds && !checkDiamonds(m_pProp->getMoney())) return closeScreen(this);
    leaveTroops({this, [this, inDiamonds] {
                     reqMoveCityByRandom(inDiamonds);
                     closeScreen(this);
                 }});
}

// 0 means that no node is chosen. The id is copied, so a later choice on the map doesn't change a
// move already under way.
void PropertyUseLayer::callStartSuper() {
    const int nodeId = m_pTarget->getNodeId();
    if (nodeId == 0 || !checkCityMove(nodeId)) return;
    leaveTroops({this, [this, nodeId] {
                     reqMoveCity(nodeId, false);
                     closeScreen(this);
                 }});
}
