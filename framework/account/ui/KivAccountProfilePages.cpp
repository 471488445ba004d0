/*
 * Runs the entry of a child's profile in three steps, name, age and gender, and the account
 * settings page with one card for each child. In the entry, _subPanelState holds the current step
 * and decides what next, back and skip do; HasValidInputData on each sub panel tells whether its
 * input counts. On the settings page CreateProfileCards builds the cards anew, and
 * SetSelectedProfile then has to mark one, since new cards start unselected.
 */
#include "KivAccountProfilePages.h"
#include "KivAccountUIUtils.h"
#include "engine/data/Blank.h"
#include "engine/data/Describe.h"
#include "framework/account/KivAccountAnalyticEvents.h"
#include "framework/account/KivAccountMessages.h"

using namespace KivAccountAnalyticEvents;

COMPONENT(KivAccountUIPanelProfile);
COMPONENT(KivAccountUIPanelAccountSettingsProfileCard);
COMPONENT(KivAccountBindUnbindButton);
COMPONENT(KivAccountUIPanelAccountSettings);

// A child's profile

void KivAccountUIPanelProfile::SetDefaultUIData(const KidProfileData& kid, bool asksForBirthday) {
    _subPanelProfileName->SetProfileName(kid.name);
    _subPanelProfileAge->Initialize(asksForBirthday);
    _subPanelProfileAge->SetAge(kid.birthday);
    _subPanelProfileGender->SelectGender(kid.gender);
    BtnName();
}

KivAccountUISubPanel& KivAccountUIPanelProfile::SubPanel(UISubPanelType type) const {
    if (type == Name) return *_subPanelProfileName;
    if (type == Age) return *_subPanelProfileAge;
    // Whatever is neither Name nor Age ends up here, so a further type would need its own line.
    return *_subPanelProfileGender;
}

void KivAccountUIPanelProfile::OpenSubModulePanel(UISubPanelType type, bool hasValidInputData) {
    // Closing all three, whichever was open, leaves just the requested one open. State and flag
    // are set before Open, so that they already hold when it runs.
    for (const auto each : {Name, Age, Gender}) SubPanel(each).Close();
    _subPanelState = type;
    SubPanel(type).HasValidInputData = hasValidInputData;
    SubPanel(type).Open();
}

void KivAccountUIPanelProfile::AskForName() {
    BtnName();
    _subPanelProfileName->ShowError(KivAccountMessages::GetLocalizedMessage(KivAccountMessages::NameMissing));
}

void KivAccountUIPanelProfile::BtnNext() {
    // The last step has nothing to go on to, so the listeners take over and the panel stays as it
    // is.
    if (_subPanelState == Gender) return OnBtnContinueClicked();
    SubPanel(_subPanelState).HasValidInputData = true;
    _subPanelState == Name ? BtnAge() : BtnGender();
}

/// The age counts again once the parent has gone on from it.
void KivAccountUIPanelProfile::BtnBack() {
    // False withdraws the mark that BtnNext gave the age. On Name neither branch runs, as no step
    // comes before it.
    if (_subPanelState == Gender) OpenSubModulePanel(Age, false);
    else if (_subPanelState == Age) BtnName();
}

void KivAccountUIPanelProfile::BtnSkip() {
    // Indexed by _subPanelState, so the order must follow the values of UISubPanelType.
    static constexpr const char* EVENTS[] = {AccountProfileNameSkipped, AccountProfileBirthdaySkipped, AccountProfileGenderSkipped};
    // A birthday that was filled in or confirmed earlier must not count after a skip. The other
    // two steps keep their flag.
    if (_subPanelState == Age) _subPanelProfileAge->HasValidInputData = false;
    // Reported before the listeners run, while _subPanelState still names the skipped step.
    Report(EVENTS[_subPanelState]);
    OnBtnSkipClicked();
}

// The account

void KivAccountUIPanelAccountSettingsProfileCard::SetDetails(const KidProfileData& kid, const std::string& age) {
    _profileId = kid.id;
    _nameText->Set(IsBlank(kid.name) ? KivAccountMessages::OfThePages("ProfileTitle") : kid.name);
    // Without an age the whole text is hidden, so the bare label set below does not show.
    _ageText->Object().SetActive(!age.empty());
    _ageText->Set(KivAccountMessages::GetLocalizedMessage(KivAccountMessages::Age) + " " + age);
    _icon->SetArt(kid.gender == KivAccountUserGenderType::Male ? "pictures/boy" : kid.gender == KivAccountUserGenderType::Female ? "pictures/girl" : "pictures/child");
    MarkAsSelected(false, false);
}

void KivAccountUIPanelAccountSettingsProfileCard::MarkAsSelected(bool isSelected, bool showSelectedVisuals) {
    _editProfileButton->SetActive(isSelected);
    // The edit button follows the selection alone, but the indicator needs both: an only child's
    // card can be edited without being highlighted.
    _selectedIndicator->SetActive(isSelected && showSelectedVisuals);
}

void KivAccountUIPanelAccountSettings::CreateProfileCards(const std::vector<KidProfileData>& kids, bool isYearOnly) {
    // The exchange empties _cards first, so the loop works on the old list while the member is
    // ready for the new cards.
    for (const auto& card : std::exchange(_cards, {})) card->Object().Destroy();
    for (const KidProfileData& kid : kids) {
        const auto card = World::Get().Template("account/ProfileCard").Instantiate(&*_profiles)->Get<KivAccountUIPanelAccountSettingsProfileCard>();
        // An empty birthday goes to GetAge even when only years are in use.
        card->SetDetails(kid, isYearOnly && !kid.birthday.empty() ? KivAccountUIUtils::GetAgeFromFakeBirthday(kid.birthday) : KivAccountUIUtils::GetAge(kid.birthday));
        // The card is not in the list yet, hence the 1: the first is Child1, the second Child2.
        card->Object().name = "Child" + std::to_string(_cards.size() + 1);
        card->OnProfileSelectedForEditing.Add(this, &KivAccountUIPanelAccountSettings::Edited);
        card->OnProfileClicked.Add(this, &KivAccountUIPanelAccountSettings::Selected);
        _cards.push_back(card);
    }
}

void KivAccountUIPanelAccountSettings::ToggleThirdPartyBindUnbindButtons(const std::vector<std::string>& supported) {
    _btnHuaweiBinding->Object().SetActive(std::ranges::find(supported, KivAccountThirdPartyLoginProviders::Huawei) != supported.end());
}

void KivAccountUIPanelAccountSettings::SetThirdPartyBindUnbindButtonsState(const std::vector<BoundPlatformData>& bound) {
    // Compares by platform name; not found means not yet bound, so the button offers binding.
    if (std::ranges::find(bound, KivAccountThirdPartyLoginProviders::Huawei, &BoundPlatformData::platformName) == bound.end()) _btnHuaweiBinding->ShowBindVisuals();
    else _btnHuaweiBinding->ShowUnbindVisuals();
}

void KivAccountUIPanelAccountSettings::SetSelectedProfile(std::int64_t kidId) {
    // Cleared first, so that an id without a card leaves no selection instead of the previous one.
    _selectedProfileCard = nullptr;
    for (const auto& card : _cards) {
        // Runs for every card, which also unmarks the old selection. The highlight needs at least
        // two cards, as one alone leaves nothing to tell apart.
        card->MarkAsSelected(card->ProfileId() == kidId, _cards.size() > 1);
        if (card->ProfileId() == kidId) _selectedProfileCard = card;
    }
    CenterSelectedProfile();
}

void KivAccountUIPanelAccountSettings::CenterSelectedProfile() {
    // A single card or a missing selection leaves the scroll position alone.
    if (_cards.size() > 1 && _selectedProfileCard) _profilesScrollRect->Centre(_selectedProfileCard->Object());
}
