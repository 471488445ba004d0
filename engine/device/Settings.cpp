/*
 * Holds the settings in a map and writes them as one JSON file through KeptFile. Set and Remove
 * only mark a change, Save asks for a write, and World's SAVED phase or the destructor carries it
 * out. Write does nothing while _isChanged is false.
 */
#include "Settings.h"
#include "engine/data/Check.h"
#include "engine/data/Value.h"
#include "engine/data/Writer.h"

Settings::Settings() : _file(The<Files>().Folder() / "settings.json") {
    _file.Read([this](const std::string& text) {
        return Faults::Of([&] {
            ReadRemains(text, "settings", [this](const Value& all) {
                all.Each([this](const std::string& key, const Value& value) { Faults::Note([&] {
                    if (value.IsText()) _all[key] = value.Text();
                    else _all[key] = value.Whole();
                }); });
            });
            if (_all.empty()) throw DataError("settings: nothing stands there");
        });
    });
    // A damaged file is replaced at the next write even if no value changes.
    _isChanged = _file.IsDamaged();
    World::Get().During(World::SAVED, [this] { if (std::exchange(_isAsked, false)) Write(); });
}

Settings::~Settings() { Write(); }

std::string Settings::Text(const std::string& key, std::string otherwise) const {
    const auto found = _all.find(key);
    return found != _all.end() && found->second.index() == 0 ? std::get<0>(found->second) : otherwise;
}

std::int64_t Settings::Number(const std::string& key, std::int64_t otherwise) const {
    const auto found = _all.find(key);
    return found != _all.end() && found->second.index() == 1 ? std::get<1>(found->second) : otherwise;
}

void Settings::Store(const std::string& key, Entry value) {
    const auto [kept, isNew] = _all.try_emplace(key);
    // A new entry begins as an empty text, so without isNew, setting a new key to "" would look
    // like no change.
    _isChanged |= isNew || kept->second != value;
    kept->second = std::move(value);
}

void Settings::Write() {
    if (!_isChanged) return;
    Writer writer(2);
    writer.OpenMap();
    for (const auto& [key, value] : _all) {
        writer.Key(key);
        if (value.index() == 0) writer.Text(std::get<0>(value));
        else writer.Whole(std::get<1>(value));
    }
    writer.CloseMap();
    // After a failure the change stays marked, so a later Save writes again.
    _isChanged = !_file.Write(writer.Written());
}

void Settings::WriteBoth() {
    // The first write still leaves the older text in NAME.last; the second moves the first one
    // there.
    for (int copy = 0; copy < 2; ++copy) {
        _isChanged = true;
        Write();
    }
}
