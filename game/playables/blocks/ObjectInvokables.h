#pragma once
#include "engine/motion/Director.h"
#include "engine/motion/Tween.h"
#include "game/actions/Invokable.h"
#include "game/core/helpers/SortingExtensions.h"

class Particles;
class Sprite;

namespace KivoWorld::House { class SortedObject; }

// What is done to one object, or a few.

namespace KivoWorld::Playables {

class GameObjSelector;

/// Into a drawing layer by its number in the project.
class SetLayer : public Invokable {
public:
    void InvokeAction() override;

private:
    Ref<SortingGroup> _sorting;
    std::vector<Ref<Drawable>> _rendererers;
    int _layerID = 0, _order = 0;

    BOOST_DESCRIBE_CLASS(SetLayer, (Invokable), (), (), (_sorting, _rendererers, _layerID, _order))
};

class SortingLayerInvokable : public Invokable {
public:
    void InvokeAction() override;

private:
    using LayerName = Core::Helpers::Extensions::SortingExtensions::LayerName;

    std::vector<Ref<Drawable>> _renderers;
    std::vector<Ref<SortingGroup>> _sortingGroups;
    std::vector<Ref<House::SortedObject>> _sortedObjects;
    LayerName _sortingLayerName = LayerName::Default;
    int _order = 0;

    BOOST_DESCRIBE_CLASS(SortingLayerInvokable, (Invokable), (), (), (_renderers, _sortingGroups, _sortedObjects, _sortingLayerName, _order))
};

/// Lets out a copy of particles at a place, and keeps few of them.
class InvokableParticle : public Invokable {
public:
    void InvokeAction() override;
    void DestroyAllParticle();

private:
    void OnUpdate() override;
    void OnDisable() override { DestroyAllParticle(); }
    void DestroyOldest();

    Ref<Particles> _particleSystem;
    Ref<SceneObject> _location;
    bool _createAsChild = false;
    int _maxCount = 3;
    float _cooldown = 0.5f;                         // seconds
    std::deque<Ref<Particles>> _particles;
    double _lastInvokTime = 0;

    BOOST_DESCRIBE_CLASS(InvokableParticle, (Invokable), (DestroyAllParticle), (), (_particleSystem, _location, _createAsChild, _maxCount, _cooldown))
};

/// Plays a timeline from its beginning.
class InvokableTimeline : public Invokable {
public:
    void InvokeAction() override;

private:
    Ref<Director> _playable;

    BOOST_DESCRIBE_CLASS(InvokableTimeline, (Invokable), (), (), (_playable))
};

/// Fires what stands on objects of a name, here or below.
class NameChildInvokable : public Invokable {
public:
    void InvokeAction() override;

private:
    Ref<SceneObject> _root;                         // else its own object
    std::string _name;
    bool _isFullName = false;                       // else a part of the name is enough

    BOOST_DESCRIBE_CLASS(NameChildInvokable, (Invokable), (), (), (_root, _name, _isFullName))
};

class NodeSelectorInvokable : public Invokable {
public:
    void InvokeAction() override;

private:
    Ref<GameObjSelector> _selector;
    int _index = 0;                                 // -1: any

    BOOST_DESCRIBE_CLASS(NodeSelectorInvokable, (Invokable), (), (), (_selector, _index))
};

/// Hangs its object somewhere else, where it stands.
class Unparent : public Invokable {
public:
    void InvokeAction() override;

private:
    Ref<SceneObject> _newParentTransform;           // else the top of the scene

    BOOST_DESCRIBE_CLASS(Unparent, (Invokable), (), (), (_newParentTransform))
};

/// Shows what was found: it comes out large, shrinks to its place and fades away.
class ElementFoundAnimation : public Invokable {
public:
    void Initialize() override;
    /// Nothing while it is under way.
    void InvokeAction() override;
    /// Hides them again.
    void Reset();

private:
    struct Found { Ref<Sprite> renderer; Color color; };
    void OnDestroy() override;
    Routine Sequence();

    float _startScale = 9, _endScale = 1;
    float _scalingTime = 0.5f, _fadingDelay = 1, _fadingTime = 1;          // seconds
    std::vector<Ref<Sprite>> _sprites, _svgRenderers;
    std::vector<Found> _found;                      // all of them, with the colours that they had at first
    std::vector<Tween> _runningTweens;
    Routine _sequence;

    BOOST_DESCRIBE_CLASS(ElementFoundAnimation, (Invokable), (Reset), (), (_startScale, _endScale, _scalingTime, _fadingDelay, _fadingTime, _sprites, _svgRenderers))
};

}
