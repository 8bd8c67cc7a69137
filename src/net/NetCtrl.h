#pragma once

#include <string>

/// Where the account server is: in the maker's own network, or in public. Each start begins with the public one.
class NetCtrl {
public:
    static NetCtrl& sharedInstance();

    /// What the names of the requests follow; ends in "/".
    std::string getPassServIp() const;
    /// Goes to the other one.
    void changePassServIp();

private:
    NetCtrl();
    void persistCurrState() const;

    bool m_bInner = false;
};
