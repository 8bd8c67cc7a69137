/*
 * Draws the mails of one drawer as rows, from a vector that it points to but doesn't own. The
 * RowList asks fillRow for a row and reports taps to callRow, and both look the mail up in that
 * vector by index, so the owner must call refresh after each change. While editing, a tap adds the
 * mail to m_vecSelected or takes it out; otherwise it goes to the owner's callback. What a report
 * came to is worked out once for its picture and once for the line below the heading.
 */
#include "social/EmailScrollViewLayer.h"

#include <algorithm>
#include <optional>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/text/Marks.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "protocol/VLProtocol.pb.h"
#include "session/results/ActionEnds.h"
#include "social/MailText.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/lists/RowList.h"
#include "uikit/outcomes/ReportResult.h"
#include "uikit/people/LordParts.h"
#include "uikit/widgets/Dates.h"

namespace {

constexpr int kRows = 100;
constexpr float kMailboxPull = 150;

constexpr const char* kMailRow = "mail/read.png";
constexpr const char* kSealedRow = "mail/sealed.png";
// Of a row.
constexpr float kSenderArms = 0.09f;
constexpr float kArmsSize = 0.88f;
constexpr float kText = 0.18f;
constexpr float kIcon = 0.935f;
constexpr float kSealSize = 0.66f;
constexpr float kDate = 0.87f;
constexpr float kMailboxRight = 0.83f;
constexpr float kTitleHeight = 0.69f;
constexpr float kSenderHeight = 0.29f;
/// The date stands below it.
constexpr float kAgeHeight = 0.38f;
/// In the pixels of pictures.
constexpr float kDots = 24;
constexpr float kTitleLetters = 26;

/// What a report comes to.
struct Result {
    Text words;
    const char* sign;
    Color color = kOnPanel.good;
};
// Gives nothing for mails other than reports, and nothing for a battle that is held back, so that
// the row gives away neither victory nor defeat. Scouting is asked first and needs no judging.
std::optional<Result> findResult(const Email& mail) {
    if (mail.getType() != EmailType::Report) return std::nullopt;
    const args& report = mail.getArgs();
    if (report.has_scoutend()) return Result{Text::WhatScoutsSaw, "mail/of_scouts.png"};
    if (!report.has_battleend() || isHeldBack(report.battleend().battleid())) return std::nullopt;
    if (judgeBattle(report.battleend(), getMyRoleId()).hasWon) return Result{Text::Victory, "mail/of_victory.png"};
    return Result{Text::Defeat, "mail/of_defeat.png", kOnPanel.bad};
}

/// What a letter tells of that no lord has written.
const char* getSignOf(const Email& mail) {
    // A report with a result shows that result. One whose battle is held back falls through to the
    // general battle sign, unless it is advice.
    if (const std::optional<Result> result = findResult(mail)) return result->sign;
    const bool isOfBattle = mail.getType() == EmailType::Report || mail.getType() == EmailType::BattleNotice;
    if (mail.isAdvice()) return "AdrMain/merisse/glad.png";
    return isOfBattle ? "mail/of_battle.png" : "mail/of_allies.png";
}

/// Letters that bear no other name are told apart by their first words.
const std::string& getHeading(const Email& mail) {
    // The content may run over many lines. fillRow cuts whatever comes from here to one.
    return mail.getEmailName() == TranslateUI(Text::LetterForYou) ? mail.getEmailContent() : mail.getEmailName();
}

}  // namespace

bool EmailScrollViewLayer::init(const Mails& mails, Size size, const Callback<Email*>& opened) {
    setContentSize(size);
    // Only the address is kept, so later changes to the owner's vector show after a refresh.
    m_pMails = &mails;
    m_oOpened = opened;
    m_pRows = RowList::addTo(this, {.hasBar = false,
                                    .fill = {this, &EmailScrollViewLayer::fillRow},
                                    .touched = {this, &EmailScrollViewLayer::callRow},
                                    .picture = kMailRow,
                                    .below = 0,
                                    .nothing = {TranslateUI(Text::NoMail), TranslateUI(Text::WhatComesByMail)},
                                    .pull = kMailboxPull,
                                    .mostRows = kRows,
                                    .isOnPaper = false});
    // refresh uses m_pRows without a check, so a missing list has to end things here.
    if (m_pRows == nullptr) return false;
    refresh();
    return true;
}

void EmailScrollViewLayer::refresh() {
    // Passes on just the number. The mails themselves are read again in fillRow.
    m_pRows->reload(static_cast<int>(m_pMails->size()));
}

void EmailScrollViewLayer::setEditing(bool editing) {
    m_bEditing = editing;
    m_pRows->holdWindow(editing);
    // Cleared on entering and on leaving, so whoever needs the selection must take it before
    // editing ends.
    m_vecSelected.clear();
    refresh();
}

void EmailScrollViewLayer::selectAll() {
    // With 140 mails, a first row of 100 and a count of 40, the mails 100 to 139 are ticked.
    // Assigning replaces earlier ticks, so none is there twice. The count must fit the vector,
    // which is why a refresh has to follow every change of the mails.
    const auto first = m_pMails->begin() + m_pRows->getFirst();
    m_vecSelected.assign(first, first + m_pRows->getCount());
    refresh();
}

// The index counts from the start of the vector, not from the first row now in the list.
void EmailScrollViewLayer::fillRow(TableCell* row, int index) {
    const Ref<Email>& mail = (*m_pMails)[static_cast<size_t>(index)];
    if (!mail->getRead()) {
        row->add(Sprite::create(kSealedRow), {.at = row->at(0.5f, 0.5f)});
        // The seal is left out while editing, when the tick box is shown. In a row 100 high a
        // picture 132 high is scaled by 0.5 and comes out 66 high.
        if (const Ref<Sprite> seal = m_bEditing ? nullptr : Sprite::create("mail/seal.png"))
            row->add(seal, {.at = row->at(kIcon, 0.48f), .scale = kSealSize * row->getHeight() / seal->getHeight()});
    }
    // Calls to arms carry a type of their own but still come from a lord, so they show his arms
    // like an ordinary letter.
    const bool isFromLord = mail->getType() == EmailType::None || getCallToArms(*mail);
    const std::string sender = isFromLord ? getArms(mail->getRoleName()) : getSignOf(*mail);
    if (const Ref<Sprite> arms = Sprite::create(sender))
        row->add(arms, {.at = row->at(kSenderArms, 0.5f), .scale = kArmsSize * row->getHeight() / arms->getHeight()});
    Label* title =
        row->add(Label::create(asWritten(getHeading(*mail)),
                               {.font = "Title", .size = kTitleLetters, .color = kOnPanel.value, .align = Align::Left}),
                 {.at = row->at(kText, kTitleHeight), .anchor = {0, 0.5f}});
    // A second line would lie on the sender's.
    const float room = ((m_bEditing ? 0.78f : kDate) - kText) * row->getWidth();
    // Broken first at a width that leaves room for the dots, to learn what fits on one line. Only
    // then does it get the full room, so that the dots don't wrap onto a second line.
    title->setMaxWidth(room - BMLayout::toUnits(kDots));
    const std::vector<std::string> lines = title->getLines();
    if (lines.size() > 1) title->setText(lines.front() + "...");
    title->setMaxWidth(room);
    addSender(row, *mail);
    if (m_bEditing) {
        const bool isSelected = std::ranges::find(m_vecSelected, mail) != m_vecSelected.end();
        row->add(Sprite::create(isSelected ? "SecondUIBtn/duoxuananniun01.png" : "SecondUIBtn/duoxuananniun02.png"),
                 {.at = row->at(kMailboxRight, 0.5f)});
    } else {
        const Label* age =
            row->add(Label::create(describeAge(mail->getDate()), {.size = 24, .color = kOnPanel.caption}),
                     {.at = row->at(kDate, kAgeHeight), .anchor = {1, 0.5f}});
        uiAddDate(*age, mail->getDate(), DateSide::Below);
    }
}

// The result of a report takes the place of its sender. A letter from the system gets no line at
// all.
void EmailScrollViewLayer::addSender(TableCell* row, const Email& mail) {
    if (const std::optional<Result> result = findResult(mail)) {
        row->add(Label::create(TranslateUI(result->words), {.font = "Title", .size = 24, .color = result->color}),
                 {.at = row->at(kText, kSenderHeight), .anchor = {0, 0.5f}});
        return;
    }
    // Nobody in the realm has written it.
    if (mail.getRoleName() == TranslateUI(Text::System)) return;
    const Label* from = row->add(
        Label::create(TranslateUI(Text::MailFrom), {.font = "Helvetica-Bold", .size = 23, .color = kOnPanel.caption}),
        {.at = row->at(kText, kSenderHeight), .anchor = {0, 0.5f}});
    // Leaves a gap of a tenth of the caption's width. In a row 1000 wide, a caption 50 wide begins
    // at 180, the name at 235, and the name may be 325 wide.
    const float left = from->getPosition().x + 1.1f * from->getWidth();
    row->add(Label::create(asWritten(mail.getRoleName()), {.font = "Helvetica-Bold",
                                                           .size = 23,
                                                           .color = kOnPanel.value,
                                                           .maxWidth = 0.56f * row->getWidth() - left}),
             {.at = {left, row->getHeight() * kSenderHeight}, .anchor = {0, 0.5f}});
}

void EmailScrollViewLayer::callRow(int index) {
    AudioMgr::sharedInstance().musicButtonClick();
    // Holds the mail by itself, as the callback may lead to changes in the vector it came from.
    const Ref<Email> mail = (*m_pMails)[static_cast<size_t>(index)];
    if (!m_bEditing) return void(m_oOpened(mail.get()));
    // Nothing erased means it wasn't ticked, so it is added. A second tap takes it out again.
    if (std::erase(m_vecSelected, mail) == 0) m_vecSelected.push_back(mail);
    refresh();
}
