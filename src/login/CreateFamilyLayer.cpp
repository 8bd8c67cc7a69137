#include "login/CreateFamilyLayer.h"

#include <random>
#include <string>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Host.h"
#include "engine/render/Pictures.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/role/House.h"
#include "model/role/Role.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PanelTitle.h"

namespace {

constexpr int kNothingChanged = 10036;

struct House {
    RaceType type;
    const char* picture;
    float x;
    // Texts.
    Text title;
    Text name;
    Text description;
};
constexpr House kHouses[] = {
    {RaceType::Corvane, "SpecialUI/jiazucorvane", 0.5f, Text::HouseCorvane, Text::CorvaneMotto, Text::AboutCorvane},
    {RaceType::Ambrel, "SpecialUI/jiazuambrel", 0.2f, Text::HouseAmbrel, Text::AmbrelMotto, Text::AboutAmbrel},
    {RaceType::Sidrath, "SpecialUI/jiazusidrath", 0.8f, Text::HouseSidrath, Text::SidrathMotto, Text::AboutSidrath},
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
    uiAddButton(this, TranslateUI(Text::Ok), 0.5f, 0.08f, {this, &CreateFamilyLayer::callConfirm}, ButtonSize::L);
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
    for (const House& house : kHouses) {
        const std::string chosen = getPicture(house, true);
        const MenuItemLooks looks{.normal = getPicture(house, false), .pressed = chosen, .disabled = chosen};
        const auto tapped = [this, index = m_vecHouses.size()] { choose(index); };
        m_vecHouses.push_back(uiAddButton(this, makeButton(looks, {this, tapped}), house.x, 0.73f));
    }
}

void CreateFamilyLayer::addTexts() {
    for (const float height : {0.56f, 0.18f}) {
        add(Sprite::create("SecondUIBG/fengexianlan02.png"), {.at = at(0.5f, height)});
    }
    m_pTitle = uiAddTitleSub(this, {}, 0.5f, 0.53f);
    const Size box{0.8f * getWidth(), 0};
    m_pDescription = add(Label::create({}, {.font = "Arial", .size = 30, .box = box, .align = Align::Left}),
                         {.at = at(0.5f, 0.48f), .anchor = {0.5f, 1}});
    m_pName =
        add(Label::create({}, {.font = "Helvetica-Bold", .size = 30, .maxWidth = box.width}), {.at = at(0.5f, 0.15f)});
}

void CreateFamilyLayer::choose(size_t index) {
    m_iHouse = index;
    const House& house = kHouses[index];
    // The chosen one can't be tapped.
    for (size_t i = 0; i < m_vecHouses.size(); ++i) m_vecHouses[i]->setEnabled(i != index);
    m_pTitle->setText(TranslateUI(house.title));
    m_pDescription->setText(TranslateUI(house.description));
    m_pName->setText(TranslateUI(Text::YourHouse) + " " + TranslateUI(house.name));
    LOG_DEBUG("house = %d", static_cast<int>(house.type));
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
