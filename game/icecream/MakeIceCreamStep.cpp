#include "MakeIceCreamStep.h"
#include "Glacimo.h"
#include "engine/data/Describe.h"
#include "game/jobs/runner/ItemCollector.h"

namespace KivoWorld::IceCream {

COMPONENT(MakeIceCreamStep);

static constexpr float APPEAR_TIME = 0.35f, APPEAR_INTERVAL = 0.2f, TABLE_TIME = 0.7f, TABLE_DEPTH = 8, BALL_TIME = 0.45f, LOOK_TIME = 1.2f;

void MakeIceCreamStep::OnStepReady() {
    const auto config = Glacimo::Configuration();
    _customRole = config->CustomRolesInTurn().GetAny()->Instantiate(&*_customRoleParent)->Get<IceCreamRole>();
    SceneObject& guest = _customRole->Object();
    guest.position.y = -TABLE_DEPTH / 2;
    To<float>(guest, guest.position.y, 0, TABLE_TIME).Ease(Ease::OutBack);
    _customRole->WantEat();
    float delay = TABLE_TIME;
    for (const auto& place : _optionsConeParents) {
        const auto fresh = config->GetNew<IceCreamConeConfig>();
        Grow(*(fresh ? fresh : config->GetAny<IceCreamConeConfig>())->ConePrefab->Instantiate(&*place), delay);
        delay += APPEAR_INTERVAL;
    }
    _workTable->OnFinishBall.Add(this, &MakeIceCreamStep::ApplyNewBall);
    OnConesAppear();
}

void MakeIceCreamStep::ChooseCone(int place) {
    if (_chooseCone || !_customRole) return;
    _chooseCone = _optionsConeParents[std::size_t(place)]->GetBelow<IceCreamBallCone>()->Object();
    _chooseCone->SetParent(*_coneParent, Keep::WorldPlace);
    KillTweens(*_chooseCone);
    for (const auto& other : _optionsConeParents) To<Vec3>(*other, other->scale, Vec3(0), APPEAR_TIME).Ease(Ease::InBack);
    To<Vec3>(*_chooseCone, _chooseCone->position, Vec3(0), TABLE_TIME).Ease(Ease::InOutQuad);
    To<Vec3>(*_chooseCone, _chooseCone->scale, Vec3(1), TABLE_TIME);
    _workTableRoot->SetActive(true);
    To<float>(*_workTableRoot, _workTableRoot->position.y, 0, TABLE_TIME).Ease(Ease::OutBack).Delay(APPEAR_TIME);
    _customRole->OnAddonBall();
    OnChooseCone();
}

void MakeIceCreamStep::ApplyNewBall(IceCreamBall& ball) {
    if (_balls.size() >= _completeSlots.size()) return ball.Object().Destroy();
    SceneObject& slot = *_completeSlots[_balls.size()];
    _balls.push_back(ball);
    ball.Object().SetParent(slot, Keep::WorldPlace);
    To<Vec3>(ball.Object(), ball.Object().position, Vec3(0), BALL_TIME).Ease(Ease::OutQuad).OnDone(this, &MakeIceCreamStep::BallArrived);
    To<Vec3>(ball.Object(), ball.Object().scale, Vec3(1), BALL_TIME);
    _workTable->SetCanMakeBall(_balls.size() < _completeSlots.size());
}

void MakeIceCreamStep::BallArrived() {
    OnBallIsIn();
    if (++_arrived < _completeSlots.size()) return _customRole->WantEat();
    _customRole->OnAddonBall();
    After(LOOK_TIME, this, &MakeIceCreamStep::FinishStep);
}

void MakeIceCreamStep::OnBeforeStepFinish() {
    HoldSceneObjectAndKeepPosition(ICECREAM_HOLD_CONE_ID, *_chooseCone);
    HoldSceneObjectAndKeepPosition(ICECREAM_HOLD_ROLE_ID, _customRole->Object());
    for (std::size_t i = 0; i < _balls.size(); ++i) Jobs::ItemCollector::Instance()->Enqueue(ICECREAM_HOLD_BALL_ID_START + int(i), _balls[i]->Object());
}

}
