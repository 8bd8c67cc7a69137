#pragma once

#include <string>
#include <vector>

#include "uikit/boxes/PanelBox.h"

struct AlertOptions {
    std::string text;
    /// Who asks: the first of them look over the box, in place of the medal, and their names stand below the text.
    std::vector<std::string> lords = {};
    std::string agree;
    std::string refuse;
    /// What it is about, on a medal above the box.
    const char* emblem = "";
    /// Gets true for the one answer and false for the other. It removes the box when the answer will do.
    Callback<bool> answered;
    /// Follows the close button.
    Callback<> closed = {};
};

/// Asks the player to agree or to refuse. The close button leaves the question open, and switches on the touch of the
/// layer around the one that holds the box.
class MessageAlertLayer final : public PanelBox {
public:
    static Ref<MessageAlertLayer> create(const AlertOptions& options) { return make<MessageAlertLayer>(options); }
    bool init(const AlertOptions& options);

private:
    void callClose();

    Callback<> m_oClosed;
};
