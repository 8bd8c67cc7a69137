#pragma once

#include <gmock/gmock.h>

#include "model/social/MailStore.h"
#include "net/FrameHandler.h"
#include "net/Routes.h"
#include "tests/ModelText.h"
#include "tests/session/SessionTest.h"

/// The player in his city, with no screen open, and a server that speaks unasked.
class PushTest : public SessionTest {
protected:
    void SetUp() override {
        SessionTest::SetUp();
        database().execute("DELETE FROM email;");
        logIn(read(kPlayer));
        m_oRobot.wait(1);
    }

    enum class When { Online, Offline };
    /// The fields of a message that has been carried out, or another status with them.
    void hear(const std::string& message, const std::string& fields, When when = When::Online, float seconds = 0.1f) {
        const Route& route = *MessageName(message).getRoute();
        args push;
        push.set_servicekey(route.service);
        push.set_eventkey(route.event);
        push.set_isoffline(when == When::Offline);
        auto& payload = *push.GetReflection()->MutableMessage(&push, route.getField());
        const std::string status = fields.find("operateStatus") == std::string::npos ? "operateStatus: 1 " : "";
        ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(status + fields, &payload)) << fields;
        handleByteArray(push.SerializeAsString());
        if (seconds > 0) m_oRobot.wait(seconds);
    }

    /// Whether this passes below the city's bar, when its turn comes.
    bool hearsNews(const char* text) {
        Node* root = stage().getRootLayer();
        if (root->getChildByTag(iTAG_TOP_BAR) == nullptr) root->add(Node::create(), {.tag = iTAG_TOP_BAR});
        return m_oRobot.until([&] { return m_oRobot.sees(text); });
    }

    /// The mails since the last call, newest first: "title: content".
    static std::vector<std::string> takeMails() {
        std::vector<std::string> mails;
        for (const Ref<Email>& mail : getPersonalEmailArr()) {
            mails.push_back(mail->getEmailName() + ": " + mail->getEmailContent());
            mail->erase();
        }
        return mails;
    }
};
