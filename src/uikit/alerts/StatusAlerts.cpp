/*
 * Turns a status code into what the player sees. The table gives a text and a type for the code,
 * and the type chooses between a general warning, the table's own text as a toast, the end of the
 * program, a log line, and nothing.
 */
#include "uikit/alerts/StatusAlerts.h"

#include "base/BMLog.h"
#include "engine/scene/Stage.h"
#include "localdb/Texts.h"
#include "localdb/rows/DialogCfg.h"
#include "uikit/ScreenSlides.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"

void showStatus(int status) {
    // Stands for a code without an entry unless the lookup sets another type.
    DialogType type = DialogType::Unknown;
    const std::string text = getDialogInfoByStatusCode(status, type);
    switch (type) {
        case DialogType::Logged:
            LOG_ERROR("Error Info:[%s],Code:[%d]", text, status);
            // The table's text goes to the log only; the player gets general words.
            return showWarning(TranslateUI(Text::SomethingWentWrong));
        case DialogType::Toast:
            return showWarning(text);
        case DialogType::Fatal:
            return exitTheProgress();
        case DialogType::Unknown:
            return LOG_WARN("The status code %d is not in the table", status);
        case DialogType::Silent:
            break;
    }
}

void quietRespInfo(int status, bool logs) {
    if (logs) LOG_ERROR("Status code[%d][%s]", status, getDialogInfoByStatusCode(status));
}

void exitTheProgress() {
    LOG_ERROR("Data exception between server with client! Exit Client!");
    // The program quits from the button, so the player can read the reason first.
    BMMessageBox::show({.text = TranslateUI(Text::DataDontMatchServer),
                        .ok = {getPopupLayer(), [] { stage().quit(); }},
                        .mustAnswer = true});
}
