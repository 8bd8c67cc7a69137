#pragma once

#include <functional>
#include <string>
#include <string_view>

/// Cuts the byte stream into frames: four bytes of length, least significant first, and the payload.
class FrameReader {
public:
    static constexpr size_t kLongestFrame = size_t{16} * 1024 * 1024;
    using Handler = std::function<void(std::string_view payload)>;

    explicit FrameReader(Handler handler) : m_oHandler(std::move(handler)) {}

    /// Takes the next bytes of the stream, and hands on every payload that they complete. False when a frame claims to
    /// be longer than any can be: the stream has lost its meaning.
    bool read(std::string_view bytes);

private:
    /// Hands on the whole frames at the front, and takes them away.
    bool readFrames(std::string_view& bytes) const;

    Handler m_oHandler;
    /// The beginning of a frame that is not complete.
    std::string m_oStrOpen;
};
