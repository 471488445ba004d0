/*
 * Shows a greeting that slides in, rests, slides out and removes itself. ShowToast fills the name
 * into the localized text and makes the toast from its template, unless the name is empty or a
 * toast is still there. The toast starts its animation and destroys its own object when that
 * reports the end.
 */
#include "KivAccountWelcomeBackToast.h"
#include "engine/data/Describe.h"
#include "framework/account/KivAccountMessages.h"
#include "framework/core/tweens/KivTweenTransform.h"

COMPONENT(KivAccountWelcomeBackToastUI);
COMPONENT(KivAccountWelcomeBackToastUIAnimation);

void KivAccountWelcomeBackToast::ShowToast(const std::string& name) {
    World& world = World::Get();
    if (name.empty() || world.First<KivAccountWelcomeBackToastUI>()) return;
    world.Template("account/KivAccountWelcomeBackToastUI").Instantiate(&world.Root())->Get<KivAccountWelcomeBackToastUI>()
        ->Show(KivAccountMessages::Fill(KivAccountMessages::GetLocalizedMessage(KivAccountMessages::WelcomeBackToast), "[Name]", name));
}

void KivAccountWelcomeBackToastUI::Show(const std::string& welcomeBackText) {
    _welcomeBackText->Set(welcomeBackText);
    const auto animation = Get<KivAccountWelcomeBackToastUIAnimation>();
    animation->OnToastAnimationDone.Add(this, &KivAccountWelcomeBackToastUI::Done);
    animation->Show();
}

Routine KivAccountWelcomeBackToastUIAnimation::Animate() {
    _animationTarget->position = Vec3(_startPosition, 0);
    KivTweenTransform::KivMoveLocal(*_animationTarget, _targetPosition, TransitionDuration, KivTweenEaseType::BackInOut);
    // The tween runs beside this routine, so the wait must cover both the slide and the rest: 1.2
    // + 1.2 = 2.4 seconds.
    AWAIT(Seconds(TransitionDuration + HideDelay));
    KivTweenTransform::KivMoveLocal(*_animationTarget, _startPosition, TransitionDuration, KivTweenEaseType::BackInOut);
    AWAIT(Seconds(TransitionDuration));
    // Done destroys the object this component sits on, so nothing that uses it may follow.
    OnToastAnimationDone();
}
