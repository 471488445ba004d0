#pragma once
#include "Dressed.h"
#include "SetupRewardIcon.h"

namespace KivoWorld::House {

/// Stands at home after something was won, until the child opens it. What was in it flies to the hero who wears it from then on, or to the book
/// in which such things are found.
class WaitingGift : public Component {
public:
    void Open();

private:
    void OnStart() override;
    void OnMenuOpened() { _isMenuOpen = true; }
    void OnMenuClosed() { _isMenuOpen = false; }
    Routine ShowThings();
    Routine ShowThing(Vec3 place);
    Routine PutOn(Ref<Dressed> hero, Database::RewardDatabase::Result reward, int id);

    Ref<SceneObject> _box;
    Ref<SetupRewardIcon> _thing;
    float _size = 1.3f;                             // of its longer side, in units
    Event<> _onOpened, _onPutOn;
    bool _isOpen = false, _isMenuOpen = false;

    BOOST_DESCRIBE_CLASS(WaitingGift, (Component), (Open), (), (_box, _thing, _size, _onOpened, _onPutOn))
};

}
