#include <limits>

#include "net/Dispatch.h"
#include "net/RouteTable.h"
#include "tests/session/SessionTest.h"

namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

/// Sets every field of a message, and of those inside it, to the highest number or to the lowest.
void fill(Message& message, bool highest) {
    const auto most = [highest]<class T>(T) {
        return highest ? std::numeric_limits<T>::max() : std::numeric_limits<T>::lowest();
    };
    const auto* reflection = message.GetReflection();
    for (int i = 0; i < message.GetDescriptor()->field_count(); ++i) {
        const FieldDescriptor* field = message.GetDescriptor()->field(i);
        const auto set = [&](auto single, auto repeated, auto value) {
            std::invoke(field->is_repeated() ? repeated : single, reflection, &message, field, value);
        };
        using R = google::protobuf::Reflection;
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
                set(&R::SetBool, &R::AddBool, highest);
                break;
            case FieldDescriptor::CPPTYPE_MESSAGE:
                fill(field->is_repeated() ? *reflection->AddMessage(&message, field)
                                          : *reflection->MutableMessage(&message, field),
                     highest);
                break;
            default:
                break;
        }
    }
}

}  // namespace

// The sanitizers end the test where a number overflows.
TEST_F(SessionTest, AServerThatSaysAbsurdNumbersCanBePlayedOn) {
    for (const bool highest : {true, false}) {
        loginToCp login;
        fill(login, highest);
        login.set_operatestatus(1);
        login.set_logincountperdevice(1);
        logIn(login);
        EXPECT_TRUE(SessionState::sharedInstance().isReady());
        for (const Route& route : routes::kAll) {
            const FieldDescriptor* field = route.getField();
            if (field == nullptr || route.message == "loginToCp") continue;
            args message;
            message.set_servicekey(route.service);
            message.set_eventkey(route.event);
            Message* payload = message.GetReflection()->MutableMessage(&message, field);
            fill(*payload, highest);
            if (const auto* status = payload->GetDescriptor()->FindFieldByName("operateStatus")) {
                payload->GetReflection()->SetInt32(payload, status, 1);
            }
            handleByteArray(message.SerializeAsString());
        }
        m_oRobot.wait(3);
    }
}
