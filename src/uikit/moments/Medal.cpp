#include "uikit/moments/Medal.h"

#include <climits>
#include <string>

#include "base/SceneTable.h"
#include "engine/actions/Actions.h"
#include "engine/controls/MenuItem.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Layer.h"
#include "engine/touch/Touch.h"
#include "engine/visuals/NineSlice.h"
#include "model/guide/Mission.h"
#include "uikit/BMLayout.h"
#include "uikit/Things.h"
#include "uikit/boxes/Toast.h"
#include "uikit/moments/Announcement.h"
#include "uikit/panels/PanelTitle.h"

namespace {

constexpr float kMedalSlides = 0.3f;
constexpr float kMedalSeconds = 1.6f;
// In pixels of the widest device.
constexpr float kPlateHeight = 66;
constexpr float kMedalSize = 82;
constexpr float kBelowBar = 184;
constexpr float kEnds = 22;
// Of the window: between the buttons of a city, and on a page.
constexpr float kRoomInCity = 0.58f;
constexpr float kRoomOnPage = 0.9f;
/// Of the window: in the middle of the strip that pages leave free for the guide.
constexpr float kAtFoot = 0.045f;

class MedalLayer final : public Layer {
public:
    static Ref<MedalLayer> create(std::string_view text) { return make<MedalLayer>(text); }
    bool init(std::string_view text);
    /// On a page it stands where a mission's reward comes next: whoever taps there gets that.
    bool touchBegan(const Touch& touch) override;

private:
    Node* m_pPlate = nullptr;
};

bool MedalLayer::init(std::string_view text) {
    if (!Layer::init()) return false;
    const float medal = BMLayout::toUnits(kMedalSize);
    const float ends = BMLayout::toUnits(kEnds);
    const bool isInCity = isBarSeen();
    const float room = (isInCity ? kRoomInCity : kRoomOnPage) * getWidth();
    const auto words = PanelTitle::create(text, {.size = 27, .maxWidth = room - medal - ends});
    const Size size{words->getWidth() + medal + ends, BMLayout::toUnits(kPlateHeight)};
    const float place = isInCity ? getHeight() - BMLayout::toUnits(kBelowBar) : kAtFoot * getHeight();
    Node* plate = add(NineSlice::create("SpecialUI/tile_chosen.png", size),
                      {.at = {getWidth() / 2, isInCity ? getHeight() : -size.height}});
    m_pPlate = plate;
    plate->setPassesOpacity(true);
    plate->add(Sprite::create("emblem/trophy.png"), {.at = {medal / 2, size.height / 2}, .height = medal});
    plate->add(words, {.at = {medal, size.height / 2}, .anchor = {0, 0.5f}});
    plate->run(sequence(moveTo(kMedalSlides, {getWidth() / 2, place}), delay(kMedalSeconds), fadeOut(kMedalSlides)));
    run(sequence(delay(2 * kMedalSlides + kMedalSeconds), removeSelf()));
    setTouchPriority(INT_MIN);
    setTouchEnabled(!isInCity);
    return true;
}

bool MedalLayer::touchBegan(const Touch& touch) {
    auto* reward = dynamic_cast<MenuItem*>(findOnStage(Thing::BannerOnPage));
    const bool isWaiting = reward != nullptr && Mission::getMissionPrimary()->getStatus() == MissionStatus::Finished;
    if (!isWaiting || !m_pPlate->containsWorldPoint(touch.location)) return false;
    setVisible(false);
    reward->activate();
    return true;
}

}  // namespace

void showMedal(std::string_view text) {
    announce(Rank::Achievement, [text = std::string(text)](Node& popup) -> Node* {
        return popup.add(MedalLayer::create(text), {.z = iZ_BOX});
    });
}
