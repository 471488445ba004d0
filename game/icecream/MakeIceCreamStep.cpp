/*
 * Runs the scooping step as a chain of events between the customer, the cone chooser, the moving
 * table, the work table and the dishes. The intro leads to the cones, a chosen cone sends the
 * table down, and at the bottom scooping is allowed. Each finished ball goes to the dishes; when
 * these are complete, their timeline sends the table up, and its arrival there finishes the step.
 */
#include "MakeIceCreamStep.h"
#include "Glacimo.h"
#include "Glc_CollectionPage.h"
#include "engine/data/Describe.h"
#include "game/jobs/runner/ItemCollector.h"

namespace KivoWorld::IceCream {

COMPONENT(TableConverter);
COMPONENT(MakeIceCreamStep);

void MakeIceCreamStep::OnCreate() {
    _chooseConeView->Hide();
    _chooseConeView->OnChooseFinish.Add(this, &MakeIceCreamStep::ConeChosen);
    _tableConverter->OnArriveBottom.Add(this, &MakeIceCreamStep::ArriveBottom);
    _tableConverter->OnArriveTop.Add(this, &MakeIceCreamStep::FinishStep);
    _workTable->OnCreateNewBall.Add(this, &MakeIceCreamStep::BallBegun);
    _workTable->OnNewBallArriveSize.Add(this, &MakeIceCreamStep::BallArriveSize);
    _workTable->OnFinishBall.Add(this, &MakeIceCreamStep::BallFinished);
    // These two lines join the other parts directly: the dishes start their own closing timeline,
    // and its end moves the table, with no method of this step between.
    _combineView->OnCompleteAll.Add(&*_combineView, &CombineIceCreamView::PlayFinishTimeline);
    _combineView->OnFinishTimelineFinish.Add(&*_tableConverter, &TableConverter::MoveToTop);
}

// The handlers for cones and balls use _customRole unchecked, so it has to exist before the intro
// can lead to them.
void MakeIceCreamStep::OnStepReady() {
    _customRole = Glacimo::Configuration()->CustomRolesInTurn().GetAny()->Instantiate(&*_customRoleParent)->Get<IceCreamRole>();
    _customRole->PlayIntro(Handler<>(this, &MakeIceCreamStep::ShowCones));
    _collectionButton->SetActive(true);
}

void MakeIceCreamStep::ShowCones() {
    _chooseConeView->Appear();
    _customRole->Wish();
}

void MakeIceCreamStep::OpenCollection() {
    KivInput::Instance()->EndTouches();                     // nobody scoops on behind the page
    _collectionButton->SetActive(false);
    _collectionPage.Open(*Glacimo::Configuration()->CollectionPage, Camera::Main()->Object()).GetBelow<Glc_CollectionPage>()->SetCloseCallback({this, &MakeIceCreamStep::CloseCollection});
}

void MakeIceCreamStep::ConeChosen(IceCreamBallCone& cone) {
    _cone = cone;
    _combineView->SetCone(cone);
    _combineView->SetCustom(*_customRole);
    _customRole->OnAddonBall();
    After(_chooseConeTime, this, &MakeIceCreamStep::GotoBottom);
}

// Balls

void MakeIceCreamStep::ArriveBottom() {
    _workTable->SetCanMakeBall(true);
    _customRole->Wish();
}

void MakeIceCreamStep::BallBegun(IceCreamBall& ball) {
    _onCreateNewBall();
    _customRole->SetWatchTarget(ball.Object());
}

void MakeIceCreamStep::BallFinished(IceCreamBall& ball) {
    // The ball is handed over before IsFull is asked, so that the last one counts and stops the
    // scooping.
    _combineView->ApplyNewBall(ball);
    if (_combineView->IsFull()) _workTable->SetCanMakeBall(false);
    _customRole->WatchNothing();
    _customRole->MakeNewBallFinish(ball);
    _customRole->Wish();
}

void MakeIceCreamStep::CloseCollection() {
    _collectionPage.Close();
    _collectionButton->SetActive(true);
}

// CloseCollection shows the button again, so it must be hidden after that call and not before.
void MakeIceCreamStep::OnBeforeStepFinish() {
    CloseCollection();
    _collectionButton->SetActive(false);
    HoldSceneObjectAndKeepPosition(ICECREAM_HOLD_CONE_ID, _cone->Object());
    HoldSceneObjectAndKeepPosition(ICECREAM_HOLD_ROLE_ID, _customRole->Object());
    // Balls get ids in a row: the third is enqueued under the start id plus 2.
    int id = ICECREAM_HOLD_BALL_ID_START;
    for (const auto& ball : _combineView->PopCompleteBalls()) Jobs::ItemCollector::Instance()->Enqueue(id++, ball->Object());
}

}
