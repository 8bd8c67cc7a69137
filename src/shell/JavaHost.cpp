/*
 * Carries calls from the game to static Java methods through JNI, and converts texts between the
 * two sides. ask and tell each open a Call, which gets the environment of the thread, opens a
 * frame for local references and looks up the method. When the Call goes out of scope, it clears a
 * pending exception and releases the frame. A call that can't be made ends quietly, with an empty
 * text from ask.
 */
#include "shell/JavaHost.h"

#include <vector>

#include "base/BMLog.h"

namespace {

// PushLocalFrame promises room for at least so many. Each text that tell passes takes four: toJava
// makes an array, a class reference and two strings.
constexpr jint kMostReferences = 32;

/// The machine's references that a call makes end with it, and so does what it throws.
class Call {
public:
    explicit Call(JavaVM* machine) {
        // GetEnv fails on a thread that isn't attached to the machine. It is not attached here;
        // the call is given up.
        if (machine->GetEnv(reinterpret_cast<void**>(&m_pEnv), JNI_VERSION_1_4) != JNI_OK) {
            LOG_ERROR("This thread is not one of the host's");
            m_pEnv = nullptr;
        } else if (m_pEnv->PushLocalFrame(kMostReferences) != 0) {
            // A failed push leaves an out-of-memory error pending and no frame, so env becomes
            // null and the destructor pops nothing.
            m_pEnv->ExceptionClear();
            m_pEnv = nullptr;
        }
    }
    ~Call() {
        if (m_pEnv == nullptr) return;
        // An exception left pending would disturb the next JNI call of this thread. The pop then
        // ends all local references of the call, so results must be copied out before.
        forgive();
        m_pEnv->PopLocalFrame(nullptr);
    }
    // A copy would pop the same frame twice.
    Call(const Call&) = delete;
    Call& operator=(const Call&) = delete;

    /// Null where no call can be made.
    JNIEnv* env() const { return m_pEnv; }

    /// Looks up the static method; the class and it stay valid as long as the call. False when the host lacks it.
    bool fillJmi(const char* className, const char* name, const std::string& signature) {
        m_pClass = m_pEnv->FindClass(className);
        // Without the class no second lookup is made, because FindClass has left an exception
        // pending.
        m_pMethod = m_pClass != nullptr ? m_pEnv->GetStaticMethodID(m_pClass, name, signature.c_str()) : nullptr;
        if (m_pMethod == nullptr) {
            // Either lookup throws when it finds nothing. The exception is cleared here, so that
            // the destructor doesn't report it as a failure of the host.
            m_pEnv->ExceptionClear();
            LOG_ERROR("jni:%s 方法不存在", name);
            return false;
        }
        LOG_DEBUG("jni:%s 方法存在", name);
        return true;
    }
    jclass getClass() const { return m_pClass; }
    jmethodID getMethod() const { return m_pMethod; }

private:
    void forgive() {
        if (m_pEnv->ExceptionCheck() == JNI_FALSE) return;
        LOG_ERROR("The host failed");
        m_pEnv->ExceptionDescribe();
        m_pEnv->ExceptionClear();
    }

    JNIEnv* m_pEnv = nullptr;
    jclass m_pClass = nullptr;
    jmethodID m_pMethod = nullptr;
};

}  // namespace

std::string JavaHost::ask(const char* className, const char* name) {
    Call call(m_pMachine);
    if (call.env() == nullptr || !call.fillJmi(className, name, "()Ljava/lang/String;")) return {};
    const jobject answer = call.env()->CallStaticObjectMethod(call.getClass(), call.getMethod());
    // After an exception the answer can't be used. The destructor of the Call logs and clears it.
    if (call.env()->ExceptionCheck() == JNI_TRUE) return {};
    // The text is copied into a string of our own before the frame, and the answer with it, ends.
    return toText(call.env(), static_cast<jstring>(answer));
}

void JavaHost::tell(const char* name, std::span<const std::string> texts, std::initializer_list<std::string> more) {
    // The role's texts come first and the single ones after them, so the Java method must take its
    // parameters in that order.
    std::vector<std::string> all(texts.begin(), texts.end());
    all.insert(all.end(), more);
    std::string signature = "(";
    // The signature grows with the number of texts: two of them give
    // "(Ljava/lang/String;Ljava/lang/String;)V".
    for (size_t i = 0; i < all.size(); ++i) signature += "Ljava/lang/String;";
    signature += ")V";

    Call call(m_pMachine);
    if (call.env() == nullptr || !call.fillJmi(kApp, name, signature)) return;
    std::vector<jvalue> values(all.size());
    for (size_t i = 0; i < all.size(); ++i) values[i].l = toJava(call.env(), all[i]);
    call.env()->CallStaticVoidMethodA(call.getClass(), call.getMethod(), values.data());
}

std::string toText(JNIEnv* env, jstring text) {
    if (text == nullptr) return {};
    // The machine's own UTF-8 writes characters beyond the basic plane in a way that nobody else reads.
    const jmethodID getBytes = env->GetMethodID(env->GetObjectClass(text), "getBytes", "(Ljava/lang/String;)[B");
    const auto bytes = static_cast<jbyteArray>(env->CallObjectMethod(text, getBytes, env->NewStringUTF("UTF-8")));
    if (env->ExceptionCheck() == JNI_TRUE || bytes == nullptr) return {};
    // The size comes from the array and not from a closing zero, so zero bytes within the text are
    // kept.
    std::string result(static_cast<size_t>(env->GetArrayLength(bytes)), '\0');
    env->GetByteArrayRegion(bytes, 0, static_cast<jsize>(result.size()), reinterpret_cast<jbyte*>(result.data()));
    return result;
}

// Goes through a byte array and a String constructor that names the encoding, because NewStringUTF
// expects the machine's modified UTF-8 and a closing zero, which a string_view need not have.
jstring toJava(JNIEnv* env, std::string_view text) {
    const auto length = static_cast<jsize>(text.size());
    const jbyteArray bytes = env->NewByteArray(length);
    if (bytes == nullptr) return nullptr;
    env->SetByteArrayRegion(bytes, 0, length, reinterpret_cast<const jbyte*>(text.data()));
    const jclass string = env->FindClass("java/lang/String");
    const jmethodID make = env->GetMethodID(string, "<init>", "([BLjava/lang/String;)V");
    return static_cast<jstring>(env->NewObject(string, make, bytes, env->NewStringUTF("UTF-8")));
}
