#pragma once
#include "NeonLine.h"
#include "common/sound/SoundInfo.h"
#include "engine/motion/StateMachine.h"
#include "game/actions/Invokable.h"

namespace KivoWorld::Playables { class BcCacheLocalPosition; }

namespace KivoWorld::Playables::CategoryGames::SwipeMaze {

/// One of a pair who want to meet.
class Insect : public Component, public Initializable {
public:
    static constexpr char LoveAnimationName[] = "Love", SadAnimationName[] = "Sad";

    int InsectID = -1, ClueID = -1;
    bool IsConnected = false;
    GridIndex OriginIndex{-1, -1};
    Event<GridIndex, int, int> OnAddSegment, OnRemoveSegment;       ///< a cell, and who passes there from now on

    void Setup(int insectID, int clueID, GridIndex origin, const CellTable& cells, Vec2 cellScale, float distanceBetweenCells);
    NeonLine& NeonRenderingLine() const { return *_neonLine; }
    void PlaySuccessfulInsect();
    void PlayFailedInsect();

private:
    void OnAddSegmentToPath(GridIndex index) { OnAddSegment(index, ClueID, InsectID); }
    void OnRemoveSegmentFromPath(GridIndex index) { OnRemoveSegment(index, -1, -1); }

    Ref<KivCommon::SoundInfo> _loveSound, _sadSound;
    Ref<NeonLine> _neonLine;
    Ref<BcCacheLocalPosition> _cacheLocalPos;
    std::vector<Ref<Presentation::EffectController>> _effectControllers;
    Ref<StateMachine> _animator;

    BOOST_DESCRIBE_CLASS(Insect, (Component), (), (), (_loveSound, _sadSound, _neonLine, _cacheLocalPos, _animator))
};

struct InsectsPair {
    Ref<Insect> Female, Male;                       ///< templates
    BOOST_DESCRIBE_CLASS(InsectsPair, (), (Female, Male), (), ())
};

/// The kinds of insects, by their clue.
class InsectsLibrary : public Asset {
public:
    static constexpr char AssetName[] = "InsectLibrary";
    std::vector<InsectsPair> Pairs;
    BOOST_DESCRIBE_CLASS(InsectsLibrary, (), (Pairs), (), ())
};

/// Puts insects on the board, and knows them.
class InsectBuilder {
public:
    InsectBuilder() = default;
    InsectBuilder(CellTable cells, GridDetector detector, Vec2 cellSize, Ref<InsectsLibrary> library)
        : _insectsLibrary(library), _cells(std::move(cells)), _gridDetector(detector), _cellSize(cellSize) {}

    const std::vector<Ref<Insect>>& BuildInsect(SceneObject& insectRoot);
    /// Null if there is none.
    Ref<Insect> GetInsect(int clueId, int insectId) const;
    std::vector<Ref<Insect>> GetInsects(int clueId) const;
    /// The first of its kind whose way is drawn.
    Ref<Insect> GetRenderringInsect(int clueId) const;
    /// The cell of any insect, and its partner, if it has one.
    std::pair<Ref<Collider>, Ref<SceneObject>> GetRandomInsectTarget() const;
    /// The cell of any insect, and a free one beside it.
    std::pair<Ref<Collider>, Ref<SceneObject>> GetRandomInsectNearestPath() const;

private:
    Ref<InsectsLibrary> _insectsLibrary;
    std::vector<Ref<Insect>> _insectsList;
    CellTable _cells;
    GridDetector _gridDetector;
    Vec2 _cellSize{1};
};

/// What has been waiting for the insects: it grows, and then its bubble pops up again and again.
class SwipeMazeFinalGoal : public Invokable {
public:
    static constexpr char WalkingName[] = "walking";

    void Initialize() override;
    void InvokeAction() override;

private:
    void OnCreate() override { Initialize(); }
    void OnDestroy() override;
    void Arrived();
    Routine BounceBubble();

    Ref<StateMachine> _animator;
    Ref<SceneObject> _scaleTransform, _bubbleTransform;
    Routine _bounceBubbleCoroutine;
    Tween _scaleTargetTween, _scaleBubbleTween;
    Vec3 _bubbleOriginScale{0.7f, 0.7f, 1};

    BOOST_DESCRIBE_CLASS(SwipeMazeFinalGoal, (Invokable), (), (), (_animator, _scaleTransform, _bubbleTransform, _bubbleOriginScale))
};

}
