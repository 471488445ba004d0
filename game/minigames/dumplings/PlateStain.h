#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Playables {

/// What a plate shows when it has been eaten from.
class PlateStain : public Component {
public:
    void MakeDirty() { _plateStain->SetActive(true); }

private:
    Ref<SceneObject> _plateStain;

    BOOST_DESCRIBE_CLASS(PlateStain, (Component), (MakeDirty), (), (_plateStain))
};

}
