/*
 * Opens and closes a box, tells its listeners, and closes it when an activity starts or stops.
 */
#include "Toybox.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/world/camera/CameraController.h"

namespace KivoWorld::House {

using namespace Core::Messaging;

COMPONENT(Toybox);

void Toybox::OnStart() {
    TogglableObject::OnStart();
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Gameplay_StartActivity, this, &Toybox::OnActivityStarts);
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Gameplay_StopActivity, this, &TogglableObject::ForceClose);
}

void Toybox::OpenBox() {
    const auto camera = World::Get().First<CameraController>();
    // On another floor nothing is marked as opened, so a later CloseBox stays silent too. Without
    // a camera the box opens anywhere.
    if (camera && camera->FloorLevelContainer().GetNearestLevelIndex(Object().WorldPosition()) != camera->CurrentFloorLevelID()) return;
    _opened = true;
    if (camera) camera->ShowInItsRoom(Object());            // and whoever comes to it
    _onOpened();
    _onCalled(true);
}

void Toybox::CloseBox() {
    // The flag is cleared before the events, so closing twice, or from within a listener, reports
    // once.
    if (!std::exchange(_opened, false)) return;
    _onClosed();
    _onCalled(false);
}

}
