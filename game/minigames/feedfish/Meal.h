#pragma once
#include "common/input/KivRaycastReceiver.h"

namespace KivoWorld::Playables { class BcDraggable; }

namespace KivoWorld::Playables::CategoryGames::FeedFish {

/// What waits for a fish in its net, and tells the child how many are still to come. It is gobbled up on arrival.
class Meal : public Component {
    void OnStart() override;
    void Eat(BcDraggable&);
    void Touched(KivRaycastHit);

    Ref<SceneObject> _food;                         // a template
    Ref<SceneObject> _served;

    BOOST_DESCRIBE_CLASS(Meal, (Component), (), (), (_food))
};

}
