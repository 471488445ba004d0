#pragma once
#include "common/sound/SoundInfo.h"
#include "engine/motion/SplineUser.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Playables::CategoryGames::Tracing {

/// Small pictures that are strewn along something: which, how they differ, and how they sound when they pop up.
class SpawningStepConfig : public Asset {
public:
    enum class Category { None = 0, Category01 = 1, Category02 = 2, Category03 = 3, Category04 = 4 };
    BOOST_DESCRIBE_NESTED_ENUM(Category, None, Category01, Category02, Category03, Category04)

    Color PathsColor{1, 0, 0};                              ///< of the line that carries them

    std::vector<VectorImage>& StepSvgs() { return _stepSvgs; }
    Ref<KivCommon::SoundInfo> OnPopSound() const { return _onPopSound; }
    Ref<SceneObject> ClipPrefab() const { return _clipPrefab; }
    float MinScale() const { return _minScale; }
    float MaxScale() const { return _maxScale; }
    float PositionOffset() const { return _positionOffset; }
    float MinZRotation() const { return _minZRotation; }
    float MaxZRotation() const { return _maxZRotation; }
    Category ConfigCategory() const { return _category; }
    /// The most that a job takes from here; 0 for no limit.
    int SpawLimitCount() const { return _spawLimitCount; }

private:
    std::vector<VectorImage> _stepSvgs;
    Ref<KivCommon::SoundInfo> _onPopSound;
    Ref<SceneObject> _clipPrefab;                           // a template with a ClippedRandomizer
    float _minScale = 0.75f, _maxScale = 1.25f, _positionOffset = 0.1f;
    float _minZRotation = -180, _maxZRotation = -180;       // degrees
    Category _category = Category::None;
    int _spawLimitCount = 0;

    BOOST_DESCRIBE_CLASS(SpawningStepConfig, (), (PathsColor), (),
                         (_stepSvgs, _onPopSound, _clipPrefab, _minScale, _maxScale, _positionOffset, _minZRotation, _maxZRotation, _category, _spawLimitCount))
};

struct SpawningStepConfigTracingLetterExtensions {
    /// Lays so many along a path. They sleep until the stretch of it reaches them.
    static void SetupStepController(SpawningStepConfig& config, SplineUser& controller, int amount);
};

}
