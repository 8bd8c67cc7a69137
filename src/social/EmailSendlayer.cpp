/*
 * Lets the player write a mail and sends it. Each change in a field runs showSend, which keeps the
 * button pale until receiver, title and text are all filled. A tap on it has the three checked in
 * turn before the request goes out, and the screen closes only when the reply reports success. A
 * receiver or title set from outside becomes read-only, and that state is also what lets it pass
 * the checks.
 */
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
#include "social/Desk.h"
#include "uikit/Addressee.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/alerts/NameInput.h"
#include "uikit/boxes/Toast.h"
#include "uikit/moments/LetterSent.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TextArea.h"
#include "uikit/people/Crest.h"
#include "uikit/people/LordParts.h"

namespace {

// Goes out as the last value of the request when the whole alliance is to get the mail. For a
// single lord it is 0.
constexpr int kToAllMembers = 2;

/// What the fields take, in characters.
constexpr int kLineLength = 20;
constexpr int kBodyLength = 130;
/// What may be sent. Characters of other languages count twice.
constexpr int kLongestTitle = 15;

constexpr float kFontSize = 30;

// Of the board: where the sheet ends, and the button before it.
constexpr float kSheetFoot = 0.125f;
constexpr float kButton = 0.06f;

// Of the sheet's width.
constexpr float kLineLeft = 0.05f;
constexpr float kFields = 0.2f;
constexpr float kFieldsRight = 0.84f;
constexpr float kReceiver = 0.9f;
// In the pixels of pictures.
constexpr float kLineHeight = 64;
constexpr float kAboveLines = 12;
constexpr float kReceiverSize = 58;

/// Counts lines from the top of the sheet.
EditBox* addLine(Node* sheet, Text caption, Text placeholder, float line, const Callback<EditBox*>& changed) {
    const float high = BMLayout::toUnits(kLineHeight);
    const float foot = sheet->getHeight() - BMLayout::toUnits(kAboveLines) - (line + 1) * high;
    const float middle = (foot + high / 2) / sheet->getHeight();
    uiAddLbl(sheet, TranslateUI(caption), kLineLeft, middle, kOnPanel.caption)
        ->setMaxWidth((kFields - kLineLeft - 0.01f) * sheet->getWidth());
    uiRule(sheet, foot);
    return sheet->add(EditBox::create({.size = {(kFieldsRight - kFields) * sheet->getWidth(), high},
                                       .placeholder = TranslateUI(placeholder),
                                       .fontSize = kFontSize,
                                       .color = kOnPanel.value,
                                       .placeholderColor = kOnPanel.wanted,
                                       .maxLength = kLineLength,
                                       .changed = changed}),
                      {.at = sheet->at(kFields, middle), .anchor = {0, 0.5f}});
}

// Leaves the send button as it is, so showSend has to run after it, as it does in init and in
// setEmailTitle.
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
    m_pSheet = uiAddDesk(board, getWriter(getMyRole()->getName()), kSheetFoot);
    if (m_pSheet == nullptr) return false;
    // showSend reads all three fields and the button, and none of them exists yet. It may run only
    // after the last of them is made.
    const Callback<EditBox*> changed{this, [this](EditBox*) { showSend(); }};
    m_pTo = addLine(m_pSheet, Text::MailTo, Text::NameOfReceiver, 0, changed);
    m_pTitle = addLine(m_pSheet, Text::MailTitle, Text::TitleOfMail, 1, changed);
    addBody();
    m_pSend = uiAddButton(board, TranslateUI(Text::SendMail), 0.5f, kButton, {this, &EmailSendlayer::callSendEmail},
                          ButtonSize::LLL, ButtonRank::Main);
    // Comes after the fields, since it writes into the first one and takes its height for the
    // sign.
    if (to != nullptr) address(*to);
    showSend();
    return true;
}

void EmailSendlayer::showSend() {
    // Only asks whether something is there. Whether it may be sent is checked on the tap.
    setPale(*m_pSend, m_pTo->getText().empty() || m_pTitle->getText().empty() || m_pBody->getText().empty());
}

void EmailSendlayer::address(const Addressee& to) {
    m_bToAlliance = to.isAlliance;
    // This text is also what reqSendEmail sends as the receiver. For the alliance that is the
    // translated word for all members, and m_bToAlliance tells the two cases apart.
    fix(m_pTo, to.isAlliance ? TranslateUI(Text::AllMembers) : to.lord);
    const Ref<Sprite> sign =
        Sprite::create(to.isAlliance ? getCrest(getMyRole()->getAllianceName()) : getArms(to.lord));
    // The receiver is fixed by now, so without a picture just the sign is missing.
    if (sign == nullptr) return;
    const float size = BMLayout::toUnits(kReceiverSize);
    m_pSheet->add(sign, {.at = {kReceiver * m_pSheet->getWidth(), m_pTo->getPosition().y}, .height = size});
}

void EmailSendlayer::addBody() {
    // The 2 stands for the two lines made in init and must change with them. On the sheet 600 high
    // this gives 460, just where the second line ends, and the text fills all below it.
    const float top = m_pSheet->getHeight() - BMLayout::toUnits(kAboveLines + 2 * kLineHeight);
    m_pBody = m_pSheet->add(TextArea::create({.size = {m_pSheet->getWidth(), top},
                                              .placeholder = TranslateUI(Text::WriteMailHere),
                                              .maxLength = kBodyLength,
                                              .hasSheet = false,
                                              .changed = {this, [this] { showSend(); }}}),
                            {.at = {m_pSheet->getWidth() / 2, top / 2}});
}

void EmailSendlayer::setEmailTitle(std::string_view title) {
    // The field is made in init, so this can't be called earlier.
    fix(m_pTitle, title);
    showSend();
}

void EmailSendlayer::callSendEmail() {
    // What is fixed came from the server, and is right.
    if (!m_pTo->isReadOnly() && !isNameComplete(m_pTo->getText())) return;
    // Stops at the first fault: with a bad title the text isn't checked.
    if (isTitleValid() && isMessageValid(m_pBody->getText())) reqSendEmail();
}

bool EmailSendlayer::isTitleValid() const {
    // A fixed title passes at any length, even above the limit for typed ones.
    if (m_pTitle->isReadOnly()) return true;
    // The field takes 20 characters but the limit is 15, so a title of 16 plain letters can be
    // typed and is refused here.
    const int length = getTextContentSize(m_pTitle->getText());
    if (length > 0 && length <= kLongestTitle) return true;
    showWarning(TranslateUI(length == 0 ? Text::EnterMailTitle : Text::MailTitleTooLong));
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
    // Leaves before the screen closes, so what the player has written is still there for another
    // try.
    if (status != iSUCCESS) return alertRespInfo(status);
    showLetterSent(TranslateUI(Text::MailSent));
    closeScreen(this);
}
