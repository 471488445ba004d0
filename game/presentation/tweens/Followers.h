#pragma once
#include "common/input/KivDrag.h"
#include "common/sound/SoundInfo.h"
#include "engine/draw/Sprite.h"
#include "game/core/messaging/MessageID.h"

/// Small things that place, size, make or let go of objects.
namespace KivoWorld::Presentation {

/// Stands, turns and grows like another object, as long as that is there.
class TransformFollower : public Component {
    void OnLateUpdate() override;

    Ref<SceneObject> _target;
    bool _followPosition = false, _followRotation = false, _followScale = false;

    BOOST_DESCRIBE_CLASS(TransformFollower, (Component), (), (), (_target, _followPosition, _followRotation, _followScale))
};

class ChangeSize : public Component {
public:
    void ScaleTo(float scale) { Object().scale = Vec3(scale); }

    BOOST_DESCRIBE_CLASS(ChangeSize, (Component), (ScaleTo), (), ())
};

/// Keeps a fresh copy of a template below it while it is switched on.
class SceneObjectGenerator : public Component {
public:
    void CreateInstance();
    void DestroyInstance();

private:
    void OnCreate() override { if (_disableOnAwake) Object().SetActive(false); }
    void OnEnable() override { CreateInstance(); }
    void OnDisable() override { DestroyInstance(); }

    Ref<SceneObject> _prefab;
    bool _disableOnAwake = false;
    Ref<SceneObject> _instance;

    BOOST_DESCRIBE_CLASS(SceneObjectGenerator, (Component), (CreateInstance, DestroyInstance), (), (_prefab, _disableOnAwake))
};

/// A piece of a picture that looks a little different each time, and appears with a pop.
class ClippedRandomizer : public Component {
public:
    void SetEntry(std::string asset, Ref<KivCommon::SoundInfo> sound);
    /// A size from the range; then it is moved by the offset along each of its own axes.
    void SetScaleOffset(float min, float max, float offset);
    void SetRotation(float min, float max);
    void SetSortingOrder(int sortingOrder) { _render->order = sortingOrder; }

private:
    void OnEnable() override;

    Ref<Sprite> _render;
    Ref<SceneObject> _child;
    Ref<KivCommon::SoundInfo> _onPop;

    BOOST_DESCRIBE_CLASS(ClippedRandomizer, (Component), (), (), (_render, _child))
};

/// Takes a thing out of the child's fingers when a message comes, one that carries nothing.
class CancelDraggableWithEvent : public Component {
    void OnCreate() override { if (!_drag) _drag = Get<KivCommon::KivDrag>(); }
    void OnEnable() override;
    void OnDisable() override;
    void OnEventFire();

    Core::Messaging::MessageID _clickId = Core::Messaging::MessageID::None;
    Ref<KivCommon::KivDrag> _drag;

    BOOST_DESCRIBE_CLASS(CancelDraggableWithEvent, (Component), (), (), (_clickId, _drag))
};

}
