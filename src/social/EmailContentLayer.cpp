/*
 * Lays one mail out on a sheet of paper, with a row of buttons below. init first looks for a call
 * to arms in the mail, and m_oCall then decides much of what follows: who sits at the desk, how
 * the body is built, whether a land or a seal is added and which buttons there are. The parts are
 * stacked downwards, gifts and land being placed by where the body ends. The buttons answer, save,
 * delete or lead to the battle; apart from answering, these deeds close the layer.
 */
#include "social/EmailContentLayer.h"

#include <algorithm>
#include <vector>

#include "base/Format.h"
#include "base/NodeId.h"
#include "engine/text/Marks.h"
#include "engine/text/RichText.h"
#include "localdb/DateText.h"
#include "localdb/Texts.h"
#include "model/social/MailStore.h"
#include "social/Desk.h"
#include "social/EmailSendlayer.h"
#include "social/MailText.h"
#include "uikit/Addressee.h"
#include "uikit/BMLayout.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/ScrollableText.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Vista.h"
#include "uikit/people/LordParts.h"
#include "uikit/prizes/RewardIcon.h"

namespace {

// Of the board.
constexpr float kLetterButtons = 0.055f;
constexpr float kPaperFoot = 0.125f;

// Of the paper.
constexpr float kLetterMargin = 0.055f;
constexpr float kPlaceGap = 0.04f;
// Below the paper's upper edge, in the pixels of pictures.
constexpr float kTitleDown = 50;
constexpr float kSenderDown = 94;
constexpr float kRuleDown = 120;
constexpr float kBodyDown = 136;
/// Above its lower edge.
constexpr float kBodyFoot = 26;
/// The seal hangs over its upper edge.
constexpr float kSealX = 0.89f;
constexpr float kSealUp = 8;
/// Of the land's plate.
constexpr float kPlaceLeft = 0.06f;
constexpr float kPlaceName = 0.5f;

/// Of what is free below the text, and of a gift's own size.
constexpr float kGiftsY = 0.55f;
constexpr float kLargestGift = 1.5f;
constexpr float kTakenSign = 0.45f;
constexpr float kGiftsSeen = 1;

/// News from the server can't be saved.
bool canBeCollected(const Email& mail) {
    // Compares the values of EmailType, so their order matters: a type above BattleNotice gets no
    // button for saving.
    return static_cast<int>(mail.getType()) <= static_cast<int>(EmailType::BattleNotice);
}

/// Few words are large.
Ref<Label> write(const std::string& text, Size room) {
    constexpr float kFew = 0.4f;
    TextStyle style{.font = "Arial", .size = 42, .color = kOnPanel.value, .box = {room.width, 0}, .align = Align::Left};
    Ref<Label> large = Label::create(text, style);
    // The text is laid out at 42 to learn its height. In a room 500 high it stays so up to 200;
    // beyond that it is made again at 28.
    if (large->getHeight() <= kFew * room.height) return large;
    style.size = 28;
    return Label::create(text, style);
}

}  // namespace

bool EmailContentLayer::init(const Ref<Email>& mail) {
    if (!Layer::init()) return false;
    m_pEmail = mail;
    m_oCall = getCallToArms(*mail);
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::MailWindow)}).board;
    loadPanels();
    // A lord's letter comes from his own desk.
    const bool isFromLord = mail->getType() == EmailType::None || m_oCall;
    // Advice is asked for first, so it keeps its own figure even if it would also pass as a lord's
    // letter. An empty name makes uiAddDesk leave the desk without a writer.
    const std::string writer = mail->isAdvice() ? "AdrMain/merisse/glad.png"
                               : isFromLord     ? getWriter(mail->getRoleName())
                                                : "";
    Node* paper = uiAddDesk(board, writer, kPaperFoot);
    if (paper == nullptr) return false;
    addHeader(paper);
    const float margin = kLetterMargin * paper->getWidth();
    const float top = paper->getHeight() - BMLayout::toUnits(kBodyDown);
    const float foot = BMLayout::toUnits(kBodyFoot);
    const Ref<Node> body = makeBody({paper->getWidth() - 2 * margin, top - foot});
    // The lower corner is the anchor, so the top stays at kBodyDown whatever the body's height,
    // and the body's y is where the text ends. Gifts and land are placed from there.
    paper->add(body, {.at = {margin, top - body->getHeight()}, .anchor = {0, 0}});
    addGifts(paper, body->getPosition().y);
    if (m_oCall) {
        addPlace(paper, body->getPosition().y - kPlaceGap * paper->getHeight());
    } else {
        paper->add(Sprite::create("mail/seal.png"),
                   {.at = {kSealX * paper->getWidth(), paper->getHeight() + BMLayout::toUnits(kSealUp)}});
    }
    addButtons(board);
    return true;
}

void EmailContentLayer::addHeader(Node* paper) {
    const float height = paper->getHeight();
    // Turns a distance from the paper's upper edge into a part of its height counted from the
    // foot: a drop of a tenth of the height gives 0.9.
    const auto down = [height](float pixels) { return 1 - BMLayout::toUnits(pixels) / height; };
    Label* title = uiAddLbl(paper, formatStr(TranslateUI(Text::LetterTitle), getMailTitle(*m_pEmail)), kLetterMargin,
                            down(kTitleDown), kOnPanel.value);
    title->setFont("Title", 38);
    title->setMaxWidth((0.8f - kLetterMargin) * paper->getWidth());
    // Otherwise nobody in the realm has written it.
    if (m_pEmail->getRoleName() != TranslateUI(Text::System))
        uiAddLbl(paper, formatStr(TranslateUI(Text::LetterFrom), asWritten(m_pEmail->getRoleName())), kLetterMargin,
                 down(kSenderDown), kOnPanel.value);
    paper->add(Label::create(describeDate(m_pEmail->getDate()), {.size = 24, .color = kOnPanel.caption}),
               {.at = paper->at(1 - kLetterMargin, down(kSenderDown)), .anchor = {1, 0.5f}});
    uiRule(paper, height - BMLayout::toUnits(kRuleDown));
}

/// The land of the battle that the letter calls to, and the way there.
void EmailContentLayer::addPlace(Node* paper, float top) {
    const Ref<Vista> land = Vista::create(formatStr("vista/wide_land_%d.png", getLandId(m_oCall->nodeId)));
    // Without a picture of the land only this plate is left out; the words and the button still
    // lead to the battle.
    if (land == nullptr) return;
    land->addFigure(getFigure(m_oCall->lord));
    // Brackets are for places within a sentence.
    const std::string& place = m_oCall->place;
    // Both brackets must be there to be cut off: "[Castle]" has 8 characters, and the 6 from the
    // second on give "Castle".
    const bool isBracketed = place.starts_with('[') && place.ends_with(']');
    Node* plate = land->getPlate();
    uiAddLbl(plate, isBracketed ? place.substr(1, place.size() - 2) : place, kPlaceLeft, kPlaceName, kOnPanel.value)
        ->setFont("Title", 30);
    const float width = (1 - 2 * kLetterMargin) * paper->getWidth();
    // What is left below the text, less a gap at the foot. The smaller scale wins, so that the
    // land fits both ways: 540 by 240 free for a land of 600 by 300 gives 0.8, not 0.9.
    const float room = top - kPlaceGap * paper->getHeight();
    paper->add(land, {.at = {paper->getWidth() / 2, top},
                      .anchor = {0.5f, 1},
                      .scale = std::min(width / land->getWidth(), room / land->getHeight())});
}

/// What was sent lies on the letter until he has read it, and goes into his bag.
void EmailContentLayer::addGifts(Node* paper, float top) {
    const Rewards gifts = readGifts(*m_pEmail);
    if (gifts.empty()) return;
    // The row's height is a part of the free space below the text, kGiftsY, put as a part of the
    // whole paper.
    Node* row = uiAddNamedRewards(paper, gifts, 0.5f, kGiftsY * top / paper->getHeight(), kOnPanel.value, kLargestGift);
    const auto take = [=] {
        // Only the icons are stamped; other children of the row are passed over.
        for (const Ref<Node>& part : std::vector(row->getChildren())) {
            if (dynamic_cast<RewardIcon*>(part.get()) == nullptr) continue;
            part->add(Sprite::create("SecondUIBG/yinzhangyilingqu.png"),
                      {.at = part->at(0.9f, 0.1f), .width = kTakenSign * part->getWidth()});
        }
    };
    // The flag counts as it stands while the layer is built: a mail already marked as read gets
    // its stamps at once, and nothing flies.
    if (m_pEmail->getRead()) return take();
    // This runs after the method has returned, so gifts, row and take are captured as copies;
    // references to them would dangle by then.
    scheduleOnce({this,
                  [=] {
                      take();
                      showFlight(gifts, {.isKnown = true, .from = row->toWorld(row->at(0.5f, 0.5f))});
                  }},
                 kGiftsSeen);
}

Ref<Node> EmailContentLayer::makeBody(Size room) {
    // An ordinary letter scrolls within its room. A call to arms is instead one large button made
    // of its own words, with the place in another colour.
    if (!m_oCall) return makeScrollable(write(getMailText(*m_pEmail), room), room, 0);
    const auto piece = [](const std::string& text, Color color) {
        return RichPiece{.text = text, .font = "Arial", .size = 34, .color = color};
    };
    const auto text =
        RichText::create({piece(m_oCall->before, kOnPanel.value), piece(m_oCall->place, kOnPanel.ofQuality(3)),
                          piece(m_oCall->behind, kOnPanel.value), RichBreak{}, piece(m_oCall->request, kOnPanel.value)},
                         {.box = {room.width, 0}, .keepsWords = true});
    const Ref<Node> body = Node::create();
    // As large as the text, so that the button has its middle in the middle of the body, and init
    // can measure where the body ends.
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
    if (m_oCall)
        deeds.push_back({Text::GoThere, {this, [this] { callBattlingHelp(m_oCall->nodeId); }}, ButtonRank::Main});
    if (m_pEmail->getType() == EmailType::None)
        deeds.push_back({Text::Reply, {this, &EmailContentLayer::callReplyEmail}, ButtonRank::Main});
    if (canBeCollected(*m_pEmail))
        deeds.push_back(
            {m_pEmail->getCollect() ? Text::DontSave : Text::SaveLetter, {this, &EmailContentLayer::callCollection}});
    deeds.push_back({Text::Delete, {this, &EmailContentLayer::deleteEmail}, ButtonRank::Grave});
    for (size_t i = 0; i < deeds.size(); ++i) {
        // Shares the board's width evenly among however many deeds there are: three buttons stand
        // at 1/6, 1/2 and 5/6.
        const float x = (static_cast<float>(i) + 0.5f) / static_cast<float>(deeds.size());
        const ButtonSize size = deeds[i].rank == ButtonRank::Main    ? ButtonSize::LL
                                : deeds[i].rank == ButtonRank::Grave ? ButtonSize::M
                                                                     : ButtonSize::L;
        uiAddButton(board, TranslateUI(deeds[i].caption), x, kLetterButtons, deeds[i].act, size, deeds[i].rank);
    }
}

void EmailContentLayer::callReplyEmail() {
    // The answer takes over the sender's name and the mail's title, and opens over this letter,
    // which stays open beneath.
    const Addressee sender{m_pEmail->getRoleName()};
    const auto answer = EmailSendlayer::create(&sender);
    if (answer == nullptr) return;
    answer->setEmailTitle(m_pEmail->getEmailName());
    openScreen(answer, {.in = this, .covers = true});
}

void EmailContentLayer::callCollection() {
    // The caption of this button was chosen in addButtons and isn't renewed, so the layer closes
    // once the state has changed.
    switchCollected(*m_pEmail);
    closeScreen(this);
}

void EmailContentLayer::deleteEmail() {
    // Comes before closing, which may release this layer and with it m_pEmail.
    m_pEmail->erase();
    closeScreen(this);
}

void EmailContentLayer::callBattlingHelp(int64_t nodeId) {
    // The parent has to be fetched and held before this layer closes, since afterwards it can't be
    // relied on to name it. The node's id comes by value for the same reason: m_oCall may be gone
    // when showNode is called.
    const Ref<Node> mailbox(getParent());
    closeScreen(this);
    closeScreen(mailbox.get());
    showNode(nodeId);
}
