#pragma once
#include "engine/core/SceneObject.h"
#include "engine/data/Asset.h"

namespace KivoWorld::Playables {

class ColorReceiver;

struct PropertyEntry {
    std::string KeyName;
    Color FxColor{0, 0, 0, 0};
    std::string ObjectSound;
    BOOST_DESCRIBE_CLASS(PropertyEntry, (), (KeyName, FxColor, ObjectSound), (), ())
};

/// What belongs to the keys of a theme beside their pictures.
class PropertyLibrary : public Asset {
public:
    std::string AssetName;
    /// That of exactly this key; null if there is none.
    const PropertyEntry* GetEntry(std::string_view key) const;

private:
    std::vector<PropertyEntry> _library;

    BOOST_DESCRIBE_CLASS(PropertyLibrary, (), (AssetName), (), (_library))
};

/// Gives an object the properties of a key.
class PropertyLoader : public Component {
public:
    Ref<PropertyLibrary> Library;
    virtual void Load(std::string) {}

    BOOST_DESCRIBE_CLASS(PropertyLoader, (Component), (Library, Load), (), ())
};

class ColorLoader : public PropertyLoader {
public:
    void Load(std::string key) override;

private:
    Ref<ColorReceiver> _receiver;

    BOOST_DESCRIBE_CLASS(ColorLoader, (PropertyLoader), (), (), (_receiver))
};

struct ChildEnty {
    Ref<Asset> KeyName;                             ///< its name is the key
    Ref<SceneObject> Child;                         ///< a template
    BOOST_DESCRIBE_CLASS(ChildEnty, (), (KeyName, Child), (), ())
};

/// Makes the child that belongs to a key.
class ChildLoader : public Component {
public:
    void LoadChild(std::string valueName);

private:
    std::vector<ChildEnty> _childs;
    Ref<SceneObject> _root;                         // else its own object

    BOOST_DESCRIBE_CLASS(ChildLoader, (Component), (LoadChild), (), (_childs, _root))
};

}
