#pragma once

#include "uikit/boxes/PanelBox.h"

/// All building queues are busy: the player can clear one for diamonds, or ask his alliance for help. It stays open
/// until the queue is cleared.
class QueueOffer final : public PanelBox {
public:
    struct Options {
        int cost;
        Callback<> clear;
        /// Null while there is nothing to ask for.
        Callback<> help;
    };
    /// Shows one in front of all screens.
    static QueueOffer* show(const Options& options);
    bool init(const Options& options);

private:
    void addRest();
    void addHelp(const Callback<>& help);
};
