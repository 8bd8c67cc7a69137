/*
 * Brings a new version of a package into a folder on a worker thread. The worker fetches the
 * version text and compares it with the one kept in the folder; if they differ, it downloads the
 * archive, unpacks it in a workshop folder and moves the files into place. A mark lies in the
 * folder while files move, and the version is written after them, so a run that was cut short is
 * done again. Both threads share Progress: the worker counts bytes there, and the main thread
 * clears its pointer to silence reports.
 */
#include "engine/io/PackageDownload.h"

#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/core/FramePool.h"
#include "engine/core/Log.h"
#include "engine/io/Archive.h"
#include "engine/io/Files.h"
#include "engine/io/Transfer.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* kWorkshop = ".package";
/// There from the first file that is moved until the last one.
constexpr const char* kUnfinished = "package.unfinished";
constexpr float kVersionSeconds = 30;
// The sink ends the transfer once the text is longer, so a wrong page at that address can't fill
// the memory.
constexpr size_t kLongestVersion = 1024;

// Empty when the file is missing, which equals no fetched version, since bring turns down an empty
// one.
std::string readVersion(const fs::path& file) {
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    return text.str();
}

/// A folder for what isn't ready yet; gone with this object.
class Workshop {
public:
    explicit Workshop(fs::path folder) : m_oFolder(std::move(folder)) {
        // Something may be left from a run that ended without the destructor.
        clear();
        std::error_code error;
        fs::create_directories(m_oFolder, error);
    }
    ~Workshop() { clear(); }
    Workshop(const Workshop&) = delete;
    Workshop& operator=(const Workshop&) = delete;

    fs::path archive() const { return m_oFolder / "archive"; }
    fs::path contents() const { return m_oFolder / "contents"; }

private:
    void clear() const {
        std::error_code error;
        fs::remove_all(m_oFolder, error);
    }

    fs::path m_oFolder;
};

/// Puts all files of a folder into another one, in place of those of the same name.
void moveContents(const fs::path& from, const fs::path& to, std::error_code& error) {
    // The iterator gives a folder before what is in it, so each renamed file finds its parent
    // there: contents/a/b.png becomes a/b.png in the target.
    for (fs::recursive_directory_iterator entry(from, error), end; !error && entry != end; entry.increment(error)) {
        const fs::path target = to / entry->path().lexically_relative(from);
        if (entry->is_directory()) {
            fs::create_directories(target, error);
        } else {
            fs::rename(entry->path(), target, error);
        }
        if (error) return;
    }
}

}  // namespace

/// Does the work on a thread of its own.
class PackageDownload::Worker {
public:
    Worker(PackageOptions options, std::shared_ptr<Progress> progress)
        : m_oOptions(std::move(options)), m_oFolder(m_oOptions.folder), m_pProgress(std::move(progress)) {}

    void operator()(const std::stop_token& stop) {
        const std::optional<PackageError> error = bring(stop);
        // A stop makes bring return an error too, which isn't to be reported.
        if (stop.stop_requested()) return;
        report([error](const Reports& reports) {
            if (error) {
                reports.failed(*error);
            } else {
                reports.done();
            }
        });
    }

private:
    // Captures the shared progress, not the worker, which may be gone when the call runs. The
    // pointer is read on the main thread, where it is also cleared.
    template <class Call>
    void report(Call call) const {
        runOnMainThread([progress = m_pProgress, call] {
            if (progress->download != nullptr) call(progress->download->m_oReports);
        });
    }

    static PackageError fail(PackageError error, const std::string& reason) {
        engineWarning("No package: {}", reason);
        return error;
    }

    /// Whether the disk is far from full.
    bool hasRoomFor(const fs::path& file) const {
        // Both calls give the largest number when they fail: a file of unknown size has no room,
        // while unknown space is enough for a known size.
        std::error_code error;
        return fs::space(m_oFolder, error).available > fs::file_size(file, error);
    }

    std::optional<PackageError> bring(const std::stop_token& stop) {
        std::string version;
        const auto collect = [&version](std::string_view bytes, int64_t) {
            version += bytes;
            return version.size() <= kLongestVersion;
        };
        const Transfer question{.address = m_oOptions.version,
                                .connectSeconds = m_oOptions.connectSeconds,
                                .totalSeconds = kVersionSeconds};
        const std::string failure = carryOut(question, collect, stop);
        if (!failure.empty()) return fail(PackageError::Network, failure);
        if (version.empty()) return fail(PackageError::Network, "it has no version");
        const fs::path known = m_oFolder / "package.version";
        // After an interrupted move the folder may hold old and new files together, so even the
        // same version is brought again.
        if (version == readVersion(known) && !wasInterrupted(m_oOptions.folder)) return PackageError::NothingNew;

        // Inside the target folder, so that files can be renamed into place instead of copied.
        // Each return from here on clears it.
        Workshop workshop(m_oFolder / kWorkshop);
        if (const auto error = download(workshop.archive(), stop)) return error;
        const std::string broken = unpackArchive(workshop.archive(), workshop.contents(), stop);
        if (!broken.empty()) {
            return fail(hasRoomFor(workshop.archive()) ? PackageError::Unpacking : PackageError::NoFile, broken);
        }
        // From here on the stop token isn't looked at. The mark is on its way to the disk before
        // the first file moves, and an error leaves it there, so that the next run starts over.
        const fs::path unfinished = m_oFolder / kUnfinished;
        if (!files().write(unfinished.string(), "", Files::Flush::Yes))
            return fail(PackageError::NoFile, unfinished.string() + " can't be written");
        std::error_code error;
        moveContents(workshop.contents(), m_oFolder, error);
        if (error) return fail(PackageError::Unpacking, error.message());
        if (!files().write(known.string(), version, Files::Flush::Yes))
            return fail(PackageError::NoFile, known.string() + " can't be written");
        // The mark goes last: if the program ends before this, the package is merely brought once
        // more.
        fs::remove(unfinished, error);
        return std::nullopt;
    }

    std::optional<PackageError> download(const fs::path& archive, const std::stop_token& stop) {
        std::ofstream file(archive, std::ios::binary);
        const auto keep = [&](std::string_view bytes, int64_t total) {
            file.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
            advance(static_cast<int64_t>(bytes.size()), total);
            return file.good();
        };
        if (!file) return fail(PackageError::NoFile, archive.string() + " can't be created");
        const Transfer transfer{.address = m_oOptions.package, .connectSeconds = m_oOptions.connectSeconds};
        const std::string failure = carryOut(transfer, keep, stop);
        // Closing writes what is still buffered, so a full disk may show only now. The file is
        // checked before the transfer, because a failed write ends the transfer too and would pass
        // for a network error.
        file.close();
        if (!file) return fail(PackageError::NoFile, archive.string() + " can't be written");
        if (!failure.empty()) return fail(PackageError::Network, failure);
        return std::nullopt;
    }

    // Reports only a percentage that differs from the last. As m_iPercent begins at -1, 0 is
    // reported too. Of 1000 bytes, 256 give 25, and 259 give 25 again without a report; an unknown
    // total stays at 0.
    void advance(int64_t bytes, int64_t total) {
        const int64_t received = m_pProgress->received += bytes;
        m_pProgress->total = total;
        const int percent = total > 0 ? static_cast<int>(received * 100 / total) : 0;
        if (std::exchange(m_iPercent, percent) == percent) return;
        report([percent](const Reports& reports) { reports.percent(percent); });
    }

    PackageOptions m_oOptions;
    fs::path m_oFolder;
    std::shared_ptr<Progress> m_pProgress;
    int m_iPercent = -1;
};

bool PackageDownload::wasInterrupted(const std::string& folder) {
    std::error_code error;
    return fs::exists(fs::path(folder) / kUnfinished, error);
}

Ref<PackageDownload> PackageDownload::create(const PackageOptions& options, const Reports& reports) {
    return make<PackageDownload>(options, reports);
}

bool PackageDownload::init(const PackageOptions& options, const Reports& reports) {
    m_oReports = reports;
    m_pProgress->download = this;
    m_oThread = std::jthread(Worker(options, m_pProgress));
    return true;
}

PackageDownload::~PackageDownload() {
    stop();
}

void PackageDownload::stop() {
    // Cleared first, so that reports still waiting come to nothing. Assigning an empty thread then
    // asks the old one to stop and waits for its end.
    m_pProgress->download = nullptr;
    m_oThread = {};
}
