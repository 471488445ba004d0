/*
 * Keeps a single message box: opening one disposes of the last, puts a copy of a template under
 * the world's root and fills it in.
 */
#include "KivGenericPopupManager.h"
#include "engine/core/World.h"

bool KivGenericPopupManager::IsShowing() {
    // A box that has begun to end counts as gone, even while the reference still holds it.
    const auto& popup = The<KivGenericPopupManager>()._genericPopupUI;
    return popup && !popup->IsEnding();
}

KivGenericPopupUI& KivGenericPopupManager::Open(const KivGenericPopupBaseConfiguration& configuration) {
    auto& popup = The<KivGenericPopupManager>()._genericPopupUI;
    if (popup) popup->Dispose();
    World& world = World::Get();
    const SceneObject& original = world.Template(configuration.IsScalable ? GenericPopupResourcePath : GenericPopupFixedSizeResourcePath);
    popup = original.Instantiate(&world.Root())->Get<KivGenericPopupUI>();
    popup->SetupPopupAndShow(configuration);
    return *popup;
}
