#pragma once
#include <chrono>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

/// A length of time in the calendar's unit, 100 nanoseconds. Every std::chrono duration fits: date + std::chrono::hours(6).
using TimeSpan = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>;

/// A day and a time as a clock on the wall shows them, from the year 1 to 9999, and where that clock hangs: here, in UTC, or nowhere
/// known. A date from here keeps its offset from UTC wherever it is read again. Dates compare as moments; one from nowhere known
/// counts as read from the other's clock.
class DateTime {
public:
    enum Kind : std::uint8_t { UNSPECIFIED, UTC, LOCAL };
    /// Up to seven digits of the second, then "Z", an offset or nothing.
    static constexpr std::string_view ISO = "yyyy-MM-ddTHH:mm:ss.FFFFFFFK";

    /// The least date.
    DateTime() = default;
    explicit DateTime(TimeSpan sinceYear1, Kind kind = UNSPECIFIED);
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, Kind kind = UNSPECIFIED);
    static DateTime Now();
    static DateTime UtcNow() { return Now().ToUtc(); }
    /// ISO 8601, or only a day, also written "2019 3 5". Nothing for a text that is no date.
    static std::optional<DateTime> Parse(std::string_view text);
    /// y M d H m s with as many digits as letters, MMMM the month's name in the device's language, f the second's digits, F without
    /// zeros at their end, K the place, z the offset, 'text' as it stands.
    std::string ToText(std::string_view pattern = ISO) const;

    DateTime ToUtc() const;
    DateTime ToLocal() const;
    Kind Place() const { return _kind; }
    TimeSpan SinceYear1() const { return _time; }
    std::chrono::year_month_day Day() const;
    TimeSpan TimeOfDay() const { return _time % std::chrono::days(1); }
    DateTime Midnight() const { return *this - TimeOfDay(); }

    DateTime operator+(TimeSpan span) const;
    DateTime operator-(TimeSpan span) const { return *this + -span; }
    TimeSpan operator-(const DateTime& other) const;
    bool operator==(const DateTime& other) const { return (*this - other).count() == 0; }
    auto operator<=>(const DateTime& other) const { return (*this - other).count() <=> 0; }

private:
    TimeSpan _time{0};
    std::chrono::minutes _offset{0};
    Kind _kind = UNSPECIFIED;
};

/// Where DateTime::Now comes from: the machine, until a script or test sets a date, which then runs on with the world's clock.
class WallClock {
public:
    DateTime Now() const;
    void Set(const DateTime& now);

private:
    std::optional<DateTime> _start;
    double _since = 0;
};
