/*
 * Builds the screen on which a new player picks his lord's sex and name, and asks the server to
 * create him. Building ends with a first choice of sex, which already needs both portraits and the
 * name box. Until the player types, each choice of sex also draws a fitting name. Creating checks
 * the input here first and sends it just when it passes; an accepted answer puts a new Role into
 * the DataModel, closes the screen and calls the owner back.
 */
#include "login/CreateRoleLayer.h"

#include <random>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Host.h"
#include "base/InputCheck.h"
#include "engine/controls/EditBox.h"
#include "engine/render/Pictures.h"
#include "engine/visuals/GradientLayer.h"
#include "localdb/Texts.h"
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
#include "uikit/panels/WholePicture.h"
#include "uikit/widgets/NamePlate.h"

namespace {

struct Limits {
    int shortest;
    int longest;
};
constexpr Limits kName{4, 12};
constexpr Limits kCode{4, 8};

// The ending 01 is the chosen look and 02 the other, so a chosen man gives
// "AdrMain/xuanzeyouxiangnan01.pvr.ccz". The destructor builds the same names to drop the
// textures, so both uses must go on sharing this function.
std::string getPicture(SexType sex, bool isChosen) {
    const std::string name = sex == SexType::Male ? "AdrMain/xuanzeyouxiangnan" : "AdrMain/xuanzeyouxiangnv";
    return name + (isChosen ? "01.pvr.ccz" : "02.pvr.ccz");
}

Text getNameFault(InputCheck fault) {
    // The value of the fault is the index, so the five texts must stand in the order of
    // InputCheck. A value added there needs its text here too, or the read goes past the end of
    // the array.
    static constexpr Text kTexts[] = {Text::None, Text::EnterName, Text::LordNameCharacters, Text::LordNameTooLong,
                                      Text::NameTooShort};
    return kTexts[static_cast<size_t>(fault)];
}
Text getCodeFault(InputCheck fault) {
    // Any fault but a bad character is told as a wrong length. An empty code doesn't come this
    // far, since check lets it pass.
    return fault == InputCheck::BadCharacter ? Text::InvitationCodeCharacters : Text::InvitationCodeLength;
}

constexpr ColorAlpha kMorningSky{30, 74, 150, 255};
constexpr ColorAlpha kHorizon{142, 196, 240, 255};
/// Of the screen: where the two of them stand, below the title.
constexpr float kTop = 0.865f;
/// Each has half of the screen.
constexpr float kLordWidth = 0.47f;
// The lord who isn't chosen is drawn smaller: 0.47 * 0.92 gives him about 0.43 of the screen's
// width.
constexpr float kNotChosen = 0.92f;
/// Of the paper on which the name is written, and what an invitation code takes besides.
constexpr float kPaper = 0.275f;
constexpr float kCodeLine = 0.085f;

}  // namespace

bool CreateRoleLayer::init(const Callback<>& created) {
    if (!Layer::init()) return false;
    m_oCreated = created;
    add(GradientLayer::create(kMorningSky, kHorizon, getContentSize()));
    add(PanelTitle::create(TranslateUI(Text::CreateLord), {.size = 52, .maxWidth = 0.9f * getWidth()}),
        {.at = at(0.5f, 0.95f)});
    add(NamePlate::create(TranslateUI(Text::ChooseLord), {.size = 28, .maxWidth = 0.8f * getWidth()}),
        {.at = at(0.5f, 0.895f)});
    // Nobody can have been invited to a new server.
    const bool hasCode = ServerInfo::sm_iIsnew != 1;
    // Must be set before the lords and the name box are added, as both read it. With a code line
    // the paper grows from 0.275 to 0.36 of the height, the name box moves from 0.155 to 0.24, and
    // the middle of the portraits from 0.57 to 0.6125.
    m_fLift = hasCode ? kCodeLine : 0;
    uiAddPlateBelow(*this, kPaper + m_fLift);
    addLords();
    if (hasCode) addCodeBox();
    addNameBox();
    uiAddButton(this, TranslateUI(Text::Create), 0.5f, 0.065f, {this, &CreateRoleLayer::callCreate}, ButtonSize::LLL,
                ButtonRank::Main);
    // Comes last because it enables and scales both portraits and, as m_bDrawsNames starts out
    // true, writes the first name into m_pName.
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
    constexpr float kHeight = 0.155f;
    constexpr float kGap = 10;
    m_pCode = addBox(at(0.5f, kHeight));
    const Rect box = m_pCode->getBoundingBox();
    // The caption ends 10 to the left of the box and may be box.x - 40 wide, so at least 30 stay
    // free at the edge of the screen. The box is in the middle, so the same width fits the label
    // on its right.
    const TextStyle style{.font = "Arial", .size = 26, .color = kOnPanel.caption, .maxWidth = box.x - 4 * kGap};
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
    // The chosen look is the disabled one, because chooseSex disables the button of the chosen
    // lord. No other code has to change the picture.
    const MenuItemLooks looks{.normal = getPicture(sex, false), .disabled = getPicture(sex, true)};
    return uiAddButton(this, makeButton(looks, {this, [this, sex] { chooseSex(sex); }}), x,
                       (kTop + kPaper + m_fLift) / 2);
}

void CreateRoleLayer::addNameBox() {
    const float height = 0.155f + m_fLift;
    const TextStyle question{.font = "Title", .size = 34, .color = kOnPanel.value, .maxWidth = 0.88f * getWidth()};
    add(Label::create(TranslateUI(Text::ChooseName), question), {.at = at(0.5f, height + 0.07f)});
    // The two calls keep the name and the player's typing apart: began stops the drawing of names,
    // ended fills a box that was left empty.
    m_pName = add(EditBox::create({.background = "SecondUIBG/shurukuang06.png",
                                   .color = kOnPanel.value,
                                   .began = {this, &CreateRoleLayer::nameBegan},
                                   .ended = {this, &CreateRoleLayer::nameEnded}}),
                  {.at = at(0.4f, height), .z = 1});
    uiAddButton(this, TranslateUI(Text::RandomName), 0.7f, height, {this, &CreateRoleLayer::callRandomName});
}

void CreateRoleLayer::chooseSex(SexType sex) {
    m_eSex = sex;
    // The chosen one can't be tapped.
    m_pMan->setEnabled(sex != SexType::Male);
    m_pWoman->setEnabled(sex != SexType::Female);
    for (MenuItem* lord : {m_pMan, m_pWoman}) {
        // Follows the two setEnabled calls, since the enabled state tells who is not chosen. On a
        // screen 640 wide the chosen lord becomes 300.8 wide and the other about 276.7, whatever
        // the size of their pictures.
        const float width = kLordWidth * getWidth() * (lord->isEnabled() ? kNotChosen : 1);
        lord->setScale(width / lord->getWidth());
    }
    // A name that the player has begun to type himself survives a change of sex.
    if (m_bDrawsNames) drawName();
}

void CreateRoleLayer::callRandomName() {
    // Tapping the button gives up a typed name, and from then on a change of sex draws a new one
    // again.
    m_bDrawsNames = true;
    drawName();
}

void CreateRoleLayer::drawName() {
    // The clock goes in as whole seconds: 5400 and 5999 milliseconds both pass 5, so two taps
    // within one second hand over the same number.
    const std::string name = drawLordName(m_eSex, static_cast<unsigned>(getMillisClient() / 1000));
    LOG_DEBUG("name = %s", name);
    m_pName->setText(name);
    // The name is kept as the placeholder too, because nameEnded takes it from there when the
    // player has emptied the box.
    m_pName->setPlaceholder(name);
}

void CreateRoleLayer::nameEnded() {
    // The last drawn name comes back, but m_bDrawsNames stays false, so a later change of sex
    // leaves it alone.
    if (m_pName->getText().empty()) m_pName->setText(m_pName->getPlaceholder());
}

void CreateRoleLayer::callCreate() {
    const std::string name = m_pName->getText();
    const std::string code = m_pCode != nullptr ? m_pCode->getText() : std::string();
    if (!check(name, code)) return;
    // Name and sex are copied into the callback, as the player can edit the box or tap the other
    // lord before the answer comes. The Role then gets what was really sent.
    const auto answered = [this, name, sex = m_eSex](const createRole& reply) { respCreateRole(reply, name, sex); };
    // The values go by position, so their order matters. A missing code is sent as "0", whether
    // its box is empty or was not added at all.
    request(this, "createRole",
            {m_eSex, name, code.empty() ? "0" : code, AccountValues::sm_oStrTokenKey, AccountValues::sm_oStrGuid},
            answered);
}

bool CreateRoleLayer::check(const std::string& name, const std::string& code) const {
    // The first fault found is the one shown: the name's form, then the code's, then forbidden
    // words in the name. An empty code counts as valid because the code is optional.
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
    // Just the id is taken from the answer; name and sex are those of the request. Any other
    // status than iSUCCESS has returned above, with the DataModel unchanged and the screen still
    // open.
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
