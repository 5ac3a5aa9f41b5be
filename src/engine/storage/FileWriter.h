#pragma once
#include <cstdio>
#include <memory>
#include <string>
#include <string_view>

namespace engine {

/// Writes a file piece by piece beside its place. Only `Finish` puts it there, whole and synced; without it the old
/// file stays. Of two writers of one file the newer wins, the older fails.
class FileWriter {
public:
    FileWriter() = default; ///< one that refuses everything
    explicit FileWriter(const std::string& path);
    FileWriter(FileWriter&&) = default;
    FileWriter& operator=(FileWriter&&) = delete;
    ~FileWriter();

    bool IsOpen() const { return file != nullptr; }
    bool Write(std::string_view bytes);
    bool Finish();

private:
    struct Close {
        void operator()(std::FILE* file) const { std::fclose(file); }
    };

    bool IsOwnPart() const;
    bool Fail(const char* action);
    void Discard();

    std::string path;
    std::string partPath;
    std::unique_ptr<std::FILE, Close> file;
};

} // namespace engine
