#pragma once

#include "localdb/Row.h"

/// What the player is told when the server refuses something.
class DialogCfg final : public Row {
public:
    static constexpr const char* kTable = "dialog";
    using Row::Row;

    const Column<int> getStatusCode = column("statusCode");
    const Column<std::string> getMsgInfo = column("msgInfo");
    /// How he is told.
    const Column<int> getMsgType = column("msgType");
};
