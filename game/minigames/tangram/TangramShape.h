#pragma once
#include "TangramTypes.h"
#include "engine/draw/Material.h"
#include "game/playables/blocks/BcDraggable.h"

namespace KivoWorld::Playables::CategoryGames::Tangram {

/// A piece. It hangs on the spot where it lies when the picture has fallen apart.
class TangramShape : public Component {
public:
    TangramTypes MatchOptions = TangramTypes::Unassigned;
    float ShapeScale = 1;

    void ChangeMaterial(Ref<Material> material);
    /// Back among the loose ones, where it is now.
    void ComeLoose();

private:
    void OnCreate() override;
    void LieOnTop(BcDraggable&) { _spot->SetIndex(-1); }

    Ref<SceneObject> _spot;

    BOOST_DESCRIBE_CLASS(TangramShape, (Component), (MatchOptions, ShapeScale), (), ())
};

/// Keeps its size in the hand, and finds a place where it fits when it is dropped near one.
class TangramDraggable : public BcDraggable {
public:
    static constexpr float REACH = 0.9f;            // units of the world

private:
    void HandleOnDragStartSpecificActions() override;
    void HandleOnDragEndSpecificActions() override;
    void OnDestroy() override;
    bool SlipIntoPlace();

    Tween _liftSequence;

    BOOST_DESCRIBE_CLASS(TangramDraggable, (BcDraggable), (), (), ())
};

}
