/*
 * Shows a title button and, on demand, a list of entries over whatever lies around it. All opening
 * and closing goes through one method, which keeps the flag and the list's visibility together and
 * places the entries afresh each time. Choosing an entry closes the list, writes the title and
 * then tells the listener. Without entries neither menu exists, so the public methods test for
 * null.
 */
#include "uikit/widgets/CheckBoxLyr.h"

#include "base/SceneTable.h"
#include "engine/text/Label.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"

namespace {

constexpr uint8_t kPressedOpacity = 153;
constexpr float kEntryHeight = 0.8f;

}  // namespace

bool CheckBoxLyr::init(std::string_view titlePicture, const std::vector<std::string>& entries) {
    if (!Layer::init()) return false;
    // Its middle is its place.
    setContentSize({});
    // A touch beside the open list closes it before anything below hears it.
    setTouchPriority(iTOUCH_BESIDE_OPEN_LIST);
    setSwallowsTouches(true);
    m_vecEntries = entries;
    if (entries.empty()) return true;

    m_pTitles = add(Menu::create());
    m_pTitle = m_pTitles->add(MenuItem::create({.normal = titlePicture}, {this, &CheckBoxLyr::callTitle}));
    m_pTitle->closeAutoMoveLabel();
    m_pTitleText = m_pTitle->add(Label::create(entries.front(), {.font = "Arial", .size = 24, .color = kOnPanel.value}),
                                 {.at = {m_pTitle->getWidth() / 2, m_pTitle->getHeight() / 2}});
    m_pList = add(Menu::create({.priority = iTOUCH_OPEN_LIST}), {.z = 1});
    for (size_t i = 0; i < entries.size(); ++i) m_pList->add(makeEntry(entries[i], static_cast<int>(i)));
    // Comes last, as it needs both menus; it also hides the list, which isn't open yet.
    setTouchEnabled(true);
    return true;
}

Ref<MenuItem> CheckBoxLyr::makeEntry(const std::string& text, int index) {
    Ref<MenuItem> item =
        MenuItem::create({.normal = "SecondUIBG/zhandouanniudi.png", .pressedOpacity = kPressedOpacity},
                         {this, &CheckBoxLyr::callEntry});
    // The picture is stretched to the title's width and the label shrunk by as much, so the
    // letters keep their shape: a title of 200 over a picture of 100 gives 2 for the entry and 1/2
    // for its label.
    const float width = m_pTitle->getWidth() / item->getWidth();
    item->setScale(width, kEntryHeight);
    item->setTag(index);
    item->add(Label::create(text, {.font = "Helvetica-Bold", .size = 24}),
              {.at = {item->getWidth() / 2, item->getHeight() / 2}})
        ->setScale(1 / width, 1 / kEntryHeight);
    return item;
}

void CheckBoxLyr::open(bool on) {
    m_bOpen = on;
    m_pList->setVisible(on);
    if (on) placeEntries();
}

void CheckBoxLyr::placeEntries() {
    const auto& entries = m_pList->getChildren();
    const float step = kEntryHeight * entries.front()->getHeight();
    // The lower edge of the last entry. With three entries and a step of 40 it is -140; if the
    // title stands 100 above the window's bottom, that is out of sight, and the entries go to 40,
    // 80 and 120 instead.
    const float lowest = -(static_cast<float>(entries.size()) + 0.5f) * step;
    // Where the window ends before them, they go up.
    const float down = toWorld({0, lowest}).y >= 0 ? -step : step;
    float y = 0;
    for (const Ref<Node>& entry : entries) entry->setPosition({0, y += down});
}

void CheckBoxLyr::openCheckList() {
    if (m_pList != nullptr && isTouchEnabled()) open(true);
}

void CheckBoxLyr::setTouchEnabled(bool enabled) {
    Layer::setTouchEnabled(enabled);
    if (m_pList == nullptr) return;
    m_pTitles->setTouchEnabled(enabled);
    // Somebody may have shown all there is on the screen.
    open(enabled && m_bOpen);
}

void CheckBoxLyr::callEntry(const MenuItem* item) {
    AudioMgr::sharedInstance().musicButtonClick();
    open(false);
    m_pTitleText->setText(m_vecEntries[static_cast<size_t>(item->getTag())]);
    // Told last, so the listener finds the list closed and may still change the title with
    // setTitString.
    m_oChosen(item->getTag());
}

void CheckBoxLyr::setTitString(int number) {
    if (m_pTitleText != nullptr) m_pTitleText->setText(std::to_string(number));
}

bool CheckBoxLyr::touchBegan(const Touch& /*touch*/) {
    // While the list is closed the touch is refused and goes on to what lies below.
    if (!m_bOpen) return false;
    open(false);
    return true;
}
