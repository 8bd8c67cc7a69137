#include "login/CreateFamilyLayer.h"

#include <cmath>
#include <random>
#include <string>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Format.h"
#include "base/Host.h"
#include "engine/render/Pictures.h"
#include "localdb/Texts.h"
#include "localdb/VarMgr.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/role/House.h"
#include "model/role/Role.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Vista.h"

namespace {

constexpr int kNothingChanged = 10036;

struct House {
    RaceType type;
    const char* picture;
    float x;
    Text title;
    Text name;
    Text description;
    /// What it does better than the others, and by how much.
    Text strength;
    const float* bonus;
    const char* castle;
};
constexpr House kHouses[] = {
    {RaceType::Corvane, "SpecialUI/jiazucorvane", 0.5f, Text::HouseCorvane, Text::CorvaneMotto, Text::AboutCorvane,
     Text::CorvaneStrength, &VarMgr::sm_fRaceAdditionDfdWall, "vista/flat_corvane.png"},
    {RaceType::Ambrel, "SpecialUI/jiazuambrel", 0.2f, Text::HouseAmbrel, Text::AmbrelMotto, Text::AboutAmbrel,
     Text::AmbrelStrength, &VarMgr::sm_fRaceAdditionAtkSoldier, "vista/flat_ambrel.png"},
    {RaceType::Sidrath, "SpecialUI/jiazusidrath", 0.8f, Text::HouseSidrath, Text::SidrathMotto, Text::AboutSidrath,
     Text::SidrathStrength, &VarMgr::sm_fRaceAdditionResTax, "vista/flat_sidrath.png"},
};

std::string getPicture(const House& house, bool isChosen) {
    return std::string(house.picture) + (isChosen ? "01.png" : "02.png");
}

}  // namespace

bool CreateFamilyLayer::init(const Callback<>& chosen) {
    if (!Layer::init()) return false;
    m_oChosen = chosen;
    // There is nothing to go back to.
    uiAddPage(this, {.title = TranslateUI(Text::ChooseHouse)}).back->removeFromParent();
    addHouses();
    addTexts();
    uiAddButton(this, TranslateUI(Text::Ok), 0.5f, 0.08f, {this, &CreateFamilyLayer::callConfirm}, ButtonSize::LLL,
                ButtonRank::Main);
    // Nobody is led to a house.
    std::mt19937 random(static_cast<unsigned>(getMillisClient()));
    choose(random() % std::size(kHouses));
    return true;
}

CreateFamilyLayer::~CreateFamilyLayer() {
    // They are seen once in a player's life.
    for (const House& house : kHouses) {
        for (const bool isChosen : {true, false}) pictures().dropTexture(getPicture(house, isChosen));
    }
}

void CreateFamilyLayer::addHouses() {
    const TextStyle style{.font = "Title", .size = 26, .maxWidth = 0.29f * getWidth()};
    for (const House& house : kHouses) {
        const std::string chosen = getPicture(house, true);
        const MenuItemLooks looks{.normal = getPicture(house, false), .pressed = chosen, .disabled = chosen};
        const auto tapped = [this, index = m_vecHouses.size()] { choose(index); };
        m_vecHouses.push_back(uiAddButton(this, makeButton(looks, {this, tapped}), house.x, 0.73f));
        m_vecNames.push_back(add(Label::create(TranslateUI(house.title), style), {.at = at(house.x, 0.548f)}));
    }
}

void CreateFamilyLayer::addTexts() {
    const Size box{0.84f * getWidth(), 0};
    m_pDescription = add(Label::create({}, {.font = "Arial", .size = 24, .box = box, .align = Align::Left}),
                         {.at = at(0.5f, 0.478f), .anchor = {0.5f, 1}});
    m_pMotto =
        add(Label::create({}, {.font = "Helvetica-Bold", .size = 30, .maxWidth = box.width}), {.at = at(0.5f, 0.502f)});
}

void CreateFamilyLayer::choose(size_t index) {
    m_iHouse = index;
    const House& house = kHouses[index];
    for (size_t i = 0; i < m_vecHouses.size(); ++i) {
        // The chosen one can't be tapped.
        m_vecHouses[i]->setEnabled(i != index);
        m_vecHouses[i]->setScale(i == index ? 1 : 0.86f);
        m_vecNames[i]->setColor(i == index ? kOnCloth.caption : kOnBoard.caption);
    }
    m_pDescription->setText(TranslateUI(house.description));
    m_pMotto->setText(TranslateUI(Text::YourHouse) + " " + TranslateUI(house.name));
    showStrength(house.castle, *house.bonus, house.strength);
    LOG_DEBUG("house = %d", static_cast<int>(house.type));
}

void CreateFamilyLayer::showStrength(const char* castle, float bonus, Text strength) {
    if (m_pStrength != nullptr) m_pStrength->removeFromParent();
    m_pStrength = Vista::addTo(this, castle, 0.245f);
    if (m_pStrength != nullptr)
        m_pStrength->write(formatStr("+%d%%", static_cast<int>(std::lround(100 * bonus))), TranslateUI(strength), 60);
}

void CreateFamilyLayer::callConfirm() {
    chooseHouse(kHouses[m_iHouse].type, {this, &CreateFamilyLayer::respChooseRace});
}

void CreateFamilyLayer::respChooseRace(int status) {
    // His choice can have arrived without its answer.
    if (status != iSUCCESS && status != kNothingChanged) return alertRespInfo(status);
    jntFBLogEvent("select_family");
    jntAFLogEvent("select_family");
    m_oChosen();
}
