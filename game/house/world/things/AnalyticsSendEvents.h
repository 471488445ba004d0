#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::House {

/// Reports each tap on its thing, which can be tapped, and on which floor that was.
class AnalyticsSendTapEvent : public Component {
    void OnCreate() override;
    void Tapped();

    bool _isMovable = false;                        ///< it may be carried to another floor: then the one that is seen counts

    BOOST_DESCRIBE_CLASS(AnalyticsSendTapEvent, (Component), (), (), (_isMovable))
};

/// Counts how often the house's menu is opened, and for how long.
class AnalyticsSendDockEvent : public Component {
    void OnCreate() override;
    void OnDestroy() override { OnHideGameMenu(); }
    void OnShowGameMenu();
    void OnHideGameMenu();

    bool _isShowGameMenu = false;

    BOOST_DESCRIBE_CLASS(AnalyticsSendDockEvent, (Component), (), (), ())
};

}
