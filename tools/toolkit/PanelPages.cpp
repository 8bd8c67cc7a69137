/*
 * Shows the panels and small parts the game's screens are made of: a page with values and buttons,
 * a window over a page, tabs with a list, cards and resource tags. The first three use whole pages
 * and place things by fractions of the board or panel; addCards and addTags divide the sheet into
 * fields and measure from each field's size. Texts and numbers are samples, and the buttons do
 * nothing.
 */
#include "engine/controls/Menu.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "tools/toolkit/Pages.h"
#include "tools/toolkit/Words.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/lists/RowList.h"
#include "uikit/lists/TabPages.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/ItemCards.h"
#include "uikit/prizes/ResTagLayer.h"
#include "uikit/widgets/CheckBoxLyr.h"
#include "uikit/widgets/RadioMenu.h"

namespace {

void fillList(Node* page) {
    // The function that fills a row needs the list, which exists only once addTo has returned. So
    // it holds a shared pointer to a place that is set afterwards. A reference to a local would
    // dangle, as rows can still be filled after this function has ended.
    auto list = std::make_shared<RowList*>();
    *list =
        RowList::addTo(page, {.columns = {{nameOf(iTYPE_TOWN_TAVERN), 0.15f},
                                          {nameOf(iTYPE_TOWN_STORAGE), 0.4f},
                                          {getWord(243), 0.6f},
                                          {getWord(244), 0.85f}},
                              .fill = {page,
                                       [list](TableCell* row, int index) {
                                           (*list)->write(row, {nameOf(iTYPE_TOWN_SEMINARY), nameOf(iTYPE_TOWN_HALL),
                                                                std::to_string(index * 1234)});
                                           // write gives texts for the first three columns; the
                                           // button stands at 0.85, under the heading of the
                                           // fourth. Move both together.
                                           uiAddButton(row, getWord(250), 0.85f, 0.5f, {row, [] {}}, ButtonSize::S);
                                       }},
                              .below = 0.1f});
    (*list)->reload(30);
    // Stands in the lowest tenth of the page, which the list leaves free.
    uiAddButton(page, getWord(93), 0.5f, 0.05f, {page, [] {}}, ButtonSize::L);
}

}  // namespace

void addPage(FieldSheet& sheet) {
    const Page page = uiAddPage(&sheet, {.title = nameOf(iTYPE_TOWN_HALL), .help = Text::HelpOnTownHall});
    float height = 0.93f;
    for (const int type : {iTYPE_TOWN_MARKET, iTYPE_TOWN_TAVERN, iTYPE_TOWN_STORAGE}) {
        // Each type takes one line with two values, at heights 0.93, 0.88 and 0.83.
        uiAddValue(page.board, nameOf(type), "120 / 120", 0.06f, height, kOnBoard);
        uiAddValue(page.board, nameOf(type), nameOf(iTYPE_TOWN_HALL), 0.5f, height, kOnBoard, 0.75f);
        height -= 0.05f;
    }
    constexpr std::pair<ButtonSize, float> kButtons[] = {{ButtonSize::S, 0.14f},
                                                         {ButtonSize::M, 0.34f},
                                                         {ButtonSize::L, 0.57f},
                                                         {ButtonSize::LL, 0.83f},
                                                         {ButtonSize::LLL, 0.3f}};
    for (const auto& [size, x] : kButtons) {
        // The first four sizes fill the line at 0.7, so the widest goes on a line below.
        uiAddButton(page.board, getWord(93), x, size == ButtonSize::LLL ? 0.6f : 0.7f, {&sheet, [] {}}, size);
    }
    // Beside the widest button, to show how one looks when it is greyed.
    ashing(uiAddButton(page.board, getWord(248), 0.8f, 0.6f, {&sheet, [] {}}));
}

void addWindow(FieldSheet& sheet) {
    uiAddPage(&sheet, {.title = nameOf(iTYPE_TOWN_HALL)});
    // Added after the page, so the window lies over it.
    const PanelWindow window = uiAddWindow(&sheet, {.title = nameOf(iTYPE_TOWN_STORAGE) + "(512,87)"});
    float height = 0.755f;
    for (const int type : {iTYPE_TOWN_HALL, iTYPE_TOWN_MARKET, iTYPE_TOWN_TAVERN, iTYPE_TOWN_STORAGE,
                           iTYPE_TOWN_SEMINARY, iTYPE_TOWN_HALL}) {
        uiAddValue(window.panel, nameOf(type), nameOf(iTYPE_TOWN_SEMINARY), 0.15f, height, kOnPanel, 0.35f);
        height -= 0.05f;
    }
    // height has gone down by six steps of 0.05, from 0.755 to 0.455, so the line and the icons
    // below it follow when a value is added above.
    uiAddSpSpliter(window.panel, height);
    for (int i = 0; i < 3; ++i) {
        // The first three icon types, with 1234, 2468 and 3702, at 0.15, 0.4 and 0.65 of the
        // width.
        uiAddSpIconText(window.panel, static_cast<IconType>(i), std::to_string(1234 * (i + 1)),
                        0.15f + 0.25f * static_cast<float>(i), height - 0.05f);
    }
    window.panel->add(Sprite::create(getPngCastleByRaceType(RaceType::Corvane)),
                      {.at = window.panel->at(0.8f, 0.6f), .anchor = {0.613f, 0.387f}});
    for (const float x : {0.25f, 0.5f, 0.75f}) {
        uiAddButton(window.panel, getWord(66), x, 0.19f, {&sheet, [] {}});
        uiAddButton(window.panel, getWord(95001), x, 0.1f, {&sheet, [] {}});
    }
}

void addList(FieldSheet& sheet) {
    const Page page = uiAddPage(&sheet, {.title = nameOf(iTYPE_TOWN_HALL), .help = Text::HelpOnTownHall});
    // Only the first tab has something to fill it; fillList gets that tab's page. The other two
    // show what an empty page looks like.
    TabPages::addTo(page.board, {{nameOf(iTYPE_TOWN_HALL), {&sheet, fillList}},
                                 {nameOf(iTYPE_TOWN_SEMINARY), {}},
                                 {nameOf(iTYPE_TOWN_MARKET), {}}});
}

void addCards(FieldSheet& sheet) {
    // This field and the next are 368 and 400 points wide and fill one row of 768. That row is as
    // high as the higher of them, 210.
    Node* reported = sheet.addField("Heroes of a report", {368, 210});
    for (int i = 0; i < 2; ++i) {
        reported->add(
            getHeroSprite(HeroLook(1100225 + i * 128), 1 + i * 11),
            {.at = {reported->getWidth() * (0.28f + 0.44f * static_cast<float>(i)), reported->getHeight() / 2}});
    }
    Node* soldiers = sheet.addField("Soldiers", {400, 190});
    for (int i = 0; i < 3; ++i) {
        soldiers->add(
            getSoldierSprite(120020 + i * 10, 125 * i * i + 7, i == 1),
            {.at = {soldiers->getWidth() * (0.17f + 0.33f * static_cast<float>(i)), soldiers->getHeight() / 2}});
    }
    Node* badges = sheet.addField("Badges, painted digits", {368, 190});
    const float middle = badges->getHeight() / 2;
    const Label* name = uiAddLbl(badges, nameOf(iTYPE_TOWN_HALL), 0.03f, 0.75f, kWhite);
    // Measured from the finished label, so the icons follow the name however long it is in the
    // current language. They stand at middle * 1.5, which is the label's own 0.75 of the height.
    const float end = name->getBoundingBox().right() + 6;
    addShuHuIconToNode(badges, {.at = {end, middle * 1.5f}, .tag = 1, .scale = 0.6f});
    addZhuHouIconToNode(badges, 1, {.at = {end + 40, middle * 1.5f}, .tag = 2, .scale = 0.35f});
    badges->add(getMessageCount(3), {.at = {30, middle * 0.6f}});
    badges->add(getMessageCount(42), {.at = {80, middle * 0.6f}});
    const auto digits = Sprite::create(createTextureNumber(1057));
    digits->setFlipY(true);
    badges->add(digits, {.at = {170, middle * 0.6f}});

    Node* tips = sheet.addRow("What an item is", 250);
    // Each text gets half the row less 40. Centred on a quarter and three quarters of the width,
    // they keep 20 clear at the outer edges and 40 between them.
    const float wide = tips->getWidth() / 2 - 40;
    tips->add(GetPropDesc(nameOf(iTYPE_TOWN_HALL), describe(iTYPE_TOWN_HALL), wide),
              {.at = {tips->getWidth() * 0.25f, tips->getHeight() / 2}});
    tips->add(GetPropDesc(nameOf(iTYPE_TOWN_TAVERN), describe(iTYPE_TOWN_TAVERN), wide),
              {.at = {tips->getWidth() * 0.75f, tips->getHeight() / 2}});

    Node* march = sheet.addField("A march", {368, 200});
    const Size room = march->getContentSize();
    // The ends keep a fixed 20 from the sides, and the turns follow the field's size. The last two
    // points are equally high, so the path ends in a level stretch.
    drawPathNode(march, {{20, 20},
                         {room.width * 0.4f, room.height * 0.8f},
                         {room.width * 0.6f, room.height * 0.3f},
                         {room.width - 20, room.height * 0.3f}});
}

void addTags(FieldSheet& sheet) {
    Node* resources = sheet.addRow("Resources", 150);
    const float size = 24;
    for (int i = 0; i < 7; ++i) {
        // Four tags above and three below. For i = 5 the column is 1, so the tag stands at 0.38 of
        // the width in the lower line with an amount of 25015. Every second one has the flag set,
        // beginning with the first.
        resources->add(ResTagLayer::create(static_cast<RsType>(i), int64_t{5003} * i, size, i % 2 == 0),
                       {.at = {resources->getWidth() * (0.14f + 0.24f * static_cast<float>(i % 4)),
                               resources->getHeight() * (i < 4 ? 0.72f : 0.28f)}});
    }
    Node* items = sheet.addRow("Items, one with another amount", 90);
    const int ids[] = {15000, 15002, 15061, 101};
    for (int i = 0; i < 4; ++i) {
        auto* tag =
            items->add(ResTagLayer::create(Reward{ids[i], 5}, size),
                       {.at = {items->getWidth() * (0.14f + 0.24f * static_cast<float>(i)), items->getHeight() / 2}});
        // Changes a finished tag from 5 to 12345, before the colour is set, so the new number
        // should show in green like the others.
        if (i == 1) tag->setNumber(12345);
        tag->setColor(kGreen);
    }
    Node* tabs = sheet.addRow("Tabs", 100);
    auto* menu = tabs->add(RadioMenu::create());
    for (int i = 0; i < 3; ++i) {
        MenuItem* tab = menu->add(MenuItem::create({.normal = "SecondUIBtn/fenyelweixuanzhong.png",
                                                    .pressed = "SecondUIBtn/fenyelxuanzhong.png"}),
                                  {.at = tabs->at(0.17f + 0.33f * static_cast<float>(i), 0.5f)});
        // Adds to the type as a number, so the two types after the town hall must have names too.
        setCaption(tab, nameOf(iTYPE_TOWN_HALL + i));
    }
    // Chooses the second tab. This counts on the menu holding the tabs as its children in the
    // order they were added; the cast is needed because children are kept as plain nodes.
    menu->setSelectedRadioItem(dynamic_cast<MenuItem*>(menu->getChildren()[1].get()));

    Node* lists = sheet.addRow("A list to choose from", 330);
    // Opened at once, so that the page shows the choices and not just the closed box. It stands
    // high in the row, which leaves most of the 330 points free below it.
    lists
        ->add(CheckBoxLyr::create("SecondUIBG/shurukuang05.png",
                                  {nameOf(iTYPE_TOWN_HALL), nameOf(iTYPE_TOWN_STORAGE), nameOf(iTYPE_TOWN_SEMINARY)}),
              {.at = {lists->getWidth() / 4, lists->getHeight() * 0.8f}})
        ->openCheckList();
}
