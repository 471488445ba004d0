#pragma once
#include "AudioSource.h"
#include "SpokenText.h"

class Text;

/// Writes what a voice says into the object's Text, and lights up each word while it sounds.
class ReadAlong : public Component {
public:
    Ref<AudioSource> voice;
    Color light;

    void Say(Ref<SpokenText> line);

private:
    void OnLateUpdate() override;

    Ref<SpokenText> _line;

    BOOST_DESCRIBE_CLASS(ReadAlong, (Component), (voice, light, Say), (), ())
};
