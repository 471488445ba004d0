#pragma once
#include "engine/canvas/Picture.h"
#include "engine/motion/Puppet.h"
#include "game/shell/data/HouseTypes.h"
#include "game/shell/data/RewardTypes.h"

/// A hanger in the closet: shows the hat or the clothes that a hero can put on next, and does so when it is tapped.
class ClosetItem : public Component {
public:
    void Show();
    void Touch();

private:
    void OnStart() override;
    /// The hero's own, or the default if nothing is chosen.
    void Dress();

    KivoWorld::House::Actors _actor{};
    KivoWorld::Data::RewardType _kind{};
    Ref<Puppet> _hero;
    Ref<Picture> _picture;

    BOOST_DESCRIBE_CLASS(ClosetItem, (Component), (Touch), (), (_actor, _kind, _hero, _picture))
};
