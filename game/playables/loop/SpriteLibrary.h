#pragma once
#include "engine/data/Asset.h"
#include "game/shell/databases/VectorImage.h"
#include <boost/describe/class.hpp>
#include <vector>

namespace KivoWorld::Playables {

/// A picture by a key. 'Sprite' is for what stands in the world and on a canvas, 'Svg' for what takes its drawings from elsewhere.
struct SpriteEntry {
    std::string KeyName;
    VectorImage Sprite, Svg;
    BOOST_DESCRIBE_CLASS(SpriteEntry, (), (KeyName, Sprite, Svg), (), ())
};

/// The pictures of a theme: fruits, animals, letters.
class SpriteLibrary : public Asset {
public:
    std::string AssetName;

    std::vector<SpriteEntry> Library() const { return _library; }
    /// That of exactly this key; empty if there is none.
    VectorImage TryGetSprite(std::string_view key) const { return Find(key).Sprite; }
    VectorImage TryGetSvg(std::string_view key) const { return Find(key).Svg; }
    /// Any; the library stays mixed from then on. There must be some.
    VectorImage TryGetRandomSprite() { return Mix().Sprite; }
    VectorImage TryGetRandomSvg() { return Mix().Svg; }

private:
    SpriteEntry Find(std::string_view key) const;
    const SpriteEntry& Mix();

    std::vector<SpriteEntry> _library;

    BOOST_DESCRIBE_CLASS(SpriteLibrary, (), (AssetName), (), (_library))
};

}
