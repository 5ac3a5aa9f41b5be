/*
 * Gives a command line parser bad words and checks that the exception names the argument together
 * with the value it could not take.
 */
#include "engine/device/CommandLine.h"

#include <gmock/gmock.h>

namespace {

using engine::CommandLine;

TEST(CommandLineTest, ABadArgumentIsNamedWithItsValue) {
    const std::pair<std::vector<std::string>, const char*> cases[] = {
        {{"--port", "abc"}, "--port abc"},
        {{"--port", "99999"}, "--port 99999"},
        {{"--port", "--server", "here"}, "--port needs a value"},
        {{"--server", "here:80x"}, "--server here:80x"},
        {{"--bundles", "no such place"}, "--bundles no such place"},
        {{"--port", "80", "--prot"}, "--prot is unknown"},
    };
    for (const auto& [words, message] : cases) {
        CommandLine line(words);
        // All cases go through the same reads, and the first that meets its bad argument throws.
        // End comes last because it reports words that no read asked for, such as "--prot".
        const auto read = [&] {
            line.Number("--port", 0, 65535);
            line.Address("--server");
            line.Folder("--bundles", ".");
            line.End();
        };
        EXPECT_THAT(read, testing::ThrowsMessage<CommandLine::Bad>(testing::HasSubstr(message)));
    }
}

} // namespace
