/*
 * Paints the stage into a bitmap on request, and can save that bitmap.
 */
#include "engine/render/Snapshot.h"

#include "engine/render/Renderer.h"
#include "engine/scene/Stage.h"

Bitmap takePicture() {
    return stage().renderer().paint(Renderer::frame(), [] { stage().visit(); });
}

bool savePicture(const std::string& path) {
    return takePicture().save(path);
}
