/*
 * Builds two sample pages: one sets table texts in different text widgets, the other stacks chat
 * messages in one field. Both functions add fields to the sheet they are given and place widgets
 * inside. Names and descriptions are read during the build, so setLanguage must have run before.
 * The typed text and the countdown are started here and then depend on the time the stage is
 * given.
 */
#include "localdb/RowTable.h"
#include "localdb/rows/BaseHero.h"
#include "tools/toolkit/Pages.h"
#include "tools/toolkit/Words.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/panels/MessageText.h"
#include "uikit/widgets/LabelRich.h"
#include "uikit/widgets/MultiText.h"
#include "uikit/widgets/ReverseTimeLayer.h"
#include "uikit/widgets/SpacingText.h"
#include "uikit/widgets/TalkText.h"

void addTexts(FieldSheet& sheet) {
    const std::string hall = nameOf(iTYPE_TOWN_HALL);
    // The hall's name sits in an inner T with its own colour, while the outer T stays open until
    // after the icon and the price.
    const std::string coloured = "<T fs='22' fc='0xffffff'>" + describe(iTYPE_TOWN_TAVERN) + "<T fc='" +
                                 getHeroColorHexStr(5) + "'> " + hall +
                                 "</T></N><I fp='SecondUIIcon/icon_zyjinbi.png' " + "sx='0.6' sy='0.6'></I> 1,200</T>";
    Node* boxed = sheet.addField("Marked up, in a box", {384, 230});
    boxed->add(MultiText::create(coloured, {.box = {boxed->getWidth() - 20, boxed->getHeight() - 20}}),
               {.at = {10, 10}});
    Node* centered = sheet.addField("Centred", {384, 230});
    centered->add(
        MultiText::create(coloured, {.box = {centered->getWidth() - 20, centered->getHeight() - 20}, .centered = true}),
        {.at = {10, 10}});
    Node* notice = sheet.addField("Coded colours", {384, 230});
    const auto rich =
        LabelRich::create(describe(iTYPE_TOWN_MARKET) + "#c02" + hall + "_#c04" + nameOf(iTYPE_TOWN_TAVERN), "Arial",
                          22, {notice->getWidth() - 20, 0});
    // The anchor is the top left corner, so the text hangs from 220 in a field 230 high, whatever
    // its own height.
    notice->add(rich, {.at = {10, notice->getHeight() - 10}, .anchor = {0, 1}});
    Node* typed = sheet.addField("Typed, second page", {384, 230});
    auto* talk = typed->add(TalkText::create({.text = describe(iTYPE_TOWN_HALL) + describe(iTYPE_TOWN_TAVERN),
                                              .area = {typed->getWidth() - 20, typed->getHeight() * 0.5f},
                                              .size = 24,
                                              .pageByPage = true}),
                            {.at = {10, 10}});
    // All three calls run during the build, before paint lets time pass, so the first page is not
    // waited for.
    talk->startPrint();
    talk->finishPage();
    talk->goNextPage();
    Node* spaced = sheet.addField("Spaced", {384, 200});
    spaced->add(SpacingText::create(
                    describe(iTYPE_TOWN_HALL),
                    {.size = 22, .characterSpacing = 2, .lineSpacing = 6, .lineWidth = spaced->getWidth() - 20}),
                {.at = {10, spaced->getHeight() - 10}});
    Node* countdown = sheet.addField("A countdown", {384, 200}, {222, 200, 160});
    countdown->add(ReverseTimeLayer::create(3909), {.at = {countdown->getWidth() / 2, countdown->getHeight() / 2}})
        ->startRevrse();
}

void addMessages(FieldSheet& sheet) {
    Node* field = sheet.addRow("System messages of the chat", 980, {90, 110, 90});
    // Row 11005 must exist, as the result of find is used at once.
    const std::string hero = rowsOf<BaseHero>().find(11005)->getName();
    struct Case {
        int type;
        int grade;
        int vip;
        const char* content;
    };
    const Case cases[] = {{1, 5, 3, ""}, {2, 0, 12, ""}, {3, 0, -1, "7"},
                          {6, 4, 0, ""}, {7, 3, 2, ""},  {18, 0, 1, "A:B"}};
    float top = field->getHeight() - 5;
    for (const Case& c : cases) {
        const auto message = MessageInfo::create();
        message->setType(c.type);
        message->setHeroGrade(c.grade);
        message->setVipLevel(c.vip);
        message->setMsgContent(c.content);
        message->setRoleID(7);
        message->setRoleName("Ada");
        message->setHeroName(hero);
        message->setCityName(nameOf(iTYPE_TOWN_HALL));
        message->setMsgTime("12:30:45");
        const Node* row = field->add(RichText::create(getMessageLine(*message, 22)));
        // The row's height is known only after its text is laid out, so top drops first and the
        // row is then placed there. In a field 300 high, a first row of 25 lands at 300 - 5 - 28 =
        // 267.
        top -= row->getHeight() + 3;
        field->getChildren().back()->setPositionY(top);
    }
}
