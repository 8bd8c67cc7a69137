/*
 * Lines people up over a ground picture in a strip that scrolls sideways. createParade measures
 * all names first, because the tallest label sets the height of the bright strip, and that in turn
 * limits how tall the figures may be. Only then does it fill the scroll container, one step of
 * width for each person. When there are more people than fit, addArrow puts an arrow at either
 * side, which turns by a view's width and hides itself at its end.
 */
#include "empire/Parade.h"

#include <algorithm>
#include <cmath>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/views/ScrollView.h"
#include "engine/visuals/ColorLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/people/ItemCards.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/NamePlate.h"

namespace {

/// Of the parade.
constexpr float kWidth = 0.88f;
constexpr float kArrowX = 0.03f;
constexpr float kTallest = 0.97f;
constexpr Point kTitle{0.025f, 0.89f};
/// Of a person's place.
constexpr float kNameWidth = 0.96f;
/// What his level takes of it, in pixels.
constexpr float kLevelWidth = 56;
/// In the pixels of pictures: the names stand on a bright strip.
constexpr float kNames = 46;
constexpr ColorAlpha kBelowNames = paper(235);
constexpr float kTurnSeconds = 0.25f;
constexpr size_t kFewest = 2;

/// Leads to the people beyond one side, and is there only while there are some.
void addArrow(Node& parade, ScrollView* view, float way) {
    // The farthest the container can be pushed; 0 when it is no wider than the view.
    const auto getMost = [view] { return std::max(view->getContainer()->getWidth() - view->getWidth(), 0.0f); };
    const auto turn = [=] {
        // Offsets are negative, since the content moves left. With a view of 800 and a container
        // of 2000, a tap on the right arrow at offset -800 asks for 1600 and gets 1200, so no
        // empty ground shows past the last person.
        const float passed = std::clamp(way * view->getWidth() - view->getOffset().x, 0.0f, getMost());
        view->setOffset({-passed, 0}, kTurnSeconds);
    };
    const char* picture = way < 0 ? "mainBg/zjmzuojiantou02.png" : "mainBg/zjmyoujiantou02.png";
    MenuItem* arrow = uiAddButton(&parade, makeButton({.normal = picture, .pressedOpacity = 150}, {view, turn}),
                                  way < 0 ? kArrowX : 1 - kArrowX, 0.5f);
    const auto show = [=](float) {
        const float passed = -view->getOffset().x;
        // One unit of slack hides an arrow even if the offset stops a fraction short of the end.
        arrow->setVisible(way < 0 ? passed > 1 : passed + 1 < getMost());
    };
    // Sets the arrow right at once, before the first scheduled call.
    show(0);
    // Both arrows schedule on the same parade, so each uses a name of its own.
    parade.schedule({&parade, way < 0 ? "left" : "right", show});
}

}  // namespace

Ref<Node> createParade(const ParadeOptions& options) {
    const Ref<Node> parade = Node::create();
    parade->setContentSize(options.size);
    parade->setClipping(true);
    uiAddWholePicture(*parade, options.ground, {0.5f, 0});
    const Size room{kWidth * parade->getWidth(), parade->getHeight()};
    // Few stand apart.
    const size_t columns = std::clamp<size_t>(options.people.size(), kFewest, options.inSight);
    // With five in sight, a single person still gets half of the room, and nine people get a fifth
    // each. The clamp needs inSight to be at least kFewest.
    const float step = room.width / static_cast<float>(columns);
    std::vector<Ref<Label>> names;
    float foot = BMLayout::toUnits(kNames);
    for (const auto& person : options.people) {
        const float room = kNameWidth * step - (person.level > 0 ? BMLayout::toUnits(kLevelWidth) : 0);
        names.push_back(
            Label::create(person.name, {.font = "Title", .size = 25, .color = kOnPanel.value, .maxWidth = room}));
        // Long ones take two lines.
        foot = std::max(foot, names.back()->getHeight());
    }
    parade->add(ColorLayer::create(kBelowNames, {parade->getWidth(), foot}));
    const bool hasMore = options.people.size() > options.inSight;
    ScrollView* view = parade->add(ScrollView::create({.size = room, .direction = Direction::Horizontal}),
                                   {.at = {(parade->getWidth() - room.width) / 2, 0}});
    const auto count = static_cast<float>(options.people.size());
    // Few stand in the middle.
    float x = std::max((room.width - count * step) / 2, 0.0f) + step / 2;
    for (size_t i = 0; i < names.size(); ++i) {
        const Ref<Node>& figure = options.people[i].figure;
        const float height = kTallest * (parade->getHeight() - foot);
        // Tall figures shrink to the space above the names; small ones keep their size.
        view->getContainer()->add(
            figure, {.at = {x, foot}, .anchor = {0.5f, 0}, .scale = std::min(height / figure->getHeight(), 1.0f)});
        view->getContainer()->add(names[i], {.at = {x, foot / 2}});
        // An anchor beyond 1 leaves a small gap between the level and the name to its right.
        if (options.people[i].level > 0)
            view->getContainer()->add(getMessageCount(options.people[i].level),
                                      {.at = {x - names[i]->getWidth() / 2, foot / 2}, .anchor = {1.15f, 0.5f}});
        x += step;
    }
    // Never narrower than the view, so a short row cannot be scrolled.
    view->getContainer()->setContentSize({std::max(count * step, room.width), room.height});
    const Ref<NamePlate> title = NamePlate::create(options.title, {.size = 26});
    parade->add(title, {.at = parade->at(kTitle.x, kTitle.y) + Point{title->getWidth() / 2, 0}, .z = 1});
    for (const float way : {-1.0f, 1.0f}) {
        if (hasMore) addArrow(*parade, view, way);
    }
    return parade;
}
