/*
 * Each route but the login's gets a payload of absurd numbers, once with highest true and once
 * with it false, after a login filled in the same way. The login has to leave the session ready;
 * the others only have to be handled without ending the test.
 */
#include "net/FrameHandler.h"
#include "net/Routes.h"
#include "tests/Absurd.h"
#include "tests/session/SessionTest.h"

// The sanitizers end the test where a number overflows.
TEST_F(SessionTest, AServerThatSaysAbsurdNumbersCanBePlayedOn) {
    for (const bool highest : {true, false}) {
        loginToCp login;
        fillAbsurdly(login, [=] { return highest; });
        login.set_operatestatus(1);
        login.set_logincountperdevice(1);
        logIn(login);
        EXPECT_TRUE(SessionState::sharedInstance().isReady());
        for (const Route& route : routes::kAll) {
            const google::protobuf::FieldDescriptor* field = route.getField();
            if (field == nullptr || route.message == "loginToCp") continue;
            args message;
            message.set_servicekey(route.service);
            message.set_eventkey(route.event);
            google::protobuf::Message* payload = message.GetReflection()->MutableMessage(&message, field);
            fillAbsurdly(*payload, [=] { return highest; });
            // Set after the filling, which would overwrite it. With 1, the status of success, the
            // handler goes on to the absurd numbers themselves.
            if (const auto* status = payload->GetDescriptor()->FindFieldByName("operateStatus")) {
                payload->GetReflection()->SetInt32(payload, status, 1);
            }
            handleByteArray(message.SerializeAsString());
        }
        m_oRobot.wait(3);
    }
}
