/*
 * Lets the player write a message to an alliance and sends it. The form, set up in init, hands the
 * text to reqAddMessage, which sends it with the ids of the player and the alliance. The reply
 * either raises an alert or shows that the letter is sent and closes the layer.
 */
#include "alliance/MessageEditLayer.h"

#include "engine/text/Marks.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/role/Role.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/Screens.h"
#include "uikit/alerts/NameInput.h"
#include "uikit/moments/LetterSent.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TextForm.h"
#include "uikit/people/Crest.h"
#include "uikit/people/LordParts.h"

namespace {

/// In characters.
constexpr int kLetterLength = 70;

}  // namespace

bool MessageEditLayer::init(const Ref<Alliance>& alliance) {
    if (!Layer::init()) return false;
    // Kept beyond init, because the id is needed when the text is sent.
    m_pAlliance = alliance;
    TextForm::addTo(uiAddWindow(this, {.title = TranslateUI(Text::NewAllianceMessage), .emblem = nullptr}).panel,
                    {.placeholder = TranslateUI(Text::TapToWrite),
                     .isLong = true,
                     .scene = "raise/study.png",
                     .writer = getWriter(getMyRole()->getName()),
                     .whose = asWritten(alliance->getName()),
                     .arms = getCrest(alliance->getName()),
                     .about = TranslateUI(Text::WhoReadsMessages),
                     .maxLength = kLetterLength,
                     .button = TranslateUI(Text::SendMail),
                     .check = isMessageValid,
                     .commit = {this, &MessageEditLayer::reqAddMessage}});
    return true;
}

void MessageEditLayer::reqAddMessage(const std::string& text) {
    request(this, "commentAlliance", {getMyRoleId(), m_pAlliance->getId(), text}, &MessageEditLayer::respAddMessage);
}

void MessageEditLayer::respAddMessage(const commentAlliance& reply) {
    const int status = reply.operatestatus();
    // On failure the layer stays open, with the form still on it.
    if (status != iSUCCESS) return alertRespInfo(status);
    showLetterSent(TranslateUI(Text::MessageSent));
    closeScreen(this);
}
