#pragma once

/// What other screens ask of the panel that shows the queues, in the top bar.
class QueueHelp {
public:
    virtual ~QueueHelp() = default;
    /// How many building queues the alliance may be asked to help with.
    virtual int getClearCount() const = 0;
    /// Asks it for all of them.
    virtual void setClearCooling() = 0;
};
