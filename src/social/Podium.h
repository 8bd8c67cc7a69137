#pragma once

#include <string>
#include <vector>

#include "engine/render/Sprite.h"
#include "uikit/TextLook.h"
#include "uikit/widgets/Buttons.h"

class Label;

/// Somebody on a podium, and what is told of him there.
struct PodiumPlace {
    /// Himself, the arms of an alliance, or a face. Null shows none.
    Ref<Sprite> picture;
    /// He has no frame.
    bool isFree = false;
    /// At the upper corner of his picture: a medal, or the sign of an office.
    std::string sign = {};
    /// Nobody stands there without one.
    std::string name = {};
    Color color = kOnBoard.value;
    /// What he stands there for, and before it what that is, if need be.
    std::string measure = {};
    std::string worth = {};
    std::string note = {};
    std::string noteSign = {};
    /// Below all that.
    std::string title = {};
    /// The player himself.
    bool isOwn = false;
    /// Chosen.
    bool isMarked = false;
    MenuItem::Call act = {};
};

/// The best of a list as they stand on three steps: the first in the middle, the second on the left. It is as wide as
/// the rows below it.
///
///     Podium::addTo(row, {{.picture = Sprite::create(getFigure("Ann")), .isFree = true, .name = "Ann", .worth = "42
///     000"}});
class Podium final : public Node {
public:
    /// In units.
    static float getFullHeight();
    static Podium* addTo(Node* row, const std::vector<PodiumPlace>& places);
    bool init(const std::vector<PodiumPlace>& places);

    /// Of the first, the second or the third.
    Node* getPlace(size_t index) const { return m_vecPlaces[index]; }
    /// His name and his note, which may be null.
    struct Texts {
        Label* name = nullptr;
        Label* note = nullptr;
    };
    const Texts& getTexts(size_t index) const { return m_vecTexts[index]; }

private:
    void addPlace(const PodiumPlace& place, size_t index);

    std::vector<Node*> m_vecPlaces;
    std::vector<Texts> m_vecTexts;
};
