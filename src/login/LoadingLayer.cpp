/*
 * Loads the game's pictures, sheets and tables in small steps while a bar shows the progress, then
 * starts the login. Entering schedules a repeated call, and a counter that grows by one with each
 * call decides what is loaded next. The last step stops the schedule and adds the CtrlSyncLayer on
 * top of this screen.
 */
#include "login/LoadingLayer.h"

#include <iterator>

#include "engine/render/Pictures.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/NodeMgr.h"
#include "localdb/Texts.h"
#include "session/CtrlSyncLayer.h"
#include "uikit/AudioMgr.h"
#include "uikit/ScreenSlides.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

constexpr const char* kPictures[] = {
    "AdrMain/inner_bg_left.pkm",  "AdrMain/inner_bg_right.pvr.ccz", "mainBg/zjmditushang.png",
    "mainBg/zjmdituxia.png",      "mainBg/zjmjingyantiao.png",      "map/tab.png",
    "mainBg/zjmditushang02.png",  "mainBg/zjmdituxia02.png",        "map/tab_here.png",
    "mainBg/zjmzuojiantou02.png", "SpecialUI/mingzidi.png",         "mainBg/zjmdituxia03.png",
    "mainBg/zjmyoujiantou02.png", "SecondUIBG/dididi_top.png",      "SecondUIBG/dididi_tex.pvr.ccz",
    "SecondUIBG/dididi_bot.png",  "SecondUIBG/di001.pvr.ccz",       "SecondUIBG/didi01.pvr.ccz",
    "SecondUIBG/didi02.pvr.ccz",  "AdrMain/battle_normal.pkm",      "AdrMain/battle_little.pkm",
    "AdrMain/battle_middle.pkm",  "BattleMap/xingjunhero.pvr.ccz"};
// Taken from the array, so a picture added to the list moves the later steps and the bar's share
// along with it.
constexpr int kPictureCount = std::size(kPictures);

void loadSheets() {
    loadSheetAnimations();
    pictures().loadSheet("Skill/sheet_skill.plist", "Skill/sheet_skill.pkm");
    for (const std::string sheet : {"AdrMain/sheet_build_icon", "AdrMain/sheet_inner_city", "AdrMain/sheet_outer_city",
                                    "PropIcon/sheet_prop_icon", "mainBtn/sheet_main_btn", "SecondUIBG/sheet_ui",
                                    "SecondUIBG/tanchukuang01", "SecondUIBG/youjiandi"}) {
        pictures().loadSheet(sheet + ".plist", sheet + ".pvr.ccz");
    }
    pictures().prepareAll();
}

/// Each of them loads itself.
void loadTables() {
    NodeMgr::sharedInstance();
    AudioMgr::sharedInstance();
}

}  // namespace

bool LoadingLayer::init() {
    if (!Layer::init()) return false;
    addLoadingBackground(*this);
    addBar();
    addVersionLabel(*this);
    addPopupLayer(this);
    return true;
}

void LoadingLayer::onEnter() {
    Layer::onEnter();
    schedule({this, &LoadingLayer::loadNext});
}

void LoadingLayer::addBar() {
    add(NineSlice::create("Loading/dusk.png", {getWidth(), 0.24f * getHeight()}), {.at = at(0, 0), .anchor = {0, 0}});
    Node* frame = add(Sprite::create("Loading/denglujindutiaodi.pvr.ccz"), {.at = at(0.5f, 0.1f)});
    m_pBar = frame->add(ProgressBar::create("Loading/denglujindutiao.pvr.ccz"), {.at = frame->at(0.5f, 0.5f)});
    const TextStyle style{.font = "Arial", .size = 24};
    frame->add(Label::create(TranslateUI(Text::Loading), style), {.at = frame->at(0.02f, 1), .anchor = {0, 0}});
    m_pPercent = frame->add(Label::create("0%", style), {.at = frame->at(0.98f, 1), .anchor = {1, 0}});
}

void LoadingLayer::loadNext() {
    constexpr int kWithPictures = 70;
    // Counts on before any work is done, since each branch below returns. Steps 0 to 22 load the
    // 23 pictures, 23 the sheets, 24 the tables, and 25 logs in.
    const int step = m_iNext++;
    if (step < kPictureCount) {
        load(kPictures[step]);
        // The next picture is announced while this one loads. The last one, step 22, has no
        // successor, and the check keeps the index inside the array.
        if (step + 1 < kPictureCount) pictures().readAhead(kPictures[step + 1]);
        // Multiplying first matters with whole numbers: step 11 gives 770 / 23 = 33, while 11 / 23
        // would be 0. The last picture shows 66, and the next step fills up the 70.
        return showProgress(kWithPictures * step / kPictureCount);
    }
    // These steps can't be measured from within, so each sets the bar to a fixed mark: 70, 90 and
    // 95. It doesn't reach 100, as the login is still to come.
    switch (step - kPictureCount) {
        case 0:
            showProgress(kWithPictures);
            return loadSheets();
        case 1:
            showProgress(90);
            return loadTables();
        default:
            showProgress(95);
            return logIn();
    }
}

void LoadingLayer::load(std::string_view picture) {
    // The result isn't needed here; the call is made for the loading itself.
    pictures().texture(picture);
    // Drawn out of sight, a battlefield is on the graphics card before it is needed.
    if (picture.starts_with("AdrMain/battle_")) add(Sprite::create(picture), {.z = -1});
}

void LoadingLayer::logIn() {
    // Without this the next call would land in the default case again and add another
    // CtrlSyncLayer.
    unscheduleAll();
    add(CtrlSyncLayer::create());
}

void LoadingLayer::showProgress(int percent) {
    m_pBar->setPercent(static_cast<float>(percent));
    m_pPercent->setText(std::to_string(percent) + "%");
}
