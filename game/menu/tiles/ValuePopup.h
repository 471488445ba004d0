#pragma once
#include "TileEntry.h"
#include "engine/canvas/Picture.h"
#include "engine/text/Text.h"

namespace KivoWorld::Menu {

/// A card that tells grown-ups what a tile is about. The tile's small sign opens it, and a tap anywhere closes it.
class ValuePopup : public Component {
public:
    void Hide() { _card->SetActive(false); }

private:
    void OnCreate() override;
    void Show(ValuePopupData data);

    Ref<SceneObject> _card;                         // with all that is seen
    Ref<Picture> _picture;
    Ref<::Text> _title, _description;

    BOOST_DESCRIBE_CLASS(ValuePopup, (Component), (Hide), (), (_card, _picture, _title, _description))
};

}
