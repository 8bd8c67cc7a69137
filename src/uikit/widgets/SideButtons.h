#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/controls/MenuItem.h"

class NamePlate;

// What can be done on one map or in one city only stands at the window's left side, one below the other.

/// A round sign. Its words stand beside it once it has unfolded them, and fold in when they have been read.
class SideButton final : public MenuItem {
public:
    static Ref<SideButton> create(std::string_view sign, const Call& act) { return make<SideButton>(sign, act); }
    bool init(std::string_view sign, const Call& act);

    const std::string& getText() const;
    void setText(std::string_view text);
    /// Shows the words for a moment, or for as long as the button is there.
    void unfold(bool stays = false);
    /// Its words stand on red.
    void alarm();

private:
    NamePlate* m_pWords = nullptr;
};

/// Out of sight at first.
SideButton* addSideButton(Node* layer, std::string_view name, std::string_view sign, const MenuItem::Call& act);
/// Shows them below the lord's portrait, in their order. Whatever the player earns later stands behind the others, so
/// that none ever moves away from below a thumb.
void showSideButtons(const std::vector<SideButton*>& all, const std::function<bool(size_t)>& isThere);
