#include "EnginePromiseSample.h"
#include "engine/core/World.h"

namespace KivCommon::Promises {

void EnginePromiseSample::UsePromise() {
    LoadSprite("mySprite").Then([](const Ref<Texture>&) { Log::Info("Sprite is loaded"); });
    _promise.OnReject([](const EnginePromiseException& error) { Log::Info(error.what()); });
}

Routine EnginePromiseSample::LoadAsynchronousResource(std::string path) {
    AWAIT(NextFrame());
    const Resources& files = World::Get().resources;
    if (files.Has("art/" + path + ".svg") || files.Has("art/" + path + ".png")) _promise.Result = World::Get().Load<Texture>(path);
    else _promise.Error = "Could not find asset at path " + path;
}

}
