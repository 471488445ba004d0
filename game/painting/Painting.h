#pragma once
#include "TextureUpdater.h"

namespace Kiv::Painting {

class PaintingDrawer;

/// The part of a picture that has changed, up to but without its upper and right bounds.
struct PaintingModificationData {
    int SmallX = INT_MAX, SmallY = INT_MAX, BigX = 0, BigY = 0;
    bool HasChanges = false;

    void Add(const TextureUpdater::Block& block);
};

namespace Utils {
/// A number that no other stroke of this run has.
int GetPaintingHandle();
/// A block of a picture that is so many texels wide.
std::vector<std::uint8_t> GetSubBytes(std::span<const std::uint8_t> pixels, const TextureUpdater::Block& block, int fullTexWidth);
/// Four bytes each.
std::vector<Color> BytesToColor(std::span<const std::uint8_t> pixels);
std::unique_ptr<Texture> CopyTexture(const Texture& texture);
}

/// Lets brushes paint on the picture of the thing beside it. Places are texels, counted from the lower left corner; several strokes, each with an
/// id, may go on at once.
class Painting : public Component {
public:
    Event<Texture&> OnTextureSet;
    Event<Painting&, int> OnPaintingStart, OnPaintingStop;          ///< with the stroke's id
    std::vector<Ref<PaintingDrawer>> PaintingDrawers;               ///< who may paint here; the first ones go before the others

    /// Takes the picture of its material, as the settings say.
    void InitializeWithInspectorSettings();
    /// Only once. The picture stays the caller's.
    void Initialize(Texture& texture, bool textureIsEmpty, std::string shaderTextureName);
    bool IsInitialized() const { return _textureUpdater && _modifiedTexture; }

    void StartDrawing(int id, Vec2 texel, const PaintProperties& brush);
    /// Goes on from where the stroke was; begins quietly where there was none.
    void Draw(int id, Vec2 texel, const PaintProperties& brush);
    void StopDrawing(int id);
    bool HasStroke(int id) const { return _lastTexelPoints.contains(id); }

    /// For those who write into the pixels themselves: what they have changed.
    void PushMoficationArea(const PaintingModificationData& area, int id);
    std::vector<std::uint8_t>& GetCachedTexture() { return _textureUpdater->TexturePixels; }
    Texture& GetCurrentTexture() const { return *_modifiedTexture; }
    glm::ivec2 TextureDimensions() const { return {_modifiedTexture->Width(), _modifiedTexture->Height()}; }
    /// World units that a texel takes.
    Vec2 TexelSize() const;

    /// One at a time.
    void RegisterStatistic(Ref<IDrawOverStatistic> statistic) { _textureUpdater->DrawOverStatistic = statistic; }
    void UnregisterStatistic(Ref<IDrawOverStatistic> statistic);

    const std::string& ShaderTextureName() const { return _shaderTextureName; }
    void SetUpShaderProperty(std::string name) { _shaderTextureName = std::move(name); }

private:
    void OnCreate() override { if (_initializeOnAwake) InitializeWithInspectorSettings(); }
    void OnLateUpdate() override;
    void Stamp(int id, Vec2 texel, const PaintProperties& brush);

    std::string _shaderTextureName = "_MainTex";
    bool _textureIsEmpty = false, _initializeOnAwake = true, _copyTexture = true;

    std::unique_ptr<Texture> _ownTexture;
    Ref<Texture> _modifiedTexture;
    std::unique_ptr<TextureUpdater> _textureUpdater;
    std::map<int, Vec2> _lastTexelPoints;                           // of the strokes that go on
    std::vector<std::pair<int, PaintingModificationData>> _modifications;       // of this frame, by stroke

    BOOST_DESCRIBE_CLASS(Painting, (Component), (PaintingDrawers, OnPaintingStart, OnPaintingStop), (),
                         (_shaderTextureName, _textureIsEmpty, _initializeOnAwake, _copyTexture))
};

}
