#pragma once
#include "Pinguin.h"

namespace KivoWorld::Playables::CategoryGames::PuffyPinguin {

/// The food of one penguin, in batches: its markers say where each piece lies, where the penguin begins, and where obstacles stand.
class FoodGroup : public Component {
public:
    static constexpr float ItemPopupTime = 0.3f, IntroInDelay = 0.2f;       // seconds
    struct FoodBatch {
        std::vector<Ref<SceneObject>> BatchList;
        BOOST_DESCRIBE_CLASS(FoodBatch, (), (BatchList), (), ())
    };

    Ref<SceneObject> PinguinDestination;            ///< where the level's introduction brings it

    /// The first batch flies in when the level begins.
    void SetupGroup(Food& itemPrefab, Pinguin& penguin, const VectorImage& letter, Color color);
    void LoadNextBatch(Pinguin& penguin);
    bool HasNextBatch() const { return _currentBatch < int(_pointBatches.size()); }
    std::vector<Vec3> BuildObstacleList() const;
    /// Outside, above or below.
    static Vec3 GenerateOriginPosition(const Vec3& destination);

private:
    void OnDestroy() override { _foodSequence.Kill(); }
    void BringFood() { _foodSequence.Resume(); }

    std::vector<FoodBatch> _pointBatches;
    Ref<SceneObject> _pinguinOrigin;
    std::vector<Ref<SceneObject>> _obstaclePosition;
    Tween _foodSequence;
    int _currentBatch = 0;
    Ref<Food> _itemPrefab;
    VectorImage _asset;
    Color _color;

    BOOST_DESCRIBE_CLASS(FoodGroup, (Component), (PinguinDestination), (), (_pointBatches, _pinguinOrigin, _obstaclePosition))
};

}
