#pragma once
#include "engine/core/SceneObject.h"

/// Moves panels off the notch of one phone, which it knows by its screen. KivSafeAreaScaler does it for all, as their systems say.
class KivSetCanvasBoundsIPhoneX : public Component {
public:
    static constexpr float iPhoneXShortEdge = 1125;                 ///< pixels

private:
    void OnCreate() override;
    void OnResize() override;

    std::vector<Ref<SceneObject>> panelList;
    Box lastSafeArea{{0, 0}, {0, 0}};

    BOOST_DESCRIBE_CLASS(KivSetCanvasBoundsIPhoneX, (Component), (), (), (panelList))
};
