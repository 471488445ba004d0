#pragma once
#include "ItemArea.h"
#include "common/input/KivInput.h"
#include "common/input/KivRaycastReceiver.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/StateMachine.h"
#include "engine/motion/Tween.h"
#include "game/painting/SquidParticle.h"
#include "game/minigames/tracing/SpawningStepConfig.h"

namespace KivoWorld::Jobs {

using Playables::CategoryGames::Tracing::SpawningStepConfig;

/// Leads from a thing to what comes out of it.
enum class PaintCategory { None = 0, Category01, Category02, Category03, Category04, Category05, Category06, Category07, Category08, Category09, Category10, Category11,
    Category12, Category13 };
BOOST_DESCRIBE_ENUM(PaintCategory, None, Category01, Category02, Category03, Category04, Category05, Category06, Category07, Category08, Category09, Category10, Category11,
    Category12, Category13)

/// What comes out of a sprayer, and what that looks like.
struct PaintEntry {
    PaintCategory SpawCategory{};
    Color PaintColor;                                       ///< of the jet
    Ref<SpawningStepConfig> PaintConfig;                    ///< the pieces that it leaves
    float PaintingDistance = 0.1f;                          ///< between two of them
    VectorImage PainterSVG;
    BOOST_DESCRIBE_CLASS(PaintEntry, (), (SpawCategory, PaintColor, PaintConfig, PaintingDistance, PainterSVG), (), ())
};

class PaintItemLibrary : public Asset {
public:
    /// Different ones in any order. If there are too few, all in their own order, and the first again and again.
    std::vector<PaintEntry> TakeRandomEntries(int amount) const;
    const std::vector<PaintEntry>& PaintItemEntries() const { return _paintItemEntries; }

private:
    std::vector<PaintEntry> _paintItemEntries;

    BOOST_DESCRIBE_CLASS(PaintItemLibrary, (), (), (), (_paintItemEntries))
};

/// A bottle or bag that turns to the finger that has touched it, and squirts there until that lifts.
class SprayPaintItem : public Component {
public:
    Event<SprayPaintItem&, Vec2> OnSpray;                   ///< where its finger is, in pixels

    void Initialize(const PaintEntry& entry);
    const PaintEntry& Entry() const { return _entry; }
    void StopSpray();

private:
    void OnDisable() override { StopSpray(); }
    void OnPause(bool) override { StopSpray(); }
    void OnTouch(KivRaycastHit hit);
    void Spray(KivTouch& touch);
    void TouchEnds(KivTouch& touch);
    void Squeeze(bool isSqueezing);

    Ref<Sprite> _svgRenderer;
    Ref<SceneObject> _particlePoint, _nozzlePoint, _stretchingPivot;
    Ref<SceneObject> _selectedPoint;                        // files name it; a sprayer stays at its place
    float _stretchingSize = 1.2f;
    Ref<StateMachine> _animator;                            // hears "Squeezing" while it squirts
    Ref<KivCommon::SoundInfo> _pourFrostingSound;
    Ref<Playables::CategoryGames::Colors::SquidParticle> _squidParticle;
    PaintEntry _entry;
    std::optional<int> _finger;
    int _pourFrostingSoundId = -1;
    Sequence _wayBack{nullptr};

    BOOST_DESCRIBE_CLASS(SprayPaintItem, (Component), (), (),
        (_svgRenderer, _particlePoint, _nozzlePoint, _stretchingPivot, _selectedPoint, _stretchingSize, _animator, _pourFrostingSound, _squidParticle))
};

/// Food that can be sprayed. What lies on it is forgotten bit by bit when it becomes too much.
class SprayPaintReceiver : public Component {
public:
    static constexpr std::size_t MAX_SPRAYS_COUNT = 100;
    Event<Vec3> OnCompleteSpray;                            ///< where a piece has come

    void Spray(const PaintEntry& entry, const Vec3& position);
    bool IsSprayed(const Vec3& place) const;

private:
    void OnCreate() override;
    void StopSpray() { _sprayingPositions.clear(); }
    void SprayPiece(SpawningStepConfig& config, const Vec3& position);

    int _origialSortingOrder = 20;
    bool _isDripping = true;                                // down its side; what is seen from above does not
    std::map<const SpawningStepConfig*, Vec3> _sprayingPositions;      // of the strokes, where they left their last pieces
    std::map<const SpawningStepConfig*, std::size_t> _next;            // pictures come in turn
    std::deque<Ref<SceneObject>> _sprays;

    BOOST_DESCRIBE_CLASS(SprayPaintReceiver, (Component), (), (), (_origialSortingOrder, _isDripping))
};

/// Tells when enough of an area has been sprayed, once.
class ItemsCoverOtherPercentage : public Component {
public:
    Event<> OnCompleteCover;
    /// From here on it counts.
    void Initialized();

private:
    void Sprayed(Vec3 position);

    Ref<ItemArea> _feakItemArea;                            // its places are looked at
    std::vector<Ref<SprayPaintReceiver>> _sprayPaintReceivers;
    float _minCoverPercentage = 0.9f;                       // from 0 to 1
    std::vector<bool> _toggles;
    bool _isTriggerComplete = false;

    BOOST_DESCRIBE_CLASS(ItemsCoverOtherPercentage, (Component), (OnCompleteCover, Initialized), (), (_feakItemArea, _sprayPaintReceivers, _minCoverPercentage))
};

}
