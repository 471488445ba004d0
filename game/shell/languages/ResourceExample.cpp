/*
 * Loads two translators side by side, each with its own callback, so neither text waits for the
 * other.
 */
#include "ResourceExample.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Core::Localization::Example {

COMPONENT(ResourceExample);

void ResourceExample::Initialize() {
    ObjectLocalizer::Initialize();
    _danish = std::make_unique<Localization::Translator>("Minigames/Game1/Localization/");
    _danish->Load(KivBaseLanguage::Danish, Handler<>(this, &ResourceExample::OnDanishLoaded));
}

}
