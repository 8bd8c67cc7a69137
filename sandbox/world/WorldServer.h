#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "net/FrameReader.h"
#include "protocol/VLProtocol.pb.h"

class World;

/// Lets clients play in a world. It has no threads: they are heard, and answered, when it is stepped. In tests it can
/// misbehave, message by message, until that message is mended.
class WorldServer {
public:
    /// Port 0 takes any that is free.
    explicit WorldServer(World& world, int port = 0);
    ~WorldServer();
    WorldServer(const WorldServer&) = delete;
    WorldServer& operator=(const WorldServer&) = delete;

    int getPort() const { return m_iPort; }
    /// Answers what has come, and tells what is due. Waits for the next request when told so.
    void step(int millisToWait = 0);
    /// Hangs up on every client.
    void drop();
    /// Whether all who were hung up on have noticed.
    bool haveAllNoticed() const;

    /// The world doesn't hear of it: what the function says goes out.
    void replace(const std::string& message, std::function<args(const args& request)> answer);
    /// The same, with nothing but a status in the answer.
    void refuse(const std::string& message, int status);
    /// Answers later, by the world's clock.
    void delay(const std::string& message, int64_t millis);
    /// The request never comes.
    void lose(const std::string& message);
    /// The world does what it is asked, but the connection breaks before the answer.
    void hangUpAfter(const std::string& message);
    void mend(const std::string& message) { m_mapFaults.erase(message); }

    /// What came of late, oldest first, lost ones included.
    const std::vector<args>& getRequests() const { return m_vecRequests; }
    size_t getHeardCount() const { return m_iHeard; }
    size_t getSentCount() const { return m_iSent; }

private:
    struct Client {
        explicit Client(int socket) : socket(socket) {}
        const int socket;
        std::unique_ptr<FrameReader> frames;
        /// Nothing of what he says counts any more.
        bool isGone = false;
        bool isTold = false;
        bool hasNoticed = false;
    };
    struct Fault {
        std::function<args(const args&)> replacement;
        int64_t delay = 0;
        bool isLost = false;
        bool breaks = false;
    };
    struct Late {
        int64_t time;
        args message;
    };

    void accept();
    void read(Client& client);
    void handle(Client& client, std::string_view payload);
    void tellWhatIsDue();
    void hangUp(Client& client);
    void send(Client& client, const args& message);

    World& m_rWorld;
    int m_iPort;
    const int m_iSocket;
    std::vector<std::unique_ptr<Client>> m_vecClients;
    /// Null while nobody plays.
    Client* m_pPlayer = nullptr;
    std::map<std::string, Fault> m_mapFaults;
    std::vector<Late> m_vecLate;
    std::vector<args> m_vecRequests;
    size_t m_iHeard = 0;
    size_t m_iSent = 0;
};
