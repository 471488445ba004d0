/*
 * Holds a moment as a clock reading counted from the start of year 1, together with its kind and
 * its offset from UTC, and reads, writes and converts it. UTC is the reading minus the offset, and
 * conversions and differences rest on that. Parse works through a Scanner that remembers failure,
 * and ToText goes through its pattern run by run. WallClock supplies the present, from the device
 * or from a moment that was set.
 */
#include "DateTime.h"
#include "World.h"
#include <charconv>
#include <ctime>

using namespace std::chrono;

static constexpr sys_days YEAR_1 = year(1) / January / 1;
// The last tick before the year 10000; readings are clamped between 0 and this.
static constexpr TimeSpan LAST = sys_days(year(10000) / January / 1) - YEAR_1 - TimeSpan(1);

/// How far the clocks here are ahead of UTC at a moment.
static minutes OffsetAt(TimeSpan utc) {
    const std::time_t moment = floor<seconds>(utc + YEAR_1.time_since_epoch()).count();
    std::tm here{};
    return localtime_r(&moment, &here) ? minutes(here.tm_gmtoff / 60) : minutes(0);
}

DateTime::DateTime(TimeSpan sinceYear1, Kind kind) : _time(std::clamp(sinceYear1, TimeSpan(0), LAST)), _kind(kind) {
    // OffsetAt wants UTC but the reading is local, so a first guess is refined by a second call.
    // If clocks go from +1 to +2 at 01:00 UTC, a reading of 01:30 first gives +2, hence 23:30 UTC,
    // and that gives the right +1.
    if (kind == LOCAL) _offset = OffsetAt(_time - OffsetAt(_time));
}

DateTime::DateTime(int y, int month, int day, int hour, int minute, int second, Kind kind)
    : DateTime(sys_days(year(y) / month / day) - YEAR_1 + hours(hour) + minutes(minute) + seconds(second), kind) {}

DateTime DateTime::Now() { return The<WallClock>().Now(); }

DateTime DateTime::ToUtc() const {
    if (_kind == UNSPECIFIED) return DateTime(_time, LOCAL).ToUtc();
    return DateTime(_time - _offset, UTC);
}

DateTime DateTime::ToLocal() const {
    if (_kind != UTC) return _kind == LOCAL ? *this : DateTime(_time, LOCAL);
    // Filled in by hand because the offset is known exactly from UTC. The constructor would have
    // to derive it from the reading, which stands for two moments in the hour that repeats when
    // clocks go back.
    DateTime local(_time + OffsetAt(_time));
    local._offset = OffsetAt(_time);
    local._kind = LOCAL;
    return local;
}

year_month_day DateTime::Day() const { return YEAR_1 + floor<days>(_time); }

DateTime DateTime::operator+(TimeSpan span) const {
    DateTime later = *this;
    // The span is clamped before it is added, so the sum can't overflow; the result then stops at
    // the ends of the range. The offset stays as it was.
    later._time = std::clamp(_time + std::clamp(span, -LAST, LAST), TimeSpan(0), LAST);
    return later;
}

TimeSpan DateTime::operator-(const DateTime& other) const {
    const TimeSpan apart = _time - other._time;
    // Compares moments where both offsets are known: 12:00 at +2 less 11:00 at +1 is 1 - 2 + 1 = 0
    // hours. If either kind is unspecified, the bare readings are subtracted.
    return _kind == UNSPECIFIED || other._kind == UNSPECIFIED ? apart : apart - _offset + other._offset;
}

// Reading

namespace {
/// Takes the parts of a date off the front of its text.
struct Scanner {
    std::string_view rest;
    bool isGood = true;

    // Takes up to 'most' digits, fewer are accepted too. A failure leaves the text where it is and
    // clears isGood for good, so Parse can read on and test it later.
    int Number(std::size_t most) {
        int number = 0;
        const auto [end, error] = std::from_chars(rest.data(), rest.data() + std::min(most, rest.size()), number);
        if (error != std::errc{} || number < 0) isGood = false;
        else rest.remove_prefix(std::size_t(end - rest.data()));
        return number;
    }
    // For optional parts: 0 means that none of the letters came next and nothing was taken. Expect
    // turns that into a failure.
    char Take(std::string_view any) {
        if (rest.empty() || any.find(rest[0]) == any.npos) return 0;
        const char taken = rest[0];
        rest.remove_prefix(1);
        return taken;
    }
    void Expect(std::string_view any) { isGood &= Take(any) != 0; }
};
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    Scanner scan{text};
    const int y = scan.Number(4);
    scan.Expect("- ");
    const int month = scan.Number(2);
    scan.Expect("- ");
    const int day = scan.Number(2);
    TimeSpan time(0);
    if (scan.Take("T ")) {
        const int hour = scan.Number(2);
        scan.Expect(":");
        const int minute = scan.Number(2), second = scan.Take(":") ? scan.Number(2) : 0;
        time = hours(hour) + minutes(minute) + seconds(second);
        scan.isGood &= hour < 24 && minute < 60 && second < 60;
        // The first digit counts 1'000'000 ticks of 100 ns: .25 gives 2'000'000 + 500'000, a
        // quarter of a second. After seven digits the unit is 0, so further ones are read but add
        // nothing.
        if (scan.Take("."))
            for (std::int64_t unit = 1'000'000; const char digit = scan.Take("0123456789"); unit /= 10) time += TimeSpan((digit - '0') * unit);
    }
    const auto date = year(y) / month / day;
    // Tested before the date is turned into days; ok() turns away a 30th of February.
    if (!scan.isGood || y < 1 || !date.ok()) return std::nullopt;
    DateTime result(sys_days(date) - YEAR_1 + time);
    if (scan.Take("Z")) result._kind = UTC;
    else if (const char sign = scan.Take("+-")) {
        result._offset = hours(scan.Number(2));
        scan.Take(":");
        result._offset += minutes(scan.Number(2));
        // The sign comes last so that it covers the minutes too: -03:30 is -210 minutes, not -150.
        if (sign == '-') result._offset = -result._offset;
        result._kind = LOCAL;
    }
    return scan.isGood && scan.rest.empty() && abs(result._offset) < hours(24) ? std::optional(result) : std::nullopt;
}

// Writing

static std::string Digits(std::int64_t number, std::size_t least) {
    const std::string text = std::to_string(number);
    // The inner min keeps the unsigned difference from wrapping. 7 with at least 2 digits gives
    // 07, while 2024 stays whole.
    return std::string(least - std::min(least, text.size()), '0') + text;
}

/// In the device's language.
static std::string MonthName(unsigned month) {
    std::tm date{};
    date.tm_mon = int(month) - 1;
    date.tm_mday = 1;
    char name[64] = "";
    const locale_t here = newlocale(LC_TIME_MASK, "", nullptr);
    if (here) {
        strftime_l(name, sizeof name, "%B", &date, here);
        freelocale(here);
    } else std::strftime(name, sizeof name, "%B", &date);
    return name;
}

std::string DateTime::ToText(std::string_view pattern) const {
    const year_month_day day = Day();
    const hh_mm_ss time(TimeOfDay());
    const auto offset = [&] {
        return (_offset < minutes(0) ? "-" : "+") + Digits(abs(_offset) / hours(1), 2) + ":" + Digits(abs(_offset).count() % 60, 2);
    };
    std::string text;
    for (std::size_t i = 0, next; i < pattern.size(); i = next) {
        const char letter = pattern[i];
        // A run of one letter is handled at once, and its length says how many digits are wanted
        // or, for MMMM, that the name is.
        next = std::min(pattern.find_first_not_of(letter, i), pattern.size());
        const std::size_t count = next - i;
        switch (letter) {
        case 'y': text += Digits(int(day.year()), count); break;
        case 'M': text += count < 4 ? Digits(unsigned(day.month()), count) : MonthName(unsigned(day.month())); break;
        case 'd': text += Digits(unsigned(day.day()), count); break;
        case 'H': text += Digits(time.hours().count(), count); break;
        case 'm': text += Digits(time.minutes().count(), count); break;
        case 's': text += Digits(time.seconds().count(), count); break;
        case 'f': text += Digits(time.subseconds().count(), 7).substr(0, count); break;
        case 'F': {
            std::string fraction = Digits(time.subseconds().count(), 7).substr(0, count);
            // A quarter of a second with FFF is 250 and becomes 25. If just zeros were there,
            // nothing is left, and the point written before goes as well.
            fraction.erase(fraction.find_last_not_of('0') + 1);
            if (fraction.empty() && text.ends_with('.')) text.pop_back();
            text += fraction;
            break;
        }
        case 'K': text += _kind == LOCAL ? offset() : _kind == UTC ? "Z" : ""; break;
        case 'z': text += offset(); break;
        case '\'':
            // Text in single quotes is copied as it stands; without a closing quote it reaches to
            // the end of the pattern.
            next = std::min(pattern.find('\'', i + 1), pattern.size());
            text += pattern.substr(i + 1, next - i - 1);
            next = std::min(next + 1, pattern.size());
            break;
        default: text += pattern.substr(i, count);
        }
    }
    return text;
}

// The clock

DateTime WallClock::Now() const {
    // A clock that was set runs on with the world's real time, so later changes to the device's
    // clock don't touch it.
    if (_start) return *_start + duration_cast<TimeSpan>(duration<double>(World::Get().time.real - _since));
    return DateTime(floor<TimeSpan>(system_clock::now()) - YEAR_1, DateTime::UTC).ToLocal();
}

void WallClock::Set(const DateTime& now) {
    // Made local so that Now gives the same kind with a set clock as with the device's.
    _start = now.ToLocal();
    _since = World::Get().time.real;
}
