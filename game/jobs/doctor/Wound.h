#pragma once
#include "engine/draw/Sprite.h"
#include "game/house/world/areas/ActionArea.h"
#include "game/jobs/runner/ReturningItem.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Jobs {

class GenericDoctorBlock;

/// Comes out as soon as it is let go.
class ThornDragItem : public House::DraggableItem {
public:
    Event<> OnPullOutThorn;

private:
    void OnDragEnd(KivCommon::KivDrag& drag) override;

    BOOST_DESCRIBE_CLASS(ThornDragItem, (House::DraggableItem), (OnPullOutThorn), (), ())
};

/// Cleans what it is drawn over, and foams until it is let go. It slides in first.
class EarStickDragItem : public ReturningItem {
    void OnStart() override;
    void OnDragEnd(KivCommon::KivDrag& drag) override;

    BOOST_DESCRIBE_CLASS(EarStickDragItem, (ReturningItem), (), (), ())
};

class BandAidItem : public ReturningItem {
public:
    void Appear(float delay, const VectorImage& picture);
    void OnTriggerAreaSuccessful(House::Interaction::ActionArea& area) override;

private:
    Ref<Sprite> _picture;

    BOOST_DESCRIBE_CLASS(BandAidItem, (ReturningItem), (), (), (_picture))
};

/// The dirt goes piece by piece while a stick is drawn over it. After that the place takes a plaster.
class WoundArea : public House::Interaction::ActionArea {
public:
    void OnItemHovering(House::SortedObject& item) override;
    bool CanItemTriggerArea(House::DraggableBase& item, bool ignoreActiveStatus) override;

private:
    std::vector<Ref<Sprite>> _muds;
    Ref<SceneObject> _moveOutPoint;                         // where the stick goes afterwards
    Ref<GenericDoctorBlock> _doctorBlock;
    Event<> _OnStartClean, _OnCleaning, _OnEndClean;
    float _woundPercent = 1;                                // dirt that is left
    bool _isBegun = false;

    BOOST_DESCRIBE_CLASS(WoundArea, (House::Interaction::ActionArea), (), (), (_muds, _moveOutPoint, _doctorBlock, _OnStartClean, _OnCleaning, _OnEndClean))
};

}
