/*
 * Puts three lists of what is held outside the city on tabs of second rank, each made by the same
 * template.
 */
#include "empire/OvOccupyLayer.h"

#include "empire/HeldOres.h"
#include "empire/HeldPlaces.h"
#include "empire/HeldWilds.h"
#include "localdb/Texts.h"
#include "uikit/lists/TabPages.h"

namespace {

// List needs a create that takes a size, and a refresh. The first callback adds the list under a
// tag, the second finds it by that tag and refreshes it instead of making another.
template <class List>
TabPages::Tab makeTab(Node* owner, Text caption) {
    constexpr int kContents = 1;
    const auto fill = [](Node* page) { page->add(List::create(page->getContentSize()), {.tag = kContents}); };
    const auto back = [](Node* page) { page->child<List>(kContents)->refresh(); };
    return {TranslateUI(caption), {owner, fill}, {owner, back}};
}

}  // namespace

bool OvOccupyLayer::init(Size size, bool beginsWithWilds) {
    constexpr int kWilds = 1;
    setContentSize(size);
    TabPages* pages = TabPages::addTo(this,
                                      {makeTab<HeldPlaces>(this, Text::OccupiedPlaces),
                                       makeTab<HeldWilds>(this, Text::WildLand), makeTab<HeldOres>(this, Text::Ores)},
                                      TabPages::Rank::Second);
    // kWilds is the place of HeldWilds among the tabs above, counted from 0, and has to follow
    // their order.
    if (beginsWithWilds) pages->choose(kWilds);
    return true;
}
