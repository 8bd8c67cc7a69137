#pragma once

#include <string>
#include <vector>

/// A program that writes a line as soon as it shows something; it ends with this object.
class Program {
public:
    explicit Program(std::vector<std::string> words);
    ~Program();
    Program(const Program&) = delete;
    Program& operator=(const Program&) = delete;

    bool shows() const { return m_bShows; }
    double getMegabytes() const;

private:
    pid_t m_iId = 0;
    bool m_bShows = false;
};

/// A window with one picture that SDL alone draws.
std::vector<std::string> bareWindow();
