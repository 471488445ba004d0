/*
 * Writes a JSON description of all registered classes and of the records used in their fields.
 * ListClasses walks the classes first; explaining a field or parameter may enter a record in
 * Explanations through Name. The records are therefore written last, when the classes have named
 * theirs.
 */
#include "Listing.h"
#include "Asset.h"
#include "Describe.h"

std::string Explanations::Name(const Record& record) {
    std::string name, shorter;
    // Tries the bare class name, then one more enclosing scope each time another type already has
    // the name. It ends when a further scope no longer changes the name.
    for (int scopes = 0; scopes == 0 || name != shorter; ++scopes) {
        shorter = std::exchange(name, ClassName(*record.type, scopes));
        if (*records.try_emplace(name, record).first->second.type == *record.type) break;
    }
    return name;
}

/// A new one of the class; null if it can't be had without a file.
static std::shared_ptr<Tracked> New(const Type& type) {
    if (type.make) return type.make();
    if (type.makeAsset) return type.makeAsset();
    return type.makePart ? type.makePart() : nullptr;
}

static void List(const Type& type, Explanations& all) {
    Writer& writer = all.writer;
    writer.OpenMap();
    writer.Key("kind");
    writer.Text(type.make ? "component" : type.makeAsset || type.load ? "asset" : type.makePart ? "part" : "");
    const auto one = New(type);
    writer.Key("fields");
    writer.OpenMap();
    for (const Type::Field& field : type.fields) {
        writer.Key(field.name);
        writer.OpenMap();
        writer.Key("takes");
        field.kind->explain(all);
        if (one) {
            writer.Key("first");
            field.Write(*one, writer);
        }
        writer.CloseMap();
    }
    writer.CloseMap();
    writer.Key("operations");
    writer.OpenMap();
    for (const Type::Operation& operation : type.operations) {
        writer.Key(operation.name);
        writer.OpenList();
        for (const Type::Parameter& parameter : operation.parameters) parameter.explain(all);
        writer.CloseList();
    }
    writer.CloseMap();
    writer.CloseMap();
}

std::string ListClasses() {
    Explanations all;
    Writer& writer = all.writer;
    writer.OpenMap();
    writer.Key("classes");
    writer.OpenMap();
    for (const Type* type : Type::All()) {
        writer.Key(type->name);
        List(*type, all);
    }
    writer.CloseMap();
    writer.Key("records");
    writer.OpenMap();
    // Telling a record may enter new ones, so each pass walks a copy of the list, and passes
    // repeat until every entry is told.
    for (std::set<std::string> told; told.size() < all.records.size();)
        for (const auto& [name, record] : std::map(all.records)) {       // they name others
            if (!told.insert(name).second) continue;
            writer.Key(name);
            record.tell(all);
        }
    writer.CloseMap();
    writer.CloseMap();
    return writer.Written();
}
