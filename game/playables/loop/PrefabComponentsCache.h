#pragma once
#include "common/input/KivPlane.h"
#include "game/core/base/IInitializable.h"

namespace KivoWorld::Playables {

/// What a level's template hands to those who set it up and play it.
class PrefabComponentsCache : public Component, public Core::Base::IInitializable {
public:
    Ref<KivPlane> Plane;                 ///< over which its pieces are dragged

    void Initialize() override;
    bool IsInitialized() const override { return _isInitialized; }

private:
    bool _isInitialized = false;

    BOOST_DESCRIBE_CLASS(PrefabComponentsCache, (Component), (Plane), (), ())
};

}
