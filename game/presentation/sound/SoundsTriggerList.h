#pragma once
#include "common/sound/SoundInfo.h"
#include "engine/core/SceneObject.h"

namespace KivoWorld::Presentation {

/// Lets scenes and clips play these sounds by name.
class SoundsTriggerList : public Component {
public:
    /// Nothing for a name that it has not.
    void TryPlayEffect(std::string key);

private:
    std::vector<Ref<KivCommon::SoundInfo>> _effects;

    BOOST_DESCRIBE_CLASS(SoundsTriggerList, (Component), (TryPlayEffect), (), (_effects))
};

}
