/*
 * Makes texts for account pages: the terms, or a localized link if they are blank, and ages from a
 * birthday and today's date.
 */
#include "KivAccountUIUtils.h"
#include "engine/core/DateTime.h"
#include "engine/data/Blank.h"
#include "framework/account/KivAccountMessages.h"

namespace KivAccountUIUtils {

std::string GetTermsText(const std::string& terms) {
    if (!IsBlank(terms)) return terms;
    return KivAccountMessages::GetLocalizedMessage(KivAccountMessages::LocalTerms) + " <a href=terms>" + LocalTermsURL + "</a>";
}

std::string GetAgeFromFakeBirthday(const std::string& birthday) {
    const auto date = DateTime::Parse(birthday);
    // Month and day are ignored, so 2015-12-31 gives 9 on 2024-01-01.
    return date ? std::to_string(int(DateTime::Now().Day().year()) - int(date->Day().year())) : "0";
}

std::string GetAge(const std::string& birthday) {
    const auto born = DateTime::Parse(birthday);
    if (!born) return {};
    const std::chrono::year_month_day from = born->Day(), today = DateTime::Now().Day();
    // Born 2015-06-10, this is true on 2024-06-09 and takes one year off, giving 8; the next day
    // gives 9.
    const bool isStillToCome = std::pair(today.month(), today.day()) < std::pair(from.month(), from.day());
    return std::to_string(int(today.year()) - int(from.year()) - isStillToCome);
}

}
