#pragma once
#include "common/sound/SoundInfo.h"
#include "engine/motion/Tween.h"
#include "game/core/base/IInitializable.h"
#include "game/shell/databases/VectorImage.h"

class Sprite;

namespace KivoWorld::Playables {

/// Where a level stands.
struct BackgroundSubLevel {
    Ref<SceneObject> LevelParent;
    Vec3 LevelLocalPosition{0};
};

/// A row of backgrounds on which the levels of a game stand. From one level to the next the row moves on; the root that has left the view
/// is put at the other end, with the next picture.
class LevelBackgroundController : public Component, public Core::Base::Initializable {
public:
    void Initialize() override;
    void ClearListeners();
    /// The first level counts as 1. Nothing without roots.
    std::optional<BackgroundSubLevel> GetLevelParent(int buildCount);
    /// Calls back when the new level has come into view; at once when nothing moves.
    void PlayTransitionAnimation(std::function<void()> onComplete);

private:
    void OnDestroy() override { ClearListeners(); }
    void LoopBackground(int buildCount);
    void LayOut();
    /// The root whose level is left: during a move, the one that goes out of view.
    int Leaving() const { return _isMoveToPrevious ? _previousBgId : _currentBgId; }
    void ReplaceBackground();
    void MoveToNextPage();
    void MoveToLastPage();
    void Show(std::size_t root, int picture);

    Ref<KivCommon::SoundInfo> _transitionSound;
    bool _enableMoveTrasition = true;
    bool _isLevelInTheMiddleOfBG = false;           // else half an offset to the right
    std::vector<VectorImage> _spriteCaches, _svgAssetCaches;
    float _backgroundOffset = 0;                    // between two roots
    float _transitDuration = 0.5f;
    std::vector<Ref<SceneObject>> _backgroundsRoots;
    bool _needMoveback = false;                     // for readers, who also turn pages back

    int _previousBgId = -1, _currentBgId = -1, _nextBgId = -1;
    std::vector<VectorImage> _pictures;
    std::vector<Ref<Sprite>> _renderers;
    std::vector<int> _shown;                        // which picture each root shows
    float _moveBackgroundOffset = 0;
    bool _isMoveToPrevious = false;
    Tween _moveSequence;

    BOOST_DESCRIBE_CLASS(LevelBackgroundController, (Component), (), (),
                         (_transitionSound, _enableMoveTrasition, _isLevelInTheMiddleOfBG, _spriteCaches, _svgAssetCaches, _backgroundOffset,
                          _transitDuration, _backgroundsRoots, _needMoveback))
};

}
