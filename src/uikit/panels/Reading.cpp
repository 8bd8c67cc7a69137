/*
 * Finds out whether a panel stands as in a mirror, and fits its pictures and number texts to that.
 */
#include "uikit/panels/Reading.h"

#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"

void followReading(const Node* panel) {
    // A translated word shows the direction of the language in use. Mirroring is only switched on
    // here, never off.
    if (Label::create(TranslateUI(Text::Back))->isReadFromRight()) setMirrored(*panel, true);
}

void turnPictures(const Node& panel) {
    for (const Ref<Node>& child : panel.getChildren()) {
        // Sets the flip outright instead of toggling it, so a second call doesn't turn a picture
        // back.
        if (auto* picture = dynamic_cast<Sprite*>(child.get())) picture->setFlipX(isMirrored(panel));
    }
}

std::string getOutOf(const Node& panel, int64_t most) {
    return isMirrored(panel) ? num2str(most) + " /" : "/ " + num2str(most);
}
