#pragma once

/// While it lives, one of the program's operations on files fails, as those on a worn disk do.
class FailingDisk {
public:
    /// That which comes after so many others.
    explicit FailingDisk(int operations);
    ~FailingDisk();
    FailingDisk(const FailingDisk&) = delete;
    FailingDisk& operator=(const FailingDisk&) = delete;

    bool hasFailed() const;
};
