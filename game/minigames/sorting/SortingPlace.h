#pragma once
#include "TrashSortingTrash.h"
#include "common/sound/SoundInfo.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

/// Where things belong: a bin or a room. It keeps what is its own and gives back everything else; how that looks, each kind says for itself.
class SortingPlace : public Component {
public:
    Event<SortingPlace&> OnAttachTrashFinish, OnSpitoutTrashFinish;
    bool NeedCheckChange = false;                   ///< it was too busy to make room for another place

    int TrashType() const { return _trashType; }
    bool IsInForceStopAttach() const { return _isInForceStopAttach; }
    /// Where this thing would go in.
    virtual SceneObject& EatNode(const TrashSortingTrash& trash) = 0;

    bool FitIn(BcDraggable& item);
    void StartCorrectAttach(TrashSortingTrash& trash) { StartAttach(trash, true); }
    void StartWrongAttach(TrashSortingTrash& trash) { StartAttach(trash, false); }
    /// What it has in hand is done at once.
    void ForceStopAttach();

    // On its way out it takes nothing.
    void ComeInScreen(const Vec3& localPosition, float duration, float delay);
    void GetOutScreen(const Vec3& worldPosition, float duration, float delay);
    /// Until it comes in: high windows show where it waits.
    void Rest() { Object().SetActive(false); }

protected:
    void Initialize(int trashType, Ref<KivCommon::SoundInfo> typeVoice);
    void OnDestroy() override { _moveTweener.Kill(); }

    /// Begins what ends with EndAttach.
    virtual void TakeIn(TrashSortingTrash& trash, bool isCorrect) = 0;
    /// Ends that at once.
    virtual void HurryUp() = 0;
    /// It is its own now.
    virtual void Keep(TrashSortingTrash&) {}
    void EndAttach();
    bool IsInAttach() const { return _isInAttach; }
    void SayType();

private:
    void StartAttach(TrashSortingTrash& trash, bool isCorrect);
    void Move(Tween move, float delay, const std::vector<Ref<Invokable>>& actions);

    std::vector<Ref<Invokable>> _onStartCorrectAttach, _onEndCorrectAttach, _onStartWrongAttach, _onEndWrongAttach, _onComeIn, _onGetOut;

    int _trashType = 0;
    Ref<KivCommon::SoundInfo> _typeVoice;
    Tween _moveTweener;
    Ref<TrashSortingTrash> _controlTrash;           // in hand
    bool _isInAttach = false, _isCorrectAttach = false, _isInForceStopAttach = false;

    BOOST_DESCRIBE_CLASS(SortingPlace, (Component), (), (), (_onStartCorrectAttach, _onEndCorrectAttach, _onStartWrongAttach, _onEndWrongAttach, _onComeIn, _onGetOut))
};

}
