/*
 * Runs JavaHost against the real Java class in a Java machine inside the test process. The machine
 * is created once for the suite and the callbacks from Java are bound to their C++ functions; each
 * test then gets a data folder of its own, which start makes known to the Java side. Tests go
 * through m_oHost or call Java methods directly. What Java reports back is handed to the main
 * thread, so they wait for it with becomes.
 */
#include "shell/JavaHost.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <thread>

#include "engine/core/FramePool.h"
#include "engine/io/Files.h"
#include "model/AccountValues.h"
#include "model/DataModel.h"
#include "session/KeptPayments.h"
#include "tests/LastWords.h"

using testing::HasSubstr;

/// The machine has a use of its own for wild addresses.
const char* getSanitizerOptions() {
    // SANITIZER_THRIFT has to be a string literal: the compiler joins it to the options after the
    // last colon.
    return "handle_segv=0:intercept_tls_get_addr=0:" SANITIZER_THRIFT;
}

// What the program that hosts the client calls.
extern "C" {
void JNICALL Java_com_bm_tarvik_pk_velmara_loginCallBack(JNIEnv* env, jclass self, jstring tokenKey);
void JNICALL Java_com_bm_tarvik_pk_velmara_payCallBack(JNIEnv* env, jclass self, jstring orderId, jstring receipt);
}

namespace {

/// A real Java machine with the program that hosts the client. There can be only one in a process.
class JavaHostTest : public testing::Test {
protected:
    // A process can't create a second machine, even after the first has been destroyed, so this
    // one is never taken down.
    static void SetUpTestSuite() {
        std::string classPath = "-Djava.class.path=" HOST_CLASSES;
        // Lets the machine check the arguments and the state of JNI calls while the tests run.
        std::string checks = "-Xcheck:jni";
        JavaVMOption options[] = {{classPath.data(), nullptr}, {checks.data(), nullptr}};
        JavaVMInitArgs arguments{JNI_VERSION_1_6, 2, options, JNI_FALSE};
        ASSERT_EQ(JNI_CreateJavaVM(&sm_pMachine, reinterpret_cast<void**>(&sm_pEnv), &arguments), JNI_OK);
        // Arrays rather than literals, because JNINativeMethod may take pointers to non-const
        // characters.
        char login[] = "loginCallBack";
        char oneText[] = "(Ljava/lang/String;)V";
        char pay[] = "payCallBack";
        char twoTexts[] = "(Ljava/lang/String;Ljava/lang/String;)V";
        // The machine looks for native methods in libraries that Java code has loaded. These
        // functions are linked into the test program, so they are registered by hand. The
        // signatures stand for one or two Strings and no result.
        const JNINativeMethod methods[] = {
            {login, oneText, reinterpret_cast<void*>(Java_com_bm_tarvik_pk_velmara_loginCallBack)},
            {pay, twoTexts, reinterpret_cast<void*>(Java_com_bm_tarvik_pk_velmara_payCallBack)}};
        sm_pEnv->RegisterNatives(sm_pEnv->FindClass("com/bm/tarvik/pk/velmara"), methods, 2);
    }

    void SetUp() override {
        // A failure in SetUpTestSuite doesn't by itself keep the tests from running; without a
        // machine they end here.
        ASSERT_NE(sm_pMachine, nullptr);
        m_oData = std::filesystem::temp_directory_path() / ("host" + std::to_string(::getpid()));
        start();
        files().setWritablePath(m_oData.string());
    }
    void TearDown() override { std::filesystem::remove_all(m_oData); }

    /// As the program does each time.
    void start() const {
        sm_pEnv->PushLocalFrame(16);
        call("keepIn", "(Ljava/lang/String;)V", toJava(sm_pEnv, m_oData.string()));
        sm_pEnv->PopLocalFrame(nullptr);
    }
    // The values go through C varargs, so nothing compares them with the signature at compile
    // time; they must be JNI types that match it. A failed assertion leaves only this function,
    // and the test goes on.
    template <class... Values>
    static void call(const char* name, const char* signature, Values... values) {
        const jclass app = sm_pEnv->FindClass("com/bm/tarvik/pk/velmara");
        ASSERT_NE(app, nullptr);
        sm_pEnv->CallStaticVoidMethod(app, sm_pEnv->GetStaticMethodID(app, name, signature), values...);
        ASSERT_EQ(sm_pEnv->ExceptionCheck(), JNI_FALSE) << name;
    }

    /// Whether it comes to that while the main thread takes what others hand over.
    template <class Test>
    static bool becomes(Test isSo) {
        // Looks first and then up to 1000 times after a pause of 5 ms, so it gives up after five
        // seconds or a little more. The work handed over runs right here, on the calling thread.
        for (int i = 0; i < 1000 && !isSo(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            runHandedOver();
        }
        return isSo();
    }

    static JavaVM* sm_pMachine;
    static JNIEnv* sm_pEnv;
    std::filesystem::path m_oData;
    // Can use the machine in its initializer because SetUpTestSuite has run before the first
    // fixture is constructed.
    JavaHost m_oHost{sm_pMachine};
};

JavaVM* JavaHostTest::sm_pMachine = nullptr;
JNIEnv* JavaHostTest::sm_pEnv = nullptr;

}  // namespace

TEST_F(JavaHostTest, AnswersWhatTheDesktopHas) {
    EXPECT_EQ(m_oHost.getAppExternalStorageDir(), m_oData.string());
    EXPECT_EQ(m_oHost.getSharedPath(), (m_oData / "shared").string());
    const std::string token = m_oHost.getDeviceToken();
    EXPECT_EQ(token.size(), 36U);
    EXPECT_EQ(m_oHost.getDeviceToken(), token);
    // Only the owner may read and write the file with the token.
    EXPECT_EQ(std::filesystem::status(m_oData / "device").permissions(), std::filesystem::perms{0600});
}

TEST_F(JavaHostTest, AFullDiskOrADamagedFileLocksNobodyOut) {
    const std::filesystem::path file = m_oData / "device";
    // As a full disk leaves it.
    files().write(file.string(), "");
    // An empty file counts as no token: a new one is made and written over it.
    const std::string token = m_oHost.getDeviceToken();
    EXPECT_EQ(token.size(), 36U);
    EXPECT_EQ(files().read(file.string()), token);

    start();
    EXPECT_EQ(m_oHost.getDeviceToken(), token);
    // The byte 0xff never occurs in UTF-8, and the text is 34 bytes long instead of 36. The
    // damaged content has to move aside to "device.damaged" while a new token takes its place.
    files().write(file.string(), "\xff" + token.substr(3));
    start();
    EXPECT_NE(m_oHost.getDeviceToken(), token);
    EXPECT_EQ(m_oHost.getDeviceToken().size(), 36U);
    EXPECT_EQ(files().read(file.string() + ".damaged"), "\xff" + token.substr(3));

    // Nothing can be written there.
    std::filesystem::remove(file);
    // A folder with something in it occupies the name "device.new", so no file can be written
    // there or moved over it. The caller still gets a token, but none is kept.
    std::filesystem::create_directories(m_oData / "device.new" / "full");
    start();
    EXPECT_EQ(m_oHost.getDeviceToken().size(), 36U);
    EXPECT_FALSE(std::filesystem::exists(file));
}

TEST_F(JavaHostTest, ANoteOfPaymentsThatCannotBeReadEndsNothing) {
    // A folder in place of the note can't be read as a file. The call checks that no Java
    // exception comes out of this.
    std::filesystem::create_directories(m_oData / "paid" / "full");
    call("tellOfFormerPayments", "()V");
    std::filesystem::remove_all(m_oData / "paid");
    // The second line isn't valid UTF-8, yet it counts as a payment like the first, and the note
    // is gone afterwards.
    files().write((m_oData / "paid").string(), "A-19\n\xff\n");
    call("tellOfFormerPayments", "()V");
    EXPECT_TRUE(becomes([] { return KeptPayments::getAll().size() == 2; }));
    EXPECT_FALSE(std::filesystem::exists(m_oData / "paid"));
    // The fixture doesn't empty KeptPayments, and another test here waits until it holds exactly
    // two.
    for (const KeptPayments::Payment& payment : KeptPayments::getAll()) KeptPayments::settle(payment);
}

TEST_F(JavaHostTest, BringsTextsAcrossInTheirOrder) {
    // The dragon lies beyond the 16-bit range: UTF-8 writes it in four bytes, but the modified
    // form that JNI's own text functions use needs six. A plain pass-through would spoil the name.
    const Host::RoleTexts role{"70001", "Ada 城 🐉 العربية", "12", "3", "Thornvale", "1"};
    testing::internal::CaptureStdout();
    m_oHost.reportRoleInGame(role, "Ambrel家族");
    m_oHost.reportRoleCreated(role, "Corvane家族");
    m_oHost.reportRoleUpdate(role);
    m_oHost.paySuccess("A-17", "4.99");
    // The capture works on the file descriptor, so it also catches what Java prints in this
    // process.
    EXPECT_EQ(testing::internal::GetCapturedStdout(),
              "Ada 城 🐉 العربية of the house Ambrel家族 entered Thornvale at level 12\n"
              "Ada 城 🐉 العربية of the house Corvane家族 was created on Thornvale\n"
              "Ada 城 🐉 العربية of Thornvale is at level 12\n"
              "Order A-17 over 4.99 is settled\n");
}

TEST_F(JavaHostTest, HandsLoginsAndPaymentsToTheMainThread) {
    m_oHost.showUserLoginView();
    EXPECT_TRUE(becomes([] { return AccountValues::sm_oStrTokenKey.size() == 36; }));
    EXPECT_EQ(AccountValues::sm_iLoginStatus, 1);
    EXPECT_TRUE(AccountValues::sm_bIsRegistered);
    AccountValues::sm_oStrTokenKey.clear();

    m_oHost.submitPayment({"70001", "Ada", "12", "3", "Thornvale", "1"}, "499", "A-17", "6");
    m_oHost.submitPayment({"70001", "Ada", "12", "3", "Thornvale", "1"}, "499", "A-18", "6");
    EXPECT_TRUE(becomes([] { return KeptPayments::getAll().size() == 2; }));
    // Given without a receipt: the order's id is enough to find the payment, and the other order
    // stays.
    KeptPayments::settle({"A-17"});
    ASSERT_EQ(KeptPayments::getAll().size(), 1U);
    EXPECT_EQ(KeptPayments::getAll()[0].orderId, "A-18");
    EXPECT_EQ(KeptPayments::getAll()[0].receipt, "paid on a desktop");
}
