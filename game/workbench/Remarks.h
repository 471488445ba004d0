#pragma once
#include "engine/core/World.h"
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
    int _whenTouched = 0;                           // a list of the events database

    BOOST_DESCRIBE_CLASS(Remarks, (Component), (Touch), (), (_actor, _whenTouched))
};
