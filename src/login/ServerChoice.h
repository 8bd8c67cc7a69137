#pragma once

#include <vector>

#include "engine/scene/Layer.h"
#include "model/role/ServerInfo.h"

class TableCell;
class TableView;

struct ServerChoiceOptions {
    /// From the top down.
    std::vector<Ref<ServerInfo>> servers;
    /// The chosen one's index.
    int chosen = -1;
    /// Where the list begins in the window.
    float bottom = 0;
    /// The player has chosen the server with this index.
    Callback<int> choose;
    /// He has touched what lies beside the list.
    Callback<> leave;
};

/// The list from which the player chooses a game server.
class ServerChoice final : public Layer {
public:
    static Ref<ServerChoice> create(const ServerChoiceOptions& options) { return make<ServerChoice>(options); }
    bool init(const ServerChoiceOptions& options);

    bool touchBegan(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;

private:
    void addList();
    void fillRow(TableCell* row, int index);
    /// Brings the chosen server to the middle, as far as the list reaches.
    void showChosen();

    ServerChoiceOptions m_oOptions;
    Node* m_pFrame = nullptr;
    TableView* m_pList = nullptr;
};
