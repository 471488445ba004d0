#pragma once
#include "MixerGroup.h"
#include "engine/core/SceneObject.h"

/// Where the player hears from. Of several, the one that was enabled last counts.
class AudioListener : public Component {
public:
    float volume = 1;                                       ///< of everything

    /// Null if there is none.
    static Ref<AudioListener> Current();
    /// Brings the groups softly to the volumes of a snapshot.
    void BlendTo(Ref<MixerSnapshot> snapshot);

private:
    void OnEnable() override;
    void OnLateUpdate() override;
    void OnDisable() override;
    BOOST_DESCRIBE_CLASS(AudioListener, (Component), (volume, BlendTo), (), ())
};
