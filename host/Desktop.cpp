// What only a desktop needs of the client.
#include <jni.h>

#include <cstdlib>

#include "host/Preview.h"
#include "host/Tour.h"
#include "localdb/TextConfig.h"
#include "sandbox/painter/KeepingPainter.h"
#include "shell/JavaHost.h"
#include "uikit/boxes/Toast.h"

extern "C" {

JNIEXPORT void JNICALL Java_com_bm_tools_Desktop_paintMissingPictures(JNIEnv* /*env*/, jclass /*self*/) {
    // A variable that is set but empty still chooses the keeping painter.
    const char* folder = std::getenv("KEPT_PICTURES");
    static Painter painter;
    // Both painters are static because setStandIn gets their addresses and they must outlive this
    // call. The choice is made anew each time, but the folder is settled by the first call.
    static KeepingPainter keepingPainter(folder != nullptr ? folder : "");
    folder != nullptr ? pictures().setStandIn(&keepingPainter) : pictures().setStandIn(&painter);
}

JNIEXPORT jboolean JNICALL Java_com_bm_tools_Desktop_playTour(JNIEnv* env, jclass /*self*/, jstring folder) {
    // Blocks until the tour is over; false means it got stuck.
    return playTour(toText(env, folder)) ? JNI_TRUE : JNI_FALSE;
}

JNIEXPORT jboolean JNICALL Java_com_bm_tools_Desktop_showScreen(JNIEnv* env, jclass /*self*/, jstring name,
                                                                jstring picture) {
    // With an empty picture name the screen is opened and nothing is saved.
    return showScreen(toText(env, name), toText(env, picture)) ? JNI_TRUE : JNI_FALSE;
}

JNIEXPORT void JNICALL Java_com_bm_tools_Desktop_tellOfRefusedPayment(JNIEnv* /*env*/, jclass /*self*/) {
    constexpr int kRefusedText = 25;
    showWarning(TextConfig::getText(TextFile::AllianceShop, kRefusedText));
}

}  // extern "C"
