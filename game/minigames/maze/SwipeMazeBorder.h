#pragma once
#include "GridDetector.h"
#include "engine/draw/Sprite.h"

namespace KivoWorld::Playables::CategoryGames::SwipeMaze {

/// A wall at one side of a cell, seen while the finger is off the maze.
class SwipeMazeBorder : public Component, public Initializable {
public:
    void Initialize() override;
    GridDirections Direction() const { return _directions; }
    void Fade(bool fadeIn);
    void Toggle(bool isOn) { Object().SetActive(isOn); }

private:
    static constexpr float _fadeDuration = 0.3f;    // seconds
    void OnDestroy() override { _fadeTween.Kill(); }

    GridDirections _directions = GridDirections::Left;
    Ref<Sprite> _renderer;
    Tween _fadeTween;
    bool _isFadedIn = false;

    BOOST_DESCRIBE_CLASS(SwipeMazeBorder, (Component), (), (), (_directions))
};

class SwipeMazeBorderController : public Component, public Initializable {
public:
    void Initialize() override;
    /// Walls stand where the mask has nothing.
    void SetBorders(int mask);
    void Fade(bool fadeIn);

private:
    std::vector<Ref<SwipeMazeBorder>> _swipeMazeBorders;

    BOOST_DESCRIBE_CLASS(SwipeMazeBorderController, (Component), (), (), ())
};

}
