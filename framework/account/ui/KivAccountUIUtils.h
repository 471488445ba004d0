#pragma once
#include <string>

/// What the pages say of ages and terms.
namespace KivAccountUIUtils {

/// Of birthdays.
inline constexpr char DateFormat[] = "yyyy-MM-dd";
/// The maker's page of the terms.
inline constexpr char LocalTermsURL[] = "https://kivo.example/terms";

/// The fetched terms, else where they stand.
std::string GetTermsText(const std::string& terms);
/// Whole years by the calendar, of a birthday whose year alone is true; "0" for what is no date.
std::string GetAgeFromFakeBirthday(const std::string& birthday);
/// Whole years since a true birthday; empty for what is no date.
std::string GetAge(const std::string& birthday);

}
