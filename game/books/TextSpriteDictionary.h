#pragma once
#include "engine/core/Present.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Books {

/// The heads that a scene's texts may show, as <pic=…>.
class TextSpriteDictionary : public Component {
public:
    std::vector<VectorImage> headSpriteAsset;

    /// Null where there are none.
    static Ref<TextSpriteDictionary> Instance() { return Present<TextSpriteDictionary>::Get(); }
    /// By the last part of the drawing's name; -1 if it has none.
    int GetHeadSpriteIndexFromName(const std::string& name) const;

private:
    void OnCreate() override { Present<TextSpriteDictionary>::Is(*this); }

    BOOST_DESCRIBE_CLASS(TextSpriteDictionary, (Component), (headSpriteAsset), (), ())
};

}
