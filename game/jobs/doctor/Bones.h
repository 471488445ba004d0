#pragma once
#include "engine/data/Asset.h"
#include "engine/draw/Sprite.h"
#include "game/house/world/areas/ActionArea.h"
#include "game/jobs/runner/ReturningItem.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Jobs {

class XRayDoctorBlock;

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

private:
    std::vector<XRayData> _XRayData;
    std::vector<VectorImage> _wrongXRayAssets;

    BOOST_DESCRIBE_CLASS(XRayLibrary, (), (), (), (_XRayData, _wrongXRayAssets))
};

/// A picture to choose.
class XRayTap : public Component {
public:
    void SetXRayData(const XRayData& data, XRayDoctorBlock& block);
    void CheckXRay();

private:
    Ref<Sprite> _XRayRenderer;
    Ref<SceneObject> _correctMark;
    Event<> _onRight, _onWrong;
    bool _isRight = false;
    Ref<XRayDoctorBlock> _XRayDoctorBlock;

    BOOST_DESCRIBE_CLASS(XRayTap, (Component), (CheckXRay), (), (_XRayRenderer, _correctMark, _onRight, _onWrong))
};

class BonesDragItem : public ReturningItem {
public:
    VectorImage CurrentBonesType;
    void Break(Vec2 place);
    void Complete();
    bool Fits(const VectorImage& type);
    void OnTriggerAreaFailed() override;

private:
    bool _isRefused = false;                                // by a place for another bone

    BOOST_DESCRIBE_CLASS(BonesDragItem, (ReturningItem), (), (), ())
};

/// Takes the bone that looks like its own.
class BonesItemArea : public House::Interaction::ActionArea {
public:
    Ref<XRayDoctorBlock> XRayDoctor;
    const VectorImage& BonesType() const { return _bonesType; }
    Vec2 DropPosition() const { return _dropPosition; }
    bool CanItemTriggerArea(House::DraggableBase& item, bool ignoreActiveStatus) override;
    bool TriggerAction(House::DraggableBase& item, bool useTween, std::optional<Vec2> desiredPosition, House::Interaction::ForceReposition forceReposition) override;

private:
    void OnItemPositioned(House::DraggableBase& item) override;

    VectorImage _bonesType;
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

    BOOST_DESCRIBE_CLASS(BonesPartManage, (Component), (), (), (_boneAreas, _boneItem, _wrongBonesChange))
};

}
