/*
 * Lays out a page where the alliance's money stands on a strip of plates above a list of things to
 * spend it on. The list shows either the caller's own rows or shelves with two goods to a row, and
 * init chooses shelves when rows.fill is empty. The caller tells the number of goods through
 * reload; a change of the alliance then refreshes the plates and the shelves. The free functions
 * at the end fill one shelf and ask before buying.
 */
#include "alliance/GoodsList.h"

#include <algorithm>

#include "alliance/Membership.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/views/TableCell.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseProperty.h"
#include "model/alliance/MyAlliance.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/panels/Frames.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/prizes/ResourceIcons.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/MoreBelow.h"

namespace {

/// In the pixels of pictures.
constexpr float kLeastShelf = 300;
// Up to four goods make two rows, and twice 0.498 of the list's height lets both be seen without
// scrolling.
constexpr int kFewGoods = 4;
/// Of the list.
constexpr float kShelfOfFew = 0.498f;
constexpr float kPurseHeight = 86;
constexpr float kPurseEdge = 14;
constexpr float kPurseIcon = 60;
// Of a shelf.
constexpr float kWareFoot = 0.48f;
// A picture stands at 0.48 and is at most 0.48 high, so it ends at 0.96 of the shelf, just below
// its top.
constexpr float kWareHeight = 0.48f;
constexpr float kWareWidth = 0.64f;
constexpr float kNameY = 0.425f;
constexpr float kUseY = 0.295f;
constexpr float kUseHeight = 0.17f;
constexpr float kBuyY = 0.115f;
constexpr Point kLeft{0.95f, 0.87f};

}  // namespace

std::vector<GoodsList::Purse> GoodsList::getFunds() {
    return {{getResourceIcon(RsType::Coin), TranslateUI(Text::AllianceCoins),
             [](const Alliance& one) -> int64_t { return one.getCoin(); }},
            {getResourceIcon(RsType::Diamond), TranslateUI(Text::AllianceDiamonds),
             [](const Alliance& one) -> int64_t { return one.getDiamond(); }}};
}

GoodsList* GoodsList::addTo(Node* page, const std::vector<Purse>& purses, const RowListOptions& rows) {
    return page->add(make<GoodsList>(purses, rows, page->getContentSize()));
}

GoodsList* GoodsList::addShelves(Node* page, const std::vector<Purse>& purses, const Callback<TableCell*, int>& fill,
                                 const NoRows& nothing) {
    const Ref<GoodsList> list =
        make<GoodsList>(purses, RowListOptions{.hasBar = false, .nothing = nothing}, page->getContentSize());
    if (list == nullptr) return nullptr;
    // This is set only after init has run, so init can't tell shelves by it and looks at rows.fill
    // instead.
    list->m_oFillCard = fill;
    return page->add(list);
}

void GoodsList::reload(int count) {
    m_iGoods = count;
    // An odd count is rounded up: five goods take three rows of shelves.
    m_pRows->reload(m_oFillCard ? (count + 1) / 2 : count);
}

// A row holds the goods 2 * index and 2 * index + 1. Of five goods, row 2 has number 4, and its
// second shelf shows bare wood.
void GoodsList::fillShelf(TableCell* row, int index) {
    const Size size{row->getWidth() / 2, row->getHeight()};
    for (int i = 0; i < 2; ++i) {
        const Ref<TableCell> shelf = TableCell::create();
        shelf->setContentSize(size);
        if (const Ref<Sprite> wood = Sprite::create("alliance/shelf.png")) {
            wood->setScale(size.width / wood->getWidth(), size.height / wood->getHeight());
            shelf->add(wood, {.at = shelf->at(0.5f, 0.5f)});
        }
        row->add(shelf, {.at = {static_cast<float>(i) * size.width, 0}});
        // The last one can stay empty.
        if (2 * index + i < m_iGoods) m_oFillCard(shelf.get(), 2 * index + i);
    }
}

bool GoodsList::init(const std::vector<Purse>& purses, const RowListOptions& rows, Size size) {
    setContentSize(size);
    m_vecPurses = purses;
    const float edge = BMLayout::toUnits(kPurseEdge);
    const float height = BMLayout::toUnits(kPurseHeight);
    // One edge is taken off first, and each plate is an edge narrower than its share, which leaves
    // equal gaps on both sides and in between. With a width of 614, an edge of 14 and two purses,
    // a share is 300: the plates are 286 wide and begin at 14 and 314.
    const float width = (getWidth() - edge) / static_cast<float>(purses.size());
    for (size_t i = 0; i < purses.size(); ++i)
        addPurse(purses[i], {edge + static_cast<float>(i) * width, getHeight() - height, width - edge, height});
    Node* board = add(Node::create());
    // Shelves begin right below the plates.
    const float gap = rows.fill ? edge : 0;
    board->setContentSize({getWidth(), getHeight() - height - gap});
    RowListOptions shown = rows;
    if (!shown.fill) {
        shown.fill = {this, &GoodsList::fillShelf};
        // The height is worked out when the list asks for it, so it follows m_iGoods. It reads
        // m_pRows, which is null until addTo below has returned.
        shown.height = [this](int) {
            // Few goods are larger.
            return m_iGoods <= kFewGoods ? kShelfOfFew * m_pRows->getHeight()
                                         : MoreBelow::fitRow(m_pRows->getHeight(), BMLayout::toUnits(kLeastShelf));
        };
    }
    m_pRows = RowList::addTo(board, shown);
    observe(this, "event_alliance_changed", [this] {
        showPurses();
        // Some goods may be too dear now, or no longer.
        if (m_oFillCard) reload(m_iGoods);
    });
    // The labels were made without text, so the first amounts are written here and don't wait for
    // the event.
    showPurses();
    return m_pRows != nullptr;
}

void GoodsList::addPurse(const Purse& purse, const Rect& place) {
    Node* plate = add(NineSlice::create("lord/row.png", {place.width, place.height}),
                      {.at = {place.x, place.y}, .anchor = {0, 0}});
    if (plate == nullptr) return;
    const float icon = BMLayout::toUnits(kPurseIcon);
    // In pixels of pictures this is 60 + 3 * 14 = 102. The icon's middle is then at 102 - 30 - 14
    // = 58, so it spans 28 to 88, and the texts begin 14 behind it.
    const float left = icon + 3 * BMLayout::toUnits(kPurseEdge);
    plate->add(
        Sprite::create(purse.icon),
        {.at = {left - icon / 2 - BMLayout::toUnits(kPurseEdge), place.height / 2}, .width = icon, .height = icon});
    const auto write = [&](std::string_view text, TextStyle style, float y) {
        style.maxWidth = place.width - left - BMLayout::toUnits(kPurseEdge);
        return plate->add(Label::create(text, style), {.at = {left, y * place.height}, .anchor = {0, 0.5f}});
    };
    write(purse.caption, {.size = 24, .color = kOnPanel.caption}, 0.72f);
    // showPurses pairs labels with purses by their index, so labels must be added in the order of
    // m_vecPurses.
    m_vecAmounts.push_back(write("", {.font = "Title", .size = 36, .color = kOnPanel.value}, 0.33f));
}

void GoodsList::showPurses() {
    const Alliance* alliance = getMyAlliance();
    if (alliance == nullptr) return;
    for (size_t i = 0; i < m_vecAmounts.size(); ++i) {
        m_vecAmounts[i]->setText(num2str(m_vecPurses[i].getAmount(*alliance)));
    }
}

void addGoods(Node* shelf, const BaseAllianceShopGoods& goods, const GoodsOffer& offer) {
    if (const Ref<Sprite> ware = createPrizePicture({goods.getGoodsid(), 1})) {
        const float scale = std::min(kWareHeight * shelf->getHeight() / ware->getHeight(),
                                     kWareWidth * shelf->getWidth() / ware->getWidth());
        shelf->add(ware, {.at = shelf->at(0.5f, kWareFoot), .anchor = {0.5f, 0}, .scale = scale});
    }
    shelf->add(
        Label::create(getNameOf(goods),
                      {.font = "Title", .size = 30, .color = kOnPanel.value, .maxWidth = 0.92f * shelf->getWidth()}),
        {.at = shelf->at(0.5f, kNameY)});
    Label* use =
        shelf->add(Label::create(getRewardDescription({goods.getGoodsid(), 1}),
                                 {.size = 23, .color = kOnPanel.caption, .box = {0.92f * shelf->getWidth(), 0}}),
                   {.at = shelf->at(0.5f, kUseY)});
    // A long description shrinks to its space, but a short one isn't enlarged. On a shelf 300 high
    // it may take 51, so a text 68 high is scaled to 0.75.
    use->setScale(std::min(1.0f, kUseHeight * shelf->getHeight() / use->getHeight()));
    if (offer.left > 0) {
        shelf->add(Label::create(formatStr(TranslateUI(Text::GoodsLeft), offer.left),
                                 {.size = 26, .color = kOnBoard.value, .maxWidth = 0.24f * shelf->getWidth()}),
                   {.at = shelf->at(kLeft.x, kLeft.y), .anchor = {1, 0.5f}});
    }
    MenuItem* buy = uiAddButton(shelf, "", 0.5f, kBuyY, offer.buy, ButtonSize::LL);
    // An empty missing.what means that nothing is lacking. The caption and refuse read the same
    // offer.missing, so the price's looks and the answer to a tap agree.
    setPricedCaption(buy, TranslateUI(Text::BuyGoods), offer.icon, offer.price, offer.missing.what.empty());
    refuse(*buy, offer.missing);
}

std::string getNameOf(const BaseAllianceShopGoods& goods) {
    const BaseProperty* prop = rowsOf<BaseProperty>().find(goods.getGoodsid());
    return prop != nullptr ? prop->getName() : goods.getName();
}

void askToBuy(Layer* screen, const BaseAllianceShopGoods& goods, const std::string& question,
              const Callback<>& agreed) {
    const std::string use = getRewardDescription({goods.getGoodsid(), 1});
    // The name is kept in a variable because emblem takes a bare pointer into it, which must stay
    // valid during the call to askIn.
    const std::string picture = formatStr("P_%d.png", goods.getGoodsid());
    askIn(screen, {.title = getNameOf(goods),
                   .emblem = picture.c_str(),
                   .text = use + "\n" + question,
                   .ok = {agreed.owner(), [agreed] { agreed(); }}});
}
