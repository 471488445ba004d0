#pragma once
#include "engine/canvas/Picture.h"
#include <optional>

// What lies behind the tiles of a page.

namespace KivoWorld::Menu {

/// Lags behind its page while that is pushed through the view.
class DifferentSpeedBackground : public Component {
public:
    float MoveSpeed() const { return _moveSpeed; }
    /// 0: the page's left edge is at the view's; 1: it has been pushed as far as it goes.
    void Move(float progress);

private:
    float _moveSpeed = 1;                           // of the page's
    std::optional<Vec3> _leftPosition;

    BOOST_DESCRIBE_CLASS(DifferentSpeedBackground, (Component), (), (), (_moveSpeed))
};

/// Shapes strewn in rows, in the colour of the island.
class MenuBackgroundShape : public Component {
public:
    Color ShapeColor() const { return _color; }
    void SetOriginalColor(Color color) { _color = color; }
    /// In place of those before, each shape as often as the others.
    void SetShapes(const std::vector<std::string>& assets);
    void SetColor(Color color);
    /// Softly brings all to this opacity, from none.
    void SwitchColor(float alpha, float duration);
    /// Back to where it belongs, should it have been moved elsewhere.
    void RestPositon();
    void MoveShape(float progress) { if (_differentSpeedBackground) _differentSpeedBackground->Move(progress); }

private:
    void OnCreate() override { _originalParent = Object().Parent(); }
    void OnUpdate() override;
    void OnDraw(const View& view) override;

    Ref<SceneObject> _svgRenderer;                  // one shape
    Ref<DifferentSpeedBackground> _differentSpeedBackground;
    Color _color;
    std::vector<Ref<Picture>> _svgRenderers;        // inactive, since there are hundreds: only who draws them visits them
    std::vector<std::string> _assets;
    Vec2 _filled{0};                                // the room that they cover
    Ref<SceneObject> _originalParent;

    BOOST_DESCRIBE_CLASS(MenuBackgroundShape, (Component), (), (), (_svgRenderer, _differentSpeedBackground))
};

/// Pictures that change their colour together.
class MenuBackgroundAssets : public Component {
public:
    void SetColor(Color color) { for (const auto& asset : _assets) asset->color = color; }
    /// The same by time, from none.
    void SwitchColor(Color color);

private:
    std::vector<Ref<Picture>> _assets;
    float _switchColorDuration = 0.5f;              // seconds

    BOOST_DESCRIBE_CLASS(MenuBackgroundAssets, (Component), (SetColor, SwitchColor), (), (_assets, _switchColorDuration))
};

}
