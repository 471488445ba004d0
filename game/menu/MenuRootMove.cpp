#include "MenuRootMove.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::Menu {

using namespace Core::Messaging;
COMPONENT(MenuRootMove);

void MenuRootMove::OnUpdate() {
    if (_isRootUp && !_moveCameraTweener.Running()) _target->SetWorldPosition(_upPosition->WorldPosition());     // also in a window that was turned
}

void MenuRootMove::Move(bool isUp) {
    _isRootUp = isUp;
    _moveCameraTweener.Kill();
    _moveCameraTweener = MoveTo(*_target, (isUp ? _upPosition : _downPosition)->WorldPosition(), _moveDuration).OnDone([isUp] { OnCompleteMoveCamera(isUp); });
}

void MenuRootMove::OnCompleteMoveCamera(bool canShowVideo) { MessageCenter::Instance().TriggerEvent(MessageID::Menu_End_Appear_Chinese_Video, canShowVideo); }

}
