/*
 * Puts a text form into a window and sends what is written there as a comment to the player's
 * alliance. The form runs isCommentValid as its check and reqAddComment as its commit, and both
 * pass the text through the same word filter, so the length is judged on what is really sent. A
 * failed reply shows its alert and leaves the window open. After a success the caller's function
 * gets the filtered text, and the window closes.
 */
#include "alliance/AllianceCommentEdit.h"

#include "base/InputCheck.h"
#include "engine/text/Marks.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/role/Role.h"
#include "model/social/SensitiveWords.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TextForm.h"
#include "uikit/people/LordParts.h"

namespace {

/// In characters.
constexpr int kTypedLength = 70;
/// Characters of other languages count twice.
constexpr int kLongestComment = 150;
// Counted like the longest. 70 typed characters that count twice come to 140, which is still
// within 150.
constexpr int kShortestComment = 4;

/// Any character may stand in it.
bool isCommentValid(const std::string& text) {
    const std::string sent = SensitiveWords::sharedInstance()->filterSensitiveWord(text);
    switch (checkInputText(sent, kLongestComment, kShortestComment)) {
        case InputCheck::Empty:
            showWarning(TranslateUI(Text::EnterText));
            return false;
        case InputCheck::TooShort:
            showWarning(TranslateUI(Text::TextTooShort));
            return false;
        case InputCheck::TooLong:
            showWarning(TranslateUI(Text::TextTooLong));
            return false;
        default:
            return true;
    }
}

}  // namespace

bool AllianceCommentEdit::init(const Callback<std::string>& written) {
    if (!Layer::init()) return false;
    m_oWritten = written;
    TextForm::addTo(uiAddWindow(this, {.title = TranslateUI(Text::WriteMessage), .emblem = nullptr}).panel,
                    {.placeholder = TranslateUI(Text::TapToWrite),
                     .isLong = true,
                     .scene = "raise/board.png",
                     .writer = getWriter(getMyRole()->getName()),
                     .whose = asWritten(getMyRole()->getAllianceName()),
                     .about = TranslateUI(Text::WhoReadsMessages),
                     .maxLength = kTypedLength,
                     .button = TranslateUI(Text::SendMail),
                     .check = isCommentValid,
                     .commit = {this, &AllianceCommentEdit::reqAddComment}});
    return true;
}

void AllianceCommentEdit::reqAddComment(const std::string& text) {
    const std::string sent = SensitiveWords::sharedInstance()->filterSensitiveWord(text);
    // The filtered text is captured by value, because the reply comes after this function has
    // returned and is read for its status alone.
    request(this, "commentAlliance", {getMyRoleId(), getMyRole()->getAllianceId(), sent},
            [this, sent](const commentAlliance& reply) { respAddComment(sent, reply.operatestatus()); });
}

void AllianceCommentEdit::respAddComment(const std::string& text, int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    showToast(TranslateUI(Text::MessageSent));
    // Runs before the screen is closed, since the callback is a member of this screen.
    m_oWritten(text);
    closeScreen(this);
}
