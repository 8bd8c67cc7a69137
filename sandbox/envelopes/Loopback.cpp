/*
 * Helps to exchange envelopes over TCP within this machine: it opens the listening socket, finds
 * the part of an envelope that carries its content, and puts the length in front of the serialized
 * bytes.
 */
#include "sandbox/envelopes/Loopback.h"

#include <netinet/in.h>
#include <sys/socket.h>

#include <stdexcept>
#include <vector>

#include "base/Bytes.h"
#include "protocol/VLProtocol.pb.h"

// With port 0 the system picks a free one, and the caller finds its number in the same variable.
// The descriptor that comes back is the caller's to close.
int listenOnLoopback(int& port) {
    const int listener = ::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    const int on = 1;
    ::setsockopt(listener, SOL_SOCKET, SO_REUSEADDR, &on, sizeof(on));
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    address.sin_port = htons(static_cast<uint16_t>(port));
    socklen_t size = sizeof(address);
    if (::bind(listener, reinterpret_cast<sockaddr*>(&address), size) != 0 || ::listen(listener, 8) != 0 ||
        ::getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size) != 0) {
        throw std::runtime_error("Can't listen on port " + std::to_string(port));
    }
    port = ntohs(address.sin_port);
    return listener;
}

const google::protobuf::FieldDescriptor* findPayload(const args& envelope) {
    std::vector<const google::protobuf::FieldDescriptor*> fields;
    envelope.GetReflection()->ListFields(envelope, &fields);
    // ListFields gives the fields that are set, by rising number, so this looks at the highest. If
    // that one is a plain value, there is no payload, even when a message is set below it.
    const bool has = !fields.empty() && fields.back()->cpp_type() == google::protobuf::FieldDescriptor::CPPTYPE_MESSAGE;
    return has ? fields.back() : nullptr;
}

std::string toFrame(const args& envelope) {
    const std::string payload = envelope.SerializeAsString();
    // Counts the payload alone, without the length bytes themselves.
    const auto length = uint2bytes(static_cast<uint32_t>(payload.size()));
    return std::string(length.begin(), length.end()) + payload;
}
