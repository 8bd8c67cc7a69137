#pragma once

#include <optional>

#include "engine/core/Callback.h"
#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"
#include "uikit/TextLook.h"

class EditBox;
class Label;
class ProgressBar;
class ReverseTimeLayer;

struct FireFormOptions {
    /// How many there are to use; none where that is not his business.
    std::optional<int> pots;
    std::optional<int> extinguishers;
    // What the boxes hold at first.
    int potsAtFirst = 0;
    int extinguishersAtFirst = 0;
    // Of both boxes.
    Callback<EditBox*> changed = {};
    Callback<EditBox*> ended = {};
};

/// A fire in a city: how it will end, how strong it is, what it has left of the city, and boxes for what the player
/// throws into it.
class FireForm final : public Node {
public:
    static FireForm* addTo(Node* panel, const FireFormOptions& options);
    bool init(Size size, const FireFormOptions& options);

    void tell(std::string_view state, Color color) const;
    void showPower(int power) const;
    void showDurability(int left, int most) const;
    ReverseTimeLayer* getTimeLeft() const { return m_pTimeLeft; }
    // Null where it isn't asked for.
    EditBox* getPots() const { return m_pPots; }
    EditBox* getExtinguishers() const { return m_pExtinguishers; }

private:
    void addFire();
    /// What there is of a prop, to be typed or set with a slider.
    struct Supply {
        int prop;
        Text purpose;
        Text name;
        ColorAlpha color;
        int held;
        int atFirst;
    };
    EditBox* addCount(const Supply& supply, float x, const FireFormOptions& options);

    Label* m_pState = nullptr;
    Label* m_pPower = nullptr;
    ReverseTimeLayer* m_pTimeLeft = nullptr;
    Label* m_pDurability = nullptr;
    ProgressBar* m_pBar = nullptr;
    EditBox* m_pPots = nullptr;
    EditBox* m_pExtinguishers = nullptr;
};
