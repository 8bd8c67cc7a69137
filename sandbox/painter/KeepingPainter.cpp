#include "sandbox/painter/KeepingPainter.h"

#include <unistd.h>

#include <array>
#include <filesystem>
#include <fstream>

#include "base/Bytes.h"
#include "sandbox/painter/PictureTable.h"

namespace {

/// As they lie in memory, behind their width and height: that is read faster than any picture is painted.
Bitmap readPixels(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    std::array<int, 2> size{};
    if (!file.read(reinterpret_cast<char*>(size.data()), sizeof(size))) return {};
    Bitmap bitmap(size[0], size[1]);
    file.read(reinterpret_cast<char*>(bitmap.pixels.data()), static_cast<std::streamsize>(bitmap.pixels.size()));
    return file ? bitmap : Bitmap();
}

/// Others may write the same picture at the same time, or read it.
void writePixels(const std::string& path, const Bitmap& bitmap) {
    const std::string fresh = path + "." + std::to_string(::getpid());
    std::error_code error;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
    std::ofstream file(fresh, std::ios::binary);
    const std::array size{bitmap.width, bitmap.height};
    file.write(reinterpret_cast<const char*>(size.data()), sizeof(size));
    file.write(reinterpret_cast<const char*>(bitmap.pixels.data()), static_cast<std::streamsize>(bitmap.pixels.size()));
    file.close();
    if (file) std::filesystem::rename(fresh, path, error);
    if (!file || error) std::filesystem::remove(fresh, error);
}

}  // namespace

Bitmap KeepingPainter::paint(std::string_view name) {
    const std::string path = m_oFolder.empty() ? "" : m_oFolder + getStrMd5(name);
    if (Bitmap kept = path.empty() ? Bitmap() : readPixels(path); !kept.isEmpty()) return kept;
    // The programs share the processors already: none paints on several of them.
    Bitmap painted = Painter::paintRows(name, 0, rowOf(name).height);
    if (!path.empty()) writePixels(path, painted);
    return painted;
}
