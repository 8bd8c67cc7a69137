/*
 * Walks through a protobuf message by reflection, depth first, and calls the visitor for fields
 * that aren't messages themselves. A repeated field is visited once as a whole, so the visitor has
 * to go through its elements.
 */
#pragma once

#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>

#include <vector>

/// Shows each field that is set, of the message and of all messages inside it: visit(message, field).
template <class Visit>
void forEachField(google::protobuf::Message& message, const Visit& visit) {
    using google::protobuf::FieldDescriptor;
    const auto* reflection = message.GetReflection();
    std::vector<const FieldDescriptor*> fields;
    // The list is complete before the first visit, so the visitor may change values while it runs.
    reflection->ListFields(message, &fields);
    for (const FieldDescriptor* field : fields) {
        if (field->cpp_type() != FieldDescriptor::CPPTYPE_MESSAGE) {
            visit(message, *field);
        } else if (!field->is_repeated()) {
            forEachField(*reflection->MutableMessage(&message, field), visit);
        } else {
            for (int i = 0; i < reflection->FieldSize(message, field); ++i) {
                forEachField(*reflection->MutableRepeatedMessage(&message, field, i), visit);
            }
        }
    }
}
