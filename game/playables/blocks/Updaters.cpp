/*
 * Passes a colour, a picture or a choice of child on to the objects that were set up for it.
 * Pictures and children are chosen by a text key, which is given by the caller or taken from an
 * object's name. Pictures are looked up in the library at each swap, which must be set before the
 * first one.
 */
#include "Updaters.h"
#include "engine/canvas/Picture.h"
#include "engine/data/Describe.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Sprite.h"
#include "game/core/helpers/ListExtensions.h"

namespace KivoWorld::Playables {

using namespace Core::Helpers::Extensions;

COMPONENT(ColorUpdater);
COMPONENT(InvokableRandomColor);
COMPONENT(SpriteUpdater);
COMPONENT(ChildUpdater);

void ColorUpdater::ReceiveColor(Color color) {
    for (const auto& renderers : {_sprite, _svgRenderers})
        for (const auto& renderer : renderers) renderer->color = color;
    for (const auto& images : {_imgs, _svgImgs})
        for (const auto& image : images) image->color = color;
    for (const auto& particles : _particles) {
        particles->color = color;
        // A second colour left from before would otherwise still mix with the new one.
        particles->otherColor.reset();
    }
}

void InvokableRandomColor::InvokeAction() {
    // An empty list has no entry to index or draw.
    if (_colors.empty()) return;
    const Color color = _isSequence ? _colors[std::size_t(_sequenceIndex)] : ListExtensions::RandomEntry(_colors);
    // Moved on only after use, so the first call shows the first colour. Both targets get the same
    // one.
    if (_isSequence) _sequenceIndex = ListExtensions::NextCircularIndex(_colors, _sequenceIndex);
    if (_targetSVGRenderer) _targetSVGRenderer->color = color;
    if (_targetImage) _targetImage->color = color;
}

void SpriteUpdater::Swap(std::string_view key) {
    if (_sprite) _sprite->art = _library->TryGetSprite(key);
    if (_image) _image->art = _library->TryGetSprite(key);
    if (_svg) _svg->art = _library->TryGetSvg(key);
    if (_svgImage) _svgImage->art = _library->TryGetSvg(key);
}

void SpriteUpdater::SwapSpriteSelf() { Swap(_keyNameSelf ? _keyNameSelf->name : Object().name); }

void SpriteUpdater::SwapSprites(std::string key) {
    Swap(key);
    for (const auto& sprite : _sprites) sprite->art = _library->TryGetSprite(key);
    for (const auto& svg : _svgs) svg->art = _library->TryGetSvg(key);
    // Sprites found below these objects take the key's sprite, never its SVG.
    for (const auto& object : _below)
        for (const auto& sprite : object->GetAllBelow<Sprite>(true)) sprite->art = _library->TryGetSprite(key);
}

void ChildUpdater::SwapChildSelf() { SwapChild(_keyNameSelf ? _keyNameSelf->name : Object().name); }

void ChildUpdater::SwapChild(std::string name) {
    // An unknown name turns all of them off. Entries with the same key go on together; for an
    // object listed twice the last entry decides.
    for (const ChildEntry& entry : _childs) entry.Child->SetActive(entry.KeyName == name);
}

Ref<SceneObject> ChildUpdater::GetActiveChild() const {
    const auto found = std::ranges::find_if(_childs, [](const ChildEntry& entry) { return entry.Child->IsActive(); });
    return found == _childs.end() ? nullptr : found->Child;
}

}
