/*
 * Loads a picture through a promise and puts it into a sprite. The routine leaves a result or an
 * error before it ends, and that picks which of the two listeners runs.
 */
#include "EnginePromiseSample.h"
#include "engine/data/Describe.h"
#include "engine/draw/Sprite.h"

namespace KivCommon::Promises {

COMPONENT(EnginePromiseUsageSample);

Routine EnginePromiseSample::LoadAsynchronousResource(std::string path) {
    AWAIT(NextFrame());
    const Resources& files = World::Get().resources;
    if (files.Has("art/" + path + ".svg") || files.Has("art/" + path + ".png")) _promise.Result = World::Get().Load<Texture>(path);
    else _promise.Error = "Could not find asset at path " + path;
}

void EnginePromiseUsageSample::UsePromise() {
    // A promise can be started once, so each use makes a new sample; the former one is destroyed
    // with its promise.
    _sample = std::make_unique<EnginePromiseSample>();
    auto& promise = _sample->LoadSprite(_path);
    promise.Then([this](const Ref<Texture>& picture) {
        Log::Info("Sprite is loaded");
        if (const auto sprite = Get<Sprite>()) sprite->texture = picture;
        resolved();
    });
    promise.OnReject([this](const EnginePromiseException& error) {
        Log::Info(error.what());
        rejected();
    });
}

}
