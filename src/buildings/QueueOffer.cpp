#include "buildings/QueueOffer.h"

#include <algorithm>

#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/CoolingManager.h"
#include "model/role/Role.h"
#include "uikit/GameTerms.h"
#include "uikit/Screens.h"
#include "uikit/panels/GroovedBar.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/WindowMedal.h"
#include "uikit/prizes/PriceButton.h"

namespace {

constexpr float kCaptionSize = 26;
constexpr float kButtons = 0.125f;
constexpr float kSceneTop = 0.829f;
constexpr float kSceneWidth = 0.953f;
// Of the scene, where a dark band holds the time.
constexpr float kBandHeight = 0.38f;
constexpr float kRestLeft = 0.05f;

}  // namespace

QueueOffer* QueueOffer::show(const Options& options) {
    Node* popup = getPopupLayer();
    return popup != nullptr ? popup->add(make<QueueOffer>(options), {.z = iZ_BOX}) : nullptr;
}

bool QueueOffer::init(const Options& options) {
    if (!PanelBox::init()) return false;
    addTitle(TranslateUI(Text::SpeedUp));
    uiStandOnBox(getPanel(), Sprite::create("emblem/hammer.png"));
    addRest();
    const float x = options.help ? 0.72f : 0.5f;
    MenuItem* pay =
        addButton(TranslateUI(Text::PayForQueue), kCaptionSize, x, {this, [clear = options.clear] { clear(); }});
    setRank(pay, ButtonRank::Main, options.help ? ButtonSize::LL : ButtonSize::LLL);
    setPricedCaption(pay, TranslateUI(Text::PayForQueue), RsType::Diamond, options.cost,
                     getMyRole()->getMoney() >= options.cost);
    pay->setPosition(getPanel()->at(x, kButtons));
    if (options.help) addHelp(options.help);
    addCloseButton({this, &Node::removeFromParent});
    return true;
}

void QueueOffer::addRest() {
    const Ref<Sprite> scene = Sprite::create("raise/rest.png");
    if (scene == nullptr) return;
    getPanel()->add(scene, {.at = getPanel()->at(0.5f, kSceneTop),
                            .anchor = {0.5f, 1},
                            .scale = kSceneWidth * getPanel()->getWidth() / scene->getWidth()});
    Node* band = scene->add(Node::create());
    band->setContentSize({scene->getWidth(), kBandHeight * scene->getHeight()});
    const float width = (1 - 2 * kRestLeft) * band->getWidth();
    band->add(Label::create(TranslateUI(Text::BuildersWorkAgainIn),
                            {.size = 26, .color = kOnPanel.caption, .maxWidth = 0.6f * width}),
              {.at = band->at(kRestLeft, 0.64f), .anchor = {0, 0.5f}});
    m_pLeft =
        band->add(Label::create("", {.font = "Title", .size = 36, .color = kOnPanel.value, .maxWidth = 0.38f * width}),
                  {.at = band->at(1 - kRestLeft, 0.64f), .anchor = {1, 0.5f}});
    m_pRest = band->add(GroovedBar::create({.groove = "vista/gain.png", .bar = "vista/gain_has.png"}, width),
                        {.at = band->at(kRestLeft, 0.21f), .anchor = {0, 0.5f}});
    refresh();
    schedule({this, &QueueOffer::refresh}, {.every = 1});
}

void QueueOffer::refresh() {
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    const int64_t tired = cooling.getShownQueue(QueueKind::Build).left.inSeconds();
    const int64_t most = cooling.getBuildCoolingMax().inSeconds();
    // They begin as soon as less than the most is left.
    m_pLeft->setText(getDuration(std::max<int64_t>(tired - most + 1, 0)));
    m_pRest->setPercent(100 * static_cast<float>(most) / static_cast<float>(std::max(tired, most)));
}

void QueueOffer::addHelp(const Callback<>& help) {
    const auto act = [this, help] {
        help();
        removeFromParent();
    };
    MenuItem* button = addButton("", kCaptionSize, 0.28f, {this, act});
    button->setPosition(getPanel()->at(0.28f, kButtons));
    setRank(button, ButtonRank::Act, ButtonSize::LL);
    setCaption(button, TranslateUI(Text::AskAllianceForHelp));
}
