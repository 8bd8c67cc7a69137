/*
 * Renders the gallery, or a sheet of the pictures named, offscreen and saves it to the first
 * argument; returns 2 without arguments and 1 if saving fails.
 */
#include <cstdio>
#include <vector>

#include "engine/io/Files.h"
#include "engine/render/Snapshot.h"
#include "engine/scene/Stage.h"
#include "sandbox/painter/Painter.h"
#include "tools/gallery/Gallery.h"
#include "tools/gallery/PictureSheet.h"

int main(int count, char** arguments) {
    if (count < 2) {
        std::fputs(
            "Usage: gallery out.png [picture...]\n"
            "Writes a picture that shows one of each kind of node, or these stand-in pictures.\n",
            stderr);
        return 2;
    }
    Painter painter;
    // Set before anything loads pictures; the painter is a local that lives until main returns.
    pictures().setStandIn(&painter);
    files().setPackageRoot(GALLERY_FILES);
    stage().open({.frame = {768, 1024}, .offscreen = true});
    const std::vector<std::string> names(arguments + 2, arguments + count);
    const auto scene = Scene::create();
    scene->add(names.empty() ? Ref<Layer>(Gallery::create()) : Ref<Layer>(PictureSheet::create(names)));
    stage().replaceScene(scene);
    // Brings the gallery's 4 second actions to their middle.
    stage().pass(2);
    const bool saved = savePicture(arguments[1]);
    stage().close();
    pictures().dropAll();
    return saved ? 0 : 1;
}
