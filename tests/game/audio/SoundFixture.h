/*
 * Gives a test a small scene with the shipped content, a camera to hear from and a dispatcher's
 * pool, and reads back what was started from the engine's list of starts. The pool is a member, so
 * it exists before the constructor adds the content and the ears.
 */
#pragma once
#include "engine/RegisterEngine.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
#include "engine/content/Content.h"
#include "engine/render/Camera.h"
#include "game/audio/AudioDispatcher.h"
#include "support/Folders.h"
#include "support/GameFixture.h"

/// A scene with a pool of sounds, and ears at its origin.
class SoundFixture : public GameFixture {
protected:
    using Clip = engine::Asset<engine::AudioClip>;

    SoundFixture() {
        auto& content = app.Use<engine::Content>();
        engine::RegisterEngine(content.types);
        content.files.AddFolder(ProjectFolder() + "/content", "gathmor/");
        engine::SceneObject& ears = app.Create("Ears");
        ears.tag = "MainCamera";
        ears.Add<engine::Camera>();
    }

    /// A shipped one: "sounds/Click".
    static Clip Sound(const std::string& name) { return engine::Content::Load<engine::AudioClip>("gathmor/" + name); }
    /// The clips that began since the last question.
    std::vector<std::string> Started() {
        // `told` moves on to the end of the list, so asking twice in a row gives an empty second
        // answer.
        std::vector<std::string> names;
        for (; told < engine::Audio::Starts().size(); ++told) names.push_back(engine::Audio::Starts()[told].clip);
        return names;
    }
    // Something must have started before this is called.
    static engine::AudioSource& LastSource() { return *engine::Audio::Starts().back().source; }

    game::AudioDispatcher& pool = app.Create("Sound").Add<game::AudioDispatcher>();

private:
    std::size_t told = 0;
};
