#pragma once
#include "engine/data/Asset.h"
#include "engine/draw/Sprite.h"
#include "game/house/world/areas/ActionArea.h"
#include "game/jobs/runner/ReturningItem.h"
#include "game/playables/blocks/BcTappable.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Jobs {

class XRayDoctorBlock;

/// A bone of a body part.
enum class BonesType { None = 0, Bones01 = 1, Bones02 = 2, Bones03 = 3, Bones04 = 4, Bones05 = 5, Bones06 = 6, Bones07 = 7, Bones08 = 8, Bones09 = 9 };
BOOST_DESCRIBE_ENUM(BonesType, None, Bones01, Bones02, Bones03, Bones04, Bones05, Bones06, Bones07, Bones08, Bones09)

struct BonesData {
    BonesType Type{};
    VectorImage Asset;
    BOOST_DESCRIBE_CLASS(BonesData, (), (Type, Asset), (), ())
};

class BonesLibrary : public Asset {
public:
    /// Empty if it has none.
    VectorImage GetAsset(BonesType type) const;

private:
    std::vector<BonesData> _BoneyDatas;

    BOOST_DESCRIBE_CLASS(BonesLibrary, (), (), (), (_BoneyDatas))
};

enum class XRayBodyPart { None = 0, Tail = 1, Foot = 2, Hand = 3, Body = 4 };
BOOST_DESCRIBE_ENUM(XRayBodyPart, None, Tail, Foot, Hand, Body)

struct XRayData {
    XRayBodyPart BodyPart{};
    VectorImage XRayAsset;
    Ref<SceneObject> BonesPrefab;                           ///< the same with bones that can be moved
    BOOST_DESCRIBE_CLASS(XRayData, (), (BodyPart, XRayAsset, BonesPrefab), (), ())
};

class XRayLibrary : public Asset {
public:
    /// Any of the right ones, and then wrong ones.
    std::vector<XRayData> GetXRayDatas(int count) const;
    /// Null if there is none.
    const XRayData* GetXRayData(XRayBodyPart bodyPart) const;

private:
    std::vector<XRayData> _XRayData;
    std::vector<VectorImage> _wrongXRayAssets;

    BOOST_DESCRIBE_CLASS(XRayLibrary, (), (), (), (_XRayData, _wrongXRayAssets))
};

/// A picture to choose. It shines as long as a finger is on it, and the right one goes on shining.
class XRayTap : public Playables::BcTappable {
public:
    void SetXRayData(const XRayData& data, XRayDoctorBlock& block);
    void CheckXRay();

private:
    void InitializeTap() override;
    void Touched(KivRaycastHit hit);
    /// Who slides off it has not chosen it.
    void OnKivInputTouching(KivTouch& touch) override;
    void OnTouchAndRelease(KivRaycastHit hit) override;

    Ref<Sprite> _XRayRenderer;
    Ref<SceneObject> _correctMark, _shine;
    Event<> _onRight, _onWrong;
    bool _isRight = false;
    Ref<XRayDoctorBlock> _XRayDoctorBlock;
    std::optional<int> _touchFingerId;

    BOOST_DESCRIBE_CLASS(XRayTap, (BcTappable), (CheckXRay), (), (_XRayRenderer, _correctMark, _shine, _onRight, _onWrong))
};

class BonesDragItem : public ReturningItem {
public:
    void SetBonesData(BonesType type, const VectorImage& picture);
    BonesType CurrentBonesType() const { return _currentBonesType; }
    /// It is out of its place.
    bool IsBreaking() const { return _isBreaking; }
    void Break(Vec2 place);
    void Complete();
    bool Fits(BonesType type);
    void OnTriggerAreaFailed() override;

private:
    BonesType _currentBonesType{};
    bool _isBreaking = false;
    bool _isRefused = false;                                // by a place for another bone

    BOOST_DESCRIBE_CLASS(BonesDragItem, (ReturningItem), (), (), ())
};

/// Takes a bone of its kind.
class BonesItemArea : public House::Interaction::ActionArea {
public:
    Ref<XRayDoctorBlock> XRayDoctor;
    Jobs::BonesType BonesType() const { return _bonesType; }
    Vec2 DropPosition() const { return _dropPosition; }
    bool CanItemTriggerArea(House::DraggableBase& item, bool ignoreActiveStatus) override;
    bool TriggerAction(House::DraggableBase& item, bool useTween, std::optional<Vec2> desiredPosition, House::Interaction::ForceReposition forceReposition) override;

private:
    void OnItemPositioned(House::DraggableBase& item) override;

    Jobs::BonesType _bonesType{};
    Vec2 _dropPosition{0};                                  // where it lies when it is broken

    BOOST_DESCRIBE_CLASS(BonesItemArea, (House::Interaction::ActionArea), (), (), (_bonesType, _dropPosition))
};

/// An X-ray whose bones are partly out of place: two at least.
class BonesPartManage : public Component {
public:
    static constexpr int MIN_WRONG_BONES = 2;
    /// How many are broken.
    int CreateAllBones(Ref<KivPlane> plane, XRayDoctorBlock& block);

private:
    std::vector<Ref<BonesItemArea>> _boneAreas;
    Ref<SceneObject> _boneItem;                             // a template
    float _wrongBonesChange = 0.3f;
    Ref<BonesLibrary> _BonesLibrary;

    BOOST_DESCRIBE_CLASS(BonesPartManage, (Component), (), (), (_boneAreas, _boneItem, _wrongBonesChange, _BonesLibrary))
};

}
