#pragma once
#include "IceCreamConfiguration.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Tiles.h"
#include "game/jobs/runner/ReturningItem.h"

namespace KivoWorld::IceCream {

/// A ball of ice cream. It rolls when it is moved, and goes back to where it lay unless somebody takes it.
class IceCreamBall : public Jobs::ReturningItem {
public:
    static constexpr float RADIUS = 1.28f;                  ///< its own units

    void Apply(const IceCreamBaseLayerConfig& flavour, const VectorImage& pattern);
    const IceCreamBaseLayerConfig& BaseLayerConfig() const { return _baseLayer; }
    void SetSize(float size) { Object().scale = Vec3(size); }
    float GetSize() const { return Object().scale.x; }
    void ScrollByOffset(Vec2 offset);
    /// Only what is finished can be carried.
    void SetInMaking(bool isMaking);
    /// Flies to a mouth, however it was let go, and is gone.
    void AnimationToBeenEat(const Vec3& mouth, const Handler<IceCreamBall&>& onArrive);
    void TryToAttach(const IsIgnored& isIgnored, std::optional<Vec2> desiredPosition, bool useTween) override;

    /// Too much of it falls off, the oldest first.
    void AttachGarnish(SceneObject& garnish);
    void AttachSauce(Color color);
    /// There is room for one. Another one goes back to where it came from.
    void AttachAddonItem(Jobs::ReturningItem& item);

private:
    Ref<Tiles> _flavour, _pattern;
    Ref<Sprite> _fringe, _sauce;
    std::deque<Ref<SceneObject>> _garnishes;
    Ref<Jobs::ReturningItem> _addonItem;
    IceCreamBaseLayerConfig _baseLayer;
    bool _isEaten = false;

    BOOST_DESCRIBE_CLASS(IceCreamBall, (Jobs::ReturningItem), (), (), (_flavour, _pattern, _fringe, _sauce))
};

}
