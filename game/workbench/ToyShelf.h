#pragma once
#include "engine/core/SceneObject.h"

/// A shelf with boxes that toys jump into. Those that are tidied away wait to come again.
class ToyShelf : public Component {
public:
    /// Harmless while it is full.
    void Fill();
    void Clear();

private:
    void OnCreate() override;
    Routine Bring();

    int _rows = 4, _lines = 2;
    Vec2 _distance{140, 140};
    std::vector<Ref<SceneObject>> _boxes;                   // templates that take turns
    Ref<SceneObject> _toy;                                  // a template
    std::vector<std::string> _pictures;
    std::vector<Ref<SceneObject>> _places, _toys;

    BOOST_DESCRIBE_CLASS(ToyShelf, (Component), (Fill, Clear), (), (_rows, _lines, _distance, _boxes, _toy, _pictures))
};
