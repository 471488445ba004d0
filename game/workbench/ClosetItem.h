#pragma once
#include "engine/canvas/Picture.h"
#include "game/house/rewards/Dressed.h"
#include "game/shell/data/RewardDatas.h"

/// A hanger in the closet: shows the hat or the clothes that a hero can put on next, and does so when it is tapped.
class ClosetItem : public Component {
public:
    void Show();
    void Touch();

private:
    void OnStart() override { Show(); }
    KivoWorld::Data::RewardDatas& Wardrobe();

    KivoWorld::Data::RewardType _kind{};
    Ref<KivoWorld::House::Dressed> _hero;
    Ref<Picture> _picture;

    BOOST_DESCRIBE_CLASS(ClosetItem, (Component), (Touch), (), (_kind, _hero, _picture))
};
