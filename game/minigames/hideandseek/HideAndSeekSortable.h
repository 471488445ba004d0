#pragma once
#include "engine/physics/Collider.h"

namespace KivoWorld::Playables::CategoryGames::HideAndSeek {

/// What stands nearer to the child is drawn in front: an order becomes depth.
class HideAndSeekSortable : public Component {
public:
    void SetOrderInLayer(float order) { SortingNode().position.z = SORT_CONVERT_TO_Z * order; }
    float GetOrderInLayer() const { return SortingNode().position.z / SORT_CONVERT_TO_Z; }
    /// Where it stands on the ground.
    float GetMinY();
    Ref<Collider> CacheCollider();

protected:
    virtual void Initialize() {}
    virtual void Uninitialize() {}

private:
    static constexpr float SORT_CONVERT_TO_Z = -1;
    void OnCreate() override { Initialize(); }
    void OnDestroy() override { Uninitialize(); }
    SceneObject& SortingNode() const { return _sortingNode ? *_sortingNode : Object(); }

    Ref<SceneObject> _sortingNode;
    Ref<Collider> _collider2D;

    BOOST_DESCRIBE_CLASS(HideAndSeekSortable, (Component), (), (), (_sortingNode, _collider2D))
};

}
