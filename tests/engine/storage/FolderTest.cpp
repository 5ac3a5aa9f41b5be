/*
 * Checks the folder that keeps an app's files: which names it accepts, how whole files are
 * written, listed and deleted, and what happens when a write is given up or overtaken. The tests
 * use the data folder of the fixture's app, and the last one makes an app of its own to see that
 * folder vanish. A refused name shows as an empty path, and failed reads and writes as false
 * results.
 */
#include "engine/storage/Folder.h"

#include <filesystem>

#include "engine/storage/Files.h"
#include "support/AppFixture.h"

namespace engine {
namespace {

class FolderTest : public AppFixture {
protected:
    Folder& folder = Files::Data();
};

TEST_F(FolderTest, RefusesNamesThatLeadOutside) {
    // One link leads to a real folder outside and the other to nothing. The second must be refused
    // too, since writing through it could create its target.
    std::filesystem::create_symlink("/etc", folder.Root() + "/link");
    std::filesystem::create_symlink("/tmp/gathmor-missing", folder.Root() + "/dangling");
    // The name with a zero byte needs its length, or it would be cut to a plain "a".
    const std::string_view refused[] = {"",     "/etc/passwd", "../a",      "a/../../b",   "a\\b",
                                        "C:/a", "link",        {"a\0b", 3}, "link/passwd", "dangling"};
    for (std::string_view name : refused) {
        EXPECT_EQ(folder.PathOf(name), "") << name;
        EXPECT_FALSE(folder.Write(name, "text")) << name;
        EXPECT_FALSE(folder.Read(name)) << name;
        EXPECT_FALSE(folder.Delete(name)) << name;
    }
    EXPECT_TRUE(app.log.Has("Refused the file name \"../a\""));
    // A good name gets a path even though no such file exists.
    EXPECT_EQ(folder.PathOf("common/localization"), folder.Root() + "/common/localization");
}

TEST_F(FolderTest, KeepsFiles) {
    // A zero byte, a line break and a byte that isn't valid UTF-8 must come back unchanged.
    std::string bytes("a\0\r\n\xFF", 5);
    EXPECT_FALSE(folder.Read("b/c/file"));
    EXPECT_TRUE(folder.Write("b/c/file", bytes));
    EXPECT_TRUE(folder.Write("b/a", ""));
    EXPECT_TRUE(folder.Write("b-", "x"));
    EXPECT_TRUE(folder.Write("b/.hidden", "x"));
    EXPECT_EQ(folder.Read("b/c/file"), bytes);
    // An empty file gives an empty text, not the missing result of a file that isn't there.
    EXPECT_EQ(folder.Read("b/a"), "");
    EXPECT_EQ(folder.Length("b/c/file"), 5u);
    EXPECT_FALSE(folder.Length("b"));
    EXPECT_FALSE(folder.Read("b"));
    // The limit of 4 is below the file's 5 bytes, and the read fails instead of giving a part.
    EXPECT_FALSE(folder.Read("b/c/file", 4));
    // The order is by bytes, and "-" comes before "/". Hidden files are left out.
    EXPECT_EQ(folder.List(), (std::vector<std::string>{"b-", "b/a", "b/c/file"}));
    EXPECT_TRUE(folder.Delete("b/c/file"));
    EXPECT_FALSE(folder.Delete("b/c/file"));
    EXPECT_FALSE(folder.Exists("b/c/file"));
}

TEST_F(FolderTest, ReplacesAFileWholeOrNotAtAll) {
    folder.Write("file", "old");
    {
        // Goes out of scope without Finish, so its text is dropped and the old file stays.
        FileWriter abandoned = folder.Create("file");
        EXPECT_TRUE(abandoned.Write("half"));
    }
    EXPECT_EQ(folder.Read("file"), "old");

    FileWriter older = folder.Create("file");
    older.Write("older");
    // Opening a second writer for the same name overtakes the first, whose Finish then fails
    // without harm to the file or to the newer writer.
    FileWriter newer = folder.Create("file");
    newer.Write("new");
    EXPECT_FALSE(older.Finish());
    EXPECT_EQ(folder.Read("file"), "old");
    newer.Write("er");
    EXPECT_TRUE(newer.Finish());
    EXPECT_EQ(folder.Read("file"), "newer");
    EXPECT_EQ(folder.List(), std::vector<std::string>{"file"});
}

TEST(FilesTest, TheTemporaryFolderEndsWithItsApp) {
    // Copied out, because the data folder belongs to an app that is gone by the time of the last
    // check.
    std::string root;
    {
        App app;
        App::Scope scope(app);
        Files::Data().Write("a/b", "text");
        root = Files::Data().Root();
        EXPECT_TRUE(std::filesystem::exists(root));
    }
    EXPECT_FALSE(std::filesystem::exists(root));
}

} // namespace
} // namespace engine
