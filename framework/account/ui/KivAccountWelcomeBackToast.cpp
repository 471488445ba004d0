#include "KivAccountWelcomeBackToast.h"
#include "engine/data/Describe.h"
#include "framework/account/KivAccountMessages.h"
#include "framework/core/tweens/KivTweenTransform.h"

COMPONENT(KivAccountWelcomeBackToast);

void KivAccountWelcomeBackToast::ShowToast(const std::string& name) {
    World& world = World::Get();
    if (name.empty() || world.First<KivAccountWelcomeBackToast>()) return;
    const auto toast = world.Template("account/KivAccountWelcomeBackToast").Instantiate(&world.Root())->Get<KivAccountWelcomeBackToast>();
    toast->_welcomeBackText->Set(KivAccountMessages::Fill(KivAccountMessages::GetLocalizedMessage(KivAccountMessages::WelcomeBackToast), "[Name]", name));
    toast->Start(toast->Animate());
}

Routine KivAccountWelcomeBackToast::Animate() {
    _animationTarget->position = Vec3(_startPosition, 0);
    KivTweenTransform::KivMoveLocal(*_animationTarget, _targetPosition, TransitionDuration, KivTweenEaseType::BackInOut);
    AWAIT(Seconds(TransitionDuration + HideDelay));
    KivTweenTransform::KivMoveLocal(*_animationTarget, _startPosition, TransitionDuration, KivTweenEaseType::BackInOut);
    AWAIT(Seconds(TransitionDuration));
    Object().Destroy();
}
