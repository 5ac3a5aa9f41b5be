#pragma once
#include <string>

#include "engine/content/ContentFiles.h"
#include "engine/content/ContentValue.h"

namespace engine {

class Content;

/// Reads one content file: parses it, names its faults, finds the other files that it refers to.
class FileReader : public ContentReader {
public:
    FileReader(Content& content, const ContentFiles::File& file);
    FileReader(FileReader&&) = default;
    virtual ~FileReader() = default;

    /// False when the text can't be read at all.
    bool Parse();
    const Json& Parsed() const { return json; }
    const JsonLines& Lines() const { return lines; }

    void AddError(int line, const std::string& path, const std::string& message) override;
    Referable* FindTarget(const ContentValue& name, const ReferenceType& type) override;
    Referable* FindTemplate(const ContentValue& name, const ReferenceType& type) override;
    std::shared_ptr<void> FindAsset(const ContentValue& name, const std::type_info& type) override;
    Call FindCall(const ContentValue& name) override;

protected:
    /// Null when there is none, which is reported.
    const ContentFiles::File* FindFile(const ContentValue& name);
    /// Where in the file its values are being read: the path of an object.
    virtual std::string Place() const { return {}; }

    Content& content;
    const ContentFiles::File& file;

private:
    Json json;
    JsonLines lines;
};

} // namespace engine
