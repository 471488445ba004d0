#pragma once
#include "SortingPlace.h"
#include "TrashSortingTrashBin.h"
#include "engine/text/Text.h"

namespace KivoWorld::Playables::CategoryGames::TidyUpRoom {

using namespace TrashSorting;

/// Where one thing has its place in a room.
class TidyUpRoomItemPosition : public Component {
public:
    int PositionId() const { return _positionId; }
    /// The thing flies there.
    void AttachItem(TrashSortingTrash& trash, std::function<void()> callback);
    /// It has always stood there, and is no part of the level's goal.
    void AttachItemImmediately(TrashSortingTrash& trash);
    /// What lies below it, each told that this is its place. For who furnishes rooms.
    std::vector<Ref<TrashSortingTrash>> GetAllAttachedItems() const;
    /// What flies is there now.
    void Hurry() { _moveTweener.Complete(); }

private:
    void OnDestroy() override { _moveTweener.Kill(); }

    int _positionId = 0;
    Ref<Director> _animation;                       // when something arrives; may be missing
    float _moveDuration = 0.5f;
    Vec3 _scaleWhenAttached{0.5f};
    Tween _moveTweener;

    BOOST_DESCRIBE_CLASS(TidyUpRoomItemPosition, (Component), (), (), (_positionId, _animation, _moveDuration, _scaleWhenAttached))
};

/// A room with a place for each of its things. All of it takes them in.
class TidyUpRooms : public SortingPlace {
public:
    void Initialize(int trashType, Ref<KivCommon::SoundInfo> typeVoice);
    void AppearRoomName(bool isShown) { _roomName->Object().SetActive(isShown); }
    void AttachItemImmediately(TrashSortingTrash& trash);
    SceneObject& EatNode(const TrashSortingTrash& trash) override;
    /// Null if there is none for it.
    Ref<TidyUpRoomItemPosition> PositionOf(const TrashSortingTrash& trash) const;

private:
    void TakeIn(TrashSortingTrash& trash, bool isCorrect) override;
    void HurryUp() override;

    std::vector<Ref<TidyUpRoomItemPosition>> _postionNode;
    Ref<Text> _roomName;                            // what is written there is the key of its translation
    Ref<TidyUpRoomItemPosition> _taking;

    BOOST_DESCRIBE_CLASS(TidyUpRooms, (SortingPlace), (), (), (_postionNode, _roomName))
};

/// The place tells the thing when it has arrived. What was dropped in another room is left to that.
class TidyUpRoomSlot : public TrashSortingSlot {
    bool CanItemTriggerArea(BcDraggable& item, bool ignoreActiveStatus) override;
    void OnItemPositioned(BcDraggable& item) override { ActionArea::OnItemPositioned(item); }

    BOOST_DESCRIBE_CLASS(TidyUpRoomSlot, (TrashSortingSlot), (), (), ())
};

}
