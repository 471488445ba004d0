/*
 * Turns written data into look values and materials, and answers what a surface is painted with. A
 * MaterialUse is read as a reference to a shared Material; the first change through Own() puts a
 * private copy in its place, which Get() then prefers. Tint() and Picture() pick the values common
 * to all looks out of the two maps.
 */
#include "Material.h"
#include "engine/data/Describe.h"

ASSET(Material);

void Read(const Value& value, LookValue& look) {
    if (value.IsText()) {
        Color color;
        Read(value, color);
        look = Vec4(color.r, color.g, color.b, color.a);
    } else if (value.IsNumber()) {
        // One number fills all four: 0.5 becomes (0.5, 0.5, 0.5, 0.5).
        look = Vec4(float(value.Number()));
    } else {
        if (value.Size() > 4) value.Fail("four numbers at most");
        // A shorter list leaves the remaining numbers as they were.
        for (std::size_t i = 0; i < value.Size(); ++i) Read(value[i], look[int(i)]);
    }
}
void Write(Writer& writer, const LookValue& look) { Write(writer, static_cast<const Vec4&>(look)); }

void Read(const Value& value, MaterialUse& use) {
    Ref<Material> material;
    Read(value, material);
    use = material;
}
void Write(Writer& writer, const MaterialUse& use) { WriteThing(writer, use.Get()); }

Vec4 Material::Get(const std::string& name) const {
    const auto found = values.find(name);
    return found == values.end() ? Vec4(0) : Vec4(found->second);
}

std::unique_ptr<Material> Material::Copy() const {
    // Copied field by field, so a new field of Material has to be added here, or Own() loses it.
    auto copy = std::make_unique<Material>();
    copy->look = look;
    copy->band = band;
    copy->values = values;
    copy->pictures = pictures;
    copy->scale = scale;
    copy->offset = offset;
    return copy;
}

Color Material::Tint() const {
    const auto color = values.find("_Color"), alpha = values.find("_Alpha");
    const Color tint = color == values.end() ? Color() : Color{color->second.r, color->second.g, color->second.b, color->second.a};
    return alpha == values.end() ? tint : tint.Faded(alpha->second.x);
}

draw::Region Material::Picture(const draw::Region& own) const {
    const auto found = pictures.find("_MainTex");
    // An entry without a texture counts as none.
    return found == pictures.end() || !found->second ? own : found->second->Region();
}

Material& MaterialUse::Own() {
    if (!_own || _own.use_count() > 1) {                    // a copied object shares it until one of the two writes
        const Material* now = Get();
        _own = now ? std::shared_ptr(now->Copy()) : std::make_shared<Material>();
    }
    return *_own;
}
