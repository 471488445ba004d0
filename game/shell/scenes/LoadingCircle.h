#pragma once
#include "engine/canvas/Picture.h"

namespace KivoWorld::Core::SceneManagment {

/// Pictures in a ring whose opacities wander round it, for as long as one has to wait.
class LoadingCircle : public Component {
public:
    float Framerate = 0.1f;                         ///< seconds between two steps
    ::Color Color;                                  ///< of all pictures; each brings its opacity

    void Play();
    void Stop();

private:
    void OnCreate() override { _playing |= _autoPlay; }
    void OnUpdate() override;

    std::vector<Ref<Picture>> _images;
    bool _autoPlay = true;

    bool _playing = false;
    double _nextStep = 0;

    BOOST_DESCRIBE_CLASS(LoadingCircle, (Component), (Framerate, Color, Play, Stop), (), (_images, _autoPlay))
};

}
