#pragma once
#include "IceCreamConfiguration.h"
#include "common/input/KivRaycastReceiver.h"
#include "game/core/helpers/Chance.h"
#include "game/presentation/rendering/VectorArtHelpers.h"

namespace KivoWorld::IceCream {

/// One thing of the collection.
class Glc_CollectionItem : public Component {
public:
    void SetIcon(const VectorImage& icon) { _icon->art = icon; }

private:
    Ref<Sprite> _icon;

    BOOST_DESCRIBE_CLASS(Glc_CollectionItem, (Component), (), (), (_icon))
};

/// All things of a kind, in rows, before a frame that grows with them.
class Glc_CollectionPhase : public Component {
public:
    void AddItem(const VectorImage& icon);
    /// Returns how high it is now.
    float ResortItems();

private:
    Ref<Presentation::VariableHeightMosaicSVG> _variableHeight;
    Ref<SceneObject> _itemParent, _itemPrefab;              // a template
    Vec2 _itemSpan{1};                                      // from one to the next
    int _columnNum = 1;
    std::vector<Ref<Glc_CollectionItem>> _items;

    BOOST_DESCRIBE_CLASS(Glc_CollectionPhase, (Component), (), (), (_variableHeight, _itemParent, _itemPrefab, _itemSpan, _columnNum))
};

/// Shows all that the ice-cream stand has, and the empty places of what is still to be won. A finger scrolls it.
class Glc_CollectionPage : public Component {
public:
    void SetCloseCallback(const Handler<>& callback) { _closeCallback.Clear(); _closeCallback.Add(callback); }
    void OnBackButtonClick() { _closeCallback(); }

private:
    void OnCreate() override;
    void InitPage();
    void BeginDrag(KivRaycastHit hit) { _lastDragY = hit.worldPosition.y; }
    void Drag(KivRaycastHit hit);

    std::vector<Ref<Glc_CollectionPhase>> _phases;          // cones, flavours, add-ons, garnishes, patterns
    Core::Helpers::MinMaxRange _yLimit;
    Ref<SceneObject> _dragNode;
    Ref<KivRaycastReceiver> _dragCaster;
    Event<> _closeCallback;
    float _lastDragY = 0;                                   // in the world

    BOOST_DESCRIBE_CLASS(Glc_CollectionPage, (Component), (OnBackButtonClick), (), (_phases, _yLimit, _dragNode, _dragCaster))
};

}
