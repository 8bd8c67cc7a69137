/*
 * Checks that the frame reader rebuilds payloads from a stream cut at arbitrary places and refuses
 * lengths that can't be. A frame is a length of four bytes followed by the payload, and one reader
 * keeps an unfinished frame between calls of read.
 */
#include "net/FrameReader.h"

#include <gtest/gtest.h>

#include "base/Bytes.h"

namespace {

std::string toFrame(const std::string& payload) {
    const auto length = uint2bytes(static_cast<uint32_t>(payload.size()));
    return std::string(length.begin(), length.end()) + payload;
}

// Empty payloads stand in the middle and at the end, where a reader that waits for more bytes
// would miss them. The longest is larger than the pieces of 4096.
const std::vector<std::string> kPayloads = {"ab", "", std::string(5000, 'x'), "c", std::string(300, 'y'), ""};

}  // namespace

TEST(FrameReaderTest, CutsTheStreamWhereverItIsSplit) {
    std::string stream;
    for (const std::string& payload : kPayloads) stream += toFrame(payload);
    std::vector<size_t> pieces = {1, 2, 3, 4, 5, 7, 1024, 4096, stream.size()};
    for (const size_t piece : pieces) {
        std::vector<std::string> read;
        FrameReader reader([&read](std::string_view payload) { read.emplace_back(payload); });
        for (size_t i = 0; i < stream.size(); i += piece) EXPECT_TRUE(reader.read(stream.substr(i, piece)));
        EXPECT_EQ(read, kPayloads) << "in pieces of " << piece;
    }
    // The first frames end at 6 and 10 and the third length at 14, so these cuts meet lengths,
    // borders and payloads.
    for (size_t cut = 0; cut <= 20; ++cut) {
        std::vector<std::string> read;
        FrameReader reader([&read](std::string_view payload) { read.emplace_back(payload); });
        reader.read(stream.substr(0, cut));
        reader.read(stream.substr(cut));
        EXPECT_EQ(read, kPayloads) << "cut at " << cut;
    }
}

TEST(FrameReaderTest, RefusesImpossibleLengths) {
    int frames = 0;
    FrameReader reader([&frames](std::string_view) { ++frames; });
    EXPECT_FALSE(reader.read(toFrame("first") + "\xFF\xFF\xFF\xFF"));
    EXPECT_EQ(frames, 1);
    FrameReader split([&frames](std::string_view) { ++frames; });
    // Half a length proves nothing yet. The refusal comes with the bytes that complete it.
    EXPECT_TRUE(split.read("\xFF\xFF"));
    EXPECT_FALSE(split.read("\xFF\xFF"));
}
