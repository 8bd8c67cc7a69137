#include "uikit/panels/Reading.h"

#include <algorithm>

#include "base/NumberText.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/views/ScrollView.h"
#include "localdb/Texts.h"

void followReading(const Node* panel) {
    if (Label::create(TranslateUI(Text::Back))->isReadFromRight()) setMirrored(*panel, true);
}

void followReadingSideways(ScrollView* strip) {
    Node* contents = strip->getContainer();
    followReading(contents);
    if (!isMirrored(*contents)) return;
    contents->setContentSize({std::max(contents->getWidth(), strip->getWidth()), contents->getHeight()});
    strip->setOffset({strip->getWidth() - contents->getWidth(), 0});
}

std::string getOutOf(const Node& panel, int64_t most) {
    return isMirrored(panel) ? num2str(most) + " /" : "/ " + num2str(most);
}
