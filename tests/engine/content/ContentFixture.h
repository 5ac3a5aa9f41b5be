#pragma once
#include "engine/content/Content.h"
#include "support/AppFixture.h"

/// Small content files, written by the test.
class ContentFixture : public AppFixture {
protected:
    /// "ui/Button" is the file content/ui/Button.json.
    void Write(const std::string& name, const std::string& text, const std::string& type = "json") {
        const std::size_t slash = name.rfind('/');
        auto bundle = std::make_shared<engine::BundleFile>();
        bundle->assets.push_back({name.substr(slash + 1), type, text});
        content.files.AddBundle(name.substr(0, slash), std::move(bundle));
    }

    engine::Content& content = app.Use<engine::Content>();
};
