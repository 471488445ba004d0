#pragma once
#include "engine/canvas/Toggle.h"
#include "engine/text/Text.h"
#include "game/painting/PaintingDrawer.h"

namespace Kiv::Painting::Examples {

/// Whether the last stamp has changed anything.
class Statistic : public Tracked, public IDrawOverStatistic {
public:
    bool Drawing = false;

    void StartDrawCall() override { Drawing = false; }
    void RecordPixel(Texel before, Texel) override { _before = before; }
    void UpdatePixel(Texel after) override;

private:
    Texel _before{0};
};

/// Tries all that a brush can do: chooses who paints, and how. Settings that don't matter to a brush of its type are hidden.
class Menu : public Component {
public:
    void NextDrawer();
    void NextType();
    void SetDrawLine(bool isOn) { Brush().drawLine = isOn; }
    void SetAlphaBlend(bool isOn) { Brush().alphaBlend = isOn; }
    void SetDrawOnEmpty(bool isOn) { Brush().drawOnEmpty = isOn; }
    void SetUseCustomColor(bool isOn);
    void SetCustomColor(Color color);
    /// 1 is red, 2 green, 4 blue, 8 opacity.
    void SwitchChannel(int channel);
    void ApplyStamp(Ref<Texture> stamp) { Brush().Initialize(stamp); }
    void AddBrush(Ref<Texture> stamp);
    /// The drawer comes onto the painting's list, or off it.
    void SetListed(bool isListed);

private:
    void OnEnable() override { Show(); }
    void OnUpdate() override;
    PaintingDrawer& Drawer() const { return *_drawers.at(_drawer); }
    PaintProperties& Brush() const { return *Drawer().PaintProperties(); }
    void Show();

    std::vector<Ref<PaintingDrawer>> _drawers;
    Ref<Painting> _targetPainting;
    Ref<SceneObject> _stamps, _colors;
    Ref<Toggle> _line, _blend, _onEmpty, _useColor, _listed;
    std::vector<Ref<Toggle>> _channels;                     // red, green, blue, opacity
    Ref<Text> _drawerName, _typeName, _info;
    std::size_t _drawer = 0;
    Statistic _statistic;

    BOOST_DESCRIBE_CLASS(Menu, (Component), (NextDrawer, NextType, SetDrawLine, SetAlphaBlend, SetDrawOnEmpty, SetUseCustomColor, SetCustomColor, SwitchChannel, ApplyStamp, AddBrush, SetListed), (),
                         (_drawers, _targetPainting, _stamps, _colors, _line, _blend, _onEmpty, _useColor, _listed, _channels, _drawerName, _typeName, _info))
};

}
