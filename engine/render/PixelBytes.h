#pragma once

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <cstring>
#include <memory>
#include <new>
#include <utility>

/// The bytes of a picture, all 0 at first. Many at once come from the system that way: nobody spends time on clearing
/// what is about to be painted over.
class PixelBytes {
public:
    PixelBytes() = default;
    explicit PixelBytes(size_t size) : PixelBytes(std::calloc(size, 1), size) {}
    /// Of any value, for those who write all of them at once.
    static PixelBytes unwritten(size_t size) { return {std::malloc(size), size}; }
    PixelBytes(const PixelBytes& other) : PixelBytes(std::malloc(other.m_uSize), other.m_uSize) {
        if (m_uSize > 0) std::memcpy(data(), other.data(), m_uSize);
    }
    PixelBytes(PixelBytes&& other) noexcept
        : m_pBytes(std::move(other.m_pBytes)), m_uSize(std::exchange(other.m_uSize, 0)) {}
    PixelBytes& operator=(PixelBytes other) noexcept {
        std::swap(m_pBytes, other.m_pBytes);
        std::swap(m_uSize, other.m_uSize);
        return *this;
    }

    size_t size() const { return m_uSize; }
    bool empty() const { return m_uSize == 0; }
    uint8_t* data() { return m_pBytes.get(); }
    const uint8_t* data() const { return m_pBytes.get(); }
    uint8_t* begin() { return data(); }
    const uint8_t* begin() const { return data(); }
    uint8_t* end() { return data() + m_uSize; }
    const uint8_t* end() const { return data() + m_uSize; }
    uint8_t& operator[](size_t index) { return data()[index]; }
    const uint8_t& operator[](size_t index) const { return data()[index]; }
    bool operator==(const PixelBytes& other) const { return std::equal(begin(), end(), other.begin(), other.end()); }

private:
    struct Free {
        void operator()(uint8_t* bytes) const { std::free(bytes); }
    };

    PixelBytes(void* bytes, size_t size) : m_pBytes(static_cast<uint8_t*>(bytes)), m_uSize(size) {
        if (bytes == nullptr && size > 0) throw std::bad_alloc();
    }

    std::unique_ptr<uint8_t, Free> m_pBytes;
    size_t m_uSize = 0;
};
