#pragma once
#include "KivAccountPages.h"
#include "KivAccountUISubPanels.h"
#include "engine/canvas/ScrollView.h"

/// A child's name, age and gender, one after the other; the tabs lead to each. Of e-mail accounts only the age is asked for.
class KivAccountUIPanelProfile : public KivAccountUIPage {
public:
    enum UISubPanelType { Name = 0, Age = 1, Gender = 2 };
    Event<> OnBtnContinueClicked, OnBtnSkipClicked;

    void SetDefaultUIData(const KidProfileData& kid, bool asksForBirthday);
    std::string GetInputNameText() const { return _subPanelProfileName->GetNameInputData(); }
    /// The age, or the birthday as "yyyy-MM-dd". Empty until the parent has been there.
    std::string GetInputBirthdayText() const { return _subPanelProfileAge->GetBirthday(); }
    /// Leads back to the name, which is missing.
    void AskForName();
    const std::string& GetInputGenderText() const { return _subPanelProfileGender->GetProfileGenderType(); }

    void BtnName() { OpenSubModulePanel(Name, true); }
    void BtnAge() { OpenSubModulePanel(Age, true); }
    void BtnGender() { OpenSubModulePanel(Gender, true); }
    void BtnNext();
    void BtnBack();
    void BtnSkip();

private:
    KivAccountUISubPanel& SubPanel(UISubPanelType type) const;
    void OpenSubModulePanel(UISubPanelType type, bool hasValidInputData);

    Ref<KivAccountUISubPanelProfileName> _subPanelProfileName;
    Ref<KivAccountUISubPanelProfileAge> _subPanelProfileAge;
    Ref<KivAccountUISubPanelProfileGender> _subPanelProfileGender;
    UISubPanelType _subPanelState = Name;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelProfile, (KivAccountUIPage), (BtnName, BtnAge, BtnGender, BtnNext, BtnBack, BtnSkip), (),
                         (_subPanelProfileName, _subPanelProfileAge, _subPanelProfileGender))
};

/// A child in the list: a touch chooses it, one on the pencil opens its profile.
class KivAccountUIPanelAccountSettingsProfileCard : public Component {
public:
    Event<std::int64_t> OnProfileSelectedForEditing, OnProfileClicked;
    void SetDetails(const KidProfileData& kid, const std::string& age);
    void MarkAsSelected(bool isSelected, bool showSelectedVisuals);
    std::int64_t ProfileId() const { return _profileId; }
    void Select() { OnProfileClicked(_profileId); }
    void Edit() { OnProfileSelectedForEditing(_profileId); }

private:
    Ref<Text> _nameText, _ageText;
    Ref<Picture> _icon;
    Ref<SceneObject> _selectedIndicator, _editProfileButton;
    std::int64_t _profileId = 0;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelAccountSettingsProfileCard, (Component), (Select, Edit), (), (_nameText, _ageText, _icon, _selectedIndicator, _editProfileButton))
};

/// Says whether a tap binds another service or leaves it.
class KivAccountBindUnbindButton : public Component {
public:
    void ShowBindVisuals() { Show(false); }
    void ShowUnbindVisuals() { Show(true); }

private:
    void Show(bool isBound) {
        _bindVisuals->SetActive(!isBound);
        _unbindVisuals->SetActive(isBound);
    }
    Ref<SceneObject> _bindVisuals, _unbindVisuals;

    BOOST_DESCRIBE_CLASS(KivAccountBindUnbindButton, (Component), (ShowBindVisuals, ShowUnbindVisuals), (), (_bindVisuals, _unbindVisuals))
};

/// The account of who is signed in, and its children.
class KivAccountUIPanelAccountSettings : public KivAccountUIPage {
public:
    Event<std::int64_t> OnBtnProfileEditClicked, OnProfileSelected;
    Event<const std::string&> OnBtnThirdPartyBindUnbindClicked; ///< the other service's name
    Ref<Button> btnLogout, btnEditAccount, btnAddProfile, btnAccountBinding, btnAccountUnBinding;
    Ref<Text> accountRegisteredInfo, textBindingAccount, textUnbindingAccount;

    void OnThirdPartyBindUnbindButtonPressed(const std::string& provider) { OnBtnThirdPartyBindUnbindClicked(provider); }
    void ToggleThirdPartyBindUnbindButtons(const std::vector<std::string>& supported);
    void SetThirdPartyBindUnbindButtonsState(const std::vector<BoundPlatformData>& bound);

    /// Of some accounts only the year of the birthday is true: parents were asked for the age.
    void CreateProfileCards(const std::vector<KidProfileData>& kids, bool isYearOnly);
    void SetSelectedProfile(std::int64_t kidId);
    void CenterSelectedProfile();

private:
    void Edited(std::int64_t kidId) { OnBtnProfileEditClicked(kidId); }
    void Selected(std::int64_t kidId) { OnProfileSelected(kidId); }

    Ref<KivAccountBindUnbindButton> _btnHuaweiBinding;
    Ref<SceneObject> _profiles;
    Ref<ScrollView> _profilesScrollRect;
    std::vector<Ref<KivAccountUIPanelAccountSettingsProfileCard>> _cards;
    Ref<KivAccountUIPanelAccountSettingsProfileCard> _selectedProfileCard;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelAccountSettings, (KivAccountUIPage),
                         (OnThirdPartyBindUnbindButtonPressed, btnLogout, btnEditAccount, btnAddProfile, btnAccountBinding, btnAccountUnBinding, accountRegisteredInfo,
                          textBindingAccount, textUnbindingAccount), (), (_btnHuaweiBinding, _profiles, _profilesScrollRect))
};
