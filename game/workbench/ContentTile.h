#pragma once
#include "engine/canvas/Picture.h"
#include "engine/text/Text.h"
#include "game/shell/data/ContentTypes.h"

/// An item of the catalogue with its picture, its name, and a lock if the child has not won it yet.
class ContentTile : public Component {
public:
    void Show(KivoWorld::Data::MinigameType item, Color back);
    KivoWorld::Data::MinigameType Item() const { return _item; }
    bool IsLocked() const;
    void Touch();

private:
    Ref<Picture> _back, _picture;
    Ref<Text> _label;
    Ref<SceneObject> _lock;
    KivoWorld::Data::MinigameType _item{};

    BOOST_DESCRIBE_CLASS(ContentTile, (Component), (Touch), (), (_back, _picture, _label, _lock, _item))
};
