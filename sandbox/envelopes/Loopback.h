#pragma once

#include <string>

class args;
namespace google::protobuf {
class FieldDescriptor;
}

/// A socket that listens on this machine only. Port 0 takes any that is free, and becomes the one that was taken.
int listenOnLoopback(int& port);
/// The field with the message that an envelope carries; null when it carries none.
const google::protobuf::FieldDescriptor* findPayload(const args& envelope);
/// An envelope as it travels: four bytes of length, and itself.
std::string toFrame(const args& envelope);
