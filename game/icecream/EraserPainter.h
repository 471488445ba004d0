#pragma once
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture.h"

namespace KivoWorld::IceCream {

/// A picture that can be scraped away. The sprite beside it shows it.
class EraserPainter : public Component {
public:
    /// In place of what it had, which stays alive until the next one.
    void CopyTexture(draw::Image picture);
    /// What the sprite shows.
    void CopyTextureFromRenderer();
    void ClearTexture() { Show(nullptr); }
    /// Takes away what lies under the stamp around a point of the world. Returns the share of the stamp's block that was still there.
    float DigDitchAtPoint(const Vec3& point, float radius);

private:
    void Show(Texture* texture);

    Ref<Sprite> _edge;                                      // shows it too, a little lower and darker, so that it looks thick
    Ref<Texture> _filterMap;                                // the stamp: whatever is not clear takes away
    float _sizeFactor = 1;                                  // at radius 100 the stamp is as large as itself
    std::unique_ptr<Texture> _oldTexture, _currentTexture;

    BOOST_DESCRIBE_CLASS(EraserPainter, (Component), (CopyTextureFromRenderer, ClearTexture), (), (_edge, _filterMap, _sizeFactor))
};

/// A new surface comes down over the old one.
class GlcBucketTransition : public Component {
public:
    void RecordOldTexture() { _texture2->texture = _texture1->texture; }
    void StartTransition();
    /// From 0 to 1.
    void SetProgress(float progress);

private:
    Ref<Sprite> _texture1, _texture2;                       // new and old
    float _seconds = 0.6f, _delay = 0;

    BOOST_DESCRIBE_CLASS(GlcBucketTransition, (Component), (SetProgress), (), (_texture1, _texture2, _seconds, _delay))
};

}
