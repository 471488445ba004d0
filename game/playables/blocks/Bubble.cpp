/*
 * Scales a bubble in or out, repeats a bounce on a timer and swaps its picture by key. The show
 * tween, the bounce and the timer all lead to the same object's scale, so they are stopped
 * together before a new toggle and on destruction.
 */
#include "Bubble.h"
#include "engine/canvas/Picture.h"
#include "engine/data/Describe.h"
#include "engine/draw/Sprite.h"
#include "game/presentation/sound/HubSounds.h"

namespace KivoWorld::Playables {

COMPONENT(Bubble);

static constexpr double FIRST_BOUNCE = 0.5, BETWEEN_BOUNCES = 2;    // seconds
static constexpr float BOUNCES_TO = 1.2f, HALF_BOUNCE = 0.15f;

void Bubble::Initialize() {
    if (BeginInitialize() && _spriteLib) _spriteEnties = _spriteLib->Library();
}

void Bubble::ToggleBubble(bool on, bool bunceAnimation) {
    KillAllTweens();
    // Vec3(on) is 1 or 0 on each axis, so this one tween both shows and hides. It starts from the
    // present scale, so a toggle halfway does not jump.
    _scaleTweener = To<Vec3>(Object(), Object().scale, Vec3(on), _bubbleTweenAttribute.TweenDuration).Ease(_bubbleTweenAttribute.TweenEase);
    if (bunceAnimation) _scaleTweener.OnDone(this, &Bubble::StartBubbleBounceAnimations);
    if (on) Presentation::HubSounds::PlayBubbleReward();
}

void Bubble::StartBubbleBounceAnimations() { _bounces = Every(BETWEEN_BOUNCES, FIRST_BOUNCE, this, &Bubble::Bounce); }

void Bubble::Bounce() {
    _bounceSequence.Kill();
    SceneObject& bubble = Object();
    _bounceSequence = Sequence(bubble).Append(To<Vec3>(bubble, bubble.scale, Vec3(BOUNCES_TO), HALF_BOUNCE))
                          .Append(To<Vec3>(bubble, bubble.scale, Vec3(1), HALF_BOUNCE)).Loop(2);
}

void Bubble::UpdateAsset(std::string key) {
    // Until Initialize has copied the library the list is empty, and each key counts as unknown.
    const auto found = std::ranges::find(_spriteEnties, key, &SpriteEntry::KeyName);
    const SpriteEntry entry = found == _spriteEnties.end() ? SpriteEntry() : *found;
    if (_image) _image->art = entry.Sprite;
    else if (_spriteRenderer) _spriteRenderer->art = entry.Sprite;
    else if (_svgRender) _svgRender->art = entry.Svg;
}

void Bubble::KillAllTweens() {
    _scaleTweener.Kill();
    _bounceSequence.Kill();
    _bounces.Cancel();
}

}
