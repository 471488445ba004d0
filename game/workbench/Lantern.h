#pragma once
#include "engine/draw/Graphic.h"

/// A lamp that flares up when touched and lights its neighbours one after the other.
class Lantern : public Component {
public:
    Color color;                                    ///< while it shines
    Event<> lit;

    /// Harmless while it shines.
    void Touch();

private:
    void OnEnable() override { Show(0); }
    Routine Shine();
    /// From 0, dark, to 1.
    void Show(float glow);

    Ref<Graphic> _glass, _halo;
    std::vector<Ref<Lantern>> _neighbours;
    Routine _shining;

    BOOST_DESCRIBE_CLASS(Lantern, (Component), (color, lit, Touch), (), (_glass, _halo, _neighbours))
};
