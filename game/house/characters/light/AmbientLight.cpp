/*
 * Keeps the darkness in step with the lamps. The broadcaster tells of a lamp going on or off; each
 * controller adds up the entries that bear its own id, publishes the resulting light level and
 * shows it, at once or by a fade. A controller hears nothing before Initialize.
 */
#include "AmbientLight.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/catalogue/GlobalVariables.h"
#include "game/shell/catalogue/GlobalKeys.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
using Dialogue::GlobalVariables;
COMPONENT(AmbientLightBroadcaster);
COMPONENT(AmbientLightController);

static constexpr float NIGHT_FALLS = 0.5f;          // outside, once there is less light than that

void AmbientLightBroadcaster::Tell(bool isOn, bool fades) const {
    MessageCenter::Instance().TriggerEvent(isOn ? MessageID::Gameplay_BrightenAmbientLight : MessageID::Gameplay_DarkenAmbientLight, _affectAmbientEntry, fades);
}

void AmbientLightController::Initialize() {
    // A second call must not add the listeners twice.
    if (std::exchange(_isInitialized, true)) return;
    Show(0, 0);
    if (_maxAlpha <= _minAlpha) Log::Error("the darkness has no range: its least alpha is not below its most", Object().Path());
    MessageCenter::Instance().AddEventListener(MessageID::Gameplay_BrightenAmbientLight, this, &AmbientLightController::BrightenAmbientLight);
    MessageCenter::Instance().AddEventListener(MessageID::Gameplay_DarkenAmbientLight, this, &AmbientLightController::DarkenAmbientLight);
}

// The fade calls back into this object, so it must not outlive it.
void AmbientLightController::OnDestroy() { _lightFadeTween.Kill(); }

void AmbientLightController::UpdateAmbientLight(const AffectAmbientEntry& entry, bool fades, bool isOn) {
    if (entry.AmbientId != _ambientLightID) return;
    // The sum itself stays unclamped. With a most of 0.8, two lamps of 0.5 going off make 1.0,
    // shown as 0.8; one back on leaves 0.5, not 0.3.
    _currentAlpha += isOn ? -entry.AmbientRatio : entry.AmbientRatio;
    // std::clamp needs its bounds in order, which the inner max ensures even for a range set the
    // wrong way round.
    const float alpha = std::clamp(_currentAlpha, _minAlpha, std::max(_minAlpha, _maxAlpha));
    // Others read the level aimed at, not the one a fade has reached.
    SetGlobalLightLevel(entry, isOn, LightLevel(alpha));
    _lightFadeTween.Kill();
    // Starts from what is seen now, so a fade cut short goes on without a jump.
    const float before = _svgRenderer->color.a, nightBefore = _nightShown, night = LightLevel(alpha) < NIGHT_FALLS ? 1 : 0;
    if (fades) _lightFadeTween = To<float>(*this, 0, 1, _lightFadeDuration, [=, this](float share) { Show(glm::mix(before, alpha, share), glm::mix(nightBefore, night, share)); });
    else Show(alpha, night);
}

void AmbientLightController::Show(float alpha, float night) {
    _svgRenderer->color.a = alpha;
    _nightShown = night;
    for (const auto& view : _night) view->color.a = night;
}

void AmbientLightController::SetGlobalLightLevel(const AffectAmbientEntry& entry, bool isOn, float level) const {
    GlobalVariables::Set(GlobalKeys::LightLevel(int(_ambientLightID)), level);
    GlobalVariables::Set(GlobalKeys::LastChangedLightSourceType, int(entry.ObjectType));
    GlobalVariables::Set(GlobalKeys::LastChangedLightSourceState, isOn);
    // Last, so that the three variables are already set when it speaks.
    if (_darkDialogue) _darkDialogue->Remark();
}

}
