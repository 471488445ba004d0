#pragma once
#include "ServingBlock.h"
#include "Spraying.h"
#include "common/tools/Pickers.h"

namespace KivoWorld::Jobs {

/// Things are sprayed with sauce or icing.
class PaintItemJobBlock : public ServingBlock {
public:
    /// In pixels. Not where a sprayer stands.
    bool CanSprayAt(Vec2 position) const;

private:
    void OnCreate() override;
    void OnDestroy() override;
    void OnBlockReady() override;
    void OnBlockEnded(int jobInput, int jobOutput) override;
    std::vector<Ref<SceneObject>> NextItems() override;
    void DragStarted(House::DraggableBase& item) override;
    Ref<Collider> Tool() const override { return _sprayers.empty() ? nullptr : _sprayers.front()->Get<Collider>(); }
    int TimesToWork() const override { return _strokes; }
    bool IsWorkedOn(const SceneObject& place) const override;
    void InitializeSprayers();
    void TrySprayingOnItems(SprayPaintItem& sprayer, Vec2 position);
    void StrokeEnds();

    std::vector<Ref<SceneObject>> _itemPrefabs;
    std::optional<KivCommon::RandomListInTurn<Ref<SceneObject>>> _prefabsInTurn;    // none comes again before all have come
    Ref<SceneObject> _sprayerPrefab;
    Ref<ItemArea> _sprayerArea;
    Ref<PaintItemLibrary> _paintLibrary;
    Layers _itemLayer;                                      // where it looks for things to spray
    Ref<KivCommon::SoundInfo> _sprayerComingOutSound;
    int _totalSteps = 3, _sprayersCount = 3;
    int _strokes = 1;                                       // that hints ask for, before they lead on
    bool _hasSprayed = false;                               // onto something, in this stroke
    std::vector<Ref<SprayPaintItem>> _sprayers;
    Sequence _sprayerSequence{nullptr};

    BOOST_DESCRIBE_CLASS(PaintItemJobBlock, (ServingBlock), (), (),
        (_itemPrefabs, _sprayerPrefab, _sprayerArea, _paintLibrary, _itemLayer, _sprayerComingOutSound, _totalSteps, _sprayersCount, _strokes))
};

}
