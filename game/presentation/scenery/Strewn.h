#pragma once
#include "engine/draw/Camera.h"

namespace KivoWorld::Presentation {

/// Lays rows of things over the scenery that a high window shows above or below the stage: clouds, flowers, shells. There are as many as
/// have room, and they share it.
class Strewn : public Component {
    void OnUpdate() override;
    Ref<SceneObject> MakeRow(float halfWidth);

    std::vector<Ref<SceneObject>> _things;                  // templates, one after the other
    bool _isAbove = false;
    float _apart = 3;                                       // units between two, at least
    float _margin = 1.6f;                                   // between the stage and the first row
    float _edge = 0;                                        // between the last row and the window's edge, where buttons are
    Ref<Camera> _camera;                                    // that sees it, if it isn't the main one
    std::vector<Ref<SceneObject>> _rows;
    int _next = 0, _strays = 0;

    BOOST_DESCRIBE_CLASS(Strewn, (Component), (), (), (_things, _isAbove, _apart, _margin, _edge, _camera))
};

}
