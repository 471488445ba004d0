#pragma once
#include "engine/motion/StateMachine.h"
#include "game/house/world/areas/ActionArea.h"
#include "game/jobs/runner/JobBlock.h"
#include "game/jobs/runner/ReturningItem.h"

namespace KivoWorld::Jobs {

enum class MedicineDragType { None = 0, Temperature = 1, Pencil = 2, ColdCompress = 3, Pill = 4, Banana = 5 };
BOOST_DESCRIBE_ENUM(MedicineDragType, None, Temperature, Pencil, ColdCompress, Pill, Banana)
/// Where it belongs. A PillStop stays open; what a MoveMouth takes moves with it.
enum class AttachPart { Mouth = 0, ForeHead = 1, MoveMouth = 2, PillStop = 3 };
BOOST_DESCRIBE_ENUM(AttachPart, Mouth, ForeHead, MoveMouth, PillStop)

/// Something for the patient, or something that a child only thinks is.
class MedicineDragItem : public ReturningItem {
public:
    Jobs::AttachPart AttachPart() const { return _attachPart; }
    MedicineDragType MedicineType() const { return _medicineType; }
    bool WillDisappear() const { return _willDisappear; }
    void CompleteAttach();

private:
    void OnStart() override;
    void OnDragStart(KivCommon::KivDrag& drag) override;
    void OnDragEnd(KivCommon::KivDrag& drag) override;
    Angles GetRotationByType() override { return Object().rotation; }

    Jobs::AttachPart _attachPart{};
    MedicineDragType _medicineType{};
    bool _willDisappear = false;
    Event<> _onCompleteAttach;

    BOOST_DESCRIBE_CLASS(MedicineDragItem, (ReturningItem), (), (), (_attachPart, _medicineType, _willDisappear, _onCompleteAttach))
};

/// The patient's mouth or forehead. The mouth opens for what is on its way to it, and spits out pencils.
class PatientMouthArea : public House::Interaction::ActionArea {
public:
    bool CanItemTriggerArea(House::DraggableBase& item, bool ignoreActiveStatus) override;
    bool TriggerAction(House::DraggableBase& item, bool useTween, std::optional<Vec2> desiredPosition, House::Interaction::ForceReposition forceReposition) override;
    /// A state of the patient. After "Yuck" there is no other.
    void PlayAnimation(const std::string& name);

private:
    void OnStart() override;
    void OnActionTriggered(House::DraggableBase& item) override;
    void OnItemPositioned(House::DraggableBase& item) override;
    void OnMedicineDragStart(Ref<MedicineDragItem> medicine);
    void OnMedicineDragEnd(Ref<MedicineDragItem> medicine);

    Ref<JobBlockInteger> _block;                            // files name it; what lies in the mouth tells the block
    Ref<StateMachine> _animator;
    Jobs::AttachPart _attachPart{};
    float _stayMouthTime = 0.5f;
    int _dragItemCount = 0;
    bool _isEndAnimation = false;

    BOOST_DESCRIBE_CLASS(PatientMouthArea, (House::Interaction::ActionArea), (PlayAnimation), (), (_block, _animator, _attachPart, _stayMouthTime))
};

}
