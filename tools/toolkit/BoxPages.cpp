/*
 * Fills a sheet with one kind of box, toast or pointer per function, so that each can be looked at
 * on its own. Most pages first lay a full background with addScreen and then open the box on top,
 * with words from the game's own tables. The targets are empty or do nothing, as nothing here
 * answers a press.
 */
#include "tools/toolkit/BoxPages.h"

#include "tools/toolkit/FieldSheet.h"
#include "tools/toolkit/Words.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/DialogBoxLayer.h"
#include "uikit/boxes/HelpLayer.h"
#include "uikit/boxes/MessageAlertLayer.h"
#include "uikit/boxes/TipsLayer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/moments/LevelUpLayer.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/widgets/RookieGuide.h"

namespace {

std::string describeAll() {
    return describe(iTYPE_TOWN_HALL) + "\n" + describe(iTYPE_TOWN_TAVERN) + "\n" + describe(iTYPE_TOWN_MARKET);
}

PriceText getPrice() {
    return {.first = describe(iTYPE_TOWN_MARKET), .before = getWord(242), .amount = 1250, .after = getWord(170) + "?"};
}

void addScreen(FieldSheet& sheet) {
    uiAddSpBgFull(&sheet);
}

/// Shows a box that asks.
BMMessageBox* ask(FieldSheet& sheet, MessageBoxOptions options) {
    // The background goes in before the box is shown. Title, button and ok are then set for every
    // caller, over whatever the options held, so callers give only the text or the price.
    addScreen(sheet);
    options.title = getWord(65);
    options.button = getWord(66);
    options.ok = {&sheet, [] {}};
    return BMMessageBox::show(options);
}

}  // namespace

void addQuestion(FieldSheet& sheet) {
    ask(sheet, {.text = describe(iTYPE_TOWN_HALL)});
}

void addLongText(FieldSheet& sheet) {
    // Six descriptions in a row, to show what the box does with more text than a usual question
    // has.
    ask(sheet, {.text = describeAll() + "\n" + describeAll()});
}

void addPrice(FieldSheet& sheet) {
    ask(sheet, {.price = getPrice()});
}

void addAlert(FieldSheet& sheet) {
    addScreen(sheet);
    sheet.add(MessageAlertLayer::create(
        {.text = describe(iTYPE_TOWN_TAVERN), .agree = getWord(166), .refuse = getWord(95001), .answered = {}}));
}

void addSpending(FieldSheet& sheet) {
    addScreen(sheet);
    auto* dialog = sheet.add(DialogBoxLayer::create(getPrice(), {}));
    dialog->setTitle();
    dialog->setSecondTarget(getWord(165), {});
}

void addToasts(FieldSheet& sheet) {
    addScreen(sheet);
    // Three ways to raise a toast, one straight after the other, so the page shows how they share
    // the screen.
    showToast(getWord(250));
    showWarning(describe(iTYPE_TOWN_TAVERN));
    Toast::MakeText({.text = describeAll()})->show();
}

void addHelp(FieldSheet& sheet) {
    addScreen(sheet);
    auto* help = sheet.add(HelpLayer::create());
    help->setDesc(describeAll() + "\n" + describeAll() + "\n" + describeAll());
    help->beginAction();
}

void addTip(FieldSheet& sheet) {
    addScreen(sheet);
    sheet.add(TipsLayer::create())->show(100, describeAll());
}

void addBanner(FieldSheet& sheet) {
    addScreen(sheet);
    LevelUpLayer::show(LevelUpLayer::LordLevel);
}

void addPointers(FieldSheet& sheet) {
    struct Control {
        const char* picture;
        Size size;
    };
    // Sizes in points of a sheet 768 wide: the first two fill one row, the third takes a row
    // alone, and the last starts another.
    const Control controls[] = {{"SecondUIBtn/tongyonganniumn.png", {384, 256}},
                                {"SecondUIBtn/btn_back_n.png", {384, 256}},
                                {"SecondUIBG/di002.png", {768, 256}},
                                {"SecondUIBtn/guanbin.png", {384, 256}}};
    for (const auto& [picture, size] : controls) {
        Node* field = sheet.addField(picture, size);
        const Node* control = field->add(Sprite::create(picture), {.at = field->at(0.5f, 0.5f)});
        // The guide is a child of the sheet, not of the field, and z 1 keeps it above fields that
        // are added in later rounds.
        sheet.add(RookieGuide::create(), {.z = 1})->pointAt(control);
    }
}
