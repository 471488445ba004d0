/*
 * Completes a model's references at creation: a part assigned beforehand is kept, and just a null
 * one is looked up, staying null where the object has none.
 */
#include "ModelInfo.h"
#include "engine/data/Describe.h"

namespace KivoWorld::House {

COMPONENT(ModelInfo, -10);                          // before the body that it belongs to

template <class T> static void FindBeside(const Component& model, Ref<T>& part) {
    if (!part) part = model.Get<T>();
}

void ModelInfo::OnCreate() {
    FindBeside(*this, _animator);
    FindBeside(*this, _eyeMotion);
    FindBeside(*this, _soundSource);
    FindBeside(*this, _voiceSource);
    FindBeside(*this, _mouthCollider);
    FindBeside(*this, _eyes);
    FindBeside(*this, _director);
}

}
