#pragma once
#include "engine/draw/Drawable.h"
#include "engine/draw/Texture.h"
#include "engine/physics/MeshCollider.h"
#include "game/painting/PaintingDrawer.h"

namespace Kiv::Painting::Examples {

/// A pen that sways by itself before a model, which may turn.
class BasicDemo : public Component {
public:
    void SetRotating(bool isRotating) { _isRotating = isRotating; }

private:
    void OnUpdate() override;

    Ref<SceneObject> _autoPainter, _model;
    bool _isRotating = false;

    BOOST_DESCRIBE_CLASS(BasicDemo, (Component), (SetRotating), (), (_autoPainter, _model, _isRotating))
};

/// For buttons that lead to another scene.
class SceneLoader : public Component {
public:
    void Load(std::string scene);

    BOOST_DESCRIBE_CLASS(SceneLoader, (Component), (Load), (), ())
};

/// Makes things paintable while the scene runs, each on an empty picture of its own.
class PaintingDemo : public Component {
public:
    /// Only once.
    void Activate();

private:
    void OnStart() override;

    std::vector<Ref<SceneObject>> _objects;
    std::vector<Ref<PaintingDrawer>> _drawers;              // who may paint there
    MeshShape _shape = MeshShape::Cube;
    int _size = 256;                                        // texels each way
    bool _isReady = false;                                  // needs nobody who activates it
    std::vector<std::unique_ptr<Texture>> _textures;
    bool _isActive = false;

    BOOST_DESCRIBE_CLASS(PaintingDemo, (Component), (Activate), (), (_objects, _drawers, _shape, _size, _isReady))
};

}
