#include <cstdio>

#include "engine/io/Files.h"
#include "engine/render/Snapshot.h"
#include "engine/scene/Stage.h"
#include "sandbox/painter/Painter.h"
#include "tools/gallery/Gallery.h"

int main(int count, char** arguments) {
    if (count != 2) {
        std::fputs("Usage: gallery out.png\nWrites a picture that shows one of each kind of node.\n", stderr);
        return 2;
    }
    Painter painter;
    pictures().setStandIn(&painter);
    files().setPackageRoot(GALLERY_FILES);
    stage().open({.frame = {768, 1024}, .offscreen = true});
    const auto scene = Scene::create();
    scene->add(Gallery::create());
    stage().replaceScene(scene);
    stage().pass(2);
    const bool saved = savePicture(arguments[1]);
    stage().close();
    pictures().dropAll();
    return saved ? 0 : 1;
}
