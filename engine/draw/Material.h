#pragma once
#include "Texture.h"
#include <map>

class Value;
class Writer;

/// A number, a vector or a colour that a look takes. In data written like any of them.
struct LookValue : Vec4 {
    LookValue(Vec4 value = Vec4(0)) : Vec4(value) {}
};
void Read(const Value& value, LookValue& look);
void Write(Writer& writer, const LookValue& look);

/// How a surface is painted: a look (a file below assets/looks) and the values given to it. "_Color", "_Alpha" and "_MainTex"
/// mean the same in all looks: a tint, its opacity, and a picture in place of the surface's own.
class Material : public Asset {
public:
    std::string look;                       ///< none: plain paint
    int band = 0;                           ///< a higher one lies before all lower ones, whatever their layers
    std::map<std::string, LookValue> values;
    std::map<std::string, Ref<Texture>> pictures;
    Vec2 scale{1}, offset{0};               ///< how often the surface's picture fits into it, and where it begins, upwards

    /// What was given; 0 if nothing was.
    Vec4 Get(const std::string& name) const;
    std::unique_ptr<Material> Copy() const;
    /// Whether it takes more than plain paint.
    bool HasLook() const { return !look.empty() || scale != Vec2(1) || offset != Vec2(0); }
    Color Tint() const;
    /// "_MainTex", or the surface's own.
    draw::Region Picture(const draw::Region& own) const;

    BOOST_DESCRIBE_CLASS(Material, (), (look, band, values, pictures, scale, offset), (), ())
};

/// The material that something is painted with. It is shared until its user changes a value, and then becomes the user's own.
class MaterialUse {
public:
    MaterialUse(Ref<Material> material = nullptr) : _shared(material) {}
    const Material* Get() const { return _own ? _own.get() : _shared.Get(); }
    /// To change it.
    Material& Own();
    void Set(const std::string& name, float value) { Own().values[name] = Vec4(value); }
    void Set(const std::string& name, Color color) { Own().values[name] = Vec4(color.r, color.g, color.b, color.a); }
    void Set(const std::string& name, const Vec4& vector) { Own().values[name] = vector; }
    void Set(const std::string& name, Ref<Texture> texture) { Own().pictures[name] = texture; }

private:
    Ref<Material> _shared;
    std::shared_ptr<Material> _own;
};
void Read(const Value& value, MaterialUse& use);
void Write(Writer& writer, const MaterialUse& use);
