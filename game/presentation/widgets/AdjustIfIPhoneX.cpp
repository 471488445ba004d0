/*
 * Replaces a position, a size or a snap offset once at start-up on iPhones with a notch, and
 * leaves other devices as they are laid out.
 */
#include "AdjustIfIPhoneX.h"
#include "engine/data/Describe.h"
#include "engine/device/Host.h"
#include "engine/draw/Stage.h"

namespace KivoWorld::Core::Helpers::iPhoneX {

COMPONENT(AdjustIfIPhoneX_RectTransform_AnchoredPosition);
COMPONENT(AdjustIfIPhoneX_RectTransform_SizeDelta);
COMPONENT(AdjustIfIPhoneX_ScrollViewSnap_SnapOffset);

// A safe area other than the full screen, which is 0 to 1 on both axes, counts as a notch.
static bool HasNotch() { return The<Host>().platform == Platform::IPhone && The<Stage>().safe != Box{{0, 0}, {1, 1}}; }

void AdjustIfIPhoneX_RectTransform_AnchoredPosition::OnStart() {
    if (HasNotch()) Object().position = Vec3(newAnchoredPosition, Object().position.z);
}
void AdjustIfIPhoneX_RectTransform_SizeDelta::OnStart() {
    if (HasNotch()) Object().size = newSizeDelta;
}
void AdjustIfIPhoneX_ScrollViewSnap_SnapOffset::OnCreate() {
    if (HasNotch()) Get<Presentation::ScrollViewSnap>()->SetSnapOffset(newSnapOffset);
}

}
