#pragma once
#include "engine/core/SceneObject.h"

/// Keeps its panels off notches and round corners, wherever the device says that they are. A single thing that stands for itself has a SafeArea.
class KivSafeAreaScaler : public Component {
public:
    void ForceUpdate();

private:
    void OnCreate() override { ForceUpdate(); }
    void OnResize() override { ForceUpdate(); }

    std::vector<Ref<SceneObject>> panelList;

    BOOST_DESCRIBE_CLASS(KivSafeAreaScaler, (Component), (ForceUpdate), (), (panelList))
};
