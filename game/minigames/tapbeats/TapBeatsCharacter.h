#pragma once
#include "TapBeatsConfiguration.h"
#include "game/playables/blocks/Updaters.h"

namespace KivoWorld::Playables::CategoryGames::TapBeats {

/// The sign of a line, on its key and on its notes. It lights up when its turn has come.
class TapBeatsCharacter {
public:
    /// A copy from the pool. A line without one has no sign.
    void Create(const TapBeatsConfiguration& configuration, int keyIndex, SceneObject& parent);
    void Release();
    void SetColor(Color color) const;

private:
    Ref<SceneObject> _character;
    std::vector<Ref<ColorUpdater>> _colorUpdaters;
};

/// A copy of a template from the pool, awake at its parent's place.
Ref<SceneObject> Borrow(SceneObject& source, SceneObject& parent);
void GiveBack(Ref<SceneObject>& copy);

}
