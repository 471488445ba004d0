#pragma once
#include "common/tools/Pickers.h"
#include "engine/canvas/Picture.h"
#include "game/core/base/IInitializable.h"

// What lies behind the tiles of a page, and moves when it is pushed.

namespace KivoWorld::Menu {

/// Lags behind its page while that is pushed through the view.
class DifferentSpeedBackground : public Component {
public:
    float MoveSpeed() const { return _moveSpeed; }
    /// Takes its end points from where it stands.
    void Initialized();
    /// 0: the page's left edge is at the view's; 1: the right ones meet.
    void Move(float progress);

private:
    float _moveSpeed = 1;                           // of the page's
    Vec3 _leftPosition{0}, _rightPosition{0};

    BOOST_DESCRIBE_CLASS(DifferentSpeedBackground, (Component), (), (), (_moveSpeed))
};

/// Shapes strewn in rows behind the tiles, in the colour of the island.
class MenuBackgroundShape : public Component, public Core::Base::IInitializable {
public:
    void Initialize() override { _isInitialized = true; }
    bool IsInitialized() const override { return _isInitialized; }
    void Dispose();

    Color ShapeColor() const { return _color; }
    void SetOriginalColor(Color color) { _color = color; }
    /// Strews them anew, each as often as the others.
    void SetShapes(const std::vector<std::string>& assets);
    /// At once, and over some time.
    void SetColor(Color color);
    void SwitchColor(float alpha, float duration);
    void MoveShape(float progress) { _differentSpeedBackground->Move(progress); }

private:
    Ref<Picture> _svgRenderer;                      // one shape
    Ref<DifferentSpeedBackground> _differentSpeedBackground;

    Color _color;
    std::vector<Ref<Picture>> _svgRenderers;
    bool _isInitialized = false;

    BOOST_DESCRIBE_CLASS(MenuBackgroundShape, (Component), (), (), (_svgRenderer, _differentSpeedBackground))
};

/// Pictures of the main page that change their colour together.
class MenuBackgroundAssets : public Component {
public:
    void SetColor(Color color);
    void SwitchColor(Color color);

private:
    std::vector<Ref<Picture>> _assets;
    float _switchColorDuration = 0.5f;

    BOOST_DESCRIBE_CLASS(MenuBackgroundAssets, (Component), (), (), (_assets, _switchColorDuration))
};

}
