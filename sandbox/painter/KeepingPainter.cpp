#include "sandbox/painter/KeepingPainter.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <array>
#include <filesystem>

#include "base/Bytes.h"
#include "sandbox/painter/PictureTable.h"

namespace {

/// A picture as it lies in memory, behind its width, its height and the number of
/// what stirs in it, which comes last: that is read faster than any picture is painted.
/// Whoever has it open may keep the other programs waiting.
class KeptFile {
public:
    explicit KeptFile(const std::string& path) : m_iFile(::open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644)) {}
    ~KeptFile() {
        if (m_iFile >= 0) ::close(m_iFile);
    }
    KeptFile(const KeptFile&) = delete;
    KeptFile& operator=(const KeptFile&) = delete;

    /// Until it is closed.
    void lock() { ::flock(m_iFile, LOCK_EX); }
    /// Empty unless all of it is there.
    Bitmap read() const {
        Head head{};
        if (!get(head.data(), sizeof(Head), 0)) return {};
        Bitmap bitmap = Bitmap::unwritten(head[0], head[1]);
        if (!get(bitmap.pixels.data(), bitmap.pixels.size(), sizeof(Head))) return {};
        bitmap.stirs.resize(static_cast<size_t>(head[2]));
        if (!get(bitmap.stirs.data(), sizeof(Stir) * bitmap.stirs.size(), sizeof(Head) + bitmap.pixels.size()))
            return {};
        return bitmap;
    }
    void write(const Bitmap& bitmap) {
        const Head head{bitmap.width, bitmap.height, static_cast<int>(bitmap.stirs.size())};
        // Its head comes last: half a picture is none.
        if (put(bitmap.stirs.data(), sizeof(Stir) * bitmap.stirs.size(), sizeof(Head) + bitmap.pixels.size()) &&
            put(bitmap.pixels.data(), bitmap.pixels.size(), sizeof(Head)))
            put(head.data(), sizeof(Head), 0);
    }

private:
    using Head = std::array<int, 3>;

    bool get(void* bytes, size_t length, size_t at) const {
        return ::pread(m_iFile, bytes, length, static_cast<off_t>(at)) == static_cast<ssize_t>(length);
    }
    bool put(const void* bytes, size_t length, size_t at) {
        return ::pwrite(m_iFile, bytes, length, static_cast<off_t>(at)) == static_cast<ssize_t>(length);
    }

    int m_iFile;
};

}  // namespace

float KeepingPainter::getFineness(std::string_view name) const {
    return IS_HASTY ? 1 : m_oPainter.getFineness(name);
}

Bitmap KeepingPainter::paint(std::string_view name) {
    // The programs share the processors already: none paints on several of them.
    const auto paintAlone = [&] { return IS_HASTY ? Painter::paintCoarsely(name) : Painter::paintAlone(name); };
    if (m_oFolder.empty()) return paintAlone();
    std::error_code error;
    std::filesystem::create_directories(m_oFolder, error);
    KeptFile file(m_oFolder + getStrMd5(name));
    if (Bitmap kept = file.read(); !kept.isEmpty()) return kept;
    file.lock();
    // Somebody else may have painted it meanwhile.
    if (Bitmap kept = file.read(); !kept.isEmpty()) return kept;
    Bitmap painted = paintAlone();
    file.write(painted);
    return painted;
}
