// Received frames, from the bytes to the observer, against bare protobuf parsing of the same bytes.
#include <malloc.h>

#include "base/BMLog.h"
#include "base/Bytes.h"
#include "bench/Compare.h"
#include "net/BMNotiQue.h"
#include "net/FrameHandler.h"
#include "net/FrameReader.h"
#include "net/Notices.h"
#include "net/SessionState.h"
#include "protocol/VLProtocol.pb.h"

namespace {

// Times the path of received bytes: FrameReader cuts the stream into frames for handleByteArray(),
// and BMNotiQue posts to the Listener. parse() gives the same payloads straight to protobuf. A
// second pair, queue() and keepParsed(), measures heap growth instead of time and leaves out the
// reader.
constexpr int kReplies = 1000;
// The stream is cut at this size without regard to frames, so a frame may be spread over two
// pieces and the reader has to join them.
constexpr size_t kPiece = 64 * 1024;

/// Replies as a session gets them: mostly short ones, some with lists.
std::vector<std::string> makePayloads() {
    std::vector<std::string> payloads;
    for (int i = 0; i < kReplies; ++i) {
        args reply;
        // Replies 0, 4, 8 and so on carry 40 nodes: 250 lists with 10,000 nodes in all, beside 750
        // short ones.
        if (i % 4 == 0) {
            reply.set_servicekey(3);
            reply.set_eventkey(0);
            reply.mutable_getmapinfo()->set_operatestatus(1);
            for (int node = 0; node < 40; ++node) {
                auto* info = reply.mutable_getmapinfo()->add_nodeinfo();
                info->set_nodeid(1'000'000 + node);
                info->set_rolename("Lord of the northern marches");
            }
        } else {
            reply.set_servicekey(2);
            reply.set_eventkey(1);
            reply.mutable_upgrade()->set_operatestatus(1);
            reply.mutable_upgrade()->set_lasttime(i);
        }
        payloads.push_back(reply.SerializeAsString());
    }
    return payloads;
}

const std::vector<std::string>& payloads() {
    static const auto made = makePayloads();
    return made;
}

class Listener : public Object {
public:
    // Reads a field of the reply, as parse() does, so both sides touch the message.
    void hear(const args& reply) { m_iHeard += reply.servicekey(); }
    int64_t m_iHeard = 0;
};

void deliver(benchmark::State& state) {
    BMLog::setLogLevel(0);
    SessionState::sharedInstance().setReady();
    Listener listener;
    observe(&listener, "event_upgrade", &Listener::hear);
    observe(&listener, "event_get_map_info", &Listener::hear);
    std::string stream;
    for (const std::string& payload : payloads()) {
        // The length goes ahead of its payload, so that the reader can tell where a frame ends.
        const auto length = uint2bytes(static_cast<uint32_t>(payload.size()));
        stream.append(length.begin(), length.end());
        stream += payload;
    }
    // One reader serves all rounds. The stream ends with a whole frame, so the next round starts
    // at a length again.
    FrameReader frames(handleByteArray);
    for ([[maybe_unused]] auto _ : state) {
        for (size_t i = 0; i < stream.size(); i += kPiece) frames.read(std::string_view(stream).substr(i, kPiece));
        BMNotiQue::sharedInstance().postNotifications();
    }
    benchmark::DoNotOptimize(listener.m_iHeard);
}

void parse(benchmark::State& state) {
    int64_t heard = 0;
    for ([[maybe_unused]] auto _ : state) {
        // Holds all messages until the round ends; freeing them is timed as well.
        std::vector<std::unique_ptr<args>> parsed;
        for (const std::string& payload : payloads()) {
            parsed.push_back(std::make_unique<args>());
            parsed.back()->ParseFromString(payload);
            heard += parsed.back()->servicekey();
        }
    }
    benchmark::DoNotOptimize(heard);
}

double getMegabytesHeld() {
    return static_cast<double>(mallinfo2().uordblks) / 1e6;
}

void queue(benchmark::State& state) {
    BMLog::setLogLevel(0);
    SessionState::sharedInstance().setReady();
    for ([[maybe_unused]] auto _ : state) {
        const double before = getMegabytesHeld();
        for (const std::string& payload : payloads()) handleByteArray(payload);
        // Read before the queue is emptied, or the growth would be gone. Emptying it lets the next
        // round start without these frames.
        state.counters[kMegabytes] = getMegabytesHeld() - before;
        BMNotiQue::sharedInstance().removeAllNotifications();
    }
}

void keepParsed(benchmark::State& state) {
    for ([[maybe_unused]] auto _ : state) {
        const double before = getMegabytesHeld();
        std::vector<args> parsed(payloads().size());
        for (size_t i = 0; i < parsed.size(); ++i) parsed[i].ParseFromString(payloads()[i]);
        // Taken while the parsed messages still live; they are freed at the end of the round.
        state.counters[kMegabytes] = getMegabytesHeld() - before;
    }
}

const Compare kDelivery("1,000 frames received, routed and delivered", 1.25, deliver, parse);
const Compare kMemory("1,000 received frames in the queue", 1.25, queue, keepParsed);

}  // namespace
