/*
 * Places several objects from one shared factor, anew in each update. SetFactor changes the factor
 * directly, while UpdateToFactor starts a way that OnUpdate carries on until its progress reaches
 * 1.
 */
#include "TransformByFactor.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

COMPONENT(TransformByFactor);

void TransformByFactor::UpdateToFactor(float targetFactor, std::function<void()> callback) {
    _updateStartFactor = _factor;
    _updateTargetFactor = targetFactor;
    _updateProgress = 0;
    _isInUpdateFactor = true;
    _updateFinish = std::move(callback);
}

void TransformByFactor::OnUpdateFinish() {
    // Called while a way is under way, this leaves _isInUpdateFactor set, so the next OnUpdate
    // finds the progress at its end and brings the factor to the target.
    _updateProgress = 1;
    // The callback is taken out before it is called, so it runs once and may itself start another
    // way.
    if (const auto call = std::exchange(_updateFinish, {})) call();
}

void TransformByFactor::OnUpdate() {
    if (_isInUpdateFactor) {
        _updateProgress += _updateFactorSpeed * float(World::Get().time.delta);
        if (_updateProgress >= 1 - World::MOMENT) {
            _isInUpdateFactor = false;
            OnUpdateFinish();                               // may begin another way
        }
        _factor = Blend(_updateStartFactor, _updateTargetFactor, _updateProgress);
    }
    for (const auto& one : _datas) {
        if (!one.Target) continue;
        if (one.NeedMove) one.Target->position = Blend(one.StartPosition, one.EndPosition, _factor);
        if (one.NeedScale) one.Target->scale = Blend(one.StartScale, one.EndScale, _factor);
        if (one.NeedRotate) one.Target->rotation = Blend(one.StartEulerAngle, one.EndEulerAngle, _factor);
    }
}

}
