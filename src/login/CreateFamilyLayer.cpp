/*
 * Lets a new player choose a house, and a name if he has none, and then shows him crowned.
 * choose() and showPlayer() keep m_iHouse and m_eSex in step with the picture. callConfirm() goes
 * straight to joinHouse() or first through askName() and respName(). Once the server has agreed,
 * respChooseRace() calls chosen() and beCrowned() plays the ceremony, which ends by its own time
 * or by a tap. Either way endCeremony() calls crowned().
 */
#include "login/CreateFamilyLayer.h"

#include <cmath>
#include <random>
#include <string>
#include <utility>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Format.h"
#include "base/Host.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/touch/TouchDispatcher.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/Texts.h"
#include "localdb/VarMgr.h"
#include "login/NameChoice.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/role/House.h"
#include "model/role/Role.h"
#include "uikit/AudioMgr.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr int kNothingChanged = 10036;

/// Of the window: where all is told of the chosen house, and the tabs above it.
constexpr float kPlate = 0.305f;
constexpr float kTabWidth = 0.315f;
/// Of the tab.
constexpr float kNameUp = 0.17f;
/// Until all has left the screen but the land.
constexpr float kLeaves = 0.35f;

struct House {
    RaceType type;
    const char* picture;
    float x;
    Text title;
    Text name;
    Text description;
    /// What it does better than the others, and by how much.
    Text strength;
    // Points at the variable, so choose() tells the value it has at that moment, not the one at
    // start-up.
    const float* bonus;
    const char* home;
};
// An index into this table is also the index into m_vecHouses and m_vecNames, which addHouses()
// fills in the same order.
constexpr House kHouses[] = {
    {RaceType::Corvane, "SpecialUI/jiazucorvane", 0.5f, Text::HouseCorvane, Text::CorvaneMotto, Text::AboutCorvane,
     Text::CorvaneStrength, &VarMgr::sm_fRaceAdditionDfdWall, "house/corvane"},
    {RaceType::Ambrel, "SpecialUI/jiazuambrel", 0.175f, Text::HouseAmbrel, Text::AmbrelMotto, Text::AboutAmbrel,
     Text::AmbrelStrength, &VarMgr::sm_fRaceAdditionAtkSoldier, "house/ambrel"},
    {RaceType::Sidrath, "SpecialUI/jiazusidrath", 0.825f, Text::HouseSidrath, Text::SidrathMotto, Text::AboutSidrath,
     Text::SidrathStrength, &VarMgr::sm_fRaceAdditionResTax, "house/sidrath"},
};

std::string getPicture(const House& house, bool isChosen) {
    return std::string(house.picture) + (isChosen ? "01.png" : "02.png");
}

/// With the player before it.
std::string getHome(const House& house, SexType sex, bool isCrowned) {
    return std::string(house.home) + (sex == SexType::Female ? "_lady" : "_lord") +
           (isCrowned ? "_crowned.png" : ".png");
}

}  // namespace

bool CreateFamilyLayer::init(const Options& options) {
    if (!Layer::init()) return false;
    m_oOptions = options;
    std::mt19937 random(static_cast<unsigned>(getMillisClient()));
    // A lord who already has a name keeps his sex; for a nameless one it is drawn by lot, and
    // NameChoice can change it later.
    m_eSex = !options.name.empty() ? getMyRole()->getSexType() : random() % 2 == 0 ? SexType::Female : SexType::Male;
    addHome();
    addHouses();
    addTexts();
    uiAddButton(this, TranslateUI(Text::JoinHouse), 0.5f, 0.055f, {this, &CreateFamilyLayer::callConfirm},
                ButtonSize::LLL, ButtonRank::Main);
    // Nobody is led to a house.
    choose(random() % std::size(kHouses));
    return true;
}

CreateFamilyLayer::~CreateFamilyLayer() {
    // They are seen once in a player's life.
    for (const House& house : kHouses) {
        // The names must be built by the same helpers that loaded the pictures. Together 18 are
        // dropped: 6 of the tabs and 12 of the homes.
        for (const bool isChosen : {true, false}) pictures().dropTexture(getPicture(house, isChosen));
        for (const SexType sex : {SexType::Female, SexType::Male}) {
            for (const bool isCrowned : {true, false}) pictures().dropTexture(getHome(house, sex, isCrowned));
        }
    }
}

void CreateFamilyLayer::addHome() {
    // The first house only fills the place until choose() puts in the one drawn by lot.
    m_pHome = uiAddWholePicture(*this, getHome(kHouses[0], m_eSex, false));
    uiAddPlateBelow(*this, kPlate);
    add(PanelTitle::create(TranslateUI(Text::ChooseHouse), {.size = 48, .maxWidth = 0.9f * getWidth()}),
        {.at = at(0.5f, 0.955f)});
    add(NamePlate::create(TranslateUI(Text::EachHouseCanWin), {.size = 25, .maxWidth = 0.8f * getWidth()}),
        {.at = at(0.5f, 0.905f)});
}

void CreateFamilyLayer::addHouses() {
    const TextStyle style{.font = "Title", .size = 27, .maxWidth = 0.28f * getWidth()};
    for (const House& house : kHouses) {
        const std::string chosen = getPicture(house, true);
        const MenuItemLooks looks{.normal = getPicture(house, false), .pressed = chosen, .disabled = chosen};
        // The index is copied before the tab is pushed, so it is the place the tab is about to
        // take: 0, 1, 2.
        const auto tapped = [this, index = m_vecHouses.size()] { choose(index); };
        MenuItem* tab = uiAddButton(this, makeButton(looks, {this, tapped}), house.x, 0);
        tab->setScale(kTabWidth * getWidth() / tab->getWidth());
        const float height = tab->getScale() * tab->getHeight();
        // Half its scaled height above the plate's edge, so that the tab stands on it. The height
        // must therefore be taken after the scale is set.
        tab->setPosition({house.x * getWidth(), kPlate * getHeight() + height / 2});
        m_vecHouses.push_back(tab);
        m_vecNames.push_back(add(Label::create(TranslateUI(house.title), style),
                                 {.at = at(house.x, kPlate) + Point{0, kNameUp * height}}));
    }
}

void CreateFamilyLayer::addTexts() {
    const Size box{0.88f * getWidth(), 0};
    const TextStyle motto{.font = "Helvetica-Bold", .size = 28, .color = kOnPanel.value, .maxWidth = box.width};
    m_pMotto = add(Label::create({}, motto), {.at = at(0.5f, 0.256f)});
    const TextStyle strength{.font = "Title", .size = 34, .color = kOnPanel.good, .maxWidth = box.width};
    m_pStrength = add(Label::create({}, strength), {.at = at(0.5f, 0.21f)});
    m_pDescription = add(Label::create({}, {.font = "Arial", .size = 27, .color = kOnPanel.value, .box = box}),
                         {.at = at(0.5f, 0.137f)});
}

void CreateFamilyLayer::choose(size_t index) {
    m_iHouse = index;
    const House& house = kHouses[index];
    for (size_t i = 0; i < m_vecHouses.size(); ++i) {
        // The chosen one can't be tapped.
        m_vecHouses[i]->setEnabled(i != index);
        m_vecNames[i]->setColor(i == index ? kOnCloth.value : kOnBoard.caption);
    }
    showPlayer(m_eSex);
    m_pDescription->setText(TranslateUI(house.description));
    m_pMotto->setText(TranslateUI(Text::YourHouse) + " " + TranslateUI(house.name));
    // A bonus of 0.15 is told as +15%. Rounding keeps a float that lies just below a whole percent
    // from losing one.
    m_pStrength->setText(formatStr("+%d%%  ", static_cast<int>(std::lround(100 * *house.bonus))) +
                         TranslateUI(house.strength));
    LOG_DEBUG("house = %d", static_cast<int>(house.type));
}

void CreateFamilyLayer::showPlayer(SexType sex) {
    m_eSex = sex;
    const House& house = kHouses[m_iHouse];
    if (m_pHome != nullptr) m_pHome->setPicture(getHome(house, sex, false));
    // beCrowned() changes to this picture within a short flash, so it is read now, at each change
    // of house or sex.
    pictures().readAhead(getHome(house, sex, true));
}

void CreateFamilyLayer::callConfirm() {
    if (m_oOptions.name.empty()) return askName();
    joinHouse();
}

void CreateFamilyLayer::clearScene() {
    // Nothing can be pressed while the parts slide away.
    touches().rest(kLeaves);
    for (const Ref<Node>& part : getChildren()) {
        // Parts of the upper half go up by 0.2 of the screen and the others down by 0.5: the title
        // at 0.955 ends at 1.155, out of sight. Then they are hidden, not removed.
        const bool isAbove = part->getPosition().y > getHeight() / 2;
        if (part != m_pHome) part->run(sequence(sineIn(moveBy(kLeaves, at(0, isAbove ? 0.2f : -0.5f))), hide()));
    }
}

void CreateFamilyLayer::askName() {
    // Must come before the new title and the name choice are added, or they would be swept away
    // with the old parts.
    clearScene();
    const House& house = kHouses[m_iHouse];
    add(PanelTitle::create(TranslateUI(house.title), {.size = 60, .maxWidth = 0.9f * getWidth()}),
        {.at = at(0.5f, 0.945f)});
    add(NameChoice::create({.sex = m_eSex,
                            .house = house.type,
                            .changed = {this, &CreateFamilyLayer::showPlayer},
                            .named = {this, &CreateFamilyLayer::respName}}));
}

void CreateFamilyLayer::respName(const std::string& name) {
    m_oOptions.name = name;
    // Whom the server didn't name stays who he was.
    if (name.empty()) m_eSex = getMyRole()->getSexType();
    joinHouse();
}

void CreateFamilyLayer::joinHouse() {
    chooseHouse(kHouses[m_iHouse].type, {this, &CreateFamilyLayer::respChooseRace});
}

void CreateFamilyLayer::respChooseRace(int status) {
    // His choice can have arrived without its answer.
    if (status != iSUCCESS && status != kNothingChanged) return alertRespInfo(status);
    jntFBLogEvent("select_family");
    jntAFLogEvent("select_family");
    // Called without a test, so whoever creates the layer has to set it; crowned may be left
    // empty.
    m_oOptions.chosen();
    beCrowned();
}

void CreateFamilyLayer::beCrowned() {
    constexpr float kFlash = 0.12f;
    constexpr float kFades = 0.6f;
    constexpr float kStays = 1.8f;
    const House& house = kHouses[m_iHouse];
    // The ceremony is played once. A second call, or a missing picture of the home, goes straight
    // to its end.
    if (std::exchange(m_bIsCrowned, true) || m_pHome == nullptr) return endCeremony();
    clearScene();
    // All wear his colours when the light fades.
    const auto dress = [this, &house] { m_pHome->setPicture(getHome(house, m_eSex, true)); };
    Node* light = add(ColorLayer::create({255, 255, 255, 1}));
    // In seconds: the parts leave until 0.35, the light is full at 0.47 and hides the change of
    // picture, it has faded at 1.07, and the ceremony ends at 2.87 unless a tap comes first.
    light->run(sequence(delay(kLeaves), fadeTo(kFlash, 255), call({this, dress}), fadeTo(kFades, 0), delay(kStays),
                        call({this, &CreateFamilyLayer::endCeremony})));
    AudioMgr::sharedInstance().musicHeroJoins();
    const std::string& name = m_oOptions.name;
    // Without a name there is nobody to hail, so the title of the house stands in its place.
    const std::string praise = name.empty() ? TranslateUI(house.title) : formatStr(TranslateUI(Text::LongLive), name);
    const TextStyle style{.size = 60, .maxWidth = 0.9f * getWidth()};
    Node* words = add(PanelTitle::create(praise, style), {.at = at(0.5f, 0.945f)});
    words->setOpacity(0);
    words->run(sequence(delay(kLeaves), fadeIn(0.2f)));
    Node* greeting = add(NamePlate::create(TranslateUI(Text::PeopleGreetYou), {.size = 34, .maxWidth = style.maxWidth}),
                         {.at = at(0.5f, 0.07f)});
    greeting->setVisible(false);
    greeting->run(sequence(delay(kLeaves + kFades), show()));
    takeTouches();
}

void CreateFamilyLayer::touchEnded(const Touch& /*touch*/) {
    endCeremony();
}

void CreateFamilyLayer::endCeremony() {
    // The callback is taken out before it is called, so the tap and the timer together still call
    // it once. Held in a local, it also outlives the layer if it closes it.
    if (const Callback<> crowned = std::exchange(m_oOptions.crowned, {})) crowned();
}
