#pragma once
#include "BaseActivity.h"
#include "engine/draw/Drawable.h"
#include "engine/motion/Tween.h"

namespace KivoWorld::House {

/// A part that pops up.
struct AnimatedActivityAsset {
    Ref<SceneObject> _asset;
    Vec3 OriginalScale{1};
    BOOST_DESCRIBE_CLASS(AnimatedActivityAsset, (), (_asset), (), ())
};

/// Its parts pop up one after the other. It leaves when the child has left: when the camera rests and sees none of its elements.
class AnimatedActivity : public BaseActivity {
public:
    void Setup() override;
    void ActivityStarted() override;
    void ActivityStopped() override;

    void AddElement(Ref<Drawable> renderer) { _activityElements.push_back(renderer); }
    void RemoveElement(Ref<Drawable> renderer) { std::erase(_activityElements, renderer); }

protected:
    void OnDestroy() override { StopWatching(); }
    void Watch();
    void StopWatching();
    void RemoveLater();
    virtual void OnPoppedUp(SceneObject&) {}

    std::vector<AnimatedActivityAsset> _activityAssets;
    float _scaleTime = 0.5f;

private:
    static constexpr double LOOKS = 0.5;            // seconds

    /// What has just come has yet to pop up.
    void OnCameraMovingEnds(int) { _look = After(LOOKS, this, &AnimatedActivity::Look); }
    void Look();

    std::vector<Ref<Drawable>> _activityElements;
    Tween _popIn;
    Delay _removal, _look;

    BOOST_DESCRIBE_CLASS(AnimatedActivity, (BaseActivity), (), (_activityAssets, _scaleTime), (_activityElements))
};

}
