#include "login/AccountMgrLayer.h"

#include "localdb/TextConfig.h"
#include "login/RegisterLayer.h"
#include "model/DataModel.h"
#include "session/CtrlFunc.h"
#include "uikit/GameTerms.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/SettingRow.h"
#include "uikit/panels/Vista.h"

namespace {

/// In the table of words.
constexpr int kNoAlliance = 11;
constexpr int kServer = 163870;

}  // namespace

bool AccountMgrLayer::init() {
    if (!Layer::init()) return false;
    uiAddPage(this, {.title = TranslateUI(2001)});
    const Role& lord = *getMyRole();
    Vista* vista = Vista::addTo(this, "vista/country.png", 0.75f);
    vista->addFigure(lord.getSexType() == SexType::Male ? "wanjianan.png" : "wanjianv.png");
    vista->write(lord.getName(), getMyCity()->getName());
    addFacts(lord);
    if (DataModel::sm_bIsRegistered) {
        uiAddButton(this, TranslateUI(2005), 0.5f, 0.105f, {this, &AccountMgrLayer::callLogout}, ButtonSize::LLL);
        return true;
    }
    const TextStyle hint{.size = 26, .color = kOnBoard.ofQuality(5), .maxWidth = 0.9f * getWidth()};
    add(Label::create(TranslateUI(163409), hint), {.at = at(0.5f, 0.19f)});
    uiAddButton(this, TranslateUI(163360), 0.5f, 0.105f, {this, &AccountMgrLayer::callRegister}, ButtonSize::LL);
    return true;
}

void AccountMgrLayer::addFacts(const Role& lord) {
    struct Fact {
        const char* emblem;
        int caption;
        std::string value;
    };
    const std::string& alliance = lord.getAllianceName();
    float height = 0.49f;
    for (const auto& [emblem, caption, value] :
         {Fact{"vista/banner.png", 94005, getRaceNameByType(lord.getRaceType())},
          {"vista/star.png", 94003, std::to_string(lord.getLevel())},
          {"vista/alliance.png", 94006,
           alliance.empty() ? TextConfig::getText(TextFile::StrPool, kNoAlliance) : alliance},
          {"vista/server.png", kServer, DataModel::sm_serverName}}) {
        if (!value.empty()) uiAddFact(this, emblem, TranslateUI(caption), value, height);
        height -= 0.075f;
    }
}

void AccountMgrLayer::callLogout() {
    BMMessageBox::show({.text = TranslateUI(163406), .ok = {this, [] { logout(true); }}});
}

void AccountMgrLayer::callRegister() {
    const auto open = [this] { openScreen(RegisterLayer::create(), {.in = this}); };
    BMMessageBox::show({.text = TranslateUI(2006), .ok = {this, open}});
}
