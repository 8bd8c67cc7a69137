// What only a desktop needs of the client.
#include <jni.h>

#include "sandbox/painter/Painter.h"

extern "C" JNIEXPORT void JNICALL Java_com_bm_tools_Desktop_paintMissingPictures(JNIEnv* /*env*/, jclass /*self*/) {
    static Painter painter;
    pictures().setStandIn(&painter);
}
