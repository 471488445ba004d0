#pragma once
#include "EnginePromise.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Texture.h"

namespace KivCommon::Promises {

/// Shows how a promise is made: a picture that is there some frames later.
class EnginePromiseSample : public Tracked {
public:
    EnginePromise<Ref<Texture>>& LoadSprite(const std::string& path) { return _promise.Start(LoadAsynchronousResource(path)); }

private:
    Routine LoadAsynchronousResource(std::string path);
    EnginePromise<Ref<Texture>> _promise;
};

/// And how it is used: the sprite beside it shows the picture as soon as that is there.
class EnginePromiseUsageSample : public Component {
public:
    Event<> resolved, rejected;

    /// Anew each time.
    void UsePromise();

private:
    std::string _path = "mySprite";
    std::unique_ptr<EnginePromiseSample> _sample;

    BOOST_DESCRIBE_CLASS(EnginePromiseUsageSample, (Component), (resolved, rejected, UsePromise), (), (_path))
};

}
