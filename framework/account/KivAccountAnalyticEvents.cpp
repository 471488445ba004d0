/*
 * Sends the reports that carry more than texts, and those about the children, which are read from
 * the account's present data. The module has to stand in the world, since the list of children
 * comes from its instance.
 */
#include "KivAccountAnalyticEvents.h"
#include "KivAccount.h"
#include "framework/analytics/KivAnalytics.h"

namespace KivAccountAnalyticEvents {

void ReportValues(const std::string& event, const AnalyticsProperties& details) { KivAnalytics::Instance().DividisData.LogEvent(event, details); }

static const std::vector<KidProfileData>& Kids() { return KivAccount::Instance()->AccountManager.AccountUserData.data.kidProfileDatas; }

void SendAccountProfileKidsInfoEvent() {
    // Three lists in step: the same index means the same child in each.
    std::vector<std::string> names, birthdays, genders;
    for (const KidProfileData& kid : Kids()) {
        names.push_back(kid.name);
        birthdays.push_back(kid.birthday);
        genders.push_back(kid.gender);
    }
    // Without children no profile is sent, but the past services are still told below.
    if (!names.empty())
        KivAnalytics::Instance().DividisData.LogProfile(ProfileInfoEventName, {{ProfileKidsInfoName, names}, {ProfileKidsInfoBirthday, birthdays}, {ProfileKidsInfoGender, genders}});
    ReportToPastServices(ProfileInfoEventName);             // without the child: all that these services still do is to write it into the log
}

void SendAddNewKidInfoTapEvent() { Report(AddNewKidInfoTapEventName); }
void SendAddNewKidInfoCompletedEvent() { ReportValues(AddNewKidInfoCompletedEventName, {{AddNewKidInfoKidsNumber, std::int64_t(Kids().size())}}); }

}
