#pragma once

#include "engine/scene/Node.h"

/// A row or column of a table view. It sits by its lower left corner.
class TableCell : public Node {
public:
    static Ref<TableCell> create();

    int getIndex() const { return m_iIndex; }

private:
    friend class TableView;

    int m_iIndex = 0;
};
