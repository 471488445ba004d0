/*
 * Counts down a tooth's cleaning time while bristles stay on it, and shows the rest as dirt, foam
 * and germs. Initialized comes first, since it sets that time and the germs. The contact handlers
 * hand the tooth's state and angle to the brush, and CleanTeeth finishes the tooth and tells the
 * listeners.
 */
#include "ToothArea.h"
#include "common/math/Mathf2.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/physics/Contact.h"
#include "game/core/helpers/GraphicExtensions.h"

namespace KivoWorld::Jobs {

using Core::Helpers::Extensions::SetAlphaExtensions::SetAlpha;
COMPONENT(ToothArea);

static constexpr float EXTRA_CLEAN_TIME = 0.8f, MIN_ALPHA = 0.4f, CLEAN = 0.1f, RINSE = 0.5f;
static constexpr int BACTERIA_ANGLE = 30;

void ToothArea::Initialized(const FrameAnimationData& frames, const SceneObject& germ) {
    // Call this once for a tooth: the field is tripled in place, so 1 becomes 3 seconds and a
    // second call would make it 9.
    _originalCleanTime = _cleanTeethTime *= 3;
    const int count = _bacterias.empty() ? 0 : Mathf2::BetterRandomInt(0, int(_bacterias.size()));
    for (int i = 0; i < count; ++i) {
        // A place can be drawn twice; then its germs share the scale and angle that were set last.
        const auto& place = _bacterias[std::size_t(Mathf2::BetterRandomInt(0, int(_bacterias.size()) - 1))];
        const auto animation = germ.Instantiate(&*place)->Get<ItemFrameAnimation>();
        animation->SetFrameIntoAnimation(frames.Assets);
        animation->SetFrameAnimationTimeScale(frames.TimeScale);
        animation->PlayAnimation();
        place->scale = Vec3(The<Random>().Between(_minBacteriaScale, _maxBacteriaScale));
        place->rotation = Angles(float(Mathf2::BetterRandomInt(-BACTERIA_ANGLE, BACTERIA_ANGLE - 1)));
        _appearBacterias.push_back(animation);
    }
    if (count > 0) _deltaClean = _cleanTeethTime / float(count);
}

void ToothArea::Touched(const Contact& contact, bool isTouching) {
    const auto brush = ToothbrushItem::Of(contact);
    if (!brush) return;
    if (isTouching) brush->SetTeethBrushState(_toothbrushState);
    brush->Touch(isTouching);
}

void ToothArea::OnContactStay(const Contact& contact) {
    const auto brush = ToothbrushItem::Of(contact);
    if (!brush) return;
    brush->Set3DToothbrushAngle(_toothbrushAngle, false);
    // The brush has already turned, so it follows a clean tooth too. Before Initialized the
    // original time is 0, and the foam would divide by it.
    if (_isCompleteClean || _originalCleanTime <= 0) return;
    _cleanTeethTime -= float(World::Get().time.delta);
    if (_dirtyTooth) SetAlpha(*_dirtyTooth, std::max(MIN_ALPHA, _cleanTeethTime * 1.2f));
    if (_foam) SetAlpha(*_foam, 1 - _cleanTeethTime / _originalCleanTime);
    // With 3 seconds and 3 germs _deltaClean is 1, so they go when less than 2.2, 1.2 and 0.2
    // seconds are left. A long frame can take several.
    while (!_appearBacterias.empty() && _cleanTeethTime + _deltaClean * EXTRA_CLEAN_TIME < _deltaClean * float(_appearBacterias.size())) {
        _appearBacterias.back()->StopAnimation();
        _appearBacterias.pop_back();
    }
    if (_finishBlockWhenKillAllBacteria && _cleanTeethTime < CLEAN) CleanTeeth();
}

void ToothArea::CleanTeeth() {
    // Makes a second call harmless, so listeners hear of a tooth once.
    if (std::exchange(_isCompleteClean, true)) return;
    if (_dirtyTooth) _dirtyTooth->Object().SetActive(false);
    if (_foam) To<float>(*_foam, _foam->color.a, 0, RINSE);
    for (const auto& germ : std::exchange(_appearBacterias, {})) germ->StopAnimation();
    OnCleanTheTeeth(*this);
}

}
