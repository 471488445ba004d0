#pragma once
#include "ServiceExamples.h"

/// Opens the scene whose name it has.
class SceneTile : public ExampleChangeSceneButton {
public:
    void Open() { GoToSceneScene(Object().name); }

    BOOST_DESCRIBE_CLASS(SceneTile, (ExampleChangeSceneButton), (Open), (), ())
};

/// A tile for each scene, with the first sentence of its file and a picture.
class SceneShelf : public Component {
    void OnCreate() override;

    Ref<SceneObject> _tile;                         // a template
    Ref<SceneObject> _exhibits, _played, _app;      // where the tiles lie: the workbench's, those of the menu's items, and the app's own

    std::map<std::string, std::string> _pictures;   // by scene, instead of those found in the files

    BOOST_DESCRIBE_CLASS(SceneShelf, (Component), (), (), (_tile, _exhibits, _played, _app, _pictures))
};

/// Writes for a moment what a finger has touched, if that shows the component whose name it has.
class ExhibitName : public Component {
    void OnLateUpdate() override;

    Ref<SceneObject> _sign;                         // with the words below
    double _until = 0;

    BOOST_DESCRIBE_CLASS(ExhibitName, (Component), (), (), (_sign))
};
