/*
 * Holds the three parts of a child's profile and turns what the wheels show into an age or a
 * birthday. The age part passes its work to one of two selectors; its Initialize picks which, so
 * it must run before SetAge. Wheels count their lines from 0, and each selector adds back what its
 * first line stands for.
 */
#include "KivAccountUISubPanels.h"
#include "KivAccountUIUtils.h"
#include "engine/data/Describe.h"
#include "framework/account/KivAccountMessages.h"
#include <boost/algorithm/string/trim.hpp>

BASE(KivAccountUISubPanel);
BASE(IKivAccountUISubPanelProfileAgeSelection);
COMPONENT(KivAccountUISubPanelProfileName);
COMPONENT(KivAccountUISubPanelProfileAge);
COMPONENT(KivAccountUISubPanelProfileAgeNumberSelection);
COMPONENT(KivAccountUISubPanelProfileAgeDateSelection);
COMPONENT(KivAccountUISubPanelProfileGender);

static constexpr int MAX_PLAY_AGE = 18, MAX_AGE = 99, DEFAULT_AGE = 4;

static int ThisYear() { return int(DateTime::Now().Day().year()); }

static std::vector<std::string> Numbers(int from, int to) {
    std::vector<std::string> all;
    for (int i = from; i <= to; ++i) all.push_back(std::to_string(i));
    return all;
}

// The name

void KivAccountUISubPanelProfileName::SetProfileName(const std::string& name) {
    _nameInputField->SetText(name);
    // The mark otherwise follows only when the parent leaves the field, so it is set by hand here.
    ToggleBottomProgressImageForName();
}

std::string KivAccountUISubPanelProfileName::GetNameInputData() const { return boost::trim_copy(_nameInputField->GetText()); }

void KivAccountUISubPanelProfileName::Open() {
    KivAccountUISubPanel::Open();
    _btnBack->SetActive(false);
}

void KivAccountUISubPanelProfileName::Close() {
    KivAccountUISubPanel::Close();
    _btnBack->SetActive(true);
}

// The age

void KivAccountUISubPanelProfileAge::Initialize(bool asksForBirthday) {
    // GetBirthday stays empty until this is set again from outside; SetAge moves the wheels and
    // the tab's mark but doesn't touch it.
    HasValidInputData = false;
    _ageAsNumberSelector->Object().SetActive(!asksForBirthday);
    _ageAsDateSelector->Object().SetActive(asksForBirthday);
    if (asksForBirthday) _ageSelecter = _ageAsDateSelector;
    else _ageSelecter = _ageAsNumberSelector;
    _ageSelecter->Initialize();
}

void KivAccountUISubPanelProfileAge::SetAge(const std::string& birthday) {
    _ageSelecter->SetAge(birthday);
    _completedIndicator->SetActive(!birthday.empty());
}

void KivAccountUISubPanelProfileAge::Open() {
    KivAccountUISubPanel::Open();
    _completedIndicator->SetActive(true);
}

void KivAccountUISubPanelProfileAgeNumberSelection::Initialize() {
    _age->SetLines(Numbers(1, MAX_AGE));
    _age->Select(DEFAULT_AGE - 1);
}

void KivAccountUISubPanelProfileAgeNumberSelection::SetAge(const std::string& birthday) {
    // The check comes first because stoi throws on text that holds no number.
    if (DateTime::Parse(birthday)) _age->Select(std::stoi(KivAccountUIUtils::GetAgeFromFakeBirthday(birthday)) - 1);
}

const char* const KivAccountUISubPanelProfileAgeDateSelection::ArrayMonthNames[]{
    KivAccountMessages::January, KivAccountMessages::February, KivAccountMessages::March, KivAccountMessages::April, KivAccountMessages::May, KivAccountMessages::June,
    KivAccountMessages::July, KivAccountMessages::August, KivAccountMessages::September, KivAccountMessages::October, KivAccountMessages::November, KivAccountMessages::December};

// The year on the first line of the wheel: with 18 years in all, it runs from 17 years ago up to
// this year.
static int MinYear() { return ThisYear() - MAX_PLAY_AGE + 1; }

void KivAccountUISubPanelProfileAgeDateSelection::OnCreate() {
    // No list depends on the day, so only year and month renew them.
    for (const auto& wheel : {_year, _month}) wheel->OnStopOnElement.Add(this, &KivAccountUISubPanelProfileAgeDateSelection::ShowDays);
}

void KivAccountUISubPanelProfileAgeDateSelection::Initialize() {
    _year->SetLines(Numbers(MinYear(), ThisYear()));
    Select(DateTime(ThisYear() - DEFAULT_AGE, 1, 1));
}

void KivAccountUISubPanelProfileAgeDateSelection::SetAge(const std::string& birthday) {
    if (const auto date = DateTime::Parse(birthday)) Select(*date);
}

void KivAccountUISubPanelProfileAgeDateSelection::Select(const DateTime& date) {
    const auto day = date.Day();
    _year->Select(int(day.year()) - MinYear());
    // The months depend on the year and the days on both, so the lists are renewed before the next
    // Select. Otherwise a 31st could be asked of a wheel that still holds February's days.
    ShowDays();
    _month->Select(int(unsigned(day.month())) - 1);
    ShowDays();
    _day->Select(int(unsigned(day.day())) - 1);
}

void KivAccountUISubPanelProfileAgeDateSelection::ShowDays() {
    using namespace std::chrono;
    const year_month_day today = DateTime::Now().Day();
    const int chosen = MinYear() + _year->Selected();
    const bool isThisYear = chosen == int(today.year());
    std::vector<std::string> months;
    for (const char* name : ArrayMonthNames) months.push_back(KivAccountMessages::GetLocalizedMessage(name));
    // In the present year the months end with today's: in March three are left. The chosen month
    // is read only after SetLines, as the shorter list may have moved it.
    if (isThisYear) months.resize(unsigned(today.month()));
    _month->SetLines(months);
    const month month(unsigned(_month->Selected() + 1));
    const bool isThisMonth = isThisYear && month == today.month();
    // In the present month the days end today; otherwise the calendar gives the last one, 29 for
    // February in a leap year and 28 in others.
    _day->SetLines(Numbers(1, int(unsigned(isThisMonth ? today.day() : year_month_day_last(year(chosen), month_day_last(month)).day()))));
}

std::string KivAccountUISubPanelProfileAgeDateSelection::GetAge() const {
    return DateTime(MinYear() + _year->Selected(), _month->Selected() + 1, _day->Selected() + 1).ToText(KivAccountUIUtils::DateFormat);
}

// The gender

void KivAccountUISubPanelProfileGender::SelectGender(const std::string& genderType) {
    _genderType = genderType;
    // None matches neither picture, so it clears both, and the tab's mark with them.
    _selectedBoy->SetActive(genderType == KivAccountUserGenderType::Male);
    _selectedGirl->SetActive(genderType == KivAccountUserGenderType::Female);
    _completedIndicator->SetActive(genderType != KivAccountUserGenderType::None);
}
