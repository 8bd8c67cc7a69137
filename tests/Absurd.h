/*
 * Fills a protobuf message with extreme values through reflection, so that it works for any
 * message type. Nested messages are filled by recursion, which ends only if no type contains
 * itself. The callback is asked anew for each number and flag, so one message can mix highs and
 * lows.
 */
#pragma once

#include <google/protobuf/message.h>

#include <functional>
#include <limits>

/// Sets every field of a message, and of those inside it, to the highest number or to the lowest, as the function says.
inline void fillAbsurdly(google::protobuf::Message& message, const std::function<bool()>& isHighest) {
    using google::protobuf::FieldDescriptor;
    using R = google::protobuf::Reflection;
    // For a float, min() would be the smallest positive number; lowest() is the most negative one.
    const auto most = [&]<class T>(T) {
        return isHighest() ? std::numeric_limits<T>::max() : std::numeric_limits<T>::lowest();
    };
    const R* reflection = message.GetReflection();
    for (int i = 0; i < message.GetDescriptor()->field_count(); ++i) {
        const FieldDescriptor* field = message.GetDescriptor()->field(i);
        // Set and Add take the same arguments, so one call serves both. A repeated field gets one
        // more entry.
        const auto set = [&](auto single, auto repeated, auto value) {
            std::invoke(field->is_repeated() ? repeated : single, reflection, &message, field, value);
        };
        switch (field->cpp_type()) {
            case FieldDescriptor::CPPTYPE_INT32:
                set(&R::SetInt32, &R::AddInt32, most(int32_t{}));
                break;
            case FieldDescriptor::CPPTYPE_INT64:
                set(&R::SetInt64, &R::AddInt64, most(int64_t{}));
                break;
            case FieldDescriptor::CPPTYPE_FLOAT:
                set(&R::SetFloat, &R::AddFloat, most(float{}));
                break;
            case FieldDescriptor::CPPTYPE_BOOL:
                set(&R::SetBool, &R::AddBool, isHighest());
                break;
            case FieldDescriptor::CPPTYPE_MESSAGE:
                if (!field->is_repeated()) {
                    fillAbsurdly(*reflection->MutableMessage(&message, field), isHighest);
                    break;
                }
                // The new entry is empty until the loop fills it, along with those that were there
                // before.
                reflection->AddMessage(&message, field);
                for (int entry = 0; entry < reflection->FieldSize(message, field); ++entry)
                    fillAbsurdly(*reflection->MutableRepeatedMessage(&message, field, entry), isHighest);
                break;
            // Strings, enums, unsigned numbers and doubles keep what they held.
            default:
                break;
        }
    }
}
