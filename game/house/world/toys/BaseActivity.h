#pragma once
#include "game/shell/databases/PeriodicEventDatabase.h"

namespace KivoWorld::House {

class ActivityStarter;

/// A toy that comes into the house for a while. Templates of it may also stand inactive in the scene.
class BaseActivity : public Component, public Database::IActivity {
public:
    Vec2 SpawnOffset{-4, 0};                        ///< from the middle of what the camera shows of its floor
    Ref<ActivityStarter> Home;                      ///< of one that has come: where it stands while nobody plays with it

    /// Where it comes when the child doesn't see its home.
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
    Ref<BaseActivity> CurrentActivity() const { return _currentActivity; }

private:
    void StartActivity(Ref<BaseActivity> activity);
    void Forget() { _currentActivity = nullptr; }

    Ref<BaseActivity> _currentActivity;
};

/// Where a toy stands while nobody plays with it. Whoever starts the toy brings it to life in its place.
class ActivityStarter : public Component {
public:
    /// Null if it has none in this scene.
    static Ref<ActivityStarter> Of(const BaseActivity& activity);
    void Begin();
    void Show(bool isStanding);

private:
    void OnCreate() override;
    void OnStopActivity() { Show(true); }

    Ref<BaseActivity> _activity;                    // a template
    std::vector<Ref<SceneObject>> _standing;        // what is not there meanwhile

    BOOST_DESCRIBE_CLASS(ActivityStarter, (Component), (Begin), (), (_activity, _standing))
};

}
