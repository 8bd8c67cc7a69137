#include "social/EmailSendlayer.h"

#include "base/BMLog.h"
#include "base/InputCheck.h"
#include "engine/controls/EditBox.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/role/Role.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/Addressee.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/alerts/NameInput.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Crest.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/LordParts.h"
#include "uikit/panels/TextArea.h"
#include "uikit/panels/Vista.h"

namespace {

constexpr int kToAllMembers = 2;

/// What the fields take, in characters.
constexpr int kLineLength = 20;
constexpr int kBodyLength = 130;
/// What may be sent. Characters of other languages count twice.
constexpr int kLongestTitle = 15;

constexpr float kFontSize = 26;
constexpr float kLineHeight = 54;
constexpr float kSignOfReceiver = 44;

// Of the board.
constexpr float kBodyWidth = 0.94f;
constexpr float kBodyBottom = 0.11f;
constexpr float kButton = 0.055f;

// Of the banner's plate.
constexpr float kFields = 0.27f;
constexpr float kFieldsRight = 1.02f;
constexpr float kReceiverY = 0.73f;
constexpr float kTitleY = 0.27f;

EditBox* addLine(Node* plate, Text caption, Text placeholder, float height) {
    uiAddLbl(plate, TranslateUI(caption), 0, height, kOnBoard.caption)
        ->setMaxWidth((kFields - 0.03f) * plate->getWidth());
    const Size size{(kFieldsRight - kFields) * plate->getWidth(), BMLayout::toUnits(kLineHeight)};
    return plate->add(EditBox::create({.background = "SecondUIBG/shurukuang02.png",
                                       .size = size,
                                       .placeholder = TranslateUI(placeholder),
                                       .fontSize = kFontSize,
                                       .maxLength = kLineLength}),
                      {.at = plate->at(kFields, height), .anchor = {0, 0.5f}});
}

void fix(EditBox* box, std::string_view text) {
    box->setText(text);
    box->setPlaceholder(text);
    box->setReadOnly(true);
}

}  // namespace

bool EmailSendlayer::init(const Addressee* to) {
    if (!Layer::init()) return false;
    Node* board = uiAddPage(this, {.cover = Cover::Friends, .title = TranslateUI(Text::NewMailTitle)}).board;
    loadPanels();
    const Vista* desk = Vista::addOnTop(board, "vista/flat_letter.png");
    if (desk == nullptr) return false;
    m_pTo = addLine(desk->getPlate(), Text::MailTo, Text::NameOfReceiver, kReceiverY);
    m_pTitle = addLine(desk->getPlate(), Text::MailTitle, Text::TitleOfMail, kTitleY);
    addBody(board, desk->getBoundingBox().y);
    uiAddButton(board, TranslateUI(Text::SendMail), 0.5f, kButton, {this, &EmailSendlayer::callSendEmail},
                ButtonSize::LL, ButtonRank::Main);
    if (to != nullptr) address(*to);
    return true;
}

void EmailSendlayer::address(const Addressee& to) {
    m_bToAlliance = to.isAlliance;
    fix(m_pTo, to.isAlliance ? TranslateUI(Text::AllMembers) : to.lord);
    const Ref<Sprite> sign =
        Sprite::create(to.isAlliance ? getCrest(getMyRole()->getAllianceName()) : getArms(to.lord));
    if (sign == nullptr) return;
    const float size = BMLayout::toUnits(kSignOfReceiver);
    m_pTo->add(sign,
               {.at = {m_pTo->getWidth() - 0.7f * size, m_pTo->getHeight() / 2}, .scale = size / sign->getHeight()});
}

void EmailSendlayer::addBody(Node* board, float top) {
    const float bottom = kBodyBottom * board->getHeight();
    const Size size{kBodyWidth * board->getWidth(), top - bottom};
    m_pBody = board->add(
        TextArea::create({.size = size, .placeholder = TranslateUI(Text::WriteMailHere), .maxLength = kBodyLength}),
        {.at = {board->getWidth() / 2, bottom + size.height / 2}});
}

void EmailSendlayer::setEmailTitle(std::string_view title) {
    fix(m_pTitle, title);
}

void EmailSendlayer::callSendEmail() {
    // What is fixed came from the server, and is right.
    if (!m_pTo->isReadOnly() && !isNameComplete(m_pTo->getText())) return;
    if (isTitleValid() && isMessageValid(m_pBody->getText())) reqSendEmail();
}

bool EmailSendlayer::isTitleValid() const {
    if (m_pTitle->isReadOnly()) return true;
    const int length = getTextContentSize(m_pTitle->getText());
    if (length > 0 && length <= kLongestTitle) return true;
    showToast(TranslateUI(length == 0 ? Text::EnterMailTitle : Text::MailTitleTooLong));
    return false;
}

void EmailSendlayer::reqSendEmail() {
    request(
        this, "sendEmail",
        {getMyRoleId(), m_pTo->getText(), m_pTitle->getText(), m_pBody->getText(), m_bToAlliance ? kToAllMembers : 0},
        &EmailSendlayer::respSendEmail);
}

void EmailSendlayer::respSendEmail(const sendEmail& reply) {
    const int status = reply.operatestatus();
    if (status != iSUCCESS) return alertRespInfo(status);
    showToast(TranslateUI(Text::MailSent));
    closeScreen(this);
}
