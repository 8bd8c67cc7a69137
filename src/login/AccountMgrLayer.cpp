#include "login/AccountMgrLayer.h"

#include <vector>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "login/RegisterLayer.h"
#include "model/AccountValues.h"
#include "model/DataModel.h"
#include "model/city/City.h"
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
constexpr float kTileHeight = 0.13f;
constexpr float kTileStep = 0.142f;
constexpr float kFirstTile = 0.505f;

}  // namespace

bool AccountMgrLayer::init() {
    if (!Layer::init()) return false;
    uiAddPage(this, {.title = TranslateUI(Text::Account)});
    keepLoaded(this, &AccountMgrLayer::showLord);
    if (AccountValues::sm_bIsRegistered) {
        uiAddButton(this, TranslateUI(Text::LogOut), 0.5f, 0.105f, {this, &AccountMgrLayer::callLogout},
                    ButtonSize::LLL);
        return true;
    }
    // Why he should.
    const float width = 0.88f * getWidth();
    add(Label::create(TranslateUI(Text::PlayingAsGuest),
                      {.font = "Title", .size = 32, .color = kOnBoard.ofQuality(5), .maxWidth = width}),
        {.at = at(0.5f, 0.24f)});
    add(Label::create(TranslateUI(Text::KeepCityAnywhere), {.size = 27, .maxWidth = width}), {.at = at(0.5f, 0.197f)});
    uiAddButton(this, TranslateUI(Text::Register), 0.5f, 0.115f, {this, &AccountMgrLayer::callRegister},
                ButtonSize::LLL, ButtonRank::Main);
    return true;
}

void AccountMgrLayer::showLord() {
    remove(m_pLord);
    m_pLord = add(Node::create());
    m_pLord->setContentSize(getContentSize());
    const Role& lord = *getMyRole();
    Vista* vista = Vista::addTo(m_pLord, "vista/country.png", 0.75f);
    vista->addFigure(getLordPicture(lord));
    vista->write(lord.getName(), getMyCity()->getName());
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
    for (size_t i = 0; i < facts.size(); ++i) {
        // Two stand beside each other; the last one may have the row for itself.
        const bool isWide = i % 2 == 0 && i + 1 == facts.size();
        const Fact& fact = facts[i];
        Node* tile = m_pLord->add(NineSlice::create("SpecialUI/tile.png", {(isWide ? 0.94f : 0.462f) * getWidth(),
                                                                           kTileHeight * getHeight()}),
                                  {.at = at(isWide       ? 0.5f
                                            : i % 2 == 0 ? 0.261f
                                                         : 0.739f,
                                            kFirstTile - static_cast<float>(i / 2) * kTileStep)});
        const Ref<Sprite> emblem = Sprite::create(fact.emblem);
        const float left = tile->getHeight();
        tile->add(emblem, {.at = {left / 2 + BMLayout::toUnits(4), tile->getHeight() / 2},
                           .scale = 0.72f * tile->getHeight() / emblem->getHeight()});
        const float room = 0.96f * tile->getWidth() - left;
        tile->add(Label::create(TranslateUI(fact.caption), {.size = 25, .color = kOnBoard.caption, .maxWidth = room}),
                  {.at = {left, 0.7f * tile->getHeight()}, .anchor = {0, 0.5f}});
        tile->add(Label::create(fact.value, {.font = "Title", .size = 34, .maxWidth = room}),
                  {.at = {left, 0.34f * tile->getHeight()}, .anchor = {0, 0.5f}});
    }
}

void AccountMgrLayer::callLogout() {
    BMMessageBox::show({.text = TranslateUI(Text::AskLogOut), .ok = {this, [] { logout(true); }}});
}

void AccountMgrLayer::callRegister() {
    const auto open = [this] { openScreen(RegisterLayer::create(), {.in = this}); };
    BMMessageBox::show({.text = TranslateUI(Text::BindGuestAccount), .ok = {this, open}});
}
