#pragma once
#include "BrickConfiguration.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "game/house/characters/food/PhysicalItem2D.h"

namespace KivoWorld::House {

/// A wooden block. It flies to its place in a construction, and can be played with once that stands.
class Brick : public Component {
public:
    static constexpr float APPEAR_DURATION = 1.5f, MOVE_UP_OFFSET = 3;

    void Initialize(const BrickEntry& entry);
    void PlayAppearingAnimation();
    void PlayEndingAnimation();
    void TogglePlayableBrick(bool isOn);
    const Ref<Sprite>& Renderer() const { return _svgRenderer; }

private:
    void OnCreate() override;

    Ref<PhysicalItem2D> _physicalItem;
    Ref<Sprite> _svgRenderer;
    Event<> _onLanded;
    BrickEntry _entry;
    Tween _appearing;

    BOOST_DESCRIBE_CLASS(Brick, (Component), (), (), (_physicalItem, _svgRenderer, _onLanded))
};

}
