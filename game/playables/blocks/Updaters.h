#pragma once
#include "game/actions/Invokable.h"
#include "game/playables/loop/SpriteLibrary.h"

class Drawable;
class Graphic;
class Particles;
class Picture;
class Sprite;

// What gives objects another colour, picture or child.

namespace KivoWorld::Playables {

/// Hands one colour to many.
class ColorUpdater : public Component {
public:
    void ReceiveColor(Color color);

private:
    std::vector<Ref<Drawable>> _sprite, _svgRenderers;
    std::vector<Ref<Graphic>> _imgs, _svgImgs;
    std::vector<Ref<Particles>> _particles;

    BOOST_DESCRIBE_CLASS(ColorUpdater, (Component), (ReceiveColor), (), (_sprite, _imgs, _svgImgs, _svgRenderers, _particles))
};

class InvokableRandomColor : public Invokable {
public:
    void InvokeAction() override;

private:
    Ref<Drawable> _targetSVGRenderer;
    Ref<Graphic> _targetImage;
    std::vector<Color> _colors;
    bool _isSequence = false;                       // in their order instead
    int _sequenceIndex = 0;

    BOOST_DESCRIBE_CLASS(InvokableRandomColor, (Invokable), (), (), (_targetSVGRenderer, _targetImage, _colors, _isSequence))
};

/// Shows the picture of a key. A key that the library lacks takes the picture away.
class SpriteUpdater : public Invokable {
public:
    void InvokeAction() override { SwapSpriteSelf(); }
    void ResetLibrary(Ref<SpriteLibrary> library) { _library = library; }
    /// Also on the renderers of both lists, and on all below the other objects.
    void SwapSprites(std::string key);
    /// By the object's own name, or that of another.
    void SwapSpriteSelf();

private:
    void Swap(std::string_view key);

    Ref<SpriteLibrary> _library;
    Ref<Sprite> _sprite, _svg;
    Ref<Picture> _image, _svgImage;
    std::vector<Ref<Sprite>> _sprites, _svgs;
    std::vector<Ref<SceneObject>> _below;
    Ref<SceneObject> _keyNameSelf;

    BOOST_DESCRIBE_CLASS(SpriteUpdater, (Invokable), (ResetLibrary, SwapSprites, SwapSpriteSelf), (),
                         (_library, _sprite, _image, _svg, _sprites, _svgs, _below, _svgImage, _keyNameSelf))
};

struct ChildEntry {
    std::string KeyName;
    Ref<SceneObject> Child;
    BOOST_DESCRIBE_CLASS(ChildEntry, (), (KeyName, Child), (), ())
};

/// Of its children only those with the key are on.
class ChildUpdater : public Invokable {
public:
    void InvokeAction() override { SwapChildSelf(); }
    /// By the object's own name, or that of another.
    void SwapChildSelf();
    void SwapChild(std::string name);
    /// The first that is active, with everything above it; null if there is none.
    Ref<SceneObject> GetActiveChild() const;

private:
    std::vector<ChildEntry> _childs;
    Ref<SceneObject> _keyNameSelf;

    BOOST_DESCRIBE_CLASS(ChildUpdater, (Invokable), (SwapChildSelf, SwapChild), (), (_childs, _keyNameSelf))
};

}
