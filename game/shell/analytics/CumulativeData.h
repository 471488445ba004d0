#pragma once
#include "AnalEvent.h"
#include <boost/describe/class.hpp>
#include <memory>
#include <variant>
#include <vector>

namespace KivoWorld::Analytics {

/// What is added to a sum, or to a list of texts.
struct AccumulatedValue : std::variant<std::int64_t, float, std::string> {
    AccumulatedValue(std::integral auto count) : variant(std::int64_t(count)) {}
    AccumulatedValue(std::floating_point auto number) : variant(float(number)) {}
    AccumulatedValue(std::string text) : variant(std::move(text)) {}
    AccumulatedValue(const char* text) : variant(std::string(text)) {}
};

struct ParamEntry {
    Analytics::AnalParam AnalParam{};
    std::string Value;                              ///< a sum, or the first text
    std::vector<std::string> ListValue;             ///< texts, in the order in which they came

    BOOST_DESCRIBE_CLASS(ParamEntry, (), (AnalParam, Value, ListValue), (), ())
};
/// Which of several records of one event is meant: the very same entries, not equal ones.
using Classification = std::vector<std::shared_ptr<ParamEntry>>;

class CumulativeDataEntry {
public:
    CumulativeDataEntry(AnalEvent event = AnalEvent::Unassigned, Classification params = {}) : _event(event), _params(std::move(params)) {}
    AnalEvent Event() const { return _event; }
    const Classification& Params() const { return _params; }
    void IncreaseValue(AnalParam parameter, const AccumulatedValue& value);

private:
    AnalEvent _event;
    Classification _params;

    BOOST_DESCRIBE_CLASS(CumulativeDataEntry, (), (), (), (_event, _params))
};

/// Counts, durations and texts that are reported later. They outlast the app: every change is kept at once. Once parents have opted out, nothing is
/// added.
class CumulativeData {
public:
    explicit CumulativeData(std::string key = {});
    static CumulativeData& DataForNextSession();
    static CumulativeData& DataForTheFuture();
    static CumulativeData& DataForMixPanel();

    const std::vector<CumulativeDataEntry>& Entries() const { return _entries; }
    void Add(AnalEvent event, AnalParam parameter, const AccumulatedValue& value, const Classification& classification = {});
    /// The first of the event; nothing if there is none.
    std::optional<CumulativeDataEntry> Remove(AnalEvent event);
    void Clear();
    /// Takes over all that another one holds. Of very many only the newest are kept.
    void TakeFrom(CumulativeData& other);

private:
    void Save() const;

    std::string _key;
    std::vector<CumulativeDataEntry> _entries;

    BOOST_DESCRIBE_CLASS(CumulativeData, (), (), (), (_entries))
};

}
