#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "login/ServerList.h"

/// An account that the server has accepted, as it was sent: the player may have typed on meanwhile.
struct Passport {
    std::string userId;
    /// What the next login sends.
    std::string password;
    /// Lets the player in to the game servers.
    std::string tokenKey;
    /// The guest whose account it was until now; empty for others.
    std::string guestId;
};

struct ServerNotice {
    std::string title;
    std::string content;
};

/// What everybody may know before he logs in.
struct ServerNews {
    ServerList servers;
    std::vector<ServerNotice> notices;
    /// Whether this device may enter servers that are closed to others.
    std::optional<int> isWhiteUser;
    /// Web pages by their names, "UpdateUrl" for one.
    std::map<std::string, std::string> addresses;
};

/// The server that keeps the accounts and knows the game servers.
///
///     PassportServer::loginToSp(userId, getStrMd5(typed), {this, &AccountPanel::respLogin});
///     void AccountPanel::respLogin(const std::optional<Passport>& passport);
///
/// Every request is answered, after 30 s at the latest. An answer without a value is a refusal, or none came: the
/// player has been told why. Until then the owner of the handler is kept, also when it has left the stage.
///
/// Passwords are sent as they are given here: the digest of what was typed, or what a guest was given, as it was
/// stored.
class PassportServer {
public:
    template <class Reply>
    using Answer = Callback<const std::optional<Reply>&>;

    static void getServerInfo(const Answer<ServerNews>& answer);
    static void loginToSp(const std::string& userId, const std::string& password, const Answer<Passport>& answer);
    /// Makes an account for a guest, whose name and password the server chooses.
    static void registGuestToSp(const Answer<Passport>& answer);
    static void registUserToSp(const std::string& userId, const std::string& password, const Answer<Passport>& answer);
    /// Gives a guest a name and a password of his own.
    static void bindUserToSp(const std::string& guestId, const std::string& guestPassword, const std::string& userId,
                             const std::string& password, const Answer<Passport>& answer);
};
