#pragma once
#include "Delay.h"
#include "Math.h"
#include "Routine.h"
#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>

class SceneObject;
class Loader;
class Value;
struct Contact;
struct Touch;
struct Type;
struct View;

/// A piece of behaviour on a scene object. Override the hooks you need; every hook runs by execution order, then by age.
class Component : public Tracked {
public:
    ~Component() override;

    virtual void OnCreate() {}                  ///< once, at the first activation, before the call that made it returns; disabled if it throws
    virtual void OnEnable() {}
    virtual void OnStart() {}                   ///< once, when everything around it is created, before its first frame
    virtual void OnPhysicsStep() {}
    virtual void OnUpdate() {}
    virtual void OnAnimate() {}                 ///< after the tweens: timelines, machines, puppets
    virtual void OnLateUpdate() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}
    virtual void OnPause(bool) {}               ///< the app goes to the background or comes back
    virtual void OnFocus(bool) {}

    virtual void OnArrange() {}                 ///< before drawing, children first: places children, takes its size from its content
    virtual void OnResize() {}                  ///< its rectangle has another size than in the last picture
    virtual void OnShade(View&) {}              ///< changes how this object and everything below it is seen
    virtual void OnDraw(const View&) {}
    virtual void OnSeen(bool) {}                ///< a camera drew it in the last frame, or no longer does

    virtual void OnPointerDown(Touch&) {}
    virtual void OnPointerUp(Touch&) {}
    virtual void OnPointerClick(Touch&) {}
    virtual void OnBeginDrag(Touch&) {}
    virtual void OnDrag(Touch&) {}
    virtual void OnEndDrag(Touch&) {}
    virtual void OnSubmit() {}
    virtual void OnCancel() {}

    virtual void OnContactEnter(const Contact&) {}
    virtual void OnContactStay(const Contact&) {}
    virtual void OnContactExit(const Contact&) {}

    SceneObject& Object() const { return *_object; }
    const Type& Class() const { return *_type; }
    bool IsEnabled() const { return _enabled; }
    void SetEnabled(bool enabled);
    /// Enabled, on an active object.
    bool IsAwake() const;
    /// Marked as destroyed, itself or with its object: gone at the end of this frame.
    bool IsEnding() const;
    /// Runs the routine's first step now and the rest frame by frame, until the object is destroyed or inactive.
    const Routine& Start(const Routine& routine);
    void StopRoutines();
    /// Another component of the same object, by class or interface.
    template <class T> Ref<T> Get() const;
    void Destroy();

private:
    friend class Loader;
    friend class SceneObject;
    friend class Value;
    friend class World;
    /// Brings hooks in line with the state: creates, enables or disables.
    void Settle();
    /// False when the hook threw, which is reported.
    template <class... Args> bool Call(void (Component::*hook)(Args...), std::type_identity_t<Args>... args);

    SceneObject* _object = nullptr;
    const Type* _type = nullptr;
    std::uint64_t _serial = 0;
    bool _enabled = true;
    bool _creating = false, _created = false, _live = false, _started = false;
    bool _listed = false, _hasRoutines = false, _doomed = false, _gone = false;

    BOOST_DESCRIBE_CLASS(Component, (), (SetEnabled), (), (_enabled))
};
