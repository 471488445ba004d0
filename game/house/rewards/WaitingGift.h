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
    void OnZoomOut() { _isFar = true; }
    void OnZoomIn() { _isFar = false; }
    bool IsInView() const;
    Routine ShowThings();
    Routine ShowThing(Vec3 place);
    Routine PutOn(Ref<Dressed> hero, Database::RewardDatabase::Result reward, int id);

    Ref<SceneObject> _box;
    Ref<SetupRewardIcon> _thing;
    float _size = 1.3f;                             // of its longer side, in units
    Event<> _onOpened, _onPutOn;
    bool _isOpen = false;
    bool _isFar = false;                            // the book lies before it, or the child furnishes while the heroes are out

    BOOST_DESCRIBE_CLASS(WaitingGift, (Component), (Open), (), (_box, _thing, _size, _onOpened, _onPutOn))
};

}
