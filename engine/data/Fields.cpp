// How the engine's own small types stand in data files.
#include "Describe.h"
#include "Parsed.h"

// Reads one number through the Read for plain numbers, so lists, palettes and sizes share its
// checks.
static float Float(const Value& value) {
    float number = 0;
    Read(value, number);
    return number;
}

// Takes a list of at least 'least' numbers and at most as many as the vector has axes. Axes that
// the list leaves out keep what the vector held before: [1, 2] read into a Vec3 sets x and y and
// leaves z alone.
template <class V> static void ReadAxes(const Value& value, V& v, std::size_t least, const char* expected) {
    if (!value.IsList() || value.Size() < least || value.Size() > std::size_t(V::length())) value.Fail(expected);
    for (std::size_t axis = 0; axis < value.Size(); ++axis) v[int(axis)] = Float(value[axis]);
}

void Read(const Value& value, Vec2& v) { ReadAxes(value, v, 2, "two numbers expected"); }
void Read(const Value& value, Vec3& v) { ReadAxes(value, v, 2, "two or three numbers expected"); }
void Read(const Value& value, Vec4& v) { ReadAxes(value, v, 4, "four numbers expected"); }
void Read(const Value& value, Angles& angles) {
    if (value.IsNumber()) angles = Angles(Float(value));
    else ReadAxes<Vec3>(value, angles, 3, "one or three numbers expected");
}
// One number goes to all three axes; [2, 3] sets x and y and leaves z as it was.
void Read(const Value& value, Scale& scale) {
    if (value.IsNumber()) scale = Vec3(Float(value));
    else ReadAxes<Vec3>(value, scale, 2, "one, two or three numbers expected");
}
void Read(const Value& value, Box& box) {
    if (!value.IsList() || (value.Size() != 2 && value.Size() != 4)) value.Fail("two or four numbers expected");
    // The index wraps around the list's size, so [4, 8] makes both from and to (4, 8), while [0,
    // 0, 4, 8] makes them (0, 0) and (4, 8).
    const auto number = [&](std::size_t i) { return Float(value[i % value.Size()]); };
    box = {{number(0), number(1)}, {number(2), number(3)}};
}

const std::map<std::string, Color, std::less<>>& Palette() {
    struct Colors { std::map<std::string, Color, std::less<>> all; bool isRead = false; };
    Colors& colors = The<Colors>();
    // The mark is set before the file is looked for, so this happens once at most. Without the
    // file the palette stays empty.
    if (!std::exchange(colors.isRead, true) && World::Get().resources.Has("art/palette.json"))
        ReadFile("art/palette.json", [&](const Value& value) {
            value.Each([&](const std::string& name, const Value& part) {
                const std::string& text = part.Text();
                unsigned rgb = 0;
                // The conversion stops at the first character that is no hexadecimal digit, so
                // only six good digits bring it to the end of the text.
                if (text.size() != 7 || text[0] != '#' || std::from_chars(text.data() + 1, text.data() + 7, rgb, 16).ptr != text.data() + 7)
                    part.Fail("a colour like \"#12AB34\" expected");
                // "#FF8000" splits into 255, 128 and 0, which become 1, about 0.5 and 0. Every
                // colour of the palette is opaque.
                colors.all[name] = {float(rgb >> 16) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, 1};
            });
        });
    return colors.all;
}

// A list holds the channels themselves. A text names a colour of the palette and may add an
// opacity behind the first space, as in "sky 0.5".
void Read(const Value& value, Color& color) {
    if (value.IsList()) {
        // Begins with ones, so a list of three numbers leaves the opacity at 1.
        Vec4 all(1);
        ReadAxes(value, all, 3, "three or four numbers expected");
        color = {all.r, all.g, all.b, all.a};
        return;
    }
    const std::string_view text = value.Text();
    const auto space = std::min(text.find(' '), text.size());
    const auto found = Palette().find(text.substr(0, space));
    if (found == Palette().end()) value.Fail("no colour of the palette" + Likely(text.substr(0, space), Palette(), [](const auto& one) -> std::string_view { return one.first; }));
    color = found->second;
    if (space == text.size()) return;
    const auto end = text.data() + text.size();
    if (std::from_chars(text.data() + space + 1, end, color.a).ptr != end) value.Fail("an opacity expected behind the colour's name");
}

// A layer's number is its position in the project's list. An empty text is refused because it
// would match the first layer that has no name.
static int LayerNumber(const Value& value) {
    const auto& names = World::Get().project.layers;
    const auto found = std::find(names.begin(), names.end(), value.Text());
    if (value.Text().empty() || found == names.end()) value.Fail("no layer of the project" + Likely(value.Text(), names, std::identity()));
    return int(found - names.begin());
}

void Read(const Value& value, Layer& layer) {
    if (!value.IsNumber()) { layer.index = LayerNumber(value); return; }
    Read(value, layer.index);
    if (layer.index < 0 || layer.index > 31) value.Fail("a layer's number is 0 to 31");
}

// A number is taken as the bits themselves. A list of names sets one bit for each: layers 0 and 3
// give 1 | 8 = 9. The shift needs numbers below 32, which LoadProject ensures by limiting the
// list.
void Read(const Value& value, Layers& layers) {
    if (value.IsNumber()) { layers.bits = std::uint32_t(value.Whole()); return; }
    layers.bits = 0;
    for (std::size_t i = 0; i < value.Size(); ++i) layers.bits |= 1u << LayerNumber(value[i]);
}

void Read(const Value& value, DateTime& date) {
    const auto read = DateTime::Parse(value.Text());
    if (!read) value.Fail("a date like \"2027-05-01T09:00:00\" expected");
    date = *read;
}

template <class V> static void WriteAxes(Writer& writer, const V& v) {
    writer.OpenList();
    for (int axis = 0; axis < V::length(); ++axis) writer.Number(v[axis]);
    writer.CloseList();
}

void Write(Writer& writer, const Vec2& v) { WriteAxes(writer, v); }
void Write(Writer& writer, const Vec3& v) { WriteAxes(writer, v); }
void Write(Writer& writer, const Vec4& v) { WriteAxes(writer, v); }
void Write(Writer& writer, const Angles& angles) {
    // A turn about z alone is written as one number; any other needs all three.
    if (angles.x == 0 && angles.y == 0) writer.Number(angles.z);
    else WriteAxes<Vec3>(writer, angles);
}
// Equal axes become the single number that Read spreads over all three again.
void Write(Writer& writer, const Scale& scale) {
    if (scale.x == scale.y && scale.y == scale.z) writer.Number(scale.x);
    else WriteAxes<Vec3>(writer, scale);
}
void Write(Writer& writer, const Box& box) { WriteAxes(writer, Vec4(box.from, box.to)); }
void Write(Writer& writer, const Color& color) {
    // The first match in the order of names wins when two names have the same colour. Opacity is
    // left out of the comparison by fading the known colour alike, and stands behind the name
    // unless it is 1.
    for (const auto& [name, known] : Palette())
        if (known.Faded(color.a) == color) return writer.Text(color.a == 1 ? name : name + " " + Writer::ToText(color.a));
    WriteAxes(writer, Vec4(color.r, color.g, color.b, color.a));
}
void Write(Writer& writer, const Layer& layer) {
    const auto& names = World::Get().project.layers;
    // A negative index turns into a huge unsigned one and fails the size check. A layer without a
    // name is written as its number, since LayerNumber refuses an empty text.
    if (std::size_t(layer.index) < names.size() && !names[std::size_t(layer.index)].empty()) writer.Text(names[std::size_t(layer.index)]);
    else writer.Whole(layer.index);
}
void Write(Writer& writer, const Layers& layers) { writer.Whole(std::int64_t(layers.bits)); }
void Write(Writer& writer, const DateTime& date) { writer.Text(date.ToText()); }

// A component is written as the path of its object, so the text does not tell which component was
// meant. Null passes through all three casts and ends as null in the data.
void WriteThing(Writer& writer, const Tracked* thing) {
    if (const auto object = dynamic_cast<const SceneObject*>(thing)) writer.Text(object->Path());
    else if (const auto component = dynamic_cast<const Component*>(thing)) writer.Text(component->Object().Path());
    else if (const auto asset = dynamic_cast<const Asset*>(thing)) writer.Text(asset->Path());
    else writer.Null();
}

void WritePart(Writer& writer, const Part* part) {
    if (!part) return writer.Null();
    // The class is that of the object itself, not of the pointer, and its name stands under
    // "type", where Value::MakePart looks for it.
    const Type& type = Type::Of(typeid(*part));
    writer.OpenMap();
    writer.Key("type");
    writer.Text(type.name);
    for (const auto& field : type.fields) {
        writer.Key(field.name);
        field.Write(*part, writer);
    }
    writer.CloseMap();
}

// Makes a new part of the same class and copies the described fields one by one, handing on the
// twins. Members that are not described stay as a new part has them.
std::shared_ptr<Part> CopyPart(const Part& part, const Twins& twins) {
    const Type& type = Type::Of(typeid(part));
    auto copy = type.makePart();
    for (const auto& field : type.fields) field.Copy(*copy, part, twins);
    return copy;
}

Asset::~Asset() = default;

// Records

void FailFor(const Value& value, const char* problem, const std::type_info& type) { value.Fail(problem + ClassName(type)); }

void FailFor(const Value& value, const char* problem, const std::string& name, std::span<const EnumName> names) {
    value.Fail(problem + Likely(name, names, &EnumName::name));
}

// Goes by the keys of the data, not by the fields: a field that the data lacks keeps its value,
// and a key that matches no field is a fault at its own place.
void ReadRecord(const Value& value, void* record, std::span<const Type::Field> fields) {
    value.Each([&](const std::string& key, const Value& part) {
        bool known = false;
        for (const auto& field : fields)
            if (field.name == key) { field.kind->read(part, field.In(record)); known = true; }
        if (!known) part.Fail("no such field" + Likely(key, fields, &Type::Field::name));
    });
}

void WriteRecord(Writer& writer, const void* record, std::span<const Type::Field> fields) {
    writer.OpenMap();
    for (const auto& field : fields) {
        writer.Key(field.name);
        field.kind->write(writer, field.In(record));
    }
    writer.CloseMap();
}

// Rebuilds the event of a copied owner in a second event, so the list isn't changed while it is
// walked. Each target is adopted through the twins. CopyFor answers null when no constant needs a
// copy of its own, and then both events share the call.
void AdoptEvent(AnyEvent& event, const Twins& twins) {
    AnyEvent copy;
    for (const auto& handler : event.All())
        if (handler.Data()) {                                   // what code added listens to the original only
            Ref<Tracked> target = handler.Target();
            Adopt(target, twins);
            const auto call = handler.Data()->CopyFor(twins);
            copy.AddAgain(handler.For(target, call ? call : handler.Data()));
        }
    event = copy;
}

void AdoptRecord(void* record, const Twins& twins, std::span<const Type::Field> fields) {
    for (const auto& field : fields)
        if (field.kind->adopt) field.kind->adopt(field.In(record), twins);
}

// Splits the path at its first dot: "size.x" finds the field "size" and asks its kind for "x".
// Without a dot the rest is empty; the limits keep substr from starting behind the end. An unknown
// field gives a default Slot.
Slot SlotInRecord(void* record, std::string_view path, std::span<const Type::Field> fields) {
    Slot slot;
    const auto dot = std::min(path.find('.'), path.size());
    for (const auto& field : fields)
        if (field.name == path.substr(0, dot)) slot = field.kind->slot(field.In(record), path.substr(std::min(dot + 1, path.size())));
    return slot;
}

// Explaining

static void Single(Explanations& all, const char* kind, const auto& tell) {
    all.writer.OpenMap();
    all.writer.Key(kind);
    tell();
    all.writer.CloseMap();
}

void ExplainChoices(Explanations& all, std::span<const EnumName> names) {
    Single(all, "choices", [&] {
        all.writer.OpenList();
        for (const EnumName& one : names) all.writer.Text(one.name);
        all.writer.CloseList();
    });
}

void ExplainClass(Explanations& all, const char* kind, const std::type_info& type) { Single(all, kind, [&] { all.writer.Text(ClassName(type)); }); }
void ExplainHolder(Explanations& all, const char* kind, void (*tell)(Explanations&)) { Single(all, kind, [&] { tell(all); }); }

// Writes only the record's name. Name also enters the record in the list from which ListClasses
// tells its fields later, so a record that holds its own kind does not lead to endless nesting.
void ExplainRecord(Explanations& all, const std::type_info& type, void (*tell)(Explanations&)) {
    Single(all, "record", [&] { all.writer.Text(all.Name({&type, tell})); });
}

void ExplainFields(Explanations& all, std::span<const Type::Field> fields) {
    all.writer.OpenMap();
    for (const auto& field : fields) {
        all.writer.Key(field.name);
        field.kind->explain(all);
    }
    all.writer.CloseMap();
}
