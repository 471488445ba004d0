/*
 * Shows Kivo through a second camera at a spot the game menu names. The target location becomes an
 * offset, which goes out as House_ResetUICamera and comes back to ResetCamera here; that splits
 * the layers between the two cameras, and from then on the late update keeps the second one at
 * that offset from him. Hiding the menu gives the main camera its saved layers back.
 */
#include "UiCharacterCamera.h"
#include "engine/data/Describe.h"
#include "engine/draw/Drawable.h"
#include "game/core/helpers/SortingExtensions.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "game/shell/data/HouseTypes.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
namespace LayerMaskExtensions = Core::Helpers::Extensions::LayerMaskExtensions;
COMPONENT(UiCharacterCamera);
COMPONENT(UICameraCheck);

void UiCharacterCamera::OnCreate() {
    _cachedLayerMask = Camera::Main()->layers;
    MessageCenter::Instance().AddUniqueEventListener(MessageID::House_GameMenuTargetLocation, this, &UiCharacterCamera::CalculateDistanceToKivo);
    MessageCenter::Instance().AddUniqueEventListener(MessageID::House_ResetUICamera, this, &UiCharacterCamera::ResetCamera);
    MessageCenter::Instance().AddUniqueEventListener(MessageID::House_HideGameMenu, this, &UiCharacterCamera::RevertCamera);
}

SceneObject& UiCharacterCamera::Kivo() { return ActorBridge::GetActor(int(Actors::KIVO))->Object(); }

void UiCharacterCamera::SetOwnLayer(const SceneObject& kivo) {
    for (const auto& part : kivo.GetAllBelow<Drawable>(true)) part->Object().layer = {int(LayerMaskExtensions::LayerName::Kivo)};
}

void UiCharacterCamera::CalculateDistanceToKivo(Vec3 targetPosition) {
    // The offset makes Kivo appear where the target is on the screen. With this camera at x 10 and
    // the spot falling on x 12 at his depth, it is -2; if he stands at x 5 the camera goes to 3,
    // and 5 lies on the spot.
    const Vec3 seen = Camera::Main()->ToScreen(targetPosition), here = Object().WorldPosition();
    MessageCenter::Instance().TriggerEvent(MessageID::House_ResetUICamera, here - Get<Camera>()->ToWorld(seen, Kivo().WorldPosition().z - here.z), int(LayerMaskExtensions::LAYER_MASK_INDEX_KIVO));
}

void UiCharacterCamera::ResetCamera(Vec3 offset, int layerMask) {
    _offset = offset;
    const auto body = Kivo().Get<ActorBridge>();
    body->Actor()->DisableActor();
    body->FaceTo(-1.0f);
    SetOwnLayer(Kivo());
    Get<Camera>()->layers.bits = std::uint32_t(layerMask);
    // Taken from the saved mask, so a second reset does not add up: 0111 without 0100 gives 0011
    // each time.
    Camera::Main()->layers.bits = _cachedLayerMask.bits & ~std::uint32_t(layerMask);
    Get<Camera>()->SetEnabled(true);
}

void UiCharacterCamera::OnLateUpdate() {
    if (Get<Camera>()->IsEnabled()) Object().SetWorldPosition(Kivo().WorldPosition() + _offset);
}

void UiCharacterCamera::RevertCamera() {
    Camera::Main()->layers = _cachedLayerMask;
    Get<Camera>()->SetEnabled(false);
}

}
