#pragma once
#include "EnginePromise.h"
#include "engine/draw/Texture.h"

namespace KivCommon::Promises {

/// Shows how a promise is made and used: a picture that is there some frames later.
class EnginePromiseSample : public Tracked {
public:
    EnginePromise<Ref<Texture>>& LoadSprite(const std::string& path) { return _promise.Start(LoadAsynchronousResource(path)); }
    void UsePromise();

private:
    Routine LoadAsynchronousResource(std::string path);
    EnginePromise<Ref<Texture>> _promise;
};

}
