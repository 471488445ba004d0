#pragma once
#include "Button.h"

class BackKey;
class Picture;
class Text;

/// A thing to choose from: words, a picture, or both.
struct Choice {
    std::string text, art;
    BOOST_DESCRIBE_CLASS(Choice, (), (text, art), (), ())
};

/// Shows what is chosen; a tap opens a list of all choices. The list holds one row, which is copied for each of them.
class Dropdown : public Button {
public:
    Event<int> changed;
    std::vector<Choice> choices;

    int Chosen() const { return _chosen; }
    void Choose(int index);
    bool IsOpen() const;
    void Open();
    void Close();
    void Click() override { IsOpen() ? Close() : Open(); Button::Click(); }

private:
    void OnCreate() override;
    void OnDisable() override;
    void OnSubmit() override { Open(); }
    void OnCancel() override { Close(); }
    void Touched(Touch& touch);
    void Show();

    int _chosen = 0;
    Ref<SceneObject> _list;
    Ref<class DropdownRow> _row;
    Ref<Text> _label;
    Ref<Picture> _picture;
    Ref<BackKey> _back;

    BOOST_DESCRIBE_CLASS(Dropdown, (Button), (changed, choices, Choose, Open, Close), (), (_chosen, _list, _row, _label, _picture))
};

/// One of a dropdown's choices.
class DropdownRow : public Button {
public:
    Ref<Dropdown> owner;
    int index = 0;

    void Show(const Choice& choice, bool isChosen);
    void Click() override;

private:
    Ref<Text> _label;
    Ref<Picture> _picture;
    Ref<SceneObject> _mark;                 // seen on the chosen one

    BOOST_DESCRIBE_CLASS(DropdownRow, (Button), (), (), (_label, _picture, _mark))
};
