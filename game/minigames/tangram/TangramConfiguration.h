#pragma once
#include "TangramTypes.h"
#include "engine/data/Asset.h"
#include "engine/draw/Material.h"
#include "game/playables/blocks/PieceLooks.h"

namespace KivoWorld::Playables::CategoryGames::Tangram {

struct AngleConfiguration {
    std::string angleName;
    float angleValue = 0;                           ///< degrees
    BOOST_DESCRIBE_CLASS(AngleConfiguration, (), (angleName, angleValue), (), ())
};

/// How pieces and their places look. Each list has the order of the group's flags.
class TangramConfiguration : public Asset {
public:
    static constexpr char ASSET_NAME[] = "Tangram_Configuration";
    static constexpr float SVG_NORMALIZE_SCALE = 1 / 16.8f;     ///< of a drawing of the usual size, to a unit

    std::vector<ColorConfiguration> colorConfiguration;
    std::vector<ShapeConfiguration> objectShapeConfiguration, slotShapeConfiguration;
    std::vector<SizeConfiguration> sizeConfiguration;
    std::vector<AngleConfiguration> angleConfiguration;
    // Loose, on the way to its place, and there.
    Ref<Material> ShapeMaterial, MovingShapeMaterial, FinalShapeMaterial;
    Ref<Material> SlotMaterial, InnerLineMaterial, OutLineMaterial, FinalImageMaterial;
    // Where pictures are laid, and where loose pieces lie: a level sketches both for developers.
    Box ConstructionArea{{0, 0}, {0, 0}}, BirthArea{{0, 0}, {0, 0}};
    Ref<SceneObject> ShapeDraggablePrefab;          ///< a template for the pieces of new pictures
    float InnerLineWidth = 0.2f, OutlineWidth = 0.2f;
    int InnerLineSortingOrder = 1;
    Color LineColor{0.5f, 0.5f, 0.5f, 1}, OutlineColor{0.5f, 0.5f, 0.5f, 1};
    Color EmptySlotColor{0.5f, 0.5f, 0.5f, 1};      ///< a place that shows its own colour takes only the opacity

    BOOST_DESCRIBE_CLASS(TangramConfiguration, (), (colorConfiguration, objectShapeConfiguration, slotShapeConfiguration, sizeConfiguration, angleConfiguration,
        ShapeMaterial, MovingShapeMaterial, FinalShapeMaterial, SlotMaterial, InnerLineMaterial, OutLineMaterial, FinalImageMaterial, ConstructionArea, BirthArea,
        ShapeDraggablePrefab, InnerLineWidth, OutlineWidth, InnerLineSortingOrder, LineColor,
        OutlineColor, EmptySlotColor), (), ())
};

namespace TangramElementGenerator {

/// The body of a piece or of a place, below the parent, whose polygon takes its shape.
SceneObject& Create(const std::string& name, const TangramConfiguration& configuration, TangramTypes type, bool isSlot, SceneObject& parent, float fitShapeScale);

}

}
