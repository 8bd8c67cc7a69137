#include "login/AccountMgrLayer.h"

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "login/RegisterLayer.h"
#include "model/AccountValues.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/role/Role.h"
#include "model/role/ServerInfo.h"
#include "session/CtrlFunc.h"
#include "uikit/GameTerms.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/LordParts.h"
#include "uikit/panels/SettingRow.h"
#include "uikit/panels/Vista.h"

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
    Node* reason = add(Sprite::create("vista/setting.png"), {.at = at(0.5f, 0.548f)});
    const float width = 0.9f * reason->getWidth();
    reason->add(Label::create(TranslateUI(Text::PlayingAsGuest),
                              {.size = 26, .color = kOnBoard.ofQuality(5), .maxWidth = width}),
                {.at = reason->at(0.5f, 0.69f)});
    reason->add(Label::create(TranslateUI(Text::KeepCityAnywhere), {.size = 24, .maxWidth = width}),
                {.at = reason->at(0.5f, 0.29f)});
    uiAddButton(this, TranslateUI(Text::Register), 0.5f, 0.135f, {this, &AccountMgrLayer::callRegister},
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
    float height = AccountValues::sm_bIsRegistered ? 0.49f : 0.455f;
    for (const auto& [emblem, caption, value] :
         {Fact{"vista/banner.png", Text::MemberHouse, getRaceNameByType(lord.getRaceType())},
          {"vista/star.png", Text::MemberLevel, std::to_string(lord.getLevel())},
          {"vista/alliance.png", Text::MemberAlliance, alliance.empty() ? TranslateUI(Text::NoAlliance) : alliance},
          {"vista/server.png", Text::ServerOfAccount, ServerInfo::sm_serverName}}) {
        if (!value.empty()) uiAddFact(m_pLord, emblem, TranslateUI(caption), value, height);
        height -= AccountValues::sm_bIsRegistered ? 0.075f : 0.08f;
    }
}

void AccountMgrLayer::callLogout() {
    BMMessageBox::show({.text = TranslateUI(Text::AskLogOut), .ok = {this, [] { logout(true); }}});
}

void AccountMgrLayer::callRegister() {
    const auto open = [this] { openScreen(RegisterLayer::create(), {.in = this}); };
    BMMessageBox::show({.text = TranslateUI(Text::BindGuestAccount), .ok = {this, open}});
}
