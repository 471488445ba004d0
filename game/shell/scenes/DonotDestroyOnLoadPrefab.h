#pragma once
#include "engine/core/World.h"

namespace KivoWorld::Core::SceneManagment {

/// Brings a copy of a template that outlives scenes: one in the whole run, however many scenes ask for it.
class DonotDestroyOnLoadPrefab : public Component {
    void OnCreate() override;

    Ref<SceneObject> _prefab;

    BOOST_DESCRIBE_CLASS(DonotDestroyOnLoadPrefab, (Component), (), (), (_prefab))
};

}
