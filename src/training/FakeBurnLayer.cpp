/*
 * Plays a fire in a lesson without any server: a window shows how long a city lasts, and the
 * player confirms the number of pots or extinguishers that the lesson wants. init picks the fire
 * by its stage and copies it into m_oFire, which the other methods read and change. burn lowers
 * what is left each second, and showLeft brings the form up to date. callChanged moves the
 * lesson's mark between box and button, and callConfirm changes the fire and reports to the caller
 * after a pause.
 */
#include "training/FakeBurnLayer.h"

#include <algorithm>
#include <utility>

#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/controls/EditBox.h"
#include "localdb/Texts.h"
#include "uikit/Things.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/FireForm.h"
#include "uikit/maps/Sides.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/widgets/ReverseTimeLayer.h"

bool FakeBurnLayer::init(WgStage stage, const Callback<>& done) {
    static constexpr Fire kFires[] = {
        {1, false, 0, 10000, 10000, 1, 10}, {3, false, 10, 5000, 10000, 9, 9}, {5, true, 10, 5000, 10000, 100, 100}};

    if (!Layer::init()) return false;
    const auto* fire = std::ranges::find(kFires, stage, &Fire::stage);
    // A stage without a row keeps the zeroed fire: nothing burns and nothing is wanted, so the
    // button is ready at once.
    if (fire != std::end(kFires)) m_oFire = *fire;
    m_oDone = done;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(m_oFire.isPutOut ? Text::CityOnFire : Text::LessonBurn),
                                     .emblem = nullptr,
                                     .tone = WindowTone::War})
                      .panel;
    const std::optional<int> tools = m_oFire.wanted;
    m_pFire =
        FireForm::addTo(panel, {.city = Sprite::create(getFront(m_oFire.isPutOut ? Colours::Own : Colours::Stranger)),
                                .pots = m_oFire.isPutOut ? std::nullopt : tools,
                                .extinguishers = m_oFire.isPutOut ? tools : std::nullopt,
                                .potsAtFirst = m_oFire.wanted,
                                .extinguishersAtFirst = m_oFire.wanted,
                                .changed = {this, &FakeBurnLayer::callChanged},
                                .ended = {this, &FakeBurnLayer::callEnded}});
    const bool isBurning = m_oFire.perSecond > 0;
    m_pFire->tell(TranslateUI(isBurning ? Text::CityIsBurning : Text::CityIsNotBurning),
                  isBurning ? kOnBoard.bad : kOnBoard.good);
    m_pFire->showPower(m_oFire.perSecond);
    m_pConfirm = uiAddButton(panel, TranslateUI(m_oFire.isPutOut ? Text::PutFireOut : Text::FeedFire), 0.5f, 0.079f,
                             {this, &FakeBurnLayer::callConfirm}, ButtonSize::LLL, ButtonRank::Main);
    m_pConfirm->setScale(1.05f);
    // Called by hand for the first look of box and button. It touches m_pConfirm, so the button
    // has to exist by then.
    callChanged(getBox());
    showLeft();
    if (isBurning) schedule({this, &FakeBurnLayer::burn}, {.every = 1});
    return true;
}

void FakeBurnLayer::burn() {
    m_oFire.left = std::max(0, m_oFire.left - m_oFire.perSecond);
    showLeft();
}

void FakeBurnLayer::showLeft() {
    m_pFire->showDurability(m_oFire.left, m_oFire.most);
    // Seconds until nothing is left: 5000 at 10 a second gives 500. A fire without power shows 0,
    // which also avoids a division by zero.
    m_pFire->getTimeLeft()->setTime(m_oFire.perSecond > 0 ? m_oFire.left / m_oFire.perSecond : 0);
}

EditBox* FakeBurnLayer::getBox() const {
    return m_oFire.isPutOut ? m_pFire->getExtinguishers() : m_pFire->getPots();
}

bool FakeBurnLayer::areEnough() const {
    return string2int(getBox()->getText()) >= m_oFire.wanted;
}

void FakeBurnLayer::callChanged(EditBox* box) {
    // What is typed is cut to the limit, so at stage 3 a 12 becomes 9. An empty box stays
    // untouched, and a 0 or less empties it.
    const int count = std::min(string2int(box->getText()), m_oFire.limit);
    if (!box->getText().empty()) box->setText(count > 0 ? std::to_string(count) : "");
    nameThing(*box, areEnough() ? Thing::None : Thing::Lesson);
    setPale(*m_pConfirm, !areEnough());
    nameThing(*m_pConfirm, areEnough() ? Thing::Lesson : Thing::None);
}

void FakeBurnLayer::callEnded(EditBox* /*box*/) {
    if (!areEnough()) showWarning(formatStr(TranslateUI(Text::EnterThisNumber), m_oFire.wanted));
}

void FakeBurnLayer::callConfirm() {
    // The number is checked here again, so a tap on the pale button brings the same warning as
    // leaving the box with too little.
    if (!areEnough()) return callEnded(getBox());
    // A second tap during the pause ends here, so m_oDone is scheduled once.
    if (std::exchange(m_bIsThrown, true)) return;
    // He sees what his pots or buckets do.
    constexpr float kSeenSeconds = 1.8f;
    constexpr int kMorePower = 10;
    m_pConfirm->setVisible(false);
    // Feeding adds to the fire: at stage 3 the power goes from 10 to 20, and 5000 left last 250
    // seconds instead of 500. Putting it out sets the power to 0, so a burn that is still
    // scheduled takes nothing more.
    m_oFire.perSecond = m_oFire.isPutOut ? 0 : m_oFire.perSecond + kMorePower;
    m_pFire->tell(TranslateUI(m_oFire.isPutOut ? Text::CityIsNotBurning : Text::CityIsBurning),
                  m_oFire.isPutOut ? kOnBoard.good : kOnBoard.bad);
    m_pFire->showPower(m_oFire.perSecond);
    showLeft();
    scheduleOnce({this, [this] { m_oDone(); }}, kSeenSeconds);
}
