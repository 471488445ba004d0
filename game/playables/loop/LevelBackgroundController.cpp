/*
 * Moves a row of background roots so that each new level comes in on another page. Initialize lays
 * out the roots, gives them pictures and listens for the page messages, which set the direction.
 * GetLevelParent then chooses the root for a level and shifts the ids for previous, current and
 * next; PlayTransitionAnimation slides the row, and ReplaceBackground prepares the page that has
 * gone for use again. The direction must be set before GetLevelParent, as both the choice and the
 * layout depend on it.
 */
#include "LevelBackgroundController.h"
#include "engine/data/Describe.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Stage.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables {

using Core::Messaging::MessageCenter;
using Core::Messaging::MessageID;

COMPONENT(LevelBackgroundController);

void LevelBackgroundController::Initialize() {
    if (!BeginInitialize()) return;
    // With both at 0, the level's offset in GetLevelParent is 0 as well.
    if (!_enableMoveTrasition) _backgroundOffset = _transitDuration = 0;
    else if (_needMoveback)
        for (int i = 0; i < int(_backgroundsRoots.size()); ++i) {
            Vec3& place = _backgroundsRoots[std::size_t(i)]->position;
            // Spreads the roots to both sides: with an offset of 10, roots 0 to 4 stand at 0, 10,
            // -10, 30 and -30.
            place = {_backgroundOffset * float(i % 2 == 1 || i == 0 ? i : 1 - i), place.y, 0};
        }
    for (const auto& root : _backgroundsRoots) The<Stage>().PaintAhead(*root);
    _moveBackgroundOffset = _backgroundOffset;
    // The last root counts as next, so that the first build, which shifts the ids along, can take
    // root 0.
    _nextBgId = int(_backgroundsRoots.size()) - 1;

    // The second list is used when the first is empty; they are never mixed.
    _pictures = _spriteCaches.empty() ? _svgAssetCaches : _spriteCaches;
    if (!_pictures.empty())
        for (const auto& root : _backgroundsRoots) {
            // Pushed for each root, even without a sprite, so that _renderers and _shown keep the
            // same indices as the roots.
            _renderers.push_back(root->GetBelow<Sprite>());
            _shown.push_back(0);
            Show(_shown.size() - 1, int(_shown.size()) - 1);
        }
    MessageCenter::Instance().AddUniqueEventListener(MessageID::GamePlay_MoveToLastPage, this, &LevelBackgroundController::MoveToLastPage);
    MessageCenter::Instance().AddUniqueEventListener(MessageID::GamePlay_MoveToNextPage, this, &LevelBackgroundController::MoveToNextPage);
}

void LevelBackgroundController::ClearListeners() {
    _moveSequence.Kill();
    MessageCenter::Instance().RemoveEventListener(MessageID::GamePlay_MoveToLastPage, this, &LevelBackgroundController::MoveToLastPage);
    MessageCenter::Instance().RemoveEventListener(MessageID::GamePlay_MoveToNextPage, this, &LevelBackgroundController::MoveToNextPage);
}

void LevelBackgroundController::MoveToNextPage() {
    // Direction and sign change together: LoopBackground reads the one, LayOut and the animation
    // the other.
    _isMoveToPrevious = false;
    _moveBackgroundOffset = _backgroundOffset;
}

void LevelBackgroundController::MoveToLastPage() {
    _isMoveToPrevious = true;
    _moveBackgroundOffset = -_backgroundOffset;
}

void LevelBackgroundController::Show(std::size_t root, int picture) {
    // Wraps around: with 3 pictures, number 5 shows picture 2. The list must not be empty.
    _shown[root] = picture % int(_pictures.size());
    if (_renderers[root]) _renderers[root]->art = _pictures[std::size_t(_shown[root])];
}

std::optional<BackgroundSubLevel> LevelBackgroundController::GetLevelParent(int buildCount) {
    const int count = int(_backgroundsRoots.size());
    if (count == 0) return std::nullopt;
    if (_needMoveback) {
        LoopBackground(buildCount);
        // The first build has no page to leave, so the places from Initialize stand.
        if (buildCount > 1 && _enableMoveTrasition) LayOut();
    } else {
        _previousBgId = _currentBgId = _nextBgId;
        // Builds count from 1: with 3 roots, builds 1 to 4 take roots 0, 1, 2 and 0.
        _nextBgId = (buildCount - 1) % count;
    }
    return BackgroundSubLevel{_backgroundsRoots[std::size_t(_nextBgId)], {_isLevelInTheMiddleOfBG ? 0 : _backgroundOffset / 2, 0, 0}};
}

/// The next root is neither of the two that can be seen while the row moves.
void LevelBackgroundController::LoopBackground(int buildCount) {
    const int count = int(_backgroundsRoots.size());
    const int previous = _previousBgId, current = _currentBgId, next = _nextBgId;
    // Forward counts up and backward down: with 3 roots, n = 3 gives root 0 forward and root 2
    // backward.
    const auto at = [&](int n) { return _isMoveToPrevious ? count - 1 - n % count : n % count; };
    // The old ids are read before any is written. Forward, current becomes previous and next
    // becomes current; backward, next becomes previous and previous becomes current.
    const int behind = _isMoveToPrevious ? next : current, ahead = _isMoveToPrevious ? previous : next;
    _previousBgId = behind;
    _currentBgId = ahead;
    // Forward at build 3 with 3 roots, current 0 and next 1 move down one role and root 2 becomes
    // next. The tests below try neighbouring numbers when the choice is taken.
    _nextBgId = at(_isMoveToPrevious ? buildCount + 1 : buildCount - 1);
    if (_nextBgId == behind) _nextBgId = at(_isMoveToPrevious ? buildCount - 1 : buildCount + 1);
    if (_nextBgId == ahead) _nextBgId = at(buildCount);
    // The last resort steps one root on, so with two or more roots the new page differs from the
    // one being left.
    if (_nextBgId == Leaving()) _nextBgId = (_nextBgId + 1) % count;
}

/// However the pages were turned before, the new one comes in beside the one that is left, and no other lies over them.
void LevelBackgroundController::LayOut() {
    // With the left page at 0 and an offset of 10, the new one goes to 10 and the others to -10.
    // Turning back swaps the sides, as the offset is negative.
    const float here = _backgroundsRoots[std::size_t(Leaving())]->position.x;
    for (int i = 0; i < int(_backgroundsRoots.size()); ++i)
        if (i != Leaving()) _backgroundsRoots[std::size_t(i)]->position.x = here + (i == _nextBgId ? _moveBackgroundOffset : -_moveBackgroundOffset);
}

void LevelBackgroundController::PlayTransitionAnimation(std::function<void()> onComplete) {
    // Without a move, onComplete runs at once, and neither the message nor the recycling in
    // ReplaceBackground follows.
    if (!_enableMoveTrasition || _currentBgId < 0) return onComplete();
    _moveSequence.Kill();
    Sequence move(this);
    // Every root moves by the same amount, so the page that LayOut put one offset away ends where
    // the old one stood.
    for (const auto& root : _backgroundsRoots) move.Join(To(*root, root->position.x, root->position.x - _moveBackgroundOffset, _transitDuration));
    move.OnDone([this, onComplete = std::move(onComplete)] {
        // Runs before the roots are rearranged, so the caller still finds the old page where the
        // move left it.
        onComplete();
        ReplaceBackground();
    });
    _moveSequence = move;
    if (_transitionSound) Presentation::SoundManagerGame::PlaySfx(_transitionSound, Object());
}

void LevelBackgroundController::ReplaceBackground() {
    // Sent first, so listeners hear of the end even when no page is free and the method returns
    // early.
    MessageCenter::Instance().TriggerEvent(MessageID::GamePlay_CompleteTransition);
    int free = _isMoveToPrevious ? _currentBgId : _previousBgId;
    if (_needMoveback) {
        // Set outright, so that a remainder from a move that was cut short is not carried on from
        // level to level.
        _backgroundsRoots[std::size_t(_nextBgId)]->position.x = 0;
        if (free == _nextBgId) free = Leaving();            // two roots take turns
        if (free == _nextBgId) return;
    }
    // A negative id means that no page has been left yet.
    if (free < 0) return;
    const auto gone = std::size_t(free);
    float& x = _backgroundsRoots[gone]->position.x;
    // With move-back it waits beside the visible page, 1 or 1.5 offsets away. Otherwise it goes to
    // the end of the row: with 3 roots and an offset of 10, from -10 to 20.
    x = _needMoveback ? _moveBackgroundOffset * (_isLevelInTheMiddleOfBG ? 1 : 1.5f) : x + _backgroundOffset * float(_backgroundsRoots.size());
    // Changed now that the page has been moved away; Show wraps past the last picture.
    if (!_pictures.empty()) Show(gone, _shown[gone] + 1);
}

}
