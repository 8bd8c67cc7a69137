#include "copies/LeaderLayer.h"

#include "localdb/Texts.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/HeroListLayer.h"

namespace {

// Of the window.
constexpr float kWidth = 0.88f;
constexpr float kHeight = 0.6f;
constexpr float kFoot = 0.1f;

}  // namespace

bool LeaderLayer::init(const std::vector<Ref<Hero>>& heroes, const Hero* leader, const Callback<Hero*>& chosen) {
    if (!Layer::init()) return false;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(Text::ChooseHero),
                                     .emblem = "emblem/swords.png",
                                     .tone = WindowTone::War,
                                     .size = WindowSize::Low})
                      .panel;
    const auto choose = [this, chosen](Hero* hero) {
        chosen(hero);
        closeScreen(this);
    };
    const float scale = kHeight * panel->getHeight() / HeroListLayer::create(panel->getWidth(), {})->getHeight();
    HeroListLayer* list = panel->add(HeroListLayer::create(kWidth * panel->getWidth() / scale, {this, choose}),
                                     {.at = panel->at((1 - kWidth) / 2, kFoot), .scale = scale});
    list->show(heroes);
    list->choose(leader);
    return true;
}
