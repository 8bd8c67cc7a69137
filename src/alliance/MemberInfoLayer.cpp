/*
 * Shows the page of one alliance member, with buttons for what the player may do with him. init
 * builds the board, an empty node for the facts and one button for each entry of kAllDeeds, then
 * hands the request for the member's data to keepLoaded. The answer sets m_pMember, from which the
 * facts are built anew and the buttons are laid out. updateDroit alone decides which buttons show
 * and where; it runs whenever the member, his office or the player's own alliance may have
 * changed. Expelling and handing over ask first, and close the page when they succeed.
 */
#include "alliance/MemberInfoLayer.h"

#include <algorithm>
#include <optional>
#include <vector>

#include "alliance/Hall.h"
#include "alliance/Membership.h"
#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/text/Marks.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/alliance/AllianceOrders.h"
#include "protocol/VLProtocol.pb.h"
#include "session/Responser.h"
#include "uikit/Addressee.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Parchment.h"
#include "uikit/people/LordParts.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/Dates.h"

namespace {

constexpr float kMemberHall = 0.5f;
// Of the table's front.
constexpr float kMemberHeaderX = 0.27f;
// The level stands at 0.27 and the VIP level at 0.27 + 0.31 = 0.58.
constexpr float kMemberHeaderStep = 0.31f;
// What he is worth stands beside him on three plates, of the board's size.
constexpr Size kFigurePlate{0.37f, 0.087f};
constexpr Point kFirstFigure{0.785f, 0.932f};
// A little more than a plate's height of 0.087, so that the plates at 0.932, 0.84 and 0.748 don't
// touch.
constexpr float kFigureStep = 0.092f;
// Below all that is told of him.
constexpr float kSheetWidth = 0.98f;
constexpr float kSheetTop = 0.492f;
// The sheet reaches from 0.018 to 0.492 of the board's height, so the rows of facts and both lines
// of buttons lie within it.
constexpr float kSheetFoot = 0.018f;
/// In the pixels of pictures.
constexpr float kFigureSign = 68;
// Facts stand in two columns, each with one for its values.
constexpr Point kMemberColumns[] = {{0.105f, 0.28f}, {0.605f, 0.815f}};
/// Before each its sign.
constexpr float kFactSignX = 0.042f;
constexpr float kFactSign = 46;
// Facts fill the left column first: the first four stand there, the rest in the right one.
constexpr size_t kMemberRows = 4;
constexpr float kMemberFirstRow = 0.442f;
constexpr float kMemberRowStep = 0.064f;
// Where the buttons stand that he can press.
constexpr int kDeedsInLine = 3;
constexpr float kDeedStepX = 0.32f;
constexpr float kFirstDeed = 0.15f;
// The second line of buttons stands at 0.15 - 0.085 = 0.065, still above the sheet's foot.
constexpr float kDeedStepY = 0.085f;

/// A great number with its sign.
void addFigure(Node* board, const char* emblem, Text caption, int64_t value, int line) {
    Node* plate = board->add(
        NineSlice::create("SecondUIBG/tanchukuang04.png",
                          {kFigurePlate.width * board->getWidth(), kFigurePlate.height * board->getHeight()}),
        {.at = board->at(kFirstFigure.x, kFirstFigure.y - kFigureStep * static_cast<float>(line))});
    if (plate == nullptr) return;
    // Texts begin here; the sign is centred in the space left of it, at 0.3 / 2 + 0.01 = 0.16.
    constexpr float kLeft = 0.3f;
    // The scale divides by the picture's height, so it needs a picture. Without one, caption and
    // value still appear.
    if (const Ref<Sprite> sign = Sprite::create(emblem)) {
        plate->add(sign, {.at = plate->at(kLeft / 2 + 0.01f, 0.5f),
                          .scale = BMLayout::toUnits(kFigureSign) / sign->getHeight()});
    }
    uiAddLbl(plate, TranslateUI(caption), kLeft, 0.78f, kOnBoard.caption);
    uiAddLbl(plate, std::to_string(value), kLeft, 0.33f, kOnBoard.value)->setFont("Title", 38);
}

/// The smaller number ranks higher: how many offices a member stands below the player.
int getDistance(int mine, int his) {
    // Above 0 he ranks below the player, at 0 both are equal, below 0 he ranks higher. Offices 1
    // and 3 give 2.
    return his - mine;
}

}  // namespace

/// A button, and who may press it.
struct MemberInfoLayer::Deed {
    Text caption;
    // A pointer to a method, so that one static table serves every page; init binds it to its own
    // instance.
    void (MemberInfoLayer::*act)();
    // Empty where no right is needed, as for mail and friendship.
    std::optional<AllianceRight> right = {};
    // Compares the two office numbers. Unless an entry brings its own test, every pair fits.
    bool (*fits)(int mine, int his) = [](int, int) { return true; };
};

// The order counts: an entry's index is also that of its button in m_arrButtons, and Expel must
// stay last because updateDroit takes the last button for it. Promotion asks for a distance of 2:
// with offices 1 and 2 the member would become the player's equal, so the button stays away, while
// 1 and 3 allow it.
const std::array<MemberInfoLayer::Deed, MemberInfoLayer::kDeeds> MemberInfoLayer::kAllDeeds = {{
    {Text::MailToLord, &MemberInfoLayer::callSendEmail},
    {Text::AddFriend, &MemberInfoLayer::callApplyFriend},
    // He still ranks below the player then.
    {Text::Promote, &MemberInfoLayer::callRaise, AllianceRight::ChangeOffices,
     [](int mine, int his) { return getDistance(mine, his) >= 2; }},
    {Text::Demote, &MemberInfoLayer::callLower, AllianceRight::ChangeOffices,
     [](int mine, int his) { return getDistance(mine, his) >= 1 && his != Office::Member; }},
    {Text::HandOver, &MemberInfoLayer::callTransferAlliance, AllianceRight::HandOver,
     [](int, int his) { return his == Office::ViceLeader; }},
    {Text::Expel, &MemberInfoLayer::callExpelAlliance, AllianceRight::Expel,
     [](int mine, int his) { return getDistance(mine, his) >= 1; }},
}};

bool MemberInfoLayer::init(int64_t roleId, const Callback<>& expelled) {
    if (!Layer::init()) return false;
    m_lRoleId = roleId;
    m_oExpelled = expelled;
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::Member)}).board;
    m_pFacts = board->add(Node::create());
    // With the board's size, fractions of this node and of the board mean the same points.
    // updateDroit relies on that when it places buttons, which are the board's children.
    m_pFacts->setContentSize(board->getContentSize());
    for (size_t i = 0; i < kDeeds; ++i) {
        const Deed& deed = kAllDeeds[i];
        const ButtonRank rank = deed.caption == Text::Expel        ? ButtonRank::Grave
                                : deed.caption == Text::MailToLord ? ButtonRank::Main
                                                                   : ButtonRank::Act;
        // The position is only a start: updateDroit moves each button that it shows.
        m_arrButtons[i] =
            uiAddButton(board, TranslateUI(deed.caption), 0.5f, kFirstDeed, {this, deed.act}, ButtonSize::LL, rank);
    }
    // m_pMember is still null here, so this hides all the buttons until the member's data has
    // come.
    updateDroit();
    // The player's own office and rights may change while the page is open, and the buttons depend
    // on them.
    observe(this, "event_alliance_changed", &MemberInfoLayer::updateDroit);
    keepLoaded(this, &MemberInfoLayer::reqGetAllianceRoleInfo);
    return true;
}

void MemberInfoLayer::reqGetAllianceRoleInfo() {
    request(this, "getAllianceRoleInfo", {getMyRoleId(), m_lRoleId}, &MemberInfoLayer::respGetAllianceRoleInfo);
}

void MemberInfoLayer::respGetAllianceRoleInfo(const getAllianceRoleInfo& result) {
    // After a failure the page keeps what it showed before; on the first request that means no
    // facts and no buttons.
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    if (result.allianceroleinfo().empty()) return LOG_WARN("not got alliance player information");
    // One member was asked for, so the first entry is enough. It must be set before the two calls
    // below, which both read it.
    m_pMember = AllianceMember::create(result.allianceroleinfo(0));
    initRoleInfo();
    updateDroit();
}

// Can run again with newer data, so it starts by emptying the node. The buttons survive that, as
// they hang on the board and not on m_pFacts.
void MemberInfoLayer::initRoleInfo() {
    m_pFacts->removeAll();
    // The label went with the other facts. Null keeps respChangeDroit from writing on it until
    // showSheet has made a new one.
    m_pOffice = nullptr;
    // He stands where all of them meet.
    const std::string figure = getFigure(m_pMember->getName());
    Node* front = uiAddHall(m_pFacts, {.members = {figure}, .height = kMemberHall, .isAudience = true}).front;
    // Without the hall's front neither figures nor sheet are added and m_pOffice stays null; the
    // buttons still get laid out by the caller.
    if (front == nullptr) return;
    showName(*front);
    addFigure(m_pFacts, "emblem/swords.png", Text::PowerBefore, m_pMember->getPower(), 0);
    addFigure(m_pFacts, "emblem/trophy.png", Text::MemberRank, m_pMember->getRank(), 1);
    addFigure(m_pFacts, "emblem/merit.png", Text::TotalExploit, m_pMember->getExploit(), 2);
    showSheet();
}

void MemberInfoLayer::showName(Node& front) const {
    const TextStyle style{.font = "Title", .size = 44, .color = kOnPanel.value, .maxWidth = front.getWidth()};
    front.add(Label::create(asWritten(m_pMember->getName()), style), {.at = front.at(0.5f, 0.7f)});
    float x = kMemberHeaderX;
    for (const auto& [caption, value] :
         {std::pair{Text::MemberLevel, m_pMember->getLevel()}, {Text::MemberVip, m_pMember->getVipLevel()}}) {
        uiAddValue(&front, TranslateUI(caption), std::to_string(value), x, 0.22f, kOnPanel)->setFont("Title", 32);
        x += kMemberHeaderStep;
    }
}

void MemberInfoLayer::showSheet() {
    const AllianceMember& member = *m_pMember;
    // Height is 0.492 - 0.018 = 0.474 of the board, and the middle lies at (0.492 + 0.018) / 2 =
    // 0.255.
    const Size sheet{kSheetWidth * m_pFacts->getWidth(), (kSheetTop - kSheetFoot) * m_pFacts->getHeight()};
    m_pFacts->add(createParchment(sheet), {.at = m_pFacts->at(0.5f, (kSheetTop + kSheetFoot) / 2)});
    struct Fact {
        std::string sign;
        Text caption;
        std::string value;
    };
    // The place in this list decides where a fact stands, so a new entry moves those after it.
    const Fact rows[] = {
        {getHouseSign(member.getRaceType()), Text::MemberHouse, getRaceNameByType(member.getRaceType())},
        {"emblem/handshake.png", Text::MemberAlliance, member.getAllianceName()},
        {"emblem/crown.png", Text::MemberOffice, member.getGradeName()},
        {"emblem/hourglass.png", Text::MemberJoined, describeAge(member.getJoinTime())},
        {"vista/contribution.png", Text::MemberContribution, std::to_string(member.getContribution())},
        {"emblem/home.png", Text::CitiesBefore, member.getExCityCountDesc()},
        {"emblem/helmet.png", Text::HeroesBefore, member.getHeroCountDesc()},
    };
    for (size_t i = 0; i < std::size(rows); ++i) {
        const auto& [sign, caption, value] = rows[i];
        const Point column = kMemberColumns[i / kMemberRows];
        // For i = 5 the column is 5 / 4 = 1 and the row 5 % 4 = 1, which gives y = 0.442 - 0.064 =
        // 0.378.
        const float y = kMemberFirstRow - kMemberRowStep * static_cast<float>(i % kMemberRows);
        m_pFacts->add(Sprite::create(sign),
                      {.at = m_pFacts->at(column.x - kFactSignX, y), .height = BMLayout::toUnits(kFactSign)});
        Label* text = uiAddValue(m_pFacts, TranslateUI(caption), value, column.x, y, kOnPanel, column.y);
        // Nothing stands beside the last one.
        const float end = i + 1 < kMemberRows ? kMemberColumns[1].x - 2 * kFactSignX : 0.95f;
        // Values on the left must end before the signs of the right column: 0.605 - 0.084 = 0.521,
        // which leaves 0.241 of the width. The fourth has no neighbour and may run on to 0.95, as
        // those on the right do.
        text->setMaxWidth((end - column.y) * m_pFacts->getWidth());
        // Kept so that a change of office can rewrite this one label without building the sheet
        // again.
        if (caption == Text::MemberOffice) m_pOffice = text;
        if (caption == Text::MemberJoined) uiAddDate(*text, member.getJoinTime(), DateSide::Right);
    }
}

void MemberInfoLayer::updateDroit() {
    // On his own page the player gets no buttons at all.
    const bool isOther = m_pMember != nullptr && m_lRoleId != getMyRoleId();
    std::vector<MenuItem*> usable;
    for (size_t i = 0; i < kDeeds; ++i) {
        const Deed& deed = kAllDeeds[i];
        // isOther has to come first: it is false while m_pMember is null, and so guards the call
        // on it at the end.
        const bool isAllowed =
            isOther && (!deed.right || hasMyOffice(*deed.right)) && deed.fits(getMyOffice(), m_pMember->getGradeId());
        m_arrButtons[i]->setVisible(isAllowed);
        if (isAllowed) usable.push_back(m_arrButtons[i]);
    }
    // Four stand two by two.
    const int inLine = usable.size() == 4 ? 2 : kDeedsInLine;
    const auto place = [this, inLine](MenuItem* button, int column, int line) {
        // Columns are counted from the middle: three in a line stand at 0.18, 0.5 and 0.82, two at
        // 0.34 and 0.66.
        const float behindMiddle = static_cast<float>(column) - static_cast<float>(inLine - 1) / 2;
        button->setPosition(
            m_pFacts->at(0.5f + kDeedStepX * behindMiddle, kFirstDeed - kDeedStepY * static_cast<float>(line)));
    };
    // What ends his membership keeps away from where the thumb rests.
    MenuItem* expel = m_arrButtons.back();
    // Taken out so that the others close up without a gap; the count tells whether it was there.
    const bool canExpel = std::erase(usable, expel) > 0;
    for (size_t i = 0; i < usable.size(); ++i)
        place(usable[i], static_cast<int>(i) % inLine, static_cast<int>(i) / inLine);
    // The last place of the second line. At most five others fill the places before it, so nothing
    // else can stand there. With only two others it stands alone in that line.
    if (canExpel) place(expel, inLine - 1, 1);
}

void MemberInfoLayer::reqChangeDroit(bool isPromotion) {
    // The direction travels with the callback, since the answer brings only a status.
    changeOfficeOf(m_lRoleId, isPromotion,
                   {this, [this, isPromotion](int status) { respChangeDroit(isPromotion, status); }});
}

void MemberInfoLayer::respChangeDroit(bool isPromotion, int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    // A smaller number is a higher office: promotion takes 4 to 3, demotion takes 4 to 5. The new
    // office is worked out here, without asking for the member's data again.
    const int office = m_pMember->getGradeId() + (isPromotion ? -1 : 1);
    m_pMember->setGradeId(office);
    if (m_pOffice != nullptr) m_pOffice->setText(getOfficeName(office));
    // The new distance may allow other deeds: with the player at 1, a member promoted from 3 to 2
    // can't be promoted again.
    updateDroit();
}

// Like the other deeds it uses m_pMember unchecked, because its button shows only once the member
// is known.
void MemberInfoLayer::callSendEmail() {
    openScreen("EmailSendlayer", Addressee{m_pMember->getName()}, {.in = this, .covers = true});
}

void MemberInfoLayer::callApplyFriend() {
    Responser::sharedInstance()->reqApplyFriend(m_lRoleId);
}

void MemberInfoLayer::callExpelAlliance() {
    const auto expel = [this] {
        expelMember(m_lRoleId, {this, [this](int status) {
                                    // Must run before respLastDeed, which closes this page.
                                    if (status == iSUCCESS) m_oExpelled();
                                    respLastDeed(Text::MemberExpelled, status);
                                }});
    };
    askIn(this, {.text = formatStr(TranslateUI(Text::AskExpel), m_pMember->getName()), .ok = {this, expel}});
}

void MemberInfoLayer::callTransferAlliance() {
    // Runs only when the player agrees in the box. The member stays in the alliance, so
    // m_oExpelled isn't called.
    const auto transfer = [this] {
        handOverTo(m_lRoleId, {this, [this](int status) { respLastDeed(Text::LeadershipHandedOver, status); }});
    };
    askIn(this, {.text = formatStr(TranslateUI(Text::AskHandOver), m_pMember->getName()), .ok = {this, transfer}});
}

// Common end of expelling and handing over. A failure leaves the page open, so that the player can
// try again.
void MemberInfoLayer::respLastDeed(Text text, int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    showToast(TranslateUI(text));
    closeScreen(this);
}
