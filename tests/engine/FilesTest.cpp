/*
 * Checks reading, writing and searching of files in a folder made for the test. That folder is the
 * writable path, so relative names are written below it, while reading goes by an absolute path or
 * through the package root and the search paths. A Files object is made for each test, so roots
 * and search paths don't carry over.
 */
#include "engine/io/Files.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>

#include "tests/TestFolder.h"

namespace {

class FilesTest : public testing::Test {
protected:
    void SetUp() override { m_oFiles.setWritablePath(m_oFolder.path()); }

    const TestFolder m_oFolder;
    Files m_oFiles;
};

}  // namespace

TEST_F(FilesTest, SearchPathsAreAskedInOrder) {
    // Each file holds its own path, so what is read tells which of the files with the same name
    // was found.
    for (const char* path : {"root/a.txt", "root/small/a.txt", "root/small/b.txt", "outside/b.txt", "outside/c.txt"}) {
        ASSERT_TRUE(m_oFiles.write(path, path));
    }
    m_oFiles.setPackageRoot(m_oFolder / "root");
    EXPECT_EQ(m_oFiles.read("a.txt"), "root/a.txt");
    EXPECT_TRUE(m_oFiles.folderExists("small"));

    // Relative entries are taken from the package root and absolute ones as they stand. A missing
    // folder is passed over, and the first folder that has the file wins.
    m_oFiles.setSearchPaths({"missing", "small", m_oFolder / "outside"});
    EXPECT_EQ(m_oFiles.read("a.txt"), "root/small/a.txt");
    EXPECT_EQ(m_oFiles.read("b.txt"), "root/small/b.txt");
    EXPECT_EQ(m_oFiles.read("c.txt"), "outside/c.txt");
    EXPECT_EQ(m_oFiles.read(m_oFolder / "root/a.txt"), "root/a.txt");

    m_oFiles.setSearchPaths({"small/"});
    EXPECT_FALSE(m_oFiles.exists("c.txt"));
    // With an empty list not even the root is searched, though root/a.txt still exists.
    m_oFiles.setSearchPaths({});
    EXPECT_FALSE(m_oFiles.exists("a.txt"));
}

TEST_F(FilesTest, FoldersAreNoFiles) {
    // The length is given because the text has a zero byte in the middle, which must survive
    // writing and reading.
    ASSERT_TRUE(m_oFiles.write("some/file", std::string("a\0b", 3)));
    EXPECT_EQ(m_oFiles.read(m_oFolder / "some/file"), std::string("a\0b", 3));
    EXPECT_FALSE(m_oFiles.exists(m_oFolder / "some"));
    EXPECT_FALSE(m_oFiles.exists(""));
    EXPECT_FALSE(m_oFiles.folderExists(m_oFolder / "some/file"));
    EXPECT_TRUE(m_oFiles.remove("some/file"));
    EXPECT_FALSE(m_oFiles.remove("some/file"));
    EXPECT_EQ(m_oFiles.read(m_oFolder / "some/file"), std::nullopt);
}

TEST_F(FilesTest, RefusedWriteKeepsTheOldFile) {
    ASSERT_TRUE(m_oFiles.write("settings", "old"));
    EXPECT_FALSE(m_oFiles.write("settings/below", "a file is no folder"));

    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    // Lets files grow to only 4 bytes, so that the write of 26 fails midway as on a full disk. The
    // hard limit stays as it was, or the old one could not be set again.
    const rlimit full{4, before.rlim_max};
    // By default this signal ends the process. Ignored, it leaves the write to fail with an error.
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &full);
    const bool written = m_oFiles.write("settings", "longer than the disk takes");
    // Put back before the expectations, as the limit holds for the whole process.
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, handler);

    EXPECT_FALSE(written);
    EXPECT_EQ(m_oFiles.read(m_oFolder / "settings"), "old");
    // No half-written file may stay behind beside the old one.
    EXPECT_FALSE(m_oFiles.exists(m_oFolder / "settings.new"));
}
