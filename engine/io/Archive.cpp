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

#include "engine/core/Closer.h"

namespace fs = std::filesystem;

namespace {

using Reader = std::unique_ptr<archive, Closer<archive_read_free>>;

/// Names are UTF-8, whatever language the program runs in. Holds for this thread only.
class NamesInUtf8 {
public:
    NamesInUtf8() : m_oNames(newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr)), m_oBefore(uselocale(m_oNames)) {}
    ~NamesInUtf8() {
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
    return !name.empty() && name.is_relative() && std::find(name.begin(), name.end(), "..") == name.end();
}

bool copyContents(archive* reader, const fs::path& target, const std::stop_token& stop) {
    std::ofstream file(target, std::ios::binary | std::ios::trunc);
    std::array<char, 65536> bytes{};
    la_ssize_t count = 0;
    while (file && !stop.stop_requested() && (count = archive_read_data(reader, bytes.data(), bytes.size())) > 0) {
        file.write(bytes.data(), count);
    }
    file.close();
    return file && count == 0;
}

std::string unpackEntry(archive* reader, archive_entry* entry, const fs::path& folder, const std::stop_token& stop) {
    const char* pathname = archive_entry_pathname(entry);
    const fs::path name = pathname != nullptr ? pathname : "";
    const auto type = archive_entry_filetype(entry);
    const bool isLink = archive_entry_hardlink(entry) != nullptr || archive_entry_symlink(entry) != nullptr;
    if (!staysInside(name) || isLink || (type != AE_IFREG && type != AE_IFDIR)) {
        return fmt::format("{} is not accepted", name.string());
    }
    const fs::path target = folder / name;
    std::error_code error;
    fs::create_directories(type == AE_IFDIR ? target : target.parent_path(), error);
    if (error) return fmt::format("{}: {}", target.string(), error.message());
    if (type == AE_IFREG && !copyContents(reader, target, stop))
        return fmt::format("{} can't be written", name.string());
    return {};
}

}  // namespace

std::string unpackArchive(const std::string& archive, const std::string& folder, const std::stop_token& stop) {
    const NamesInUtf8 names;
    const Reader reader(archive_read_new());
    archive_read_support_filter_all(reader.get());
    archive_read_support_format_all(reader.get());
    int result = archive_read_open_filename(reader.get(), archive.c_str(), 65536);
    archive_entry* entry = nullptr;
    // A warning is about attributes that nobody needs.
    while (result == ARCHIVE_OK || result == ARCHIVE_WARN) {
        result = archive_read_next_header(reader.get(), &entry);
        if (result != ARCHIVE_OK && result != ARCHIVE_WARN) break;
        if (std::string failure = unpackEntry(reader.get(), entry, folder, stop); !failure.empty()) return failure;
    }
    return result == ARCHIVE_EOF ? "" : archive_error_string(reader.get());
}
