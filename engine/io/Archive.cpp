/*
 * Unpacks an archive entry by entry with libarchive, in the order in which they lie there.
 * unpackEntry checks the name and kind of each, makes the folders and lets copyContents write the
 * bytes piece by piece. All entries draw on one allowance of bytes, which unpackArchive derives
 * from the archive's size. An empty text means success; the first failure ends the work, and what
 * was unpacked before it stays in the folder.
 */
#include "engine/io/Archive.h"

#include <archive.h>
#include <archive_entry.h>
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <clocale>
#include <filesystem>
#include <fstream>
#include <memory>
#include <optional>

#include "engine/core/Closer.h"

namespace fs = std::filesystem;

namespace {

using Reader = std::unique_ptr<archive, Closer<archive_read_free>>;

/// Names are UTF-8, whatever language the program runs in. Holds for this thread only.
class NamesInUtf8 {
public:
    // When there is no such locale, m_oNames is null, and uselocale then only tells the current
    // one without changing it. m_oNames must be declared first, since m_oBefore is initialized
    // from it.
    NamesInUtf8() : m_oNames(newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr)), m_oBefore(uselocale(m_oNames)) {}
    ~NamesInUtf8() {
        // The former locale comes back first, because one that is in use must not be freed.
        uselocale(m_oBefore);
        if (m_oNames != nullptr) freelocale(m_oNames);
    }
    NamesInUtf8(const NamesInUtf8&) = delete;
    NamesInUtf8& operator=(const NamesInUtf8&) = delete;

private:
    locale_t m_oNames;
    locale_t m_oBefore;
};

bool staysInside(const fs::path& name) {
    // Compares whole parts of the path: "a..b" passes, but "a/../b" is refused although it would
    // end inside.
    return !name.empty() && name.is_relative() && std::find(name.begin(), name.end(), "..") == name.end();
}

/// Pictures and sounds hardly shrink, and texts to a tenth. Small archives may hold more.
constexpr int64_t kMostGrowth = 20;
// An archive of 1 MiB may hold 64 MiB, as 20 would be less; one of 10 MiB may hold 200.
constexpr int64_t kAlwaysAllowed = 64 << 20;

/// How much it wrote; none when it can't write all, or when there is more than may be.
std::optional<int64_t> copyContents(archive* reader, const fs::path& target, int64_t most,
                                    const std::stop_token& stop) {
    std::ofstream file(target, std::ios::binary | std::ios::trunc);
    std::array<char, 65536> bytes{};
    int64_t written = 0;
    la_ssize_t count = 0;
    while (file && !stop.stop_requested() && (count = archive_read_data(reader, bytes.data(), bytes.size())) > 0) {
        written += count;
        // Checked before writing, so the file never grows beyond the limit.
        if (written > most) return std::nullopt;
        file.write(bytes.data(), count);
    }
    // Closing writes out what is still buffered and may fail, so the file is tested only
    // afterwards. A count of 0 is the end of the entry, a negative one an error.
    file.close();
    return file && count == 0 ? std::optional(written) : std::nullopt;
}

std::string unpackEntry(archive* reader, archive_entry* entry, const fs::path& folder, int64_t& left,
                        const std::stop_token& stop) {
    const char* pathname = archive_entry_pathname(entry);
    // A missing name becomes an empty one, which staysInside refuses.
    const fs::path name = pathname != nullptr ? pathname : "";
    const auto type = archive_entry_filetype(entry);
    // A hard link can have the type of a plain file, so the type alone would not tell.
    const bool isLink = archive_entry_hardlink(entry) != nullptr || archive_entry_symlink(entry) != nullptr;
    if (!staysInside(name) || isLink || (type != AE_IFREG && type != AE_IFDIR)) {
        return fmt::format("{} is not accepted", name.string());
    }
    const fs::path target = folder / name;
    std::error_code error;
    // A file's parent folders are made even when the archive has no entries for them.
    fs::create_directories(type == AE_IFDIR ? target : target.parent_path(), error);
    if (error) return fmt::format("{}: {}", target.string(), error.message());
    if (type != AE_IFREG) return {};
    // An entry that holds more than its header says fails, even when the allowance would suffice.
    const int64_t most = archive_entry_size_is_set(entry) != 0 ? std::min(archive_entry_size(entry), left) : left;
    const std::optional<int64_t> written = copyContents(reader, target, most, stop);
    if (!written) return fmt::format("{} can't be written, or is larger than it may be", name.string());
    left -= *written;
    return {};
}

}  // namespace

std::string unpackArchive(const std::string& archive, const std::string& folder, const std::stop_token& stop) {
    // Must be there before the first header is read, and stay until the last name was used.
    const NamesInUtf8 names;
    const Reader reader(archive_read_new());
    // Of all that there is, some kinds are read by other programs.
    archive_read_support_filter_gzip(reader.get());
    archive_read_support_format_zip(reader.get());
    archive_read_support_format_tar(reader.get());
    std::error_code error;
    const auto size = static_cast<int64_t>(fs::file_size(archive, error));
    int64_t left = std::max(size * kMostGrowth, kAlwaysAllowed);
    // When opening fails, the loop is skipped and the library's reason is returned below.
    int result = archive_read_open_filename(reader.get(), archive.c_str(), 65536);
    archive_entry* entry = nullptr;
    // A warning is about attributes that nobody needs.
    while (result == ARCHIVE_OK || result == ARCHIVE_WARN) {
        result = archive_read_next_header(reader.get(), &entry);
        if (result != ARCHIVE_OK && result != ARCHIVE_WARN) break;
        if (std::string failure = unpackEntry(reader.get(), entry, folder, left, stop); !failure.empty())
            return failure;
    }
    return result == ARCHIVE_EOF ? "" : archive_error_string(reader.get());
}
