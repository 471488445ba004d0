#include "KivAccountProfilePages.h"
#include "engine/data/Describe.h"
#include "framework/account/KivAccountAnalyticEvents.h"
#include "framework/account/KivAccountMessages.h"

COMPONENT(KivAccountUIPanelProfile);
COMPONENT(KivAccountUIPanelAccountSettingsProfileCard);
COMPONENT(KivAccountBindUnbindButton);
COMPONENT(KivAccountUIPanelAccountSettings);

static constexpr int OLDEST = 18, MAX_AGE = 99, DEFAULT_AGE = 4;

static int ThisYear() { return int(DateTime::Now().Day().year()); }

std::string KivAccountUIUtils::GetAgeFromFakeBirthday(const std::string& birthday) {
    const auto date = DateTime::Parse(birthday);
    return date ? std::to_string(ThisYear() - int(date->Day().year())) : "0";
}

std::string KivAccountUIUtils::GetAge(const std::string& birthday) {
    const auto born = DateTime::Parse(birthday);
    if (!born) return {};
    const std::chrono::year_month_day from = born->Day(), today = DateTime::Now().Day();
    const bool isStillToCome = std::pair(today.month(), today.day()) < std::pair(from.month(), from.day());
    return std::to_string(int(today.year()) - int(from.year()) - isStillToCome);
}

// A child's profile

static std::vector<std::string> Numbers(int from, int to) {
    std::vector<std::string> all;
    for (int i = from; i <= to; ++i) all.push_back(std::to_string(i));
    return all;
}

static std::vector<std::string> Months() {
    using namespace KivAccountMessages;
    std::vector<std::string> names;
    for (const char* month : {January, February, March, April, May, June, July, August, September, October, November, December}) names.push_back(GetLocalizedMessage(month));
    return names;
}

void KivAccountUIPanelProfile::SetDefaultUIData(const KidProfileData& kid, bool asksForBirthday) {
    _asksForBirthday = asksForBirthday;
    _nameInputField->SetText(kid.name);
    _ageAsNumber->SetActive(!asksForBirthday);
    _ageAsDate->SetActive(asksForBirthday);
    const auto birthday = DateTime::Parse(kid.birthday);
    _isAgeConfirmed = false;
    _isAgeFilled = birthday.has_value();
    if (asksForBirthday) {
        const auto day = birthday.value_or(DateTime(ThisYear() - DEFAULT_AGE, 1, 1)).Day();
        _year->SetLines(Numbers(ThisYear() - OLDEST + 1, ThisYear()));
        _year->Select(int(day.year()) - (ThisYear() - OLDEST + 1));
        ShowDays();
        _month->Select(int(unsigned(day.month())) - 1);
        ShowDays();
        _day->Select(int(unsigned(day.day())) - 1);
        for (const auto& wheel : {_year, _month}) wheel->OnStopOnElement.Add(this, &KivAccountUIPanelProfile::ShowDays);
    } else {
        _age->SetLines(Numbers(1, MAX_AGE));
        _age->Select((birthday ? std::stoi(KivAccountUIUtils::GetAgeFromFakeBirthday(kid.birthday)) : DEFAULT_AGE) - 1);
    }
    SelectGender(kid.gender);
    OpenSubModulePanel(Name);
}

/// Only days that have been.
void KivAccountUIPanelProfile::ShowDays() {
    using namespace std::chrono;
    const year_month_day today = DateTime::Now().Day();
    const int chosen = ThisYear() - OLDEST + 1 + _year->Selected();
    const bool isThisYear = chosen == int(today.year());
    auto months = Months();
    if (isThisYear) months.resize(unsigned(today.month()));
    _month->SetLines(months);
    const month month(unsigned(_month->Selected() + 1));
    const bool isThisMonth = isThisYear && month == today.month();
    _day->SetLines(Numbers(1, int(unsigned(isThisMonth ? today.day() : year_month_day_last(year(chosen), month_day_last(month)).day()))));
}

std::string KivAccountUIPanelProfile::GetInputBirthdayText() const {
    if (!_isAgeConfirmed) return {};
    if (!_asksForBirthday) return std::to_string(_age->Selected() + 1);
    return DateTime(ThisYear() - OLDEST + 1 + _year->Selected(), _month->Selected() + 1, _day->Selected() + 1).ToText("yyyy-MM-dd");
}

void KivAccountUIPanelProfile::OpenSubModulePanel(int type) {
    _subPanelState = type;
    if (type == Age) _isAgeConfirmed = _isAgeFilled = true;
    const auto panels = _panels->Children(), tabs = _tabs->Children();
    for (int i = 0; i < int(panels.size()); ++i) {
        panels[std::size_t(i)]->SetActive(i == type);
        tabs[std::size_t(i)]->Find("Mark")->SetActive(i == type);
    }
    _back->SetActive(type != Name);
}

/// The tabs show what is filled in.
void KivAccountUIPanelProfile::OnUpdate() {
    const bool isFilled[] = {_nameInputField->HasTextInputted(), _isAgeFilled, _genderType != KivAccountUserGenderType::None};
    for (std::size_t i = 0; const auto& tab : _tabs->Children()) tab->Find("Completed")->SetActive(isFilled[i++]);
}

void KivAccountUIPanelProfile::SelectGender(const std::string& genderType) {
    _genderType = genderType;
    _boy->SetActive(genderType == KivAccountUserGenderType::Male);
    _girl->SetActive(genderType == KivAccountUserGenderType::Female);
}

void KivAccountUIPanelProfile::BtnNext() {
    if (_subPanelState == Age) _isAgeConfirmed = true;
    if (_subPanelState == Gender) OnBtnContinueClicked();
    else OpenSubModulePanel(_subPanelState + 1);
}

void KivAccountUIPanelProfile::BtnBack() {
    if (_subPanelState == Name) return;
    OpenSubModulePanel(_subPanelState - 1);
    if (_subPanelState == Age) _isAgeConfirmed = false;     // until Next
}

void KivAccountUIPanelProfile::BtnSkip() {
    static constexpr const char* EVENTS[] = {"Account_Profile_Name_Skipped", "Account_Profile_Birthday_Skipped", "Account_Profile_Gender_Skipped"};
    if (_subPanelState == Age) _isAgeConfirmed = false;
    KivAccountAnalyticEvents::Report(EVENTS[_subPanelState]);
    OnBtnSkipClicked();
}

// The account

void KivAccountUIPanelAccountSettingsProfileCard::SetDetails(const KidProfileData& kid, const std::string& age) {
    _profileId = kid.id;
    _nameText->Set(kid.name.find_first_not_of(' ') == kid.name.npos ? KivAccountMessages::OfThePages("ProfileTitle") : kid.name);
    _ageText->Object().SetActive(!age.empty());
    _ageText->Set(KivAccountMessages::GetLocalizedMessage(KivAccountMessages::Age) + " " + age);
    _icon->SetArt(kid.gender == KivAccountUserGenderType::Male ? "pictures/boy" : kid.gender == KivAccountUserGenderType::Female ? "pictures/girl" : "pictures/child");
    MarkAsSelected(false, false);
}

void KivAccountUIPanelAccountSettingsProfileCard::MarkAsSelected(bool isSelected, bool showSelectedVisuals) {
    _editProfileButton->SetActive(isSelected);
    _selectedIndicator->SetActive(isSelected && showSelectedVisuals);
}

void KivAccountUIPanelAccountSettings::CreateProfileCards(const std::vector<KidProfileData>& kids, bool isYearOnly) {
    for (const auto& card : std::exchange(_cards, {})) card->Object().Destroy();
    for (const KidProfileData& kid : kids) {
        const auto card = World::Get().Template("account/ProfileCard").Instantiate(&*_profiles)->Get<KivAccountUIPanelAccountSettingsProfileCard>();
        card->SetDetails(kid, isYearOnly && !kid.birthday.empty() ? KivAccountUIUtils::GetAgeFromFakeBirthday(kid.birthday) : KivAccountUIUtils::GetAge(kid.birthday));
        card->Object().name = "Child" + std::to_string(_cards.size() + 1);
        card->OnProfileSelectedForEditing.Add(this, &KivAccountUIPanelAccountSettings::Edited);
        card->OnProfileClicked.Add(this, &KivAccountUIPanelAccountSettings::Selected);
        _cards.push_back(card);
    }
}

void KivAccountUIPanelAccountSettings::ToggleThirdPartyBindUnbindButtons(const std::vector<std::string>& supported) {
    _btnHuaweiBinding->Object().SetActive(std::ranges::find(supported, "Huawei") != supported.end());
}

void KivAccountUIPanelAccountSettings::SetThirdPartyBindUnbindButtonsState(const std::vector<BoundPlatformData>& bound) {
    if (std::ranges::find(bound, "Huawei", &BoundPlatformData::platformName) == bound.end()) _btnHuaweiBinding->ShowBindVisuals();
    else _btnHuaweiBinding->ShowUnbindVisuals();
}

void KivAccountUIPanelAccountSettings::SetSelectedProfile(std::int64_t kidId) {
    _selectedProfileCard = nullptr;
    for (const auto& card : _cards) {
        card->MarkAsSelected(card->ProfileId() == kidId, _cards.size() > 1);
        if (card->ProfileId() == kidId) _selectedProfileCard = card;
    }
    CenterSelectedProfile();
}

void KivAccountUIPanelAccountSettings::CenterSelectedProfile() {
    if (_cards.size() > 1 && _selectedProfileCard) _profilesScrollRect->Centre(_selectedProfileCard->Object());
}
