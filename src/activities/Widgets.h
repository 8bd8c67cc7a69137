#pragma once

#include <string>
#include <string_view>

#include "engine/core/Callback.h"
#include "engine/views/ImageWidget.h"
#include "engine/views/ScrollWidget.h"
#include "engine/views/Widget.h"
#include "model/shop/Reward.h"

// How screens fill the widgets of a layout file: by their names, from a widget down. One that the file lacks is told in
// the log, and nothing happens to it.

/// Null when there is none, or it is of another kind.
Widget* findWidget(Widget& in, std::string_view name);
template <class T>
T* findWidget(Widget& in, std::string_view name) {
    return dynamic_cast<T*>(findWidget(in, name));
}

/// Of a label, or on a button.
void setText(Widget& in, std::string_view name, std::string_view text);
/// A value stands behind its caption, however long that is.
void putBehind(Widget& in, std::string_view value, std::string_view caption);
/// A file or a frame of a sheet.
void setPicture(Widget& in, std::string_view name, std::string_view picture);
struct MarkupLook {
    float verticalSpace = 0;
    bool centered = true;
};
/// A marked-up text in the place of what the widget held. It is made smaller until it fits.
void setMarkup(Widget& in, std::string_view name, std::string_view markup, const MarkupLook& look = {});
/// What isn't shown takes no touches. Does a widget that is shown take any? The file says so.
void setShown(Widget& in, std::string_view name, bool isShown);
/// A button that is greyed out can't be pressed.
void setButtonUsable(Widget& in, std::string_view name, bool isUsable);

/// Runs with a click when the widget is tapped.
void onTap(Widget& in, std::string_view name, const Callback<>& act);
void onTap(Widget& widget, const Callback<>& act);

struct RewardNames {
    std::string icon = "wp_icon";
    std::string count = "num_lb";
};
/// A reward's picture alone, in the frame of its quality or on a pedestal where the cell has one. Null when there is
/// none.
ImageWidget* showRewardPicture(Widget& cell, const Reward& reward, std::string_view icon = "wp_icon");
/// A reward's picture and count in a cell. It tells what it is while a finger rests on it, and always where the
/// cell has room for a name or a description. Only an amount from 2 on is shown.
void showReward(Widget& cell, const Reward& reward, const RewardNames& names = {});

/// Adds a copy of a template to a row or a list, and shows it. The template itself lies outside of it, hidden.
Widget* addCopy(ScrollWidget& row, const Widget& pattern);
/// Rewards as copies of a pattern. Where the layout has an "item_main", too, it holds the first of three, in the
/// middle.
void fillRewards(Widget& in, ScrollWidget& row, const Widget& pattern, const Rewards& rewards);
/// A few items stand in the middle of their row. Once more when others have come.
void centerItems(ScrollWidget& row);
