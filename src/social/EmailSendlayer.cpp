#include "social/EmailSendlayer.h"

#include "base/BMLog.h"
#include "base/InputCheck.h"
#include "engine/controls/EditBox.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/Addressee.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/alerts/NameInput.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Parchment.h"
#include "uikit/panels/TextArea.h"

namespace {

constexpr int kToAllMembers = 2;

/// What the fields take, in characters.
constexpr int kLineLength = 20;
constexpr int kBodyLength = 130;
/// What may be sent. Characters of other languages count twice.
constexpr int kLongestTitle = 15;

constexpr float kFontSize = 26;
constexpr float kLineHeight = 54;

// Of the board.
constexpr Size kPaper{0.94f, 0.86f};
constexpr float kNewLetterPaperMiddle = 0.545f;
constexpr float kButton = 0.055f;

// Of the paper.
constexpr float kNewLetterLeft = 0.07f;
constexpr float kNewLetterRight = 0.93f;
constexpr float kFields = 0.3f;
constexpr float kBodyTop = 0.76f;
constexpr float kBodyBottom = 0.05f;

EditBox* addLine(Node* paper, Text caption, Text placeholder, float height) {
    uiAddPlainText(paper, TranslateUI(caption), kNewLetterLeft, height)
        ->setMaxWidth((kFields - kNewLetterLeft) * paper->getWidth());
    const Size size{(kNewLetterRight - kFields) * paper->getWidth(), BMLayout::toUnits(kLineHeight)};
    return paper->add(EditBox::create({.background = "SecondUIBG/shurukuang02.png",
                                       .size = size,
                                       .placeholder = TranslateUI(placeholder),
                                       .fontSize = kFontSize,
                                       .maxLength = kLineLength}),
                      {.at = paper->at(kFields, height), .anchor = {0, 0.5f}});
}

void fix(EditBox* box, std::string_view text) {
    box->setText(text);
    box->setPlaceholder(text);
    box->setReadOnly(true);
}

}  // namespace

bool EmailSendlayer::init(const Addressee* to) {
    if (!Layer::init()) return false;
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::NewMailTitle)}).board;
    loadPanels();
    Node* paper = board->add(createParchment({kPaper.width * board->getWidth(), kPaper.height * board->getHeight()}),
                             {.at = board->at(0.5f, kNewLetterPaperMiddle)});
    if (paper == nullptr) return false;
    m_pTo = addLine(paper, Text::MailTo, Text::NameOfReceiver, 0.92f);
    m_pTitle = addLine(paper, Text::MailTitle, Text::TitleOfMail, 0.83f);
    addBody(paper);
    uiAddButton(board, TranslateUI(Text::SendMail), 0.5f, kButton, {this, &EmailSendlayer::callSendEmail},
                ButtonSize::LL, ButtonRank::Main);
    if (to != nullptr) address(*to);
    return true;
}

void EmailSendlayer::address(const Addressee& to) {
    m_bToAlliance = to.isAlliance;
    fix(m_pTo, to.isAlliance ? TranslateUI(Text::AllMembers) : to.lord);
}

void EmailSendlayer::addBody(Node* paper) {
    const Size size{(kNewLetterRight - kNewLetterLeft) * paper->getWidth(),
                    (kBodyTop - kBodyBottom) * paper->getHeight()};
    m_pBody = paper->add(
        TextArea::create({.size = size, .placeholder = TranslateUI(Text::WriteMailHere), .maxLength = kBodyLength}),
        {.at = paper->at(0.5f, (kBodyTop + kBodyBottom) / 2)});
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
