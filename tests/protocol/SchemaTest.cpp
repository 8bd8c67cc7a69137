/*
 * Walks through the compiled descriptors of the protocol and compares their totals with fixed
 * numbers. The second test relies on what the first one checks: field numbers without gaps, so
 * that a message's last field has the number of its field count. Whoever changes the schema on
 * purpose has to change the totals here with it.
 */
#include <google/protobuf/descriptor.h>
#include <gtest/gtest.h>

#include <map>
#include <set>

#include "protocol/VLProtocol.pb.h"

using google::protobuf::Descriptor;
using google::protobuf::FieldDescriptor;

namespace {

// Filled by one walk over all messages, nested ones included, and compared only at its end.
struct Totals {
    int messages = 0;
    int repeated = 0;
    std::map<FieldDescriptor::Type, int> types;
};

// Calls itself for nested messages. Field numbers are positive and unique within a message, so the
// highest equals the count only without gaps: 1, 2 and 4 would give 4 for three fields.
void count(const Descriptor& message, Totals& totals) {
    ++totals.messages;
    std::set<int> numbers;
    for (int i = 0; i < message.field_count(); ++i) {
        const FieldDescriptor& field = *message.field(i);
        numbers.insert(field.number());
        ++totals.types[field.type()];
        totals.repeated += field.is_repeated() ? 1 : 0;
        EXPECT_FALSE(field.is_required()) << field.full_name();
        EXPECT_FALSE(field.is_packed()) << field.full_name();
    }
    // Numbers run from 1 without a gap.
    EXPECT_EQ(numbers.empty() ? 0 : *numbers.rbegin(), message.field_count()) << message.full_name();
    for (int i = 0; i < message.nested_type_count(); ++i) count(*message.nested_type(i), totals);
}

}  // namespace

// The server was built from the same numbers: a field lost or doubled by a careless edit shows here.
TEST(SchemaTest, HoldsEveryMessageAndField) {
    // Any message leads to the file that declares it, and the envelope serves for that.
    const auto* file = args::descriptor()->file();
    EXPECT_EQ(file->message_type_count(), 236);
    Totals totals;
    for (int i = 0; i < file->message_type_count(); ++i) count(*file->message_type(i), totals);
    EXPECT_EQ(totals.messages, 407);
    EXPECT_EQ(totals.repeated, 421);
    const std::map<FieldDescriptor::Type, int> types = {
        {FieldDescriptor::TYPE_INT32, 830}, {FieldDescriptor::TYPE_MESSAGE, 406}, {FieldDescriptor::TYPE_STRING, 384},
        {FieldDescriptor::TYPE_INT64, 254}, {FieldDescriptor::TYPE_FLOAT, 24},    {FieldDescriptor::TYPE_BOOL, 19}};
    EXPECT_EQ(totals.types, types);
}

TEST(SchemaTest, EnvelopeCarriesEachMessageUnderItsName) {
    const Descriptor* envelope = args::descriptor();
    EXPECT_EQ(envelope->field_count(), 238);
    // The first three fields are left out here; from 4 on, each must hold a message and bear the
    // name of its type.
    for (int number = 4; number <= 238; ++number) {
        const FieldDescriptor* field = envelope->FindFieldByNumber(number);
        ASSERT_NE(field, nullptr) << number;
        EXPECT_EQ(field->name(), field->message_type()->full_name());
        const FieldDescriptor* last = field->message_type()->FindFieldByNumber(field->message_type()->field_count());
        EXPECT_EQ(last->name(), "inputMeta") << field->name();
    }
    EXPECT_EQ(args::kUpgradeFieldNumber, 30);
    EXPECT_EQ(args::kLoginToCpFieldNumber, 197);
}
