/*
 * Leads through a mini-book, one level for each page. A release on the screen sends a message,
 * MoveToNextPage sets the page index and taps the goal of the current level, and ConfigureLevel
 * counts the index up and sets up the page it finds there. The index and the state of the move are
 * shared by all of them, and while a move is under way no other is accepted.
 */
#include "MiniBook.h"
#include "BookGestureController.h"
#include "MiniBooksText.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"
#include "game/core/base/RaiseEvent.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/playables/blocks/BcUpdateGoal.h"
#include "game/playables/loop/MinigameController.h"
#include "game/playables/loop/PrefabComponentsCache.h"

namespace KivoWorld::Books {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
using Playables::MinigameController;
ASSET(MiniBooksLevelGenerator);
COMPONENT(MiniBookPageHandler);
COMPONENT(MoveToNextPage);
COMPONENT(MiniBookLeveController);

// A page

void MiniBookPageHandler::Initialize() {
    // Without a go-ahead nothing is set up, and the listeners below are not added again.
    if (!BeginInitialize()) return;
    _booksTextHandler->Initialize();
    if (const auto game = MinigameController::Instance()) {
        game->OnStartLevelAction.Add(this, &MiniBookPageHandler::OnStartLevelAction);
        game->OnEndLevelAction.Add(this, &MiniBookPageHandler::OnEndLevelAction);
    }
}

Routine MiniBookPageHandler::Read() {
    AWAIT(Seconds(_delayPayVODuration));
    _onStartLevel();
    _booksTextHandler->Show();
}

void MiniBookPageHandler::Dispose() {
    // Comes first, so that a reading that still waits out its delay cannot show a text that is
    // already disposed of.
    _reading.Stop();
    if (_booksTextHandler) _booksTextHandler->Dispose();
    if (const auto game = MinigameController::Instance()) {
        game->OnStartLevelAction.Remove(this, &MiniBookPageHandler::OnStartLevelAction);
        game->OnEndLevelAction.Remove(this, &MiniBookPageHandler::OnEndLevelAction);
    }
}

// From page to page

std::shared_ptr<const Playables::IMinigameParameters> MiniBooksLevelGenerator::GetRandomParameters(const Playables::PlayedMinigame&) {
    // Nothing is random here: the parameters carry the index as it stands, and ConfigureLevel does
    // not read them.
    const auto parameters = std::make_shared<MiniBooksParameters>();
    parameters->PageIndex = _pageIndex;
    return parameters;
}

void MiniBooksLevelGenerator::ConfigureLevel(Playables::PrefabComponentsCache& level, const std::shared_ptr<const Playables::IMinigameParameters>&) {
    // Counted before use, so whoever sets the index must leave it one short of the page that is
    // wanted.
    SetPageIndex(_pageIndex + 1);
    level.Get<MiniBookLeveController>()->Initialize(_pages.at(std::size_t(_pageIndex)), _pageIndex);
}

void MoveToNextPage::OnCreate() {
    MessageCenter::Instance().AddUniqueEventListener(MessageID::GamePlay_MoveToNextPage, this, &MoveToNextPage::OnMoveToNextPage);
    MessageCenter::Instance().AddUniqueEventListener(MessageID::GamePlay_MoveToLastPage, this, &MoveToNextPage::OnMoveToLastPage);
    MoveToNextPageType = MovePageStateType::Free;
    // One short of page 0, so the first level shows the first page. The index outlives a level and
    // has to be reset for each book.
    MiniBooksLevelGenerator::SetPageIndex(-1);
}

void MoveToNextPage::Move(MovePageStateType way) {
    if (MoveToNextPageType != MovePageStateType::Free) return;
    MoveToNextPageType = way;
    // Two back, because ConfigureLevel adds one: from page 3 to 1, and then page 2 is shown.
    if (way == MovePageStateType::MoveToLastPage) MiniBooksLevelGenerator::SetPageIndex(MiniBooksLevelGenerator::PageIndex() - 2);
    const auto game = MinigameController::Instance();
    if (const auto level = game ? game->CurrentLevelGo() : nullptr) level->Get<Playables::BcUpdateGoal>()->OnReceiveTap();
}

void MiniBookLeveController::Initialize(const Ref<SceneObject>& pageHandler, int pageindex) {
    // A second call would put another page under the root and listen twice.
    if (_pageHandler) return;
    Core::Base::RaiseEvent::Raise(*this, pageindex == 0 ? _onFirstPageInitialize : _onOtherPageInitialize);
    _pageHandler = pageHandler->Instantiate(_root.Get())->Get<MiniBookPageHandler>();
    _pageHandler->Initialize();
    KivInput::Instance()->OnTouchUp.Add(this, &MiniBookLeveController::OnRelease);
    if (const auto game = MinigameController::Instance()) game->OnStartLevelAction.Add(this, &MiniBookLeveController::OnStartLevelAction);
}

void MiniBookLeveController::OnDestroy() { if (_pageHandler) _pageHandler->Dispose(); }

void MiniBookLeveController::OnRelease(KivTouch& touch) {
    if (MoveToNextPage::MoveToNextPageType != MovePageStateType::Free) return;
    // Negative leads on, positive leads back. In a window 1000 wide, a corner tap at 950 gives
    // 1000 - 1900 = -900 and one at 50 gives 900; a swipe from 600 to 400 gives -200. Caption
    // measures drags against the same limit, so a swipe that turns the page says no word.
    const float way = BookGestureController::IsCornerTap(touch) ? The<Stage>().size.x - 2 * touch.startPosition.x : touch.touchPosition.x - touch.startPosition.x;
    if (way < -MAX_TOUCH_OFFSET) MessageCenter::Instance().TriggerEvent(MessageID::GamePlay_MoveToNextPage);
    else if (way > MAX_TOUCH_OFFSET && MiniBooksLevelGenerator::PageIndex() > 0) MessageCenter::Instance().TriggerEvent(MessageID::GamePlay_MoveToLastPage);
}

}
