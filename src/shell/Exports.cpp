// What the Java side calls. It may do so from any thread; whatever acts on the game is handed to the main thread.
#include <jni.h>

#include "base/Host.h"
#include "engine/core/FramePool.h"
#include "engine/io/Files.h"
#include "engine/render/Pictures.h"
#include "engine/scene/Stage.h"
#include "model/AccountValues.h"
#include "net/BMNetMgr.h"
#include "session/CtrlFunc.h"
#include "session/Responser.h"
#include "shell/AppLauncher.h"
#include "shell/JavaHost.h"

extern "C" {

JNIEXPORT jint JNICALL JNI_OnLoad(JavaVM* machine, void* /*reserved*/) {
    // The machine calls this while it loads the library, before the other functions here can be
    // used, so the host is in place for the launch. The version returned is the one that JavaHost
    // asks for in GetEnv.
    setHost(std::make_unique<JavaHost>(machine));
    return JNI_VERSION_1_4;
}

// com.bm.tools.BMRenderer

JNIEXPORT void JNICALL Java_com_bm_tools_BMRenderer_setFolders(JNIEnv* env, jclass /*self*/, jstring packaged,
                                                               jstring writable) {
    // Has to come before the first surface, because the launch builds the log path and the search
    // paths from the writable folder.
    files().setPackageRoot(toText(env, packaged));
    files().setWritablePath(toText(env, writable));
}

JNIEXPORT void JNICALL Java_com_bm_tools_BMRenderer_surfaceCreated(JNIEnv* /*env*/, jclass /*self*/, jint width,
                                                                   jint height) {
    AppLauncher::surfaceCreated(width, height);
}

JNIEXPORT jboolean JNICALL Java_com_bm_tools_BMRenderer_drawFrame(JNIEnv* /*env*/, jclass /*self*/) {
    stage().frame();
    // The frame is run first and the answer given after it, so a quit that happens during this
    // frame is told at once.
    return stage().hasQuit() ? JNI_FALSE : JNI_TRUE;
}

JNIEXPORT void JNICALL Java_com_bm_tools_BMRenderer_quit(JNIEnv* /*env*/, jclass /*self*/) {
    runOnMainThread([] { stage().quit(); });
}

JNIEXPORT void JNICALL Java_com_bm_tools_BMRenderer_surfaceDestroyed(JNIEnv* /*env*/, jclass /*self*/) {
    // The network ends first, and the pictures are dropped last, when the stage is closed.
    BMNetMgr::sharedInstance().end();
    stage().close();
    pictures().dropAll();
}

// com.bm.tarvik.pk.velmara

JNIEXPORT void JNICALL Java_com_bm_tarvik_pk_velmara_loginCallBack(JNIEnv* env, jclass /*self*/, jstring tokenKey) {
    // The text is converted here and not in the task: env belongs to this thread, and the jstring
    // ends with this call. The task carries its own copy.
    runOnMainThread([key = toText(env, tokenKey)] {
        // All three values change within one task, so no other task on the main thread sees the
        // key without the status.
        AccountValues::sm_oStrTokenKey = key;
        AccountValues::sm_iLoginStatus = 1;
        AccountValues::sm_bIsRegistered = true;
    });
}

JNIEXPORT void JNICALL Java_com_bm_tarvik_pk_velmara_logoutCallBack(JNIEnv* /*env*/, jclass /*self*/) {
    runOnMainThread([] { logout(true); });
}

JNIEXPORT void JNICALL Java_com_bm_tarvik_pk_velmara_payCallBack(JNIEnv* env, jclass /*self*/, jstring orderId,
                                                                 jstring receipt) {
    // Both texts are copied before the task is queued, for the same reason as in loginCallBack.
    runOnMainThread([order = toText(env, orderId), proof = toText(env, receipt)] {
        Responser::submitPaymentOrderId(order, proof);
    });
}

JNIEXPORT jboolean JNICALL Java_com_bm_tarvik_pk_velmara_isReady(JNIEnv* /*env*/, jclass /*self*/) {
    // Answered at once in the calling thread, since Java waits for the result and a queued task
    // couldn't return it.
    return isInnerCityReady() ? JNI_TRUE : JNI_FALSE;
}

JNIEXPORT void JNICALL Java_com_bm_tarvik_pk_velmara_setSpName(JNIEnv* env, jclass /*self*/, jstring name) {
    setSpName(toText(env, name));
}

}  // extern "C"
