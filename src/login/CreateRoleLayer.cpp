#include "login/CreateRoleLayer.h"

#include <random>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/GameConfigs.h"
#include "base/Host.h"
#include "base/InputCheck.h"
#include "base/NumberText.h"
#include "engine/controls/EditBox.h"
#include "engine/core/Utf8.h"
#include "engine/render/Pictures.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/Texts.h"
#include "login/LoadingBackground.h"
#include "model/AccountValues.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/role/LordName.h"
#include "model/role/Role.h"
#include "model/role/RoleReport.h"
#include "model/role/ServerInfo.h"
#include "model/social/SensitiveWords.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PanelTitle.h"

namespace {

struct Limits {
    int shortest;
    int longest;
};
constexpr Limits kName{4, 12};
constexpr Limits kCode{4, 8};

std::string getPicture(SexType sex, bool isChosen) {
    const std::string name = sex == SexType::Male ? "AdrMain/xuanzeyouxiangnan" : "AdrMain/xuanzeyouxiangnv";
    return name + (isChosen ? "01.pvr.ccz" : "02.pvr.ccz");
}

Text getNameFault(InputCheck fault) {
    static constexpr Text kTexts[] = {Text::None, Text::EnterName, Text::LordNameCharacters, Text::LordNameTooLong,
                                      Text::NameTooShort};
    return kTexts[static_cast<size_t>(fault)];
}
Text getCodeFault(InputCheck fault) {
    return fault == InputCheck::BadCharacter ? Text::InvitationCodeCharacters : Text::InvitationCodeLength;
}

void addLine(Node* screen, Text text, float height) {
    screen->add(Label::create(TranslateUI(text), {.font = "Arial", .size = 30}), {.at = screen->at(0.5f, height)});
}

}  // namespace

bool CreateRoleLayer::init(const Callback<>& created) {
    if (!Layer::init()) return false;
    m_oCreated = created;
    addTitlePicture(*this);
    // Both lords are what one looks at.
    add(ColorLayer::create({8, 16, 42, 180}));
    add(PanelTitle::create(TranslateUI(Text::CreateLord), {.size = 52, .maxWidth = 0.9f * getWidth()}),
        {.at = at(0.5f, 0.94f)});
    // Nobody can have been invited to a new server.
    const bool hasCode = ServerInfo::sm_iIsnew != 1;
    m_fLift = hasCode ? 0.115f : 0;
    addLine(this, Text::ChooseLord, 0.74f + m_fLift);
    addLine(this, Text::ChooseName, 0.26f + m_fLift);
    if (hasCode) addCodeBox();
    addLords();
    addNameBox();
    uiAddButton(this, TranslateUI(Text::Create), 0.5f, 0.08f, {this, &CreateRoleLayer::callCreate}, ButtonSize::LLL,
                ButtonRank::Main);
    chooseSex(SexType::Female);
    return true;
}

CreateRoleLayer::~CreateRoleLayer() {
    // They are seen once in a player's life.
    for (const SexType sex : {SexType::Male, SexType::Female}) {
        for (const bool isChosen : {true, false}) pictures().dropTexture(getPicture(sex, isChosen));
    }
}

EditBox* CreateRoleLayer::addBox(Point place) {
    return add(EditBox::create({.background = "SecondUIBG/shurukuang06.png",
                                .color = kOnPanel.value,
                                .placeholderColor = kOnPanel.wanted}),
               {.at = place, .z = 1});
}

void CreateRoleLayer::addCodeBox() {
    constexpr float kHeight = 0.2f;
    constexpr float kGap = 10;
    m_pCode = addBox(at(0.5f, kHeight));
    const Rect box = m_pCode->getBoundingBox();
    const TextStyle style{.font = "Arial", .size = 30, .maxWidth = box.x - 2 * kGap};
    add(Label::create(TranslateUI(Text::InvitationCode), style),
        {.at = {box.x - kGap, kHeight * getHeight()}, .anchor = {1, 0.5f}});
    add(Label::create(TranslateUI(Text::Optional), style),
        {.at = {box.right() + kGap, kHeight * getHeight()}, .anchor = {0, 0.5f}});
}

void CreateRoleLayer::addLords() {
    m_pMan = addLord(SexType::Male, 0.25f);
    m_pWoman = addLord(SexType::Female, 0.75f);
}

MenuItem* CreateRoleLayer::addLord(SexType sex, float x) {
    const MenuItemLooks looks{.normal = getPicture(sex, false), .disabled = getPicture(sex, true)};
    return uiAddButton(this, makeButton(looks, {this, [this, sex] { chooseSex(sex); }}), x, 0.5f + m_fLift);
}

void CreateRoleLayer::addNameBox() {
    m_pName = add(EditBox::create({.background = "SecondUIBG/shurukuang06.png",
                                   .color = kOnPanel.value,
                                   .began = {this, &CreateRoleLayer::nameBegan},
                                   .ended = {this, &CreateRoleLayer::nameEnded}}),
                  {.at = at(0.45f, 0.2f + m_fLift), .z = 1});
    uiAddButton(this, TranslateUI(Text::RandomName), 0.75f, 0.2f + m_fLift, {this, &CreateRoleLayer::callRandomName});
}

void CreateRoleLayer::chooseSex(SexType sex) {
    m_eSex = sex;
    // The chosen one can't be tapped.
    m_pMan->setEnabled(sex != SexType::Male);
    m_pWoman->setEnabled(sex != SexType::Female);
    if (m_bDrawsNames) drawName();
}

void CreateRoleLayer::callRandomName() {
    m_bDrawsNames = true;
    drawName();
}

void CreateRoleLayer::drawName() {
    const std::string name = drawLordName(m_eSex, static_cast<unsigned>(getMillisClient() / 1000));
    LOG_DEBUG("name = %s", name);
    m_pName->setText(name);
    m_pName->setPlaceholder(name);
}

void CreateRoleLayer::nameEnded() {
    if (m_pName->getText().empty()) m_pName->setText(m_pName->getPlaceholder());
}

void CreateRoleLayer::callCreate() {
    const std::string name = m_pName->getText();
    const std::string code = m_pCode != nullptr ? m_pCode->getText() : std::string();
    if (!check(name, code)) return;
    const auto answered = [this, name, sex = m_eSex](const createRole& reply) { respCreateRole(reply, name, sex); };
    request(this, "createRole",
            {m_eSex, name, code.empty() ? "0" : code, AccountValues::sm_oStrTokenKey, AccountValues::sm_oStrGuid},
            answered);
}

bool CreateRoleLayer::check(const std::string& name, const std::string& code) const {
    Text fault = Text::None;
    if (const InputCheck found = checkInputText(name, kName.longest, kName.shortest); found != InputCheck::Valid) {
        fault = getNameFault(found);
    } else if (const InputCheck inCode = checkCodeText(code, kCode.shortest, kCode.longest);
               !code.empty() && inCode != InputCheck::Valid) {
        fault = getCodeFault(inCode);
    } else if (SensitiveWords::createInstance()->hasForbidden(name)) {
        fault = Text::ForbiddenWord;
    }
    if (fault != Text::None) showWarning(TranslateUI(fault));
    return fault == Text::None;
}

void CreateRoleLayer::respCreateRole(const createRole& result, const std::string& name, SexType sex) {
    jntSubmitRolePowerRankings(1);
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    const Ref<Role> role = Role::create();
    role->setId(result.roleid());
    role->setName(name);
    role->setSexType(sex);
    DataModel::createInstance()->setRole(role);
    jntFBLogEvent("create_role");
    jntAFLogEvent("create_role");
    googleAwardsRoleSelected();
    closeScreen(this);
    m_oCreated();
}
