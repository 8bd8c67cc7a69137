#pragma once

#include <optional>
#include <string>

#include "engine/core/Callback.h"
#include "engine/render/Sprite.h"
#include "localdb/TextConfig.h"
#include "uikit/TextLook.h"

class BurningCity;
class EditBox;
class GroovedBar;
class Label;
class ReverseTimeLayer;
class Slider;

struct FireFormOptions {
    /// What burns, where that isn't clear.
    std::string place = {};
    /// Its large picture.
    Ref<Sprite> city = {};
    /// How many there are to use; none where that is not his business.
    std::optional<int> pots;
    std::optional<int> extinguishers;
    // What he is offered to use.
    int potsAtFirst = 0;
    int extinguishersAtFirst = 0;
    /// Where he has both: whether he would rather put it out.
    bool saves = false;
    // Of both boxes.
    Callback<EditBox*> changed = {};
    Callback<EditBox*> ended = {};
};

/// A fire in a city: how it will end, how strong it is, what it has left of the city, and how much the player throws
/// into it. Who has both kinds chooses first whether he feeds the fire or fights it.
class FireForm final : public Node {
public:
    static FireForm* addTo(Node* panel, const FireFormOptions& options);
    bool init(Size size, const FireFormOptions& options);

    void tell(std::string_view state, Color color) const;
    void showPower(int power);
    /// So many pots he is offered to use, unless he has chosen another number himself.
    void proposePots(int pots);
    void showDurability(int left, int most) const;
    ReverseTimeLayer* getTimeLeft() const { return m_pTimeLeft; }
    // Null where it isn't asked for.
    EditBox* getPots() const { return m_oPots.box; }
    EditBox* getExtinguishers() const { return m_oExtinguishers.box; }

private:
    /// What there is of a prop.
    struct Supply {
        int prop;
        Text name;
        int held;
        int proposed;
        int atFirst;
    };
    /// How much of it he uses, to be typed or set with a slider.
    struct Count {
        Node* card = nullptr;
        Slider* slider = nullptr;
        EditBox* box = nullptr;
        int proposed = 0;
    };
    /// As a fraction of the height.
    float fromTop(float widths) const;
    void addFire();
    Count addCount(const Supply& supply, float y, const FireFormOptions& options);
    void addChoice(bool saves);
    void use(const Count& chosen, const Count& other);
    /// As many come as there is to carry.
    void showPeople() const;

    BurningCity* m_pCity = nullptr;
    bool m_bIsBurning = false;
    Callback<EditBox*> m_oChanged;
    Count m_oPots;
    Count m_oExtinguishers;
    Label* m_pState = nullptr;
    Label* m_pPower = nullptr;
    Label* m_pTimeCaption = nullptr;
    ReverseTimeLayer* m_pTimeLeft = nullptr;
    Label* m_pDurability = nullptr;
    GroovedBar* m_pBar = nullptr;
};
