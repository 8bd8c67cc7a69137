// How long the client takes from the start of its process to the first frame of the logo, and the memory that it has
// then, beside a bare SDL window with one picture.
#include <fcntl.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

#include "bench/Compare.h"
#include "engine/render/Bitmap.h"

namespace {

const std::filesystem::path kFolder = std::filesystem::temp_directory_path() / "launch_bench";

/// A program that writes a line as soon as it shows something; it ends with this object.
class Program {
public:
    explicit Program(std::vector<std::string> words) {
        std::vector<char*> arguments;
        for (std::string& word : words) arguments.push_back(word.data());
        arguments.push_back(nullptr);
        int ends[2];
        if (pipe2(ends, O_CLOEXEC) != 0) return;
        posix_spawn_file_actions_t files;
        posix_spawn_file_actions_init(&files);
        posix_spawn_file_actions_adddup2(&files, ends[1], STDOUT_FILENO);
        posix_spawn(&m_iId, arguments[0], &files, nullptr, arguments.data(), environ);
        posix_spawn_file_actions_destroy(&files);
        close(ends[1]);
        char letter = 0;
        m_bShows = read(ends[0], &letter, 1) == 1;
        close(ends[0]);
    }
    ~Program() {
        if (m_iId == 0) return;
        kill(m_iId, SIGKILL);
        waitpid(m_iId, nullptr, 0);
    }
    Program(const Program&) = delete;
    Program& operator=(const Program&) = delete;

    bool shows() const { return m_bShows; }
    double getMegabytes() const {
        std::ifstream file("/proc/" + std::to_string(m_iId) + "/statm");
        double all = 0;
        double resident = 0;
        file >> all >> resident;
        return resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
    }

private:
    pid_t m_iId = 0;
    bool m_bShows = false;
};

std::vector<std::string> client() {
    return {CLIENT, kFolder / "data", "768", "1024", kFolder};
}
std::vector<std::string> bareWindow() {
    static const std::string picture = [] {
        Bitmap bitmap(512, 220);
        std::fill(bitmap.pixels.begin(), bitmap.pixels.end(), uint8_t{200});
        std::filesystem::create_directories(kFolder);
        bitmap.save(kFolder / "bare.png");
        return (kFolder / "bare.png").string();
    }();
    return {BARE_WINDOW, picture};
}

template <std::vector<std::string> (*words)()>
void time(benchmark::State& state) {
    for ([[maybe_unused]] auto _ : state) {
        const Program program(words());
        if (!program.shows()) state.SkipWithError("It ended before it showed anything");
    }
}
template <std::vector<std::string> (*words)()>
void memory(benchmark::State& state) {
    for ([[maybe_unused]] auto _ : state) {
        const Program program(words());
        state.counters[kMegabytes] = program.getMegabytes();
    }
}

const Compare kTime("from the start to the logo", 0, time<client>, time<bareWindow>);
const Compare kMemory("the memory then", 0, memory<client>, memory<bareWindow>);

}  // namespace
