#pragma once
#include "SortingPlace.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Director.h"
#include "game/playables/blocks/BcSlot.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

/// A hungry bin. It chews what it likes, and spits out everything else.
class TrashSortingTrashBin : public SortingPlace {
public:
    static constexpr float ATTACH_TO_EATNODE_SPEED = 5;             // units a second

    void Initialize(int trashType, const VectorImage& mainImage, Ref<KivCommon::SoundInfo> typeVoice);
    SceneObject& EatNode(const TrashSortingTrash&) override { return *_eatNode; }

    /// Until PlayCloseMouth, as far as it isn't busy.
    void PlayOpenMouth();
    void PlayCloseMouth();

private:
    void TakeIn(TrashSortingTrash& trash, bool isCorrect) override;
    void HurryUp() override;
    void Keep(TrashSortingTrash& trash) override;
    void Chew(bool isCorrect);
    void HandlePlayCompleted(Ref<Timeline>);
    void CheckIfNeedOpenMouth();

    Ref<Sprite> _mainImage;
    Ref<SceneObject> _eatNode;
    Ref<Director> _openMouthTimeline, _closeMouthTimeline, _attachTimeline, _spitOutTimeline;      // the last two end a meal
    bool _needOpenMouth = false;

    BOOST_DESCRIBE_CLASS(TrashSortingTrashBin, (SortingPlace), (PlayOpenMouth, PlayCloseMouth), (),
                         (_mainImage, _eatNode, _openMouthTimeline, _closeMouthTimeline, _attachTimeline, _spitOutTimeline))
};

/// Leaves what it takes to the place that it belongs to.
class TrashSortingSlot : public BcSlot {
    void PositionItem(BcDraggable& item, bool useTween, std::optional<Vec2> position) override;

protected:
    void OnItemPositioned(BcDraggable& item) override;

    BOOST_DESCRIBE_CLASS(TrashSortingSlot, (BcSlot), (), (), ())
};

}
