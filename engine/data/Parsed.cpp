#include "Parsed.h"
#include "Check.h"
#include "Value.h"

static constexpr std::size_t DEEPEST = 100;                     // braces in braces; keeps damaged files off the stack's end
static constexpr std::size_t MOST_LOOKS = 200'000'000;          // done in a moment; enough for 20,000 keys in one object

/// Takes a text apart. One of ours may say nothing twice.
class Parser : public nlohmann::detail::json_sax_dom_parser<Json> {
    using Plain = nlohmann::detail::json_sax_dom_parser<Json>;

public:
    Parser(Json& root, const std::string& place, bool isOurs) : Plain(root), _root(root), _place(place), _isOurs(isOurs) {}
    bool start_object(std::size_t size) { return Open(), Plain::start_object(size); }
    bool start_array(std::size_t size) { return Open(), Plain::start_array(size); }
    bool end_object() { return _open.pop_back(), Plain::end_object(); }
    bool end_array() { return _open.pop_back(), Plain::end_array(); }
    bool key(std::string& key) {
        const bool isNew = _open.back().insert(key).second;
        if (_isOurs && !isNew) throw DataError(_place + ": " + Way() + key + ": written twice");
        _looks += _open.back().size();                          // the library looks at all keys before it takes a new one
        if (_looks > MOST_LOOKS) throw DataError(_place + ": too many keys");
        return Plain::key(key);
    }

private:
    void Open() {
        if (_open.size() > DEEPEST) throw DataError(_place + ": too many braces in each other");
        _open.emplace_back();
    }
    /// To the object that is being read: it is the last of each that is open.
    std::string Way() const {
        std::string way;
        const Json* at = &_root;
        for (std::size_t depth = 1; depth < _open.size(); ++depth, at = &at->back())
            way += (at->is_array() ? std::to_string(at->size() - 1) : std::prev(at->end()).key()) + "/";
        return way;
    }

    const Json& _root;
    const std::string& _place;
    bool _isOurs;
    std::size_t _looks = 0;
    std::vector<std::set<std::string>> _open;                   // the keys of the objects around the place; lists have none
};

/// What was read last may have lost its end: 20 of 2004.
static void DropLast(Json& json) {
    Json* above = &json;
    while (!above->empty() && above->back().is_structured() && !above->back().empty()) above = &above->back();
    if (above->is_array() && !above->empty()) above->erase(above->size() - 1);
    else if (above->is_object() && !above->empty()) above->erase(std::prev(above->end()));
}

static void Parse(const std::string& text, const std::string& place, bool isOurs, Json& json) {
    Parser parser(json, place, isOurs);
    try {
        Json::sax_parse(text, &parser, Json::input_format_t::json, true, true);
    } catch (const Json::exception& error) {
        throw DataError(place + ": " + error.what());
    }
}

Json ParseJson(const std::string& text, const std::string& place, bool isOurs) {
    Json json;
    Parse(text, place, isOurs, json);
    return json;
}

Json ParseRemains(const std::string& text, const std::string& place) {
    Json json;
    Faults::Note([&] {
        try {
            Parse(text, place, false, json);
        } catch (const DataError&) {
            DropLast(json);
            throw;
        }
    });
    return json;
}
