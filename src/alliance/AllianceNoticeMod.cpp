/*
 * Opens a window with a form for the alliance's bulletin and sends what was written. The text goes
 * through the word filter twice, once when the form checks it and once before it is sent. The
 * window closes only when the answer reports success.
 */
#include "alliance/AllianceNoticeMod.h"

#include "engine/text/Marks.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/alliance/AllianceOrders.h"
#include "model/role/Role.h"
#include "model/social/SensitiveWords.h"
#include "uikit/Screens.h"
#include "uikit/alerts/NameInput.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TextForm.h"
#include "uikit/people/LordParts.h"

namespace {

constexpr int kBulletinLength = 70;

/// What the members read.
std::string filterBulletin(const std::string& text) {
    return SensitiveWords::sharedInstance()->filterSensitiveWord(text);
}

}  // namespace

bool AllianceNoticeMod::init() {
    if (!Layer::init()) return false;
    // The check judges the filtered text, so what counts is what the members would read and not
    // what was typed.
    TextForm::addTo(uiAddWindow(this, {.title = TranslateUI(Text::Bulletin), .emblem = nullptr}).panel,
                    {.placeholder = TranslateUI(Text::TapToWrite),
                     .isLong = true,
                     .scene = "alliance/council.png",
                     .writer = getWriter(getMyRole()->getName()),
                     .whose = asWritten(getMyRole()->getAllianceName()),
                     .about = TranslateUI(Text::WhoReadsBulletin),
                     .maxLength = kBulletinLength,
                     .button = TranslateUI(Text::PublishBulletin),
                     .check = [](const std::string& text) { return isMessageValid(filterBulletin(text)); },
                     .commit = {this, &AllianceNoticeMod::reqChangeNotice}});
    return true;
}

void AllianceNoticeMod::reqChangeNotice(const std::string& text) {
    // The check gave back only yes or no, so the text has to be filtered again here.
    writeBulletin(filterBulletin(text), {this, &AllianceNoticeMod::respChangeNotice});
}

void AllianceNoticeMod::respChangeNotice(int status) {
    // After a failure the window stays open and the lord can try again.
    status == iSUCCESS ? closeScreen(this) : alertRespInfo(status);
}
