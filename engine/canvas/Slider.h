#pragma once
#include "engine/core/World.h"

/// A knob that fingers draw along a line to choose a number. The knob and the filling are placed by their anchors.
class Slider : public Component {
public:
    Event<float> changed;
    float least = 0, most = 1, step = 0;    ///< step 0: any number between
    bool isVertical = false;
    bool interactable = true;

    float Value() const { return _value; }
    void SetValue(float value);

private:
    void OnCreate() override;
    void OnPointerClick(Touch& touch) override;
    void OnBeginDrag(Touch& touch) override;
    void OnDrag(Touch& touch) override;
    void OnShade(View& view) override;
    bool IsUsable() const;
    void Follow(const Touch& touch);
    void Show();
    float Kept(float value) const;

    float _value = 0;
    Ref<SceneObject> _knob, _filling;

    BOOST_DESCRIBE_CLASS(Slider, (Component), (changed, least, most, step, isVertical, interactable, SetValue), (), (_value, _knob, _filling))
};
