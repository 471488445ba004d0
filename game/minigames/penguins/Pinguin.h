#pragma once
#include "engine/motion/StateMachine.h"
#include "game/playables/blocks/BcDraggable.h"
#include "game/presentation/effects/EffectController.h"
#include "game/shell/databases/VectorImage.h"

class Particles;
class Sprite;

namespace KivoWorld::Playables { class HintSystem; }

namespace KivoWorld::Playables::CategoryGames::PuffyPinguin {

class Food;
class FoodGroup;

/// Slides where the child drags it, sucks in the food that is near and grows with each bite. Food comes in batches, from its group. It bumps
/// into obstacles, and then some comes out again.
class Pinguin : public BcDraggable {
public:
    static constexpr float StartCatchDistance = 1.5f, EatDistance = 0.9f, VacuumPower = 15, RotationSpeed = 8, PitchAdded = 0.085f,
        ScaleAddedX = 0.08f, ScaleAddedY = 0.1f, LetterScaleAddedX = 0.002f, LetterScaleAddedY = 0.003f, MaxBellyX = 3.6f, MaxBellyY = 4,
        MaxLetterX = 0.03f, MaxLetterY = 0.032f, MinIdleWaitTime = 3, MaxIdleWaitTime = 8, MaxRotation = 22, PinguinScale = 1.25f, REPOSITION_TIME = 0.5f;

    bool LoadingBatch = false;

    void InjectConfig(const VectorImage& letter, const VectorImage& clothTexture, Ref<KivCommon::SoundInfo> letterSound);
    void GroupTexture(const VectorImage& cloth);
    Color GroupColor() const;
    void GroupColor(Color color);
    void AssignGroup(FoodGroup& group);
    void LoadBatch(std::vector<Ref<Food>> foods);
    /// Also what it has spat out and is still flying.
    bool HasPointsLeft() const { return !_pointsLeft.empty() || !_pointsSpat.empty(); }
    bool HasNextBatch() const;
    void SetIgnoreFood(bool isIgnored) { _ignoreFood = isIgnored; }
    const std::vector<Ref<Food>>& PointsLeft() const { return _pointsLeft; }
    const std::vector<Ref<Food>>& PointsInBelly() const { return _pointsInBelly; }

    /// It has touched food, perhaps that of others.
    void HitFood(Food& food);
    void HitObstacle(int amount, Vec3 obstacle);
    /// Away from where it can't be seen.
    void RepositionPinguin(Vec3 position);
    void EatPoint(Food& food);
    void DragPoint(Food& food, float distance) const;
    /// The hand shows the way to the nearest food, or helps another penguin when this one is full.
    void ResetHint();
    void OnEndLevelAction();

protected:
    void HandleOnDragStartSpecificActions() override;
    void HandleOnDraggingSpecificActions() override;
    void HandleOnDragEndSpecificActions() override;

private:
    void OnCreate() override;
    void OnUpdate() override;
    Vec3 ClampIntoScreen(const Vec3& place, float edge) const;
    /// Slides back from beyond that share of the way to the shore.
    void StayWithin(float edge);
    void OnDestroy() override;
    Routine Fidget();
    void ScanFood();
    void GiveEatFeedback();
    void ResizeBelly(Vec3 change);
    void SpitOut(int amount);
    void Landed();
    void FlashAndShake();

    /// What is in its way, and how far the middles of both must stay apart.
    struct Barrier { Vec2 place, room; };
    std::vector<Barrier> FindBarriers(bool mindsFood) const;
    static bool IsFree(const std::vector<Barrier>& barriers, Vec2 from, Vec2 to);
    bool Reaches(const std::vector<Barrier>& barriers, Vec2 from, Vec2 food) const;
    std::optional<Vec2> FindDetour(const std::vector<Barrier>& barriers) const;
    // The hand leads it there; false if it can't get there.
    bool ShowFood(HintSystem& hints, const std::vector<Barrier>& barriers) const;
    bool ShowDetour(HintSystem& hints, const std::vector<Barrier>& barriers) const;

    std::vector<Ref<Particles>> _ice;
    std::vector<Ref<Drawable>> _renderers;          // flash when it is hit
    Ref<Sprite> _cloth;
    Color _onHitColor;
    Ref<Sprite> _svgLetter;
    Ref<SceneObject> _subTransform;                 // the belly
    Ref<SceneObject> _head;                         // lies on the belly, and doesn't grow
    Ref<StateMachine> _anim;
    Ref<SceneObject> _shore;                        // a corner of where it may slide, else of the stage
    Ref<Presentation::EffectController> _fxPuke, _fxEat;
    Ref<KivCommon::SoundInfo> _correctFoodSound, _hitSound, _vomitSound, _cheerSound, _glideSound, _noSound, _eatSound;

    float _currentPitch = 0.8f;
    int _glideSoundId = -1, _playingLetterSoundID = -1;
    Ref<KivCommon::SoundInfo> _letterSound;
    std::vector<Ref<Food>> _pointsLeft, _pointsInBelly, _pointsSpat, _eatenBefore;
    Vec3 _scaleAdded{0}, _letterScaleAdded{0}, _headSize{1};
    float _xDirection = 0, _lastXPosition = 0;
    Tween _pukeSequence, _resetBoneRotation, _bounceObstacleTween, _moveObstacleTween, _returnTween;
    Ref<FoodGroup> _parentGroup;
    bool _ignoreFood = true, _isHigh = false;

    BOOST_DESCRIBE_CLASS(Pinguin, (BcDraggable), (), (), (_ice, _renderers, _cloth, _onHitColor, _svgLetter, _subTransform, _head, _anim, _shore, _fxPuke, _fxEat,
        _correctFoodSound, _hitSound, _vomitSound, _cheerSound, _glideSound, _noSound, _eatSound))
};

}
