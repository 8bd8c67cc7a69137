/*
 * Sends groups along a road one after another and leaves footprints behind the last. init creates
 * all of them at once, hidden at the road's first point; each waits its turn, appears, walks and
 * removes itself. A timer watches the last one through a weak pointer and ends when it is gone.
 */
#include "login/prologue/LastMen.h"

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/ColorLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Steps.h"

namespace {

/// As their pictures are numbered: three men each, but for two who need help; then comes the boy.
constexpr int kGroups[] = {3, 4, 2, 5, 6, 1, 7, 3, 5, 4, 0};
constexpr float kFirst = 0.3f;

}  // namespace

bool LastMen::init(const std::vector<Point>& road) {
    m_vecRoad = road;
    // Eleven groups make ten gaps of (2.4 - 0.3) / 10 = 0.21 seconds, so the last one starts at
    // kBehindHim.
    const float apart = (kBehindHim - kFirst) / static_cast<float>(std::size(kGroups) - 1);
    for (size_t i = 0; i < std::size(kGroups); ++i) addGroup(kGroups[i], kFirst + apart * static_cast<float>(i));
    schedule({this, &LastMen::leavePrint}, {.every = 0.11f});
    return true;
}

void LastMen::addGroup(int which, float wait) {
    Node* group = add(Node::create(), {.at = m_vecRoad.front()});
    Sprite* men = group->add(Sprite::create(formatStr("story/last_men_%d.png", which)),
                             {.anchor = {0.5f, 0.1f}, .scale = kScale});
    if (men == nullptr) return;
    men->run(forever(takeSteps(1, 0.26f, 4)));
    group->setVisible(false);
    group->run(sequence(delay(wait), ::show(), walk(), removeSelf()));
    m_pLast = group;
}

Ref<Action> LastMen::walk() const {
    // Each stretch gets its share of kSeconds: of 100 and 300 units, the first takes 0.8 seconds
    // and the second 2.4.
    float all = 0;
    for (size_t i = 1; i < m_vecRoad.size(); ++i) all += (m_vecRoad[i] - m_vecRoad[i - 1]).length();
    std::vector<Ref<Action>> steps;
    for (size_t i = 1; i < m_vecRoad.size(); ++i)
        steps.push_back(moveTo(kSeconds * (m_vecRoad[i] - m_vecRoad[i - 1]).length() / all, m_vecRoad[i]));
    return sequence(steps);
}

void LastMen::leavePrint() {
    if (m_pLast == nullptr) return unscheduleAll();
    if (!m_pLast->isVisible()) return;
    // Each print raises the count by one, so the next falls on the other side unless a group
    // leaves in between.
    const int count = static_cast<int>(getChildren().size());
    const Point aside{BMLayout::toUnits(count % 2 == 0 ? 5 : -5), BMLayout::toUnits(count % 3 - 1)};
    const Size foot{BMLayout::toUnits(8), BMLayout::toUnits(5)};
    add(ColorLayer::create({58, 80, 122, 130}, foot), {.at = m_pLast->getPosition() + aside, .z = -1})
        ->setRotation(-30);
}
