#pragma once
#include "game/icecream/DragScrollList.h"

/// One of the pictures in a row.
class Sticker : public KivoWorld::Presentation::DragScrollListItem {
public:
    Vec2 GetSize() const override { return Object().Bounds().Size(); }
    Vec2 GetCenter() const override { return Object().Bounds().Middle(); }

    BOOST_DESCRIBE_CLASS(Sticker, (DragScrollListItem), (), (), ())
};

/// Fills the list beside it with many more pictures than are ever there at once.
class StickerRow : public Component {
    void OnStart() override;
    Ref<KivoWorld::Presentation::DragScrollListItem> Make(int index);

    Ref<SceneObject> _sticker;                              // a template
    std::vector<std::string> _pictures;                     // over and over
    int _count = 100;

    BOOST_DESCRIBE_CLASS(StickerRow, (Component), (), (), (_sticker, _pictures, _count))
};
