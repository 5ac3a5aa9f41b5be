/*
 * Packs files written by a test into bundles, lets a scripted web server answer with them, and
 * runs the game's downloader against it. The served folder holds what the server offers and the
 * cache folder what the device has stored, so a test can change either side alone. Serve comes
 * first, then Download, or LoadManager, which includes it.
 */
#pragma once
#include "engine/content/BundleReferences.h"
#include "engine/core/SceneObject.h"
#include "engine/device/Device.h"
#include "engine/http/Web.h"
#include "engine/storage/BundleManifest.h"
#include "engine/storage/BundlePacker.h"
#include "engine/storage/Files.h"
#include "game/boot/bundles/AssetBundleDownloader.h"
#include "game/boot/bundles/AssetBundleManager.h"
#include "support/AppFixture.h"

/// A content server whose bundles a test writes, and the game that loads them.
class BundleFixture : public AppFixture {
protected:
    static constexpr const char* URL = "http://content/assets/gathmor/1.0.0/";
    // The same place as URL without the host, as scripted answers are keyed by path; the two must
    // change together.
    static constexpr const char* PATH = "/assets/gathmor/1.0.0/";

    /// Packs these files and has the server hand them out, and nothing else.
    void Serve(const std::map<std::string, std::string>& files) {
        for (const char* folder : {"content", "served"}) engine::Files::Data().CreateFolder(folder);
        // Names from an earlier Serve answer 404 first, so a bundle that is no longer packed is
        // gone from the server too. The last loop replaces this for those that still exist.
        for (const std::string& name : served.List()) Answer(name, {.code = 404});
        engine::Folder content(engine::Files::Data().PathOf("content"));
        for (const std::string& name : content.List()) content.Delete(name);
        for (const auto& [name, text] : files) content.Write(name, text);
        // The packer needs to know all files to tell which other bundles an asset names.
        engine::ContentFiles known;
        known.AddFolder(content.Root());
        ASSERT_TRUE(engine::PackBundles(content, served, [&](const std::string& bundle, const auto& asset) {
            return engine::BundlesNamedBy(known, bundle, asset);
        }));
        for (const std::string& name : served.List()) Answer(name, {.body = *served.Read(name)});
    }
    void Answer(const std::string& name, engine::ScriptedAnswer answer) {
        engine::Web::Script().Answer(PATH + name, std::move(answer));
    }
    void GoOffline() {
        for (const std::string& name : served.List()) Answer(name, {.fault = engine::ScriptedAnswer::Fault::Refused});
    }
    /// The bundles asked for, without manifest and size table.
    std::vector<std::string> Requests() {
        std::vector<std::string> names;
        for (const engine::WebRequest& request : engine::Web::Script().requests) {
            // Turns /assets/gathmor/1.0.0/Android/gathmor/other into gathmor/other. A path shorter
            // than that prefix would make substr throw.
            const std::string name = request.Path().substr(std::string(PATH).size() + std::string("Android/").size());
            if (!name.starts_with("Android")) names.push_back(name);
        }
        std::ranges::sort(names);
        return names;
    }

    /// One start of the game; true when it ends with all that is needed.
    bool Download(double limitSeconds = 10) {
        engine::Web::Script().requests.clear();
        game::AssetBundleManager::SetSourceAssetBundleURL(URL);
        engine::SceneObject& object = app.Create("Downloader");
        downloader = &object.Add<game::AssetBundleDownloader>();
        const bool isDone = app.RunUntil([&] { return downloader->IsDone(); }, limitSeconds);
        engine::Destroy(object);
        return isDone;
    }

    /// Downloads, then points the manager to the device's copies.
    void LoadManager() {
        ASSERT_TRUE(Download());
        // Download has set the web address, so the folder is set after it and before Initialize,
        // which then reads the manifest from the device.
        game::AssetBundleManager::SetSourceAssetBundleAbsoluteDirectory(game::AssetBundleDownloader::AssetsPath());
        const auto manifest = engine::StartTask(game::AssetBundleManager::Initialize());
        ASSERT_TRUE(app.RunUntil([&] { return manifest.IsDone(); }));
        ASSERT_TRUE(manifest.Result());
    }

    engine::Folder served{engine::Files::Data().PathOf("served")};
    engine::Folder cache{engine::Files::Data().PathOf("assets/Android")};
    game::AssetBundleDownloader* downloader = nullptr;
};
