#pragma once

#include "localdb/Row.h"

/// How the player is shown a reply's status code.
enum class DialogType { Logged = 0, Toast = 1, Silent = 2, Fatal = 3, Unknown = 4 };

/// What the player is told when the server refuses something.
class DialogCfg final : public Row {
public:
    static constexpr const char* kTable = "dialog";
    using Row::Row;

    const Column<int> getStatusCode = column("statusCode");
    const Column<std::string> getMsgInfo = column("msgInfo");
    /// A DialogType.
    const Column<int> getMsgType = column("msgType");
};

/// What the player is told of a status code, and how; "" for unknown codes.
std::string getDialogInfoByStatusCode(int statusCode, DialogType& type);
std::string getDialogInfoByStatusCode(int statusCode);
