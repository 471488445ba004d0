/*
 * Puts a painting's texture into the material of another object. It listens for the texture being
 * set and also shows one that is already there, so either of the two may be initialized first.
 */
#include "PaintingAdditionalMesh.h"
#include "Sheet.h"
#include "engine/data/Describe.h"
#include "engine/draw/Drawable.h"

namespace Kiv::Painting {

COMPONENT(PaintingAdditionalMesh);

void PaintingAdditionalMesh::Initialize(Painting& painting, std::string textureName) {
    if (std::exchange(_initialized, true)) return;
    _painting = painting;
    _textureName = std::move(textureName);
    AddSheet(Object());
    painting.OnTextureSet.Add(this, &PaintingAdditionalMesh::ShowTexture);
    if (painting.IsInitialized()) ShowTexture(painting.GetCurrentTexture());
}

void PaintingAdditionalMesh::ShowTexture(Texture& texture) {
    // An empty name is looked up anew at each call, so it follows the painting's current property
    // name.
    if (const auto renderer = Get<Drawable>()) renderer->material.Set(_textureName.empty() ? _painting->ShaderTextureName() : _textureName, Ref(texture));
}

}
