#pragma once
#include "ServiceExamples.h"

/// Opens the scene whose name it has.
class SceneTile : public ExampleChangeSceneButton {
public:
    void Open() { GoToSceneScene(Object().name); }

    BOOST_DESCRIBE_CLASS(SceneTile, (ExampleChangeSceneButton), (Open), (), ())
};

/// A tile for each scene, with the first sentence and the first picture of its file.
class SceneShelf : public Component {
    void OnCreate() override;

    Ref<SceneObject> _tile;                         // a template

    BOOST_DESCRIBE_CLASS(SceneShelf, (Component), (), (), (_tile))
};
