#pragma once
#include "engine/canvas/Picture.h"
#include "engine/draw/Drawable.h"

namespace KivoWorld::Presentation {

enum class ParameterType { Float, Color };
BOOST_DESCRIBE_ENUM(ParameterType, Float, Color)

/// A value of either type.
struct Parameter {
    float FloatValue = 0;
    Color ColorValue{0, 0, 0, 1};
    BOOST_DESCRIBE_CLASS(Parameter, (), (FloatValue, ColorValue), (), ())
};

class ParameterController;

/// Hands named values to all that stand under it: timelines and code need not know who they are.
class ParameterControllerGroup : public Component {
public:
    void Register(Ref<ParameterController> controller) { controllers.push_back(controller); }
    void Unregister(Ref<ParameterController> controller) { std::erase(controllers, controller); }
    void SetFloat(const std::string& name, float value);
    void SetColor(const std::string& name, Color value);

private:
    std::vector<Ref<ParameterController>> controllers;

    BOOST_DESCRIBE_CLASS(ParameterControllerGroup, (Component), (SetFloat, SetColor), (), ())
};

/// Hears the values of its group while it is switched on.
class ParameterController : public Component {
public:
    virtual void SetFloat(const std::string&, float) {}
    virtual void SetColor(const std::string&, Color) {}

protected:
    void OnEnable() override { if (group) group->Register(this); }
    void OnDisable() override { if (group) group->Unregister(this); }

private:
    Ref<ParameterControllerGroup> group;

    BOOST_DESCRIBE_CLASS(ParameterController, (Component), (), (), (group))
};

/// Gives them to the material of a drawing in the world, which becomes its own.
class MaterialParameterController : public ParameterController {
public:
    void SetFloat(const std::string& name, float value) override { if (renderer) renderer->material.Set(name, value); }
    void SetColor(const std::string& name, Color value) override { if (renderer) renderer->material.Set(name, value); }

private:
    Ref<Drawable> renderer;

    BOOST_DESCRIBE_CLASS(MaterialParameterController, (ParameterController), (), (), (renderer))
};

/// The same for a picture on a canvas, which may get another material at first.
class SVGImageMaterialParameterController : public ParameterController {
public:
    void SetFloat(const std::string& name, float value) override { vectorGraph->material.Set(name, value); }
    void SetColor(const std::string& name, Color value) override { vectorGraph->material.Set(name, value); }

private:
    void OnEnable() override;

    Ref<Picture> vectorGraph;
    Ref<Material> material;

    BOOST_DESCRIBE_CLASS(SVGImageMaterialParameterController, (ParameterController), (), (), (vectorGraph, material))
};

}
