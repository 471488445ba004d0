#pragma once
#include "IceCreamBall.h"
#include "common/sound/SoundInfo.h"

namespace KivoWorld::IceCream {

/// Knows from the way of a finger when something is shaken: whenever it turns round.
class ShakeDetector {
public:
    static constexpr float GARNISH_DRAGGING_IGNORE_DISP = 0.01f, SAME_WAY = 0.3f;
    bool Move(Vec2 position);

private:
    std::optional<Vec2> _lastDraggingPosition, _lastDraggingDirection;
};

/// Sauce or sprinkles. Held over the ice cream it lets some out, shaken it lets out more.
class GarnishBottle : public Jobs::ReturningItem {
    void OnDragStart(KivCommon::KivDrag& drag) override;
    Areas OnDragging(KivCommon::KivDrag& drag) override;
    void OnDragEnd(KivCommon::KivDrag& drag) override;
    void Drop(int count);
    void DropOne();

    std::vector<VectorImage> _itemTextures;
    std::vector<Color> _colors;
    bool _isSauce = false;                                  // flows over a ball, in its first colour
    Ref<SceneObject> _garnishPrefab, _garnishParent;        // a template; the spout
    Angles _pourRotation{130};
    float _defaultDropSpan = 0.3f;                          // seconds
    Ref<KivCommon::SoundInfo> _dropSound;
    ShakeDetector _shakes;
    float _wait = 0;

    BOOST_DESCRIBE_CLASS(GarnishBottle, (Jobs::ReturningItem), (), (), (_itemTextures, _colors, _isSauce, _garnishPrefab, _garnishParent, _pourRotation, _defaultDropSpan, _dropSound))
};

/// Sticks in a ball. What was there goes back to its shelf.
class GlcAddonItem : public Jobs::ReturningItem {
    void TryToAttach(const IsIgnored& isIgnored, std::optional<Vec2> desiredPosition, bool useTween) override;

    float _landingScale = 1;                                // on a ball
    Event<> _onAttach;

    BOOST_DESCRIBE_CLASS(GlcAddonItem, (Jobs::ReturningItem), (), (), (_landingScale, _onAttach))
};

}
