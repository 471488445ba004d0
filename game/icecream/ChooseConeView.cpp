/*
 * Offers a cone at each place and turns the one that is touched into the real cone. Appear creates
 * the options and listens to them; a touch leads through HandleTouch to Choose, which locks them
 * all, lets them shrink and sends the new cone to its parent.
 */
#include "ChooseConeView.h"
#include "Glacimo.h"
#include "engine/data/Describe.h"
#include "game/playables/loop/HintSystem.h"

namespace KivoWorld::IceCream {

COMPONENT(IceCreamConeOption);
COMPONENT(ChooseConeView);

static constexpr float LEAVE_TIME = 0.35f, COME_TIME = 0.7f;

void IceCreamConeOption::Offer(SceneObject& targetConePrefab, bool isNew) {
    _targetConePrefab = targetConePrefab;
    _newSign->SetActive(isNew);
    _canTrigger = true;
}

void IceCreamConeOption::HandleTouch(KivRaycastHit) {
    if (!_canTrigger) return;
    if (_choosenTimeline) _choosenTimeline->Play("");
    OnBeenChoosen(*this);
}

void ChooseConeView::Appear() {
    // Options are not removed after a choice, so a second call ends here.
    if (!_coneOptions.empty()) return;
    Object().SetActive(true);
    const auto config = Glacimo::Configuration();
    config->InTurn(IceCreamRewardType::Cone).Reset();
    for (const auto& place : _optionsConeParents) {
        const auto fresh = config->GetNew<IceCreamConeConfig>();
        // When no new cone is left, any other fills the place, without the sign for new ones.
        const auto cone = fresh ? fresh : config->GetAny<IceCreamConeConfig>();
        const auto option = cone->ConeOption->Instantiate(&*place)->Get<IceCreamConeOption>();
        option->Offer(*cone->ConePrefab, fresh);
        option->OnBeenChoosen.Add(this, &ChooseConeView::Choose);
        _coneOptions.push_back(option);
        if (const auto hints = Playables::HintSystem::Instance()) hints->AddHintTap(option->Get<Collider>());
    }
    _onAppear();
}

/// The cone itself comes from where it was offered.
void ChooseConeView::Choose(IceCreamConeOption& chosen) {
    // The chosen cone doubles as the lock, so a second touch cannot make another.
    if (_chooseCone) return;
    for (const auto& option : _coneOptions) {
        option->SetCanTrigger(false);
        To<Vec3>(option->Object(), option->Object().scale, Vec3(0), LEAVE_TIME).Ease(Ease::InBack);
    }
    chosen.Object().SetActive(false);
    _chooseCone = chosen.TargetConePrefab().Instantiate(&*_coneParent)->Get<IceCreamBallCone>();
    // Place and size are copied from the option before BackToParent, so that the way starts where
    // the child touched.
    _chooseCone->Object().SetWorldPosition(chosen.Object().WorldPosition());
    _chooseCone->Object().SetWorldScale(chosen.Object().WorldScale());
    _chooseCone->BeenChoose();
    _chooseCone->BackToParent(COME_TIME);
    // The view hides after 0.35 seconds, when the options have shrunk, while the cone takes 0.7 to
    // arrive. Listeners of OnChooseFinish get it before that, still on its way.
    After(LEAVE_TIME, this, &ChooseConeView::Hide);
    OnChooseFinish(*_chooseCone);
    _onChoose();
}

}
