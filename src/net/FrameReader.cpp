/*
 * Bytes that end inside a frame wait in m_oStrOpen for the next call. read completes that frame
 * first, then lets readFrames cut the rest straight out of the caller's buffer. The handler runs
 * within the call, and its view points into one of these two buffers.
 */
#include "net/FrameReader.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Bytes.h"

namespace {

constexpr size_t kHead = 4;

size_t readLength(std::string_view bytes) {
    return bytes2uint(std::span<const uint8_t, kHead>(reinterpret_cast<const uint8_t*>(bytes.data()), kHead));
}

}  // namespace

bool FrameReader::readFrames(std::string_view& bytes) const {
    while (bytes.size() >= kHead) {
        const size_t length = readLength(bytes);
        // Checked before waiting for the payload, or a nonsense length would let m_oStrOpen grow
        // far beyond a real frame.
        if (length > kLongestFrame) {
            LOG_ERROR("A frame of %u bytes is too long", length);
            return false;
        }
        if (bytes.size() < kHead + length) break;
        m_oHandler(bytes.substr(kHead, length));
        bytes.remove_prefix(kHead + length);
    }
    return true;
}

bool FrameReader::read(std::string_view bytes) {
    // First completes the open frame, with no more bytes than it needs; whole ones behind it aren't copied.
    while (!m_oStrOpen.empty() && !bytes.empty()) {
        // With two bytes held, whole is 4 and two more are taken; if they then give the length 10,
        // the next round takes up to 10.
        const size_t whole = m_oStrOpen.size() < kHead ? kHead : kHead + readLength(m_oStrOpen);
        const size_t taken = std::min(bytes.size(), whole - m_oStrOpen.size());
        m_oStrOpen += bytes.substr(0, taken);
        bytes.remove_prefix(taken);
        std::string_view open = m_oStrOpen;
        if (!readFrames(open)) return false;
        if (open.empty()) m_oStrOpen.clear();
    }
    if (!readFrames(bytes)) return false;
    m_oStrOpen += bytes;
    return true;
}
