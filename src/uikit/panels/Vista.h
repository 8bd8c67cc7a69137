#pragma once

#include <string>

#include "engine/render/Sprite.h"
#include "model/city/Building.h"

class Label;

/// What a page is about, large: a picture as wide as the board. Its right side is parchment, for texts, which are
/// placed by fractions of it.
///
///     const Vista* vista = Vista::addTo(this, "vista/country.png", 0.75f);
///     vista->write(alliance->getName(), formatStr("1 of 3 online"));
class Vista final : public Node {
public:
    /// The height is that of its middle, as a fraction of the page.
    static Vista* addTo(Node* page, std::string_view picture, float height);
    /// What a board begins with.
    static Vista* addOnTop(Node* board, std::string_view picture);
    /// What the panel of a window begins with, below its title.
    static Vista* addToWindow(Node* panel, std::string_view picture);
    /// The same in a tall window, with a picture that begins with "broad_".
    static Vista* addToTallWindow(Node* panel, std::string_view picture);
    /// A place that tells of what a list holds, as tall as there is room. Null where that is too little.
    static Ref<Vista> fit(std::string_view place, float room, std::string_view title, std::string_view hint);
    static Ref<Vista> create(std::string_view picture) { return make<Vista>(picture); }
    bool init(std::string_view picture);

    /// Another picture of the same size.
    void show(std::string_view picture) { m_pCountry->setPicture(picture); }
    Node* getPlate() const { return m_pPlate; }
    /// A great word and what there is to say about it. Gives back the title, which may change.
    Label* write(std::string_view title, std::string_view hint, float size = 40) const;
    /// The same on a strip, in smaller letters.
    Label* writeOnStrip(std::string_view title, std::string_view text) const;
    /// Puts somebody or something before the country, of this share of its height.
    Sprite* addFigure(std::string_view picture, float share = 0.95f);
    Sprite* addFigure(const Ref<Sprite>& figure, float share);

private:
    Sprite* m_pCountry = nullptr;
    Node* m_pPlate = nullptr;
};

/// The middle of the strip above a board: Board::BelowStrip leaves the room.
Point getStripPlace(const Node& screen);
/// The vista with the picture of a building, whose shape stands before its name, such as "high_".
std::string getVistaOf(const Building& building, std::string_view shape);
/// A type of buildings alone, as a small picture.
std::string getSignOf(int building);
/// The land where buildings of a type stand, for `OpenStage`.
std::string getLandOf(int building);
