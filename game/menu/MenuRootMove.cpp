/*
 * Moves the menu between two points by one height from 0 to 1, which a tween changes and each
 * update applies, and sends a message on arrival.
 */
#include "MenuRootMove.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::Menu {

using namespace Core::Messaging;
COMPONENT(MenuRootMove);

/// Also in a window that is turned on the way.
void MenuRootMove::OnUpdate() { _target->SetWorldPosition(mix(_downPosition->WorldPosition(), _upPosition->WorldPosition(), _height)); }

// Starts from the present height, so a move can be reversed halfway without a jump.
void MenuRootMove::Move(bool isUp) {
    _isRootUp = isUp;
    _moveCameraTweener.Kill();
    _moveCameraTweener = To(*this, _height, isUp ? 1 : 0, _moveDuration).OnDone([isUp] { OnCompleteMoveCamera(isUp); });
}

void MenuRootMove::OnCompleteMoveCamera(bool canShowVideo) { MessageCenter::Instance().TriggerEvent(MessageID::Menu_End_Appear_Chinese_Video, canShowVideo); }

}
