/*
 * Keeps records of events with their parameters and writes the whole list as JSON into the
 * settings after each change; a store with a key reads its list back when it is constructed. Add
 * either raises a value in a matching record or starts a new record, and TakeFrom moves the
 * records of one store into another. The three shared stores live in one object and differ only in
 * their key.
 */
#include "CumulativeData.h"
#include "engine/data/Json.h"
#include "engine/device/Settings.h"
#include "framework/analytics/KivAnalyticsStoredKeys.h"

namespace KivoWorld::Analytics {

static constexpr std::size_t MOST_ENTRIES = 100;                // a tablet may be offline for a year

// Entries

template <class T> static T ToNumber(const std::string& text) {
    // Starts at zero, and from_chars leaves it so when the text holds no number; that lets a sum
    // begin from an empty Value.
    T number{};
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

static std::string TextOf(const AccumulatedValue& value) {
    return std::visit([]<class T>(const T& one) {
        if constexpr (std::is_same_v<T, std::string>) return one;
        else if constexpr (std::is_same_v<T, float>) return Writer::ToText(one);
        else return std::to_string(one);
    }, static_cast<const std::variant<std::int64_t, float, std::string>&>(value));
}

void CumulativeDataEntry::IncreaseValue(AnalParam parameter, const AccumulatedValue& value) {
    const auto found = std::ranges::find(_params, parameter, [](const auto& one) { return one->AnalParam; });
    ParamEntry& entry = found != _params.end() ? **found : *_params.emplace_back(std::make_shared<ParamEntry>());
    entry.AnalParam = parameter;
    // Texts are listed, numbers are summed: a Value of "2" and a count of 3 give "5".
    if (const auto* text = std::get_if<std::string>(&value)) entry.ListValue.push_back(*text);
    else if (const auto* number = std::get_if<float>(&value)) entry.Value = Writer::ToText(ToNumber<float>(entry.Value) + *number);
    else entry.Value = std::to_string(ToNumber<std::int64_t>(entry.Value) + std::get<std::int64_t>(value));
}

// Stores

namespace {
struct Stores {
    CumulativeData nextSession{ToText(CumulativeDataType::DataForNextSession)}, future{ToText(CumulativeDataType::DataForTheFuture)},
        mixPanel{ToText(CumulativeDataType::DataForMixPanel)};
};
}

CumulativeData& CumulativeData::DataForNextSession() { return The<Stores>().nextSession; }
CumulativeData& CumulativeData::DataForTheFuture() { return The<Stores>().future; }
CumulativeData& CumulativeData::DataForMixPanel() { return The<Stores>().mixPanel; }

CumulativeData::CumulativeData(std::string key) : _key(std::move(key)) {
    if (!_key.empty()) try {
        FromJson(The<Settings>().Text(_key), *this);
    } catch (const DataError& fault) {
        Log::Warning(std::string("counts of earlier days are lost: ") + fault.what(), _key);
    }
}

void CumulativeData::Save() const {
    The<Settings>().Set(_key, _entries.empty() ? "" : ToJson(*this));
    The<Settings>().Save();
}

void CumulativeData::Add(AnalEvent event, AnalParam parameter, const AccumulatedValue& value, const Classification& classification) {
    if (KivAnalyticsStoredKeys::HasOptedOut()) return;
    const auto target = std::ranges::find_if(_entries, [&](const CumulativeDataEntry& one) {
        // With an empty classification all_of is true, so the first record of the event takes the
        // value.
        return one.Event() == event && std::ranges::all_of(classification, [&](const auto& record) { return std::ranges::find(one.Params(), record) != one.Params().end(); });
    });
    if (target != _entries.end()) target->IncreaseValue(parameter, value);
    else {
        // Copies the pointers, not the entries behind them, so a later Add with the same
        // classification finds this record again.
        Classification params = classification;
        params.push_back(std::make_shared<ParamEntry>(ParamEntry{parameter, TextOf(value), {}}));
        _entries.emplace_back(event, std::move(params));
    }
    Save();
}

std::optional<CumulativeDataEntry> CumulativeData::Remove(AnalEvent event) {
    const auto found = std::ranges::find(_entries, event, &CumulativeDataEntry::Event);
    if (found == _entries.end()) return std::nullopt;
    // Copied before the erase, which makes the iterator invalid.
    const CumulativeDataEntry entry = *found;
    _entries.erase(found);
    Save();
    return entry;
}

void CumulativeData::Clear() {
    _entries.clear();
    Save();
}

void CumulativeData::TakeFrom(CumulativeData& other) {
    _entries.insert(_entries.end(), other._entries.begin(), other._entries.end());
    // Drops from the front, where this store's own records stand: 80 held and 30 taken over make
    // 110, and the first 10 go.
    if (_entries.size() > MOST_ENTRIES) _entries.erase(_entries.begin(), _entries.end() - std::ptrdiff_t(MOST_ENTRIES));
    // Saved before the other store is emptied, so a stop in between leaves the records in both
    // rather than in neither.
    Save();
    other.Clear();
}

}
