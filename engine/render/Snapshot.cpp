#include "engine/render/Snapshot.h"

#include "engine/render/Renderer.h"
#include "engine/scene/Stage.h"

Bitmap takePicture() {
    return stage().renderer().paint(Renderer::frame(), [] {
        Renderer& renderer = stage().renderer();
        renderer.pushClip({0, 0, stage().size().width, stage().size().height});
        if (Scene* scene = stage().getScene()) scene->visit(renderer, Affine{}, 1);
        renderer.popClip();
    });
}

bool savePicture(const std::string& path) {
    return takePicture().save(path);
}
