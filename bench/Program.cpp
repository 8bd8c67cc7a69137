/*
 * Starts a program, waits for the first byte of its output, and can then tell its resident memory
 * until it is killed.
 */
#include "bench/Program.h"

#include <fcntl.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/render/Bitmap.h"

Program::Program(std::vector<std::string> words) {
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    int ends[2];
    // In the new program both ends close as it starts; only the copy made for its standard output
    // stays open.
    if (pipe2(ends, O_CLOEXEC) != 0) return;
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_adddup2(&files, ends[1], STDOUT_FILENO);
    posix_spawn(&m_iId, arguments[0], &files, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&files);
    // With this end still open here, read() would wait for ever if the program ended without
    // writing.
    close(ends[1]);
    char letter = 0;
    m_bShows = read(ends[0], &letter, 1) == 1;
    close(ends[0]);
}

Program::~Program() {
    if (m_iId == 0) return;
    kill(m_iId, SIGKILL);
    waitpid(m_iId, nullptr, 0);
}

double Program::getMegabytes() const {
    std::ifstream file("/proc/" + std::to_string(m_iId) + "/statm");
    double all = 0;
    double resident = 0;
    // The first two numbers are the total and the resident size in pages: 5000 resident pages of
    // 4096 bytes are 20.48 MB.
    file >> all >> resident;
    return resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
}

std::vector<std::string> bareWindow() {
    static const std::string picture = [] {
        const std::string path = std::filesystem::temp_directory_path() / "bare_window.png";
        Bitmap bitmap(512, 220);
        std::ranges::fill(bitmap.pixels, uint8_t{200});
        bitmap.save(path);
        return path;
    }();
    return {BARE_WINDOW, picture};
}
