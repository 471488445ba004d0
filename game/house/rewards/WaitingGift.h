#pragma once
#include "SetupRewardIcon.h"

namespace KivoWorld::House {

/// Stands at home after something was won, until the child opens it. All that was in it flies to the book in which such things are found.
class WaitingGift : public Component {
public:
    void Open();

private:
    void OnStart() override;
    void OnMenuOpened() { _isMenuOpen = true; }
    void OnMenuClosed() { _isMenuOpen = false; }
    Routine ShowThings();
    Routine ShowThing(Vec3 place);

    Ref<SceneObject> _box;
    Ref<SetupRewardIcon> _thing;
    float _size = 1.3f;                             // of its longer side, in units
    Event<> _onOpened;
    bool _isOpen = false, _isMenuOpen = false;

    BOOST_DESCRIBE_CLASS(WaitingGift, (Component), (Open), (), (_box, _thing, _size, _onOpened))
};

}
