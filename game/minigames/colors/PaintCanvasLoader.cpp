/*
 * Sets up the brush once, then loads pictures by name, puts each below its own object and ties it
 * to the shared drawer.
 */
#include "PaintCanvasLoader.h"
#include "Drawer.h"
#include "engine/data/Describe.h"
#include "game/shell/assets/AssetLoader.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

COMPONENT(PaintCanvasLoader);

void PaintCanvasLoader::Initialize() {
    if (std::exchange(_isInitialized, true)) return;
    _paintProperties->Initialize(_initialStampTexture);
    _paintProperties->drawingType = _drawingType;
    _paintingDrawer->SetPaintProperties(_paintProperties);
    _paintingDrawer->Initialize();
}

Ref<ColorCanvas> PaintCanvasLoader::LoadCanvas(const std::string& name) const {
    Ref<SceneObject> object;
    // The object is read right after the call, so the callback must have run by then.
    Core::ContentManagement::AssetLoader::Load<SceneObject>(name, [&](Ref<SceneObject> canvas) { if (canvas) object = canvas->Instantiate(&Object()); });
    const auto canvas = object ? object->Get<ColorCanvas>() : nullptr;
    if (canvas) canvas->Initialize();
    if (!canvas || canvas->SubCanvases().empty()) {
        Log::Error("this is no picture to colour: " + name, Object().Path());
        // An instance that turns out unusable doesn't stay below this one.
        if (object) object->Destroy();
        return nullptr;
    }
    canvas->SetPaintingDrawer(*_paintingDrawer);
    canvas->SetDrawFinishedEffect(_drawDrawFinishedEffect);
    return canvas;
}

}
