#pragma once

#include <string_view>

#include "engine/scene/Layer.h"

class TableCell;

/// Shows one of each kind of node, each in a field of its own with a caption.
class Gallery : public Layer {
public:
    static Ref<Gallery> create();
    bool init() override;

private:
    /// The next field, so many columns wide; what is added counts from its lower left corner.
    Node* addField(std::string_view caption, int columns = 1);

    void addTexts();
    void addPictures();
    void addSheets();
    void addControls();
    void addViews();
    void addMoving();

    void fillCell(TableCell* cell, int index);

    int m_iFields = 0;
};
