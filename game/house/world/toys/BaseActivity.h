#pragma once
#include "engine/core/World.h"

namespace KivoWorld::House {

/// A toy that comes into the house for a while. Templates of it may also stand inactive in the scene.
class BaseActivity : public Component {
public:
    Vec2 SpawnOffset{-4, 0};                        ///< from the middle of what the camera shows of its floor
    Ref<SceneObject> Place;                         ///< where it stands while nobody plays with it; there copies of this appear instead

    virtual Vec3 SpawnPosition() const;
    virtual void Setup() {}
    virtual void ActivityStarted() {}
    virtual void ActivityStopped() {}

    void Begin();
    /// Whoever plays with it has had enough. Once.
    void StopActivity();
    void RemoveInstance() { Object().Destroy(); }

private:
    bool _isRunning = false;

    BOOST_DESCRIBE_CLASS(BaseActivity, (Component), (SpawnOffset, StopActivity, RemoveInstance), (), ())
};

/// Lets one activity run at a time. Who wants one sends its template.
class ActivityManager : public Tracked {
public:
    static ActivityManager& Instance() { return The<ActivityManager>(); }
    ActivityManager();
    bool ActivityIsRunning() const { return bool(_currentActivity); }

private:
    void StartActivity(Ref<BaseActivity> activity);
    void Forget() { _currentActivity = nullptr; }

    Ref<BaseActivity> _currentActivity;
};

/// Where a toy stands while nobody plays with it. When it is asked to, the toy comes to life in its place.
class ActivityStarter : public Component {
public:
    void Begin();

private:
    void OnCreate() override;
    void Show(bool isStanding);
    void OnStopActivity() { Show(true); }

    Ref<BaseActivity> _activity;                    // a template
    std::vector<Ref<SceneObject>> _standing;        // what is not there meanwhile

    BOOST_DESCRIBE_CLASS(ActivityStarter, (Component), (Begin), (), (_activity, _standing))
};

}
