#pragma once

#include <atomic>
#include <memory>
#include <string>
#include <thread>

#include "engine/core/Callback.h"

struct PackageOptions {
    /// Where the archive lies, and the text file that names its version.
    std::string package;
    std::string version;
    /// Where the contents go. The version that lies there is remembered beside them.
    std::string folder;
    float connectSeconds = 10;
};

enum class PackageError { NoFile = 0, Network = 1, NothingNew = 2, Unpacking = 3 };

/// Brings a package of files when there is a new version of it. Until all of it has come and is unpacked, the old files
/// stay as they are. The one who holds it may let go of it at any time, also from within its reports: that ends it.
class PackageDownload : public Object {
public:
    /// All are called on the main thread.
    struct Reports {
        Callback<int> percent;
        Callback<> done;
        Callback<PackageError> failed;
    };

    /// Whether the program ended while files were on their way into this folder: some may be missing.
    static bool wasInterrupted(const std::string& folder);

    static Ref<PackageDownload> create(const PackageOptions& options, const Reports& reports);
    bool init(const PackageOptions& options, const Reports& reports);
    ~PackageDownload() override;

    /// Ends the work without a further report.
    void stop();

    /// Of the package, in bytes; 0 until it is known.
    int64_t getTotalBytes() const { return m_pProgress->total; }
    int64_t getReceivedBytes() const { return m_pProgress->received; }

private:
    /// What the worker shares with the main thread.
    struct Progress {
        std::atomic<int64_t> total = 0;
        std::atomic<int64_t> received = 0;
        /// Null once nobody waits for reports any more; for the main thread only.
        PackageDownload* download = nullptr;
    };
    class Worker;

    std::shared_ptr<Progress> m_pProgress = std::make_shared<Progress>();
    Reports m_oReports;
    std::jthread m_oThread;
};
