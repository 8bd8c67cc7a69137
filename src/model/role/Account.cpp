/*
 * Moves accounts between memory and the account table. create() reads a row, while persist() and
 * replaceStored() both write through store(), which enciphers the password first.
 */
#include "model/role/Account.h"

#include "base/BMLog.h"
#include "localdb/DBConnector.h"
#include "localdb/Transaction.h"
#include "model/role/Protection.h"

Ref<Account> Account::create(const Statement& row) {
    auto account = create();
    account->setId(row.getInt(0));
    account->setUserName(std::string(row.getText(1)));
    // Rows of earlier versions hold the plain text.
    const std::string stored(row.getText(2));
    // An enciphered password that can't be read back becomes empty, so that the cipher text isn't
    // taken for the password.
    account->setPassword(isProtected(stored) ? unprotect(stored).value_or("") : stored);
    account->setMillisLast(row.getInt64(3));
    account->setRegistered(row.getInt(4) != 0);
    return account;
}

void Account::persist() const {
    store();
}

bool Account::replaceStored() const {
    // The delete and the insert share a transaction: without it a failed store() would leave the
    // table empty.
    return transact(database(), [this] { return database().execute("DELETE FROM account;") == 0 && store(); });
}

bool Account::store() const {
    const std::string password = protect(getPassword());
    if (password.empty()) {
        LOG_ERROR("The account can't be stored: there is no key to protect it");
        return false;
    }
    // The values go in by position, so they must keep the order in which create() reads them.
    const int result = database().execute("INSERT OR REPLACE INTO account VALUES(?,?,?,?,?);",
                                          {getId(), getUserName(), password, getMillisLast(), getRegistered()});
    if (result != 0) LOG_ERROR("The account can't be stored,Status code is:%d", result);
    return result == 0;
}
