#pragma once
#include "ChooseConeView.h"
#include "CombineIceCreamView.h"
#include "GlcPage.h"
#include "IceCreamRole.h"
#include "IceCreamStepBase.h"
#include "IceCreamWorkTable.h"
#include "TableConverter.h"

namespace KivoWorld::IceCream {

/// A customer comes, the child chooses a cone and scoops balls into dishes.
class MakeIceCreamStep : public IceCreamStepBase {
public:
    IceCreamStepType IceCreamStep() const override { return IceCreamStepType::MakeBall_Step; }
    /// Shows what can be won.
    void OpenCollection();

private:
    void CloseCollection();
    void OnCreate() override;
    void OnStepReady() override;
    void OnBeforeStepFinish() override;
    void ShowCones();
    void ConeChosen(IceCreamBallCone& cone);
    void GotoBottom() { _tableConverter->MoveToBottom(); }
    void ArriveBottom();
    void BallBegun(IceCreamBall& ball);
    void BallArriveSize(IceCreamBall&) { _combineView->ShowAnEmptySlot(); }
    void BallFinished(IceCreamBall& ball);

    Ref<ChooseConeView> _chooseConeView;
    Ref<TableConverter> _tableConverter;
    Ref<IceCreamWorkTable> _workTable;
    Ref<CombineIceCreamView> _combineView;
    Ref<SceneObject> _customRoleParent, _collectionButton;
    Ref<KivPlane> _dragPlane;                               // files name it; what is dragged finds its own
    float _chooseConeTime = 1.2f;                           // seconds that the cone is looked at
    Event<> _onCreateNewBall;

    Ref<IceCreamRole> _customRole;
    Ref<IceCreamBallCone> _cone;
    GlcPage _collectionPage;

    BOOST_DESCRIBE_CLASS(MakeIceCreamStep, (IceCreamStepBase), (OpenCollection), (), (_chooseConeView, _tableConverter, _workTable, _combineView, _customRoleParent, _collectionButton,
        _dragPlane, _chooseConeTime, _onCreateNewBall))
};

}
