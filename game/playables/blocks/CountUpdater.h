#pragma once
#include "engine/physics/Collider.h"

namespace KivoWorld::Playables {

class BcUpdateGoal;
class Invokable;

/// Something of which a level shows more or less: a part that several things share.
class SharedUpdater : public Component {
public:
    void Setup(bool active);
    /// Its part is done.
    void UpdateComponents();

private:
    void SetColliders(bool areOn) const;

    bool _setCollider = false;
    std::vector<Ref<Collider>> _colliders;
    std::vector<Ref<Invokable>> _invokable;
    Ref<BcUpdateGoal> _updateGoal;

    BOOST_DESCRIBE_CLASS(SharedUpdater, (Component), (Setup, UpdateComponents), (), (_setCollider, _colliders, _invokable, _updateGoal))
};

/// What a level shows so many of, as its difficulty says.
class CountUpdater : public Component {
public:
    std::vector<Ref<SceneObject>> Slots, Objects;
    std::vector<Ref<SharedUpdater>> SharedUpdaters;
    bool RemoveDisabled = false, RandomOrder = false;
    /// Forgets the inactive objects, if it is to.
    void CheckDisabled();

    BOOST_DESCRIBE_CLASS(CountUpdater, (Component), (Slots, Objects, SharedUpdaters, RemoveDisabled, RandomOrder), (), ())
};

}
