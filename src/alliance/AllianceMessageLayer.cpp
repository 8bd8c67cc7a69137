/*
 * Shows the messages left for the alliance as a log, with a button to write one. reqOlder() asks
 * the server for comments by a time, the answer is handed to take(), and fillEntry() draws a
 * single comment into its row. A message that the player has written himself doesn't come by that
 * way: showOwn() makes an entry of it on the spot and puts it first.
 */
#include "alliance/AllianceMessageLayer.h"

#include "alliance/AllianceCommentEdit.h"
#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/people/LordParts.h"
#include "uikit/widgets/Dates.h"

namespace {

constexpr float kWriteButton = 0.055f;
// Of a note.
constexpr float kWriterLeft = 0.04f;
constexpr float kWriterWidth = 0.2f;
constexpr float kWriterFoot = 0.135f;
constexpr float kWriterHeight = 0.75f;
constexpr float kCommentLeft = 0.265f;
constexpr float kCommentRight = 0.945f;
constexpr float kCommentHead = 0.81f;
constexpr float kCommentTop = 0.68f;
constexpr float kCommentFoot = 0.28f;
constexpr float kCommentTime = 0.19f;
/// Between a badge and the writer's name.
constexpr float kBadgeGap = 10;
constexpr float kBadgeScale = 0.75f;

}  // namespace

bool AllianceMessageLayer::init() {
    // Has to come before the button, which is placed on the log's board. The 0.11 left free below
    // is for that button, whose place at 0.055 is the middle of it.
    if (!initLog(TranslateUI(Text::AllianceMessages), "ground/street.png",
                 {.hasBar = false,
                  .picture = "alliance/note.png",
                  .below = 0.11f,
                  .nothing = {TranslateUI(Text::NoAllianceMessages), TranslateUI(Text::AboutAllianceMessages)}})) {
        return false;
    }
    uiAddButton(getBoard(), TranslateUI(Text::WriteToAlliance), 0.5f, kWriteButton,
                {this, &AllianceMessageLayer::callComment}, ButtonSize::LLL, ButtonRank::Main);
    return true;
}

void AllianceMessageLayer::reqOlder(int64_t time) {
    request(this, "getAllianceComments", {getMyRoleId(), time}, &AllianceMessageLayer::respGetAllianceComment);
}

void AllianceMessageLayer::respGetAllianceComment(const getAllianceComments& board) {
    // The status is handed on untested together with the entries. The function at the end tells
    // where this kind of entry keeps its time.
    take(board.operatestatus(), board.alliancecomment(), [](const auto& comment) { return comment.commenttime(); });
}

void AllianceMessageLayer::fillEntry(TableCell* row, const getAllianceComments_AllianceComment& comment) {
    uiAddLikeness(row, Sprite::create(getFigure(comment.rolename())), comment.rolename(),
                  {kWriterLeft * row->getWidth(), kWriterFoot * row->getHeight(), kWriterWidth * row->getWidth(),
                   kWriterHeight * row->getHeight()});
    const Label* writer = row->add(
        Label::create(formatStr("%s [%s]", comment.rolename(), comment.alliancename()),
                      {.font = "Title", .size = 32, .color = kOnPanel.value, .maxWidth = 0.56f * row->getWidth()}),
        {.at = row->at(kCommentLeft, kCommentHead), .anchor = {0, 0.5f}});
    if (const Ref<Sprite> badge = Sprite::create(formatStr("SecondUIBG/vip%d.png", comment.viplevel()))) {
        // Nobody is proud of none.
        badge->setGrey(comment.viplevel() == 0);
        // The badge follows the end of the name as it was laid out, so the name has to be there
        // first. The name takes at most 0.56 of the row and so ends by 0.265 + 0.56 = 0.825, which
        // leaves the badge some room.
        const float left = writer->getBoundingBox().right() + BMLayout::toUnits(kBadgeGap);
        row->add(badge, {.at = {left, row->at(0, kCommentHead).y}, .anchor = {0, 0.5f}, .scale = kBadgeScale});
    }
    const Label* age =
        row->add(Label::create(describeAge(comment.commenttime()), {.size = 24, .color = kOnPanel.caption}),
                 {.at = row->at(kCommentRight, kCommentTime), .anchor = {1, 0.5f}});
    uiAddDate(*age, comment.commenttime(), DateSide::Left);
    Label* text =
        row->add(Label::create(comment.content(), {.size = 32,
                                                   .color = kOnPanel.value,
                                                   .box = {(kCommentRight - kCommentLeft) * row->getWidth(), 0},
                                                   .align = Align::Left}),
                 {.at = row->at(kCommentLeft, kCommentTop), .anchor = {0, 1}});
    // The height is known only once the text is broken into lines. It has 0.68 - 0.28 = 0.4 of the
    // row, so in a row 300 high a text taller than 120 gets the smaller letters.
    if (text->getHeight() > (kCommentTop - kCommentFoot) * row->getHeight()) text->setFont("Helvetica", 26);
}

void AllianceMessageLayer::callComment() {
    openScreen(AllianceCommentEdit::create({this, &AllianceMessageLayer::showOwn}), {.in = this});
}

// Fills in the five fields that fillEntry() reads; one left out would show as empty or 0. The time
// is the server's, like that of the other entries, so the ages agree even if the player's clock is
// wrong.
void AllianceMessageLayer::showOwn(const std::string& text) {
    const Role& role = *getMyRole();
    getAllianceComments_AllianceComment comment;
    comment.set_rolename(role.getName());
    comment.set_alliancename(role.getAllianceName());
    comment.set_viplevel(role.getVipLevel());
    comment.set_content(text);
    comment.set_commenttime(getMillisServer());
    addFirst(comment);
}
