/*
 * Looks up letters by their exact key and builds them from their templates, tinted with the colour
 * of their entry.
 */
#include "LetterLibrary.h"
#include "engine/data/Describe.h"
#include "game/playables/blocks/EyesController.h"

namespace KivoWorld::Playables::CategoryGames::TracingLetters {

ASSET(LetterLibrary);
COMPONENT(TracingLettersLetter);

const LetterEntry* LetterLibrary::GetEntry(std::string_view key) const {
    const auto found = std::ranges::find(_library, key, &LetterEntry::KeyName);
    // Points into the library's own vector, so it holds only as long as that is not changed.
    if (found != _library.end()) return &*found;
    Log::Error("there is no letter '" + std::string(key) + "'", Path());
    return nullptr;
}

void TracingLettersLetter::SetLetterColor(Color color) {
    for (const auto& drawing : _coloredSvg) drawing->color = color;
}

Ref<SceneObject> TracingLettersLetter::Make(const LetterEntry& entry, SceneObject& parent, Vec3 position, Vec3 scale) {
    const auto letter = entry.LetterAsset->Instantiate(&parent, [&](SceneObject& letter) {
        letter.position = position;
        letter.scale = scale;
    });
    // Only the drawings listed in the letter take the colour; its other parts keep their own.
    letter->Get<TracingLettersLetter>()->SetLetterColor(entry.LetterColor);
    return letter;
}

}
