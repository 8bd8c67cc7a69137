#pragma once

#include "engine/views/Scroller.h"
#include "engine/views/Widget.h"

/// Shows a part of its content, which the player drags along one axis.
///
/// A list places its items one after another, in the order in which they were added, and is as long as they are. A
/// mere scroll view leaves places and sizes to whoever fills it.
class ScrollWidget : public Widget {
public:
    ScrollWidget();
    static Ref<ScrollWidget> create();
    bool init() override;

    /// The inner container, where what scrolls is added. Its position is the offset: (0, 0) shows the bottom and the
    /// left end.
    Node* getContent() override { return m_oScroller.getContainer(); }
    /// Empties the inner container.
    void removeAll() override;
    Scroller& getScroller() { return m_oScroller; }
    /// How far the content has passed, from 0 at its top or left end to 100.
    void showPercent(float percent);
    /// On every change of the offset.
    void setScrolled(const Callback<ScrollWidget*>& scrolled) { m_oScrolled = scrolled; }

    void setList(bool list, Direction direction);
    void setGap(float gap);
    int getItemCount() const;
    /// Null when there is none.
    Widget* getItem(int index) const;
    void insertItem(const Ref<Widget>& item, int index);
    /// Places the items anew after their sizes have changed.
    void arrange();

    void setContentSize(Size size) override;

protected:
    Ref<Widget> makeSame() const override { return create(); }
    void copyLooks(const Widget& from) override;

private:
    bool isVertical() const { return m_oScroller.getDirection() == Direction::Vertical; }
    void placeItems(Size size);
    void resizeContent(Size size);

    Scroller m_oScroller;
    Callback<ScrollWidget*> m_oScrolled;
    float m_fGap = 0;
    bool m_bList = false;
};
