#include "social/EmailContentLayer.h"

#include <vector>

#include "base/Format.h"
#include "base/NodeId.h"
#include "base/TimeText.h"
#include "engine/text/Marks.h"
#include "engine/text/RichText.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/social/MailStore.h"
#include "social/EmailSendlayer.h"
#include "social/MailText.h"
#include "uikit/Addressee.h"
#include "uikit/BMLayout.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/boxes/ScrollableText.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/LordParts.h"
#include "uikit/panels/Parchment.h"
#include "uikit/panels/Vista.h"

namespace {

// Of the board.
constexpr float kPaperWidth = 0.94f;
constexpr float kLetterButtons = 0.055f;
constexpr float kPaperFoot = 0.11f;

// Of the paper.
constexpr float kLetterMargin = 0.055f;
constexpr float kPlaceGap = 0.05f;
/// Of the land's plate.
constexpr float kPlaceName = 0.73f;
constexpr float kGoThere = 0.3f;
/// Of the vista's plate.
constexpr float kHeaderLeft = 0.06f;

/// News from the server can't be saved.
bool canBeCollected(const Email& mail) {
    return static_cast<int>(mail.getType()) <= static_cast<int>(EmailType::BattleNotice);
}

TextStyle getLetterStyle(float width) {
    return {.font = "Arial", .size = 28, .color = kOnPanel.value, .box = {width, 0}, .align = Align::Left};
}

}  // namespace

bool EmailContentLayer::init(const Ref<Email>& mail) {
    if (!Layer::init()) return false;
    m_pEmail = mail;
    m_oCall = getCallToArms(*mail);
    Node* board = uiAddPage(this, {.cover = Cover::Friends, .title = TranslateUI(Text::MailWindow)}).board;
    loadPanels();
    Vista* vista = Vista::addOnTop(board, m_oCall ? "vista/flat_siege.png" : "vista/flat_letter.png");
    // A lord's letter comes with his banner.
    if (mail->getType() == EmailType::None) vista->addFigure(getArms(mail->getRoleName()), 0.78f);
    addHeader(vista->getPlate());
    const float foot = kPaperFoot * board->getHeight();
    const Size size{kPaperWidth * board->getWidth(), vista->getBoundingBox().y - foot};
    Node* paper =
        board->add(NineSlice::create("youjiandi.png", size), {.at = {board->getWidth() / 2, foot + size.height / 2}});
    if (paper == nullptr) return false;
    const float margin = kLetterMargin * size.width;
    const Ref<Node> body = makeBody({size.width - 2 * margin, size.height - 2 * margin});
    // A long letter is unrolled under the finger, and has no lines.
    if (!m_oCall && body->getHeight() < size.height - 2.1f * margin)
        uiAddRules(paper, getLetterStyle(size.width - 2 * margin), size.height - margin, margin);
    paper->add(body, {.at = {margin, size.height - margin - body->getHeight()}, .anchor = {0, 0}});
    const float below = body->getPosition().y - kPlaceGap * size.height;
    if (m_oCall) addPlace(paper, below);
    addButtons(board);
    return true;
}

void EmailContentLayer::addHeader(Node* plate) {
    uiAddLbl(plate, formatStr(TranslateUI(Text::LetterTitle), getMailTitle(*m_pEmail)), kHeaderLeft, 0.78f,
             kOnBoard.value)
        ->setFont("Title", 32);
    uiAddLbl(plate, formatStr(TranslateUI(Text::LetterFrom), asWritten(m_pEmail->getRoleName())), kHeaderLeft, 0.48f,
             kOnBoard.caption);
    uiAddLbl(plate, formatStr("[%s]", getDateFormat(m_pEmail->getDate(), false)), kHeaderLeft, 0.2f, kOnBoard.caption);
}

/// The land of the battle that the letter calls to, and the way there.
void EmailContentLayer::addPlace(Node* paper, float top) {
    const Ref<Vista> land = Vista::create(formatStr("vista/wide_land_%d.png", getLandId(m_oCall->nodeId)));
    if (land == nullptr) return;
    land->addFigure("emblem/swords.png", 0.6f);
    // Brackets are for places within a sentence.
    const std::string& place = m_oCall->place;
    const bool isBracketed = place.starts_with('[') && place.ends_with(']');
    Node* plate = land->getPlate();
    uiAddLbl(plate, isBracketed ? place.substr(1, place.size() - 2) : place, kHeaderLeft, kPlaceName, kOnBoard.value)
        ->setFont("Title", 30);
    uiAddButton(plate, TranslateUI(Text::GoThere), 0.5f, kGoThere,
                {this, [this] { callBattlingHelp(m_oCall->nodeId); }}, ButtonSize::LL, ButtonRank::Main);
    const float width = (1 - 2 * kLetterMargin) * paper->getWidth();
    paper->add(land, {.at = {paper->getWidth() / 2, top}, .anchor = {0.5f, 1}, .scale = width / land->getWidth()});
}

Ref<Node> EmailContentLayer::makeBody(Size room) {
    if (!m_oCall) {
        return makeScrollable(Label::create(getMailText(*m_pEmail), getLetterStyle(room.width)), room, 0);
    }
    const auto write = [](const std::string& text, Color color) {
        return RichPiece{.text = text, .font = "Arial", .size = 34, .color = color};
    };
    const auto text =
        RichText::create({write(m_oCall->before, kOnPanel.value), write(m_oCall->place, kOnPanel.ofQuality(3)),
                          write(m_oCall->behind, kOnPanel.value), RichBreak{}, write(m_oCall->request, kOnPanel.value)},
                         {.box = {room.width, 0}, .keepsWords = true});
    const Ref<Node> body = Node::create();
    body->setContentSize(text->getContentSize());
    uiAddButton(body.get(),
                makeButton({.normal = text}, {this, [this, node = m_oCall->nodeId] { callBattlingHelp(node); }}), 0.5f,
                0.5f);
    return body;
}

void EmailContentLayer::addButtons(Node* board) {
    struct Deed {
        Text caption;
        MenuItem::Call act;
        ButtonRank rank = ButtonRank::Act;
    };
    std::vector<Deed> deeds;
    if (m_pEmail->getType() == EmailType::None)
        deeds.push_back({Text::Reply, {this, &EmailContentLayer::callReplyEmail}, ButtonRank::Main});
    if (canBeCollected(*m_pEmail))
        deeds.push_back(
            {m_pEmail->getCollect() ? Text::DontSave : Text::SaveLetter, {this, &EmailContentLayer::callCollection}});
    deeds.push_back({Text::Delete, {this, &EmailContentLayer::deleteEmail}, ButtonRank::Grave});
    for (size_t i = 0; i < deeds.size(); ++i) {
        const float x = (static_cast<float>(i) + 0.5f) / static_cast<float>(deeds.size());
        uiAddButton(board, TranslateUI(deeds[i].caption), x, kLetterButtons, deeds[i].act, ButtonSize::L,
                    deeds[i].rank);
    }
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
