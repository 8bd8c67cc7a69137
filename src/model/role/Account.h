#pragma once

#include "localdb/Statement.h"
#include "model/Field.h"

/// The last account that logged in here, on builds with the game's own accounts.
class Account final : public Object {
public:
    static Ref<Account> create() { return Ref<Account>::adopt(new Account); }
    /// From a row of the table, in its column order.
    static Ref<Account> create(const Statement& row);

    FIELD(int, Id)
    FIELD(std::string, UserName)
    /// What the login sends as the password. It is stored enciphered and never logged.
    FIELD(std::string, Password)
    FIELD(int64_t, MillisLast)
    /// With a name; false for a guest.
    FIELD(bool, Registered)

    void persist() const;
    /// Takes the place of all that were stored here. They stay when this one can't be stored: of a guest's account
    /// nobody else knows the password.
    bool replaceStored() const;

private:
    bool store() const;
};
