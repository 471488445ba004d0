#pragma once
#include "KivAccountUIInputField.h"
#include "KivAccountUIWheel.h"
#include "engine/core/DateTime.h"
#include "framework/account/KivAccountRecords.h"

/// One part of a child's profile. Its tab shows whether it is open, and whether it is filled in.
class KivAccountUISubPanel : public Component {
public:
    bool HasValidInputData = false;                     ///< the parent means what it shows

    virtual void Open() { Show(true); }
    virtual void Close() { Show(false); }

protected:
    Ref<SceneObject> _selectedBG, _completedIndicator;  // of the tab

private:
    void Show(bool isOpen) {
        Object().SetActive(isOpen);
        _selectedBG->SetActive(isOpen);
    }

    BOOST_DESCRIBE_CLASS(KivAccountUISubPanel, (Component), (), (_selectedBG, _completedIndicator), ())
};

class KivAccountUISubPanelProfileName : public KivAccountUISubPanel {
public:
    void SetProfileName(const std::string& name);
    /// Without blanks around it.
    std::string GetNameInputData() const;
    void ShowError(const std::string& message) { _nameInputField->ShowError(message); }
    void Open() override;
    void Close() override;

private:
    void OnCreate() override { _nameInputField->OnDeselected.Add(this, &KivAccountUISubPanelProfileName::ToggleBottomProgressImageForName); }
    void ToggleBottomProgressImageForName() { _completedIndicator->SetActive(_nameInputField->HasTextInputted()); }

    Ref<KivAccountUIInputField> _nameInputField;
    Ref<SceneObject> _btnBack;                          // no part comes before this one

    BOOST_DESCRIBE_CLASS(KivAccountUISubPanelProfileName, (KivAccountUISubPanel), (), (), (_nameInputField, _btnBack))
};

/// Where a parent chooses how old a child is.
class IKivAccountUISubPanelProfileAgeSelection : public Component {
public:
    /// With the choice that most parents need to change least.
    virtual void Initialize() = 0;
    /// Nothing happens for what is no date.
    virtual void SetAge(const std::string& birthday) = 0;
    virtual std::string GetAge() const = 0;

    BOOST_DESCRIBE_CLASS(IKivAccountUISubPanelProfileAgeSelection, (Component), (), (), ())
};

/// Whole years.
class KivAccountUISubPanelProfileAgeNumberSelection : public IKivAccountUISubPanelProfileAgeSelection {
public:
    void Initialize() override;
    void SetAge(const std::string& birthday) override;
    std::string GetAge() const override { return std::to_string(_age->Selected() + 1); }

private:
    Ref<KivAccountUIWheel> _age;

    BOOST_DESCRIBE_CLASS(KivAccountUISubPanelProfileAgeNumberSelection, (IKivAccountUISubPanelProfileAgeSelection), (), (), (_age))
};

/// The birthday, as KivAccountUIUtils::DateFormat says. It offers only days that have been.
class KivAccountUISubPanelProfileAgeDateSelection : public IKivAccountUISubPanelProfileAgeSelection {
public:
    static const char* const ArrayMonthNames[12];

    void Initialize() override;
    void SetAge(const std::string& birthday) override;
    std::string GetAge() const override;

private:
    void OnCreate() override;
    void Select(const DateTime& date);
    void ShowDays();

    Ref<KivAccountUIWheel> _year, _month, _day;

    BOOST_DESCRIBE_CLASS(KivAccountUISubPanelProfileAgeDateSelection, (IKivAccountUISubPanelProfileAgeSelection), (), (), (_year, _month, _day))
};

class KivAccountUISubPanelProfileAge : public KivAccountUISubPanel {
public:
    void Initialize(bool asksForBirthday);
    void SetAge(const std::string& birthday);
    /// Empty until the parent has been there.
    std::string GetBirthday() const { return HasValidInputData ? _ageSelecter->GetAge() : ""; }
    void Open() override;

private:
    Ref<KivAccountUISubPanelProfileAgeNumberSelection> _ageAsNumberSelector;
    Ref<KivAccountUISubPanelProfileAgeDateSelection> _ageAsDateSelector;
    Ref<IKivAccountUISubPanelProfileAgeSelection> _ageSelecter;     // the one in use

    BOOST_DESCRIBE_CLASS(KivAccountUISubPanelProfileAge, (KivAccountUISubPanel), (), (), (_ageAsNumberSelector, _ageAsDateSelector))
};

class KivAccountUISubPanelProfileGender : public KivAccountUISubPanel {
public:
    void SelectGender(const std::string& genderType);
    const std::string& GetProfileGenderType() const { return _genderType; }

private:
    Ref<SceneObject> _selectedBoy, _selectedGirl;
    std::string _genderType = KivAccountUserGenderType::None;

    BOOST_DESCRIBE_CLASS(KivAccountUISubPanelProfileGender, (KivAccountUISubPanel), (SelectGender), (), (_selectedBoy, _selectedGirl))
};
