/*
 * Serves a version text and an archive from a loopback server, lets PackageDownload fetch them
 * into a test folder and checks the resulting files and reports. pack() builds the archives in
 * memory, including those that must be refused. start() begins a download whose callbacks go
 * through report() into one string, and the tests wait until that string or the download shows the
 * state they need. An error is written as the number of its PackageError.
 */
#include <archive.h>
#include <archive_entry.h>

#include "engine/core/Log.h"
#include "engine/io/Files.h"
#include "engine/io/PackageDownload.h"
#include "tests/TestFolder.h"
#include "tests/engine/LoopbackServer.h"
#include "tests/engine/StageTest.h"
#include "tests/engine/WaitUntil.h"

namespace {

// A non-empty link makes the entry a symbolic link to that target; contents are then left empty.
struct Packed {
    std::string name;
    std::string contents;
    std::string link;
};

std::string pack(const std::vector<Packed>& files, bool isCompressed = false) {
    // A fixed buffer of 1 MiB, which limits the size of the finished archive, not that of the
    // contents.
    std::string bytes(1 << 20, '\0');
    size_t used = 0;
    archive* writer = archive_write_new();
    archive_write_set_format_pax(writer);
    if (isCompressed) archive_write_add_filter_gzip(writer);
    archive_write_open_memory(writer, bytes.data(), bytes.size(), &used);
    for (const Packed& file : files) {
        archive_entry* entry = archive_entry_new();
        archive_entry_set_pathname(entry, file.name.c_str());
        archive_entry_set_filetype(entry, file.link.empty() ? AE_IFREG : AE_IFLNK);
        if (!file.link.empty()) archive_entry_set_symlink(entry, file.link.c_str());
        archive_entry_set_perm(entry, 0644);
        archive_entry_set_size(entry, static_cast<la_int64_t>(file.contents.size()));
        archive_write_header(writer, entry);
        archive_write_data(writer, file.contents.data(), file.contents.size());
        archive_entry_free(entry);
    }
    // Freeing the writer also closes it and writes out what is left, so used is final only after
    // this line.
    archive_write_free(writer);
    bytes.resize(used);
    return bytes;
}

/// A folder with an old file, and somebody who waits for a package.
class PackageTest : public StageTest {
protected:
    void SetUp() override {
        StageTest::SetUp();
        setEngineLog([](LogLevel, const std::string&) {});
        files().write(m_oFolder / "audio/old.mp3", "old");
    }
    void TearDown() override {
        m_pDownload = nullptr;
        StageTest::TearDown();
        setEngineLog(nullptr);
    }

    void start(const LoopbackServer& server, const std::string& folder) {
        m_oStrReports.clear();
        m_pDownload = PackageDownload::create(
            {.package = server.at("/res.zip"), .version = server.at("/version"), .folder = folder},
            {.percent = {&m_oOwner, [this](int percent) { report(std::to_string(percent) + "%"); }},
             .done = {&m_oOwner, [this] { report("done"); }},
             .failed = {&m_oOwner,
                        [this](PackageError error) { report("error " + std::to_string(static_cast<int>(error))); }}});
    }
    void report(const std::string& text) {
        m_oStrReports += text + " ";
        // Lets go of the download from inside its own callback, as a program might.
        if (text == m_oStrLetsGoAt) m_pDownload = nullptr;
    }
    bool waitForEnd() {
        return waitUntil(
            [this] { return m_oStrReports.ends_with("done ") || m_oStrReports.find("error") != std::string::npos; });
    }
    // A missing file reads as "none", which keeps it apart from an empty one.
    std::string read(const std::string& name) const { return files().read(m_oFolder / name).value_or("none"); }

    const TestFolder m_oFolder;
    Object m_oOwner;
    Ref<PackageDownload> m_pDownload;
    std::string m_oStrReports;
    std::string m_oStrLetsGoAt;
};

}  // namespace

TEST_F(PackageTest, BringsANewVersionOnce) {
    const std::string package =
        pack({{"audio/old.mp3", "new"}, {"audio/\u9f8d/a.mp3", std::string(300'000, 'a')}, {"empty", ""}});
    const LoopbackServer server({{"/version", {.body = "2\n"}}, {"/res.zip", {.body = package}}});
    start(server, m_oFolder.path());
    ASSERT_TRUE(waitForEnd());
    EXPECT_TRUE(m_oStrReports.ends_with("100% done ")) << m_oStrReports;
    EXPECT_EQ(m_pDownload->getTotalBytes(), package.size());
    EXPECT_EQ(m_pDownload->getReceivedBytes(), package.size());
    EXPECT_EQ(read("audio/old.mp3"), "new");
    EXPECT_EQ(read("audio/\u9f8d/a.mp3"), std::string(300'000, 'a'));
    EXPECT_EQ(read("empty"), "");
    EXPECT_FALSE(files().folderExists(m_oFolder / ".package"));

    // The folder already has the version that the server offers, so this start ends after asking
    // for it: two requests the first time and one now make 3.
    start(server, m_oFolder.path());
    ASSERT_TRUE(waitForEnd());
    EXPECT_EQ(m_oStrReports, "error 2 ");
    EXPECT_EQ(server.getRequests(), 3);
}

TEST_F(PackageTest, AFailureLeavesTheOldFilesAsTheyAre) {
    const std::string good = pack({{"audio/old.mp3", "new"}});
    // Puts a good file first, so that unpacking is already under way when the bad entry turns up.
    const auto packed = [](const Packed& bad) {
        return LoopbackServer::Answer{.body = pack({{"audio/old.mp3", "new"}, bad})};
    };
    struct Case {
        const char* name;
        LoopbackServer::Answer version, package;
        std::string folder, error;
    };
    // In the row without a package the body is fine, and the 404 has to be enough. The 600 bytes
    // of the damaged archive end inside a tar block of 512, and 65 MiB of spaces shrink so far
    // that they fit the buffer of pack().
    const Case cases[] = {
        {"no version", {.status = 404}, {good}, "", "1"},
        {"an empty version", {}, {good}, "", "1"},
        {"no package", {"2"}, {.body = good, .status = 404}, "", "1"},
        {"half a package", {"2"}, {.body = good, .silentAfter = good.size() / 2, .hangsUp = true}, "", "1"},
        {"a folder that is a file", {"2"}, {good}, "audio/old.mp3", "0"},
        {"no archive", {"2"}, {"this is no archive"}, "", "3"},
        {"a damaged archive", {"2"}, {good.substr(0, 600)}, "", "3"},
        {"a name that leads out", {"2"}, packed({"audio/../../outside", "bad"}), "", "3"},
        {"an absolute name", {"2"}, packed({"/tmp/package_test_outside", "bad"}), "", "3"},
        {"a link", {"2"}, packed({"link", "", "/etc"}), "", "3"},
        {"far more than it seems", {"2"}, {pack({{"audio/old.mp3", std::string(65 << 20, ' ')}}, true)}, "", "3"},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.name);
        const LoopbackServer server({{"/version", test.version}, {"/res.zip", test.package}});
        start(server, m_oFolder / test.folder);
        ASSERT_TRUE(waitForEnd());
        EXPECT_TRUE(m_oStrReports.ends_with("error " + test.error + " ")) << m_oStrReports;
        EXPECT_EQ(read("audio/old.mp3"), "old");
        // With no version written, the next start does not take the folder for up to date.
        EXPECT_EQ(read("package.version"), "none");
        EXPECT_FALSE(files().folderExists(m_oFolder / ".package"));
        // This is where audio/../../outside would lead if it were unpacked inside .package.
        EXPECT_FALSE(files().exists(m_oFolder / "outside"));
    }
}

TEST_F(PackageTest, RemembersThatFilesAreMissing) {
    const LoopbackServer server({{"/version", {.body = "2"}}, {"/res.zip", {.body = pack({{"a", "b"}})}}});
    // A folder that is not empty stands where the file has to go, so the failure comes after the
    // whole download, hence 100% before the error.
    std::filesystem::create_directories(m_oFolder / "a/folder in the way");
    start(server, m_oFolder.path());
    ASSERT_TRUE(waitForEnd());
    EXPECT_EQ(m_oStrReports, "100% error 3 ");
    EXPECT_TRUE(PackageDownload::wasInterrupted(m_oFolder.path()));

    std::filesystem::remove_all(m_oFolder / "a");
    // An attempt that does not even get a package must leave the mark of the interrupted one in
    // place.
    const LoopbackServer tired({{"/version", {.body = "2"}}, {"/res.zip", {.status = 404}}});
    start(tired, m_oFolder.path());
    ASSERT_TRUE(waitForEnd());
    EXPECT_TRUE(PackageDownload::wasInterrupted(m_oFolder.path()));

    start(server, m_oFolder.path());
    ASSERT_TRUE(waitForEnd());
    EXPECT_EQ(read("a"), "b");
    EXPECT_FALSE(PackageDownload::wasInterrupted(m_oFolder.path()));
}

TEST_F(PackageTest, NoOtherProgramIsStarted) {
    // libarchive can unpack lrzip data by starting a program of that name found through PATH. This
    // one would leave a file as a trace.
    const std::string program = m_oFolder / "programs/lrzip";
    files().write(program, "#!/bin/sh\ntouch " + (m_oFolder / "started"));
    std::filesystem::permissions(program, std::filesystem::perms::owner_all);
    const std::string before = std::getenv("PATH");
    setenv("PATH", (m_oFolder / "programs:" + before).c_str(), 1);
    // The length is given because the text contains a zero, at which it would otherwise end.
    const LoopbackServer server(
        {{"/version", {.body = "2"}}, {"/res.zip", {.body = std::string("LRZI\0\6", 6) + std::string(100, '\0')}}});
    start(server, m_oFolder.path());
    ASSERT_TRUE(waitForEnd());
    setenv("PATH", before.c_str(), 1);
    EXPECT_FALSE(files().exists(m_oFolder / "started"));
}

TEST_F(PackageTest, ItMayBeLetGoFromWithinItsReports) {
    const LoopbackServer server({{"/version", {.body = "2"}}, {"/res.zip", {.body = pack({{"a", "b"}})}}});
    // The order matters: 100% and done need a folder without the current version, while error 2
    // needs the one that the round before has completed.
    for (const char* last : {"100%", "done", "error 2"}) {
        m_oStrLetsGoAt = last;
        // The first time it may have been ready already.
        if (m_oStrLetsGoAt == "done") files().remove(m_oFolder / "package.version");
        start(server, m_oFolder.path());
        ASSERT_TRUE(waitUntil([this] { return m_pDownload == nullptr; }));
        // Leaves time for reports that must not come any more; the one that let go has to stay the
        // last.
        stage().pass(0.1f);
        EXPECT_TRUE(m_oStrReports.ends_with(m_oStrLetsGoAt + " ")) << m_oStrReports;
    }
}

TEST_F(PackageTest, SizesMayBeLargerThanFourGigabytes) {
    // The claimed size is beyond 2^32; cut to 32 bits it would read 705,032,704.
    const LoopbackServer server(
        {{"/version", {.body = "2"}}, {"/res.zip", {.body = "start", .claimedSize = 5'000'000'000}}});
    start(server, m_oFolder.path());
    ASSERT_TRUE(waitUntil([this] { return m_pDownload->getReceivedBytes() == 5; }));
    EXPECT_EQ(m_pDownload->getTotalBytes(), 5'000'000'000);
    m_pDownload->stop();
    stage().pass(0.1f);
    EXPECT_EQ(m_oStrReports.find("error"), std::string::npos);
}
