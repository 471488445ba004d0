/*
 * Lends pooled copies of templates and uses them for the sign of a line. Create borrows the sign
 * and collects its colour updaters, SetColor passes colours to them, and Release returns the copy.
 */
#include "TapBeatsCharacter.h"
#include "game/core/base/SceneObjectPool.h"

namespace KivoWorld::Playables::CategoryGames::TapBeats {

Ref<SceneObject> Borrow(SceneObject& source, SceneObject& parent) {
    const auto copy = Core::Base::SceneObjectPool::Instance()->Obtain(source);
    copy->SetParent(parent);
    // A used copy may still have its last place, turn and size, so all are reset.
    copy->position = Vec3(0);
    copy->rotation = Angles();
    copy->scale = Scale();
    copy->SetActive(true);
    return copy;
}

void GiveBack(Ref<SceneObject>& copy) {
    // The caller's reference is emptied first, so giving back twice does nothing the second time.
    const auto done = std::exchange(copy, nullptr);
    const auto pool = Core::Base::SceneObjectPool::Instance();
    if (done && pool) pool->Release(*done);         // at the end there is none
}

void TapBeatsCharacter::Create(const TapBeatsConfiguration& configuration, int keyIndex, SceneObject& parent) {
    const auto* line = configuration.GetMusicScoreLineConfigByIndex(keyIndex);
    if (!line || !line->Character) return;
    _character = Borrow(line->Character->Object(), parent);
    _colorUpdaters = _character->GetAllBelow<ColorUpdater>();
}

void TapBeatsCharacter::Release() {
    _colorUpdaters.clear();
    GiveBack(_character);
}

void TapBeatsCharacter::SetColor(Color color) const {
    for (const auto& updater : _colorUpdaters) updater->ReceiveColor(color);
}

}
