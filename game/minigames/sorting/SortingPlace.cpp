/*
 * Takes in a dropped thing, keeps it if its type fits and gives it back if not, and moves the
 * place on and off the screen. FitIn leads to StartAttach and from there to TakeIn of the derived
 * class, which has to finish with EndAttach; that tells the listeners how it ended. One thing is
 * in hand at a time, so a new one first hurries the old one to its end.
 */
#include "SortingPlace.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokeExtensions.h"
#include "game/playables/blocks/BcSlot.h"
#include "game/playables/loop/Difficulty.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

using InvokeExtensions::InvokeArray;

BASE(SortingPlace);

void SortingPlace::Initialize(int trashType, Ref<KivCommon::SoundInfo> typeVoice) {
    _trashType = trashType;
    _typeVoice = typeVoice;
    if (const auto slot = Get<BcSlot>()) slot->RegisterFitInMethod([this](BcDraggable& item) { return FitIn(item); });
}

// What is returned tells the slot whether the thing fits. A wrong thing is still taken in hand to
// be given back, while something that can't be sorted is refused without any of that.
bool SortingPlace::FitIn(BcDraggable& item) {
    const auto trash = item.Get<TrashSortingTrash>();
    if (!trash) return false;
    const bool isCorrect = trash->TrashType() == _trashType;
    StartAttach(*trash, isCorrect);
    return isCorrect;
}

void SortingPlace::StartAttach(TrashSortingTrash& trash, bool isCorrect) {
    // Must come before the fields are set: the end of the earlier attach still reads its own thing
    // and its own result from them.
    ForceStopAttach();
    _controlTrash = trash;
    _isInAttach = true;
    _isCorrectAttach = isCorrect;
    InvokeArray(isCorrect ? _onStartCorrectAttach : _onStartWrongAttach);
    if (isCorrect) trash.SetBeenAttach();
    else trash.SetIsPlayingSpitout(true);
    // Comes last, as a derived class may finish at once and EndAttach needs all that was set
    // above.
    TakeIn(trash, isCorrect);
}

void SortingPlace::EndAttach() {
    // A second call does nothing, for instance when both the animation and HurryUp come to the
    // end.
    if (!std::exchange(_isInAttach, false)) return;
    TrashSortingTrash& trash = *std::exchange(_controlTrash, nullptr);
    trash.SafeKillAttachSequence();
    if (_isCorrectAttach) Keep(trash);
    else {
        trash.SetIsPlayingSpitout(false);
        trash.BackToOriginPoint();
    }
    InvokeArray(_isCorrectAttach ? _onEndCorrectAttach : _onEndWrongAttach);
    const auto skill = PlayerSkillPointsToAdd::Instance();
    if (skill) _isCorrectAttach ? skill->OnCorrectAction() : skill->OnWrongAction();
    (_isCorrectAttach ? OnAttachTrashFinish : OnSpitoutTrashFinish)(*this);
}

// The flag is up only while the old attach ends, so listeners can tell this end from a normal one
// and put off what would disturb the thing that comes next.
void SortingPlace::ForceStopAttach() {
    _isInForceStopAttach = true;
    if (_isInAttach) HurryUp();
    _isInForceStopAttach = false;
}

void SortingPlace::SayType() { Presentation::SoundManagerGame::PlaySfx(_typeVoice, Object()); }

// On and off the screen

void SortingPlace::Move(Tween move, float delay, const std::vector<Ref<Invokable>>& actions) {
    _moveTweener = move.Delay(delay).OnBegin([actions] { InvokeArray(actions); });
}

void SortingPlace::ComeInScreen(const Vec3& localPosition, float duration, float delay) {
    // An unfinished move is brought to its end first, including its Rest, and only then is the
    // place woken up. The other way round it would be put to sleep again.
    _moveTweener.Complete();
    Object().SetActive(true);
    Get<Collider>()->SetEnabled(true);
    Move(To(Object(), Object().position, localPosition, duration), delay, _onComeIn);
}

void SortingPlace::GetOutScreen(const Vec3& worldPosition, float duration, float delay) {
    _moveTweener.Complete();
    // Switched off at once and not when the move begins, so nothing can be dropped on it during
    // the delay either.
    Get<Collider>()->SetEnabled(false);
    Move(MoveTo(Object(), worldPosition, duration), delay, _onGetOut);
    _moveTweener.OnDone(this, &SortingPlace::Rest);
}

}
