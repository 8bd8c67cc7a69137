#include "engine/controls/Menu.h"
#include "model/DataModel.h"
#include "tools/toolkit/Pages.h"
#include "tools/toolkit/Words.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/panels/ResTagLayer.h"
#include "uikit/panels/RewardToast.h"
#include "uikit/widgets/CheckBoxLyr.h"
#include "uikit/widgets/EffectsLayer.h"
#include "uikit/widgets/RadioMenu.h"

namespace {

MenuItem* addButton(Menu& menu, const Ref<MenuItem>& item, const std::string& caption, Point at) {
    item->add(Label::create(caption, {.font = "Helvetica-Bold", .size = 26}),
              {.at = {item->getWidth() / 2, item->getHeight() / 2}});
    return menu.add(item, {.at = at});
}

}  // namespace

void addScreen(FieldSheet& sheet) {
    uiAddSpBgFull(&sheet);
    uiAddTitleBig(&sheet, nameOf(iTYPE_TOWN_HALL));
    Sprite* panel = uiAddSpBgHalf(&sheet);
    const Size size = panel->getContentSize();
    const auto at = [&size](float x, float y) { return Point{x * size.width, y * size.height}; };
    uiAddTitleSub(panel, nameOf(iTYPE_TOWN_STORAGE), 0.5f, 0.92f);
    for (int i = 0; i < 8; ++i) {
        const int row = i / 2;
        uiAddSpIconText(panel, static_cast<IconType>(i), std::to_string(1234 * (i + 1)), i % 2 == 0 ? 0.08f : 0.55f,
                        0.77f - 0.08f * static_cast<float>(row));
    }
    uiAddSpSpliter(panel, 0.47f);
    const Label* first = uiAddLblDarkRed(panel, nameOf(iTYPE_TOWN_MARKET), 0.08f, 0.4f);
    Label* second = uiAddLblBrown(panel, nameOf(iTYPE_TOWN_TAVERN), 0, 0);
    putItRight(first, second, 10);
    uiAddLblRed(panel, getWord(113), 0.7f, 0.4f);

    auto* menu = panel->add(Menu::create());
    const char* blue = "SecondUIBtn/tongyonganniumn.png";
    addButton(*menu, uiAddMis(blue, blue), getWord(66), at(0.2f, 0.25f));
    addButton(*menu, uiAddMis(blue, blue, 0.5f), getWord(93), at(0.5f, 0.25f))->select();
    addButton(*menu, uiAddMis(blue, "SecondUIBtn/tongyonganniump.png", "SecondUIBtn/tongyonganniumd.png"),
              getWord(95001), at(0.8f, 0.25f))
        ->setEnabled(false);
    ashing(addButton(*menu, uiAddMis(blue, blue), getWord(248), at(0.2f, 0.12f)));
}

void addCards(FieldSheet& sheet) {
    Node* heroes = sheet.addField("Heroes of a troop", {400, 210});
    for (int i = 0; i < 3; ++i) {
        const auto hero = Hero::create();
        hero->setNewId(1100150 + i * 112 - i * 20);
        hero->setLevel(i * 49 + 1);
        heroes->add(createHeroItem(*hero),
                    {.at = {heroes->getWidth() * (0.17f + 0.33f * static_cast<float>(i)), heroes->getHeight() / 2}});
    }
    Node* reported = sheet.addField("Heroes of a report", {368, 210});
    for (int i = 0; i < 2; ++i) {
        reported->add(
            getHeroSprite(1100225 + i * 128, 1 + i * 11),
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
    const float end = name->getBoundingBox().right() + 6;
    addShuHuIconToNode(badges, {.at = {end, middle * 1.5f}, .tag = 1, .scale = 0.6f});
    addZhuHouIconToNode(badges, 1, {.at = {end + 40, middle * 1.5f}, .tag = 2, .scale = 0.35f});
    badges->add(getMessageCount(3), {.at = {30, middle * 0.6f}});
    badges->add(getMessageCount(42), {.at = {80, middle * 0.6f}});
    const auto digits = Sprite::create(createTextureNumber(1057));
    digits->setFlipY(true);
    badges->add(digits, {.at = {170, middle * 0.6f}});

    Node* tips = sheet.addRow("What an item is", 250);
    const float wide = tips->getWidth() / 2 - 40;
    tips->add(GetPropDescByID(15000, wide), {.at = {tips->getWidth() * 0.25f, tips->getHeight() / 2}});
    tips->add(GetPropDesc(nameOf(iTYPE_TOWN_TAVERN), describe(iTYPE_TOWN_TAVERN), wide),
              {.at = {tips->getWidth() * 0.75f, tips->getHeight() / 2}});

    Node* march = sheet.addField("A march", {368, 200});
    const Size room = march->getContentSize();
    drawPathNode(march, {{20, 20},
                         {room.width * 0.4f, room.height * 0.8f},
                         {room.width * 0.6f, room.height * 0.3f},
                         {room.width - 20, room.height * 0.3f}});
}

void addTags(FieldSheet& sheet) {
    Node* resources = sheet.addRow("Resources", 150);
    const float size = 24;
    for (int i = 0; i < 7; ++i) {
        resources->add(ResTagLayer::create(static_cast<RsType>(i), int64_t{5003} * i, size, i % 2 == 0),
                       {.at = {resources->getWidth() * (0.14f + 0.24f * static_cast<float>(i % 4)),
                               resources->getHeight() * (i < 4 ? 0.72f : 0.28f)}});
    }
    Node* items = sheet.addRow("Items, one with another amount", 90);
    const int ids[] = {15000, 15002, 15061, 101};
    for (int i = 0; i < 4; ++i) {
        auto* tag =
            items->add(ResTagLayer::create(ids[i], 5, size),
                       {.at = {items->getWidth() * (0.14f + 0.24f * static_cast<float>(i)), items->getHeight() / 2}});
        if (i == 1) tag->setNumber(12345);
        tag->setColor(kGreen);
    }
    Node* tabs = sheet.addRow("Tabs", 100);
    auto* menu = tabs->add(RadioMenu::create());
    for (int i = 0; i < 3; ++i) {
        addButton(*menu,
                  MenuItem::create(
                      {.normal = "SecondUIBtn/fenyelweixuanzhong.png", .pressed = "SecondUIBtn/fenyelxuanzhong.png"}),
                  nameOf(iTYPE_TOWN_HALL + i), {tabs->getWidth() * (0.17f + 0.33f * static_cast<float>(i)), 40});
    }
    menu->setSelectedRadioItem(dynamic_cast<MenuItem*>(menu->getChildren()[1].get()));

    Node* lists = sheet.addRow("A list to choose from", 330);
    lists
        ->add(CheckBoxLyr::create("SecondUIBG/shurukuang05.png",
                                  {nameOf(iTYPE_TOWN_HALL), nameOf(iTYPE_TOWN_STORAGE), nameOf(iTYPE_TOWN_SEMINARY)}),
              {.at = {lists->getWidth() / 4, lists->getHeight() * 0.8f}})
        ->openCheckList();
}

void addGains(FieldSheet& sheet) {
    uiAddSpBgFull(&sheet);
    DataModel::sm_fHeroX = sheet.getWidth() * 0.3f;
    DataModel::sm_fBackPackX = sheet.getWidth() * 0.7f;
    for (const int item : {15000, 101}) EffectsLayer::showFlyIn(item, 12, 4);
}

void addSparkle(FieldSheet& sheet) {
    Node* field = sheet.addRow("A hero's new level", 500);
    const auto hero = Hero::create();
    hero->setNewId(1100154);
    field->add(createHeroItem(*hero), {.at = {field->getWidth() / 2, field->getHeight() / 2}});
    field->add(LevelUpSparkle::create({field->getWidth() / 2, field->getHeight() / 2}),
               {.at = {field->getWidth() / 4, field->getHeight() / 4}});
}

void addGainToasts(FieldSheet& sheet) {
    uiAddSpBgFull(&sheet);
    sendToToast({15000, 5}, {RsType::Coin, 200}, {101, 1});
    sendToToast({15000, 5}, {RsType::Coin, 200});
    sendToToast({RsType::Exploit, 12345});
}
