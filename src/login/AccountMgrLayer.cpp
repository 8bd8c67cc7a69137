#include "login/AccountMgrLayer.h"

#include <vector>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "login/RegisterLayer.h"
#include "model/AccountValues.h"
#include "model/DataModel.h"
#include "model/city/Building.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/role/Role.h"
#include "model/role/ServerInfo.h"
#include "session/CtrlFunc.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/LordParts.h"
#include "uikit/panels/Vista.h"

namespace {

// Of the screen.
constexpr float kFactsHeight = 0.126f;
constexpr float kFactsWidth = 0.94f;
/// In the pixels of pictures.
constexpr float kFactEmblem = 100;

/// The castle's shape, and the middle of it and of what is told below.
struct Heights {
    const char* shape;
    float castle;
    float facts;
};
/// A guest has more to read.
const Heights& getHeights() {
    static constexpr Heights kOfGuest[] = {
        {"tall_", 0.655f, 0.322f}, {"tall_", 0.693f, 0.38f}, {"high_", 0.688f, 0.372f}};
    static constexpr Heights kOfLord[] = {
        {"great_", 0.603f, 0.222f}, {"great_", 0.649f, 0.31f}, {"tall_", 0.624f, 0.26f}};
    const auto& heights = AccountValues::sm_bIsRegistered ? kOfLord : kOfGuest;
    return BMLayout::choose(heights[0], heights[1], heights[2]);
}

}  // namespace

bool AccountMgrLayer::init() {
    if (!Layer::init()) return false;
    uiAddPage(this, {.title = TranslateUI(Text::Account)});
    keepLoaded(this, &AccountMgrLayer::showLord);
    if (AccountValues::sm_bIsRegistered) {
        uiAddButton(this, TranslateUI(Text::LogOut), 0.5f, BMLayout::choose(0.088f, 0.14f, 0.1f),
                    {this, &AccountMgrLayer::callLogout}, ButtonSize::LLL);
        return true;
    }
    // Why he should.
    const float width = 0.88f * getWidth();
    add(Label::create(TranslateUI(Text::PlayingAsGuest),
                      {.font = "Title", .size = 32, .color = kOnBoard.ofQuality(5), .maxWidth = width}),
        {.at = at(0.5f, 0.222f)});
    add(Label::create(TranslateUI(Text::KeepCityAnywhere), {.size = 27, .maxWidth = width}), {.at = at(0.5f, 0.178f)});
    uiAddButton(this, TranslateUI(Text::Register), 0.5f, 0.1f, {this, &AccountMgrLayer::callRegister}, ButtonSize::LLL,
                ButtonRank::Main);
    return true;
}

void AccountMgrLayer::showLord() {
    remove(m_pLord);
    m_pLord = add(Node::create());
    m_pLord->setContentSize(getContentSize());
    const Role& lord = *getMyRole();
    // His castle, as large as the screen leaves room, and he himself before it.
    const Building* hall = CityHelper::getBuildingByType(iTYPE_TOWN_HALL);
    const Heights& heights = getHeights();
    const std::string shape = heights.shape;
    const std::string castle = hall != nullptr ? getVistaOf(*hall, shape) : "vista/" + shape + "hall_1.png";
    Vista* vista = Vista::addTo(m_pLord, castle, heights.castle);
    if (Sprite* figure = vista->addFigure(getLordPicture(lord), 1.06f)) figure->setPositionX(0.2f * vista->getWidth());
    Node* plate = vista->getPlate();
    const float width = 0.9f * plate->getWidth();
    plate->add(Label::create(lord.getName(), {.font = "Title", .size = 50, .maxWidth = width}),
               {.at = plate->at(0.5f, 0.62f)});
    plate->add(Label::create(getMyCity()->getName(), {.size = 30, .color = kOnBoard.caption, .maxWidth = width}),
               {.at = plate->at(0.5f, 0.23f)});
    addFacts(lord);
}

void AccountMgrLayer::addFacts(const Role& lord) {
    struct Fact {
        const char* emblem;
        Text caption;
        std::string value;
    };
    const std::string& alliance = lord.getAllianceName();
    std::vector<Fact> facts{
        {"emblem/banner.png", Text::MemberHouse, getRaceNameByType(lord.getRaceType())},
        {"emblem/star.png", Text::MemberLevel, std::to_string(lord.getLevel())},
        {"emblem/handshake.png", Text::MemberAlliance, alliance.empty() ? TranslateUI(Text::NoAlliance) : alliance},
        {"emblem/map.png", Text::ServerOfAccount, ServerInfo::sm_serverName}};
    std::erase_if(facts, [](const Fact& fact) { return fact.value.empty(); });
    Node* strip =
        m_pLord->add(NineSlice::create("SpecialUI/tile.png", {kFactsWidth * getWidth(), kFactsHeight * getHeight()}),
                     {.at = at(0.5f, getHeights().facts)});
    const float step = strip->getWidth() / static_cast<float>(facts.size());
    const float room = 0.92f * step;
    float x = step / 2;
    for (const Fact& fact : facts) {
        // The emblems stand on its upper edge.
        const Ref<Sprite> emblem = Sprite::create(fact.emblem);
        strip->add(emblem, {.at = {x, 0.98f * strip->getHeight()},
                            .scale = BMLayout::toUnits(kFactEmblem) / emblem->getHeight()});
        strip->add(Label::create(TranslateUI(fact.caption), {.size = 25, .color = kOnBoard.caption, .maxWidth = room}),
                   {.at = {x, 0.51f * strip->getHeight()}});
        strip->add(Label::create(fact.value, {.font = "Title", .size = 32, .maxWidth = room}),
                   {.at = {x, 0.24f * strip->getHeight()}});
        x += step;
    }
}

void AccountMgrLayer::callLogout() {
    BMMessageBox::show({.text = TranslateUI(Text::AskLogOut), .ok = {this, [] { logout(true); }}});
}

void AccountMgrLayer::callRegister() {
    const auto open = [this] { openScreen(RegisterLayer::create(), {.in = this}); };
    BMMessageBox::show({.text = TranslateUI(Text::BindGuestAccount), .ok = {this, open}});
}
