/*
 * Queues short messages and shows each as a strip that can be tapped. showNews puts a message into
 * WaitingNews and asks announce for a turn; when that comes, the callback takes the front message
 * and makes a NewsStrip of it, or nothing if it is old or empty. The strip then checks on itself
 * through follow, and goes when it is read, tapped or no longer has its room. If it loses its room
 * too early, it hands its message back to showNews.
 */
#include "uikit/moments/News.h"

#include <algorithm>
#include <vector>

#include "base/SessionSingleton.h"
#include "engine/actions/Actions.h"
#include "engine/controls/Menu.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Stage.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/TextFit.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/Toast.h"
#include "uikit/moments/Announcement.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/Reading.h"
#include "uikit/widgets/Unfold.h"

namespace {

// In the pixels of pictures.
constexpr float kLetters = 23;
constexpr float kTwoLines = 44;
constexpr float kSign = 44;
constexpr float kEdge = 12;
constexpr float kCorner = 12;
constexpr float kComes = 0.2f;
/// Whoever taps earlier means what lies below.
constexpr float kUntilSeen = 0.4f;
/// Who goes elsewhere before that hasn't read it.
constexpr float kRead = 0.6f;
/// What waits for a tap stays at least so long.
constexpr float kWaits = 12;
constexpr float kOldSeconds = 20;
constexpr int kBeforeMaps = -200;

/// A sign, and up to two lines beside it.
Ref<Node> makeStrip(const News& news, Size size) {
    const float edge = BMLayout::toUnits(kEdge);
    const float sign = BMLayout::toUnits(kSign);
    // Three edges: left, right and between sign and text.
    const float room = size.width - sign - 3 * edge;
    const TextStyle style{
        .font = "Title", .size = kLetters, .color = kOnBoard.good, .box = {room, 0}, .align = Align::Center};
    const Ref<Label> text = makeFittingLabel(news.text, style, BMLayout::toUnits(kTwoLines));
    breakEvenly(*text, room);
    const Ref<Node> strip =
        NineSlice::create("SecondUIBG/tanchukuang04.png", size, Insets::all(BMLayout::toUnits(kCorner)));
    followReading(strip.get());
    // Sign, gap and text are centred as one group: with a width of 400, a sign of 44, an edge of
    // 12 and a text of 200, the sign begins at 72 and the text at 128.
    const float left = (size.width - sign - edge - text->getWidth()) / 2;
    strip->add(Sprite::create(news.sign), {.at = {left + sign / 2, size.height / 2}, .height = sign});
    strip->add(text, {.at = {left + sign + edge + text->getWidth() / 2, size.height / 2}});
    return strip;
}

class NewsStrip final : public Layer {
public:
    static Ref<NewsStrip> create(const News& news) { return make<NewsStrip>(news); }
    bool init(const News& news);

private:
    void follow(float seconds);
    void leave();

    News m_oNews;
    Menu* m_pMenu = nullptr;
    MenuItem* m_pStrip = nullptr;
    float m_fSeen = 0;
};

bool NewsStrip::init(const News& news) {
    if (!Layer::init()) return false;
    m_oNews = news;
    const Rect room = getRoomForNews();
    const auto open = [this] {
        // Copied first, as the strip and its members may be gone after removeFromParent.
        const auto act = m_oNews.open;
        removeFromParent();
        act();
    };
    m_pMenu = add(Menu::create({.priority = kBeforeMaps}));
    // Stays off until follow turns it on, after kUntilSeen.
    m_pMenu->setTouchEnabled(false);
    m_pStrip = m_pMenu->add(makeButton({.normal = makeStrip(news, room.size())}, {this, open}),
                            {.at = toNode({room.x + room.width / 2, room.top()}), .anchor = {0.5f, 1}});
    unfold(*m_pStrip, kComes);
    schedule({this, &NewsStrip::follow});
    return true;
}

// The order matters: what no longer waits for the player goes at once and isn't queued again, and
// a strip without room is dealt with before taps are allowed or its time is up.
void NewsStrip::follow(float seconds) {
    m_fSeen += seconds;
    if (m_oNews.waits != nullptr && m_oNews.waits().empty()) return removeFromParent();
    const float read = getReadingSeconds(m_oNews.text);
    if (!isNewsRoomFree()) {
        // Back into the queue if it was hardly seen: before 0.6 seconds, or before its whole
        // reading time if it waits for a tap. This comes before the removal, as it still reads a
        // member.
        if (m_fSeen < (m_oNews.waits != nullptr ? read : kRead)) showNews(m_oNews);
        return removeFromParent();
    }
    m_pMenu->setTouchEnabled(m_oNews.open != nullptr && m_fSeen > kUntilSeen);
    // Reading time alone decides for plain news; with waits it is never less than 12 seconds.
    if (m_fSeen > (m_oNews.waits != nullptr ? std::max(read, kWaits) : read)) leave();
}

void NewsStrip::leave() {
    // Otherwise follow would turn the menu on again and call leave once more while the strip folds
    // up.
    unschedule({this, &NewsStrip::follow});
    m_pMenu->setTouchEnabled(false);
    m_pStrip->run(foldUp(kComes));
    run(sequence(delay(kComes), removeSelf()));
}

/// In the order in which they are announced.
struct WaitingNews final : Object, SessionSingleton<WaitingNews> {
    struct One {
        News news;
        float waited = 0;
        // Only news that can be opened and has no waits gets old. The rest stays in the queue
        // however long it takes.
        bool isOld() const { return news.open != nullptr && news.waits == nullptr && waited > kOldSeconds; }
    };
    void add(const News& news) {
        m_vecNews.push_back({news});
        timers().schedule({this, &WaitingNews::pass});
    }
    // Stops its own timer once the queue is empty; the next add starts it again.
    void pass(float seconds) {
        for (One& one : m_vecNews) one.waited += seconds;
        if (m_vecNews.empty()) timers().unschedule({this, &WaitingNews::pass});
    }

    std::vector<One> m_vecNews;
};

}  // namespace

// Each message that is added goes with one call of announce, and each callback takes one message
// off the front. A message that replaces another therefore returns early: it keeps the place and
// the turn of the old one, and its waiting time starts again at 0.
void showNews(const News& news) {
    std::vector<WaitingNews::One>& waiting = WaitingNews::createInstance()->m_vecNews;
    const auto opensSame = [&news](const WaitingNews::One& one) { return one.news.open == news.open; };
    // Without this check all news that opens nothing would count as the same and replace one
    // another.
    const auto same = news.open != nullptr ? std::ranges::find_if(waiting, opensSame) : waiting.end();
    if (same != waiting.end()) {
        *same = {news};
        return;
    }
    WaitingNews::sharedInstance()->add(news);
    announce(Rank::News, [](Node& popup) -> Node* {
        std::vector<WaitingNews::One>& all = WaitingNews::createInstance()->m_vecNews;
        const bool isOld = all.front().isOld();
        News first = all.front().news;
        // Taken out even if it is old or turns out empty, so that queue and turns stay in step.
        all.erase(all.begin());
        if (isOld) return nullptr;
        // Asked for only now, since the state may have changed while it waited.
        if (first.waits != nullptr) first.text = first.waits();
        if (first.text.empty()) return nullptr;
        return popup.add(NewsStrip::create(first));
    });
}
