/*
 * Scales the panel and its icons with tweens, timed by a single routine. Every motion begins with
 * KillAnimator, so the newest wins and the callback of an interrupted one does not come.
 * AnimateInPanel only grows things to full size: the caller first sets the start with
 * AnimateInstantly, as CP3Panel does.
 */
#include "CP3PanelAnimator.h"
#include "CP3Panel.h"
#include "engine/data/Describe.h"
#include "framework/core/tweens/KivTweenTransform.h"

COMPONENT(CP3PanelAnimator);

namespace CP3PanelAnimationConfig {
static constexpr float PanelScaleUpDuration = 0.3f, PanelScaleDownDuration = 0.4f, PanelDelayBetweenIcons = 0.1f, PanelIconScaleUpDuration = 0.3f, PanelDelayToShowBadge = 0.05f,
                       PanelIconBadgeScaleUpDuration = 0.2f;
}

void CP3PanelAnimator::KillAnimator(SceneObject& panel) {
    // Stopping the routine also drops its pending callback; an old way out could otherwise hide a
    // panel that has just come back.
    _motion.Stop();
    KivTweenTransform::StopAll(panel);
}

void CP3PanelAnimator::AnimateInstantly(SceneObject& panel, const Icons& icons, bool isIn) {
    KillAnimator(panel);
    const Vec3 scale(isIn ? 1.0f : 0.0f);
    panel.scale = scale;
    for (const auto& icon : icons) icon->Object().scale = icon->Badge()->scale = scale;
}

void CP3PanelAnimator::AnimateInPanel(SceneObject& panel, const Icons& icons, std::function<void()> done) {
    KillAnimator(panel);
    _motion = Start(In(panel, icons, std::move(done)));
}

// The arguments are held by value because the routine goes on after the caller's list of icons is
// gone. Two icons without badges start at about 0.4 and 0.5 seconds and come to rest at 0.8, when
// done is called.
Routine CP3PanelAnimator::In(Ref<SceneObject> panel, Icons icons, std::function<void()> done) {
    using namespace CP3PanelAnimationConfig;
    KivTweenTransform::KivScale(*panel, Vec3(1), PanelScaleUpDuration, KivTweenEaseType::LinearNone);
    AWAIT(Seconds(PanelScaleUpDuration));
    float rest = 0;                                         // of the last motion
    for (const auto& icon : icons) {
        AWAIT(Seconds(PanelDelayBetweenIcons));
        KivTweenTransform::KivScale(icon->Object(), Vec3(1), PanelIconScaleUpDuration, KivTweenEaseType::BackOut);
        rest = PanelIconScaleUpDuration;
        // CP3PanelIcon::SetIconData switches the badge on or off, so it has to run before the
        // motion.
        if (!icon->Badge()->IsActiveItself()) continue;
        AWAIT(Seconds(PanelDelayToShowBadge));
        KivTweenTransform::KivScale(*icon->Badge(), Vec3(1), PanelIconBadgeScaleUpDuration, KivTweenEaseType::BackOut);
        rest = PanelIconBadgeScaleUpDuration;
    }
    AWAIT(Seconds(rest));
    done();
}

void CP3PanelAnimator::AnimateOutPanel(SceneObject& panel, std::function<void()> done) {
    KillAnimator(panel);
    _motion = Start(Out(panel, std::move(done)));
}

Routine CP3PanelAnimator::Out(Ref<SceneObject> panel, std::function<void()> done) {
    using namespace CP3PanelAnimationConfig;
    KivTweenTransform::KivScale(*panel, Vec3(0), PanelScaleDownDuration, KivTweenEaseType::BackIn);
    AWAIT(Seconds(PanelScaleDownDuration));
    done();
}
