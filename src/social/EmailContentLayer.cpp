#include "social/EmailContentLayer.h"

#include "base/Format.h"
#include "base/TimeText.h"
#include "engine/text/Marks.h"
#include "engine/text/RichText.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/social/MailStore.h"
#include "social/EmailSendlayer.h"
#include "social/MailText.h"
#include "uikit/Addressee.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/boxes/ScrollableText.h"
#include "uikit/panels/Frames.h"

namespace {

// Of the board.
constexpr float kPaperWidth = 0.94f;
constexpr float kPaperHeight = 0.86f;
constexpr float kLetterPaperMiddle = 0.545f;
constexpr float kLetterButtons = 0.055f;

// Of the paper.
constexpr float kLetterLeft = 0.08f;
constexpr float kDate = 0.5f;
constexpr float kTextWidth = 0.84f;
constexpr float kTextTop = 0.72f;
constexpr float kTextHeight = 0.67f;

/// News from the server can't be saved.
bool canBeCollected(const Email& mail) {
    return static_cast<int>(mail.getType()) <= static_cast<int>(EmailType::BattleNotice);
}

}  // namespace

bool EmailContentLayer::init(const Ref<Email>& mail) {
    if (!Layer::init()) return false;
    m_pEmail = mail;
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::MailWindow)}).board;
    loadPanels();
    const Size size{kPaperWidth * board->getWidth(), kPaperHeight * board->getHeight()};
    Node* paper = board->add(NineSlice::create("youjiandi.png", size), {.at = board->at(0.5f, kLetterPaperMiddle)});
    if (paper == nullptr) return false;
    addHeader(paper);
    const Ref<Node> body = makeBody({kTextWidth * size.width, kTextHeight * size.height});
    paper->add(body, {.at = paper->at(kLetterLeft, kTextTop) - Point{0, body->getHeight()}, .anchor = {0, 0}});
    addButtons(board);
    return true;
}

void EmailContentLayer::addHeader(Node* paper) {
    uiAddPlainText(paper, formatStr(TranslateUI(Text::LetterFrom), asWritten(m_pEmail->getRoleName())), kLetterLeft,
                   0.94f);
    uiAddPlainText(paper, formatStr(TranslateUI(Text::LetterTitle), getMailTitle(*m_pEmail)), kLetterLeft, 0.87f);
    uiAddPlainText(paper, TranslateUI(Text::LetterText), kLetterLeft, 0.78f);
    uiAddPlainText(paper, formatStr("[%s]", getDateFormat(m_pEmail->getDate(), false)), kDate, 0.78f);
}

Ref<Node> EmailContentLayer::makeBody(Size room) {
    const std::optional<CallToArms> call = getCallToArms(*m_pEmail);
    if (!call.has_value()) {
        const TextStyle style{
            .font = "Arial", .size = 26, .color = kOnPanel.value, .box = {room.width, 0}, .align = Align::Left};
        return makeScrollable(Label::create(getMailText(*m_pEmail), style), room, 0);
    }
    const auto write = [](const std::string& text, Color color) {
        return RichPiece{.text = text, .font = "Arial", .size = 28, .color = color};
    };
    const auto text =
        RichText::create({write(call->before, kOnPanel.value), write(call->place, kOnPanel.ofQuality(3)),
                          write(call->behind, kOnPanel.value), RichBreak{}, write(call->request, kOnPanel.value)},
                         {.box = {room.width, 0}, .keepsWords = true});
    const Ref<Node> body = Node::create();
    body->setContentSize(text->getContentSize());
    uiAddButton(body.get(),
                makeButton({.normal = text}, {this, [this, node = call->nodeId] { callBattlingHelp(node); }}), 0.5f,
                0.5f);
    return body;
}

void EmailContentLayer::addButtons(Node* board) {
    if (m_pEmail->getType() == EmailType::None) {
        uiAddButton(this, TranslateUI(Text::Reply), 0.1f, 0.963f, {this, &EmailContentLayer::callReplyEmail},
                    ButtonSize::S);
    }
    const bool canCollect = canBeCollected(*m_pEmail);
    if (canCollect) {
        uiAddButton(board, TranslateUI(m_pEmail->getCollect() ? Text::DontSave : Text::SaveLetter), 0.33f,
                    kLetterButtons, {this, &EmailContentLayer::callCollection});
    }
    uiAddButton(board, TranslateUI(Text::Delete), canCollect ? 0.66f : 0.5f, kLetterButtons,
                {this, &EmailContentLayer::deleteEmail});
}

void EmailContentLayer::callReplyEmail() {
    const Addressee sender{m_pEmail->getRoleName()};
    const auto answer = EmailSendlayer::create(&sender);
    if (answer == nullptr) return;
    answer->setEmailTitle(m_pEmail->getEmailName());
    openScreen(answer, {.in = this, .covers = true});
}

void EmailContentLayer::callCollection() {
    switchCollected(*m_pEmail);
    closeScreen(this);
}

void EmailContentLayer::deleteEmail() {
    m_pEmail->erase();
    closeScreen(this);
}

void EmailContentLayer::callBattlingHelp(int64_t nodeId) {
    const Ref<Node> mailbox(getParent());
    closeScreen(this);
    closeScreen(mailbox.get());
    showNode(nodeId);
}
