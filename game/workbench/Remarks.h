#pragma once
#include "engine/core/World.h"
#include "game/core/helpers/Attributes.h"
#include "game/shell/data/HouseTypes.h"

/// Lets a hero say and do what the database of barks asks of them.
class Remarks : public Component {
public:
    /// One of the things that happen when they are tapped.
    void Touch();

private:
    void OnStart() override;
    void Say(int bark);

    KivoWorld::House::Actors _actor{};
    PeriodicEventAttribute() int _whenTouched = 0;

    BOOST_DESCRIBE_CLASS(Remarks, (Component), (Touch), (), (_actor, _whenTouched))
};
