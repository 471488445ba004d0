/*
 * Opens a list of choices and takes one of them. Open copies the model row once for each choice,
 * and a click on a copy hands its index to Choose and closes the list. Whether the list object is
 * active is the only record of being open. While it is, the back key and touches elsewhere are
 * listened to, and Close ends both.
 */
#include "Dropdown.h"
#include "BackKey.h"
#include "Fingers.h"
#include "Picture.h"
#include "engine/data/Describe.h"
#include "engine/text/Text.h"

COMPONENT(Dropdown);
COMPONENT(DropdownRow);

static void Fill(const Choice& choice, const Ref<Text>& label, const Ref<Picture>& picture) {
    if (label) label->source = choice.text;
    if (!picture) return;
    picture->art = choice.art;
    picture->SetEnabled(!choice.art.empty());
}

void Dropdown::OnCreate() {
    _back = Object().Add<BackKey>();
    _back->SetEnabled(false);
    _back->pressed.Add(this, &Dropdown::Close);
    _row->Object().SetActive(false);
    _list->SetActive(false);
    Show();
}

void Dropdown::OnDisable() {
    Close();
    Button::OnDisable();
}

void Dropdown::Show() {
    if (_chosen >= 0 && _chosen < int(choices.size())) Fill(choices[std::size_t(_chosen)], _label, _picture);
}

void Dropdown::Choose(int index) {
    // The same index again raises no event. One out of range, such as -1, is stored and announced,
    // but label and picture stay as they were.
    if (std::exchange(_chosen, index) == index) return;
    Show();
    changed(index);
}

bool Dropdown::IsOpen() const { return _list->IsActiveItself(); }

void Dropdown::Open() {
    if (IsOpen() || !IsUsable()) return;
    const Ref<SceneObject> column = _row->Object().Parent();
    // Copies from the last time go only now, not in Close, which runs while a row is still
    // handling its click. The model is a DropdownRow too and must be spared.
    for (const auto& old : column->Children())
        if (old.Get() != &_row->Object() && old->Get<DropdownRow>()) old->Destroy();
    for (int i = 0; i < int(choices.size()); ++i)
        _row->Object().Instantiate(column.Get(), [&](SceneObject& copy) {
            copy.SetActive(true);
            const auto row = copy.Get<DropdownRow>();
            row->owner = this;
            row->index = i;
            row->Show(choices[std::size_t(i)], i == _chosen);
        });
    _list->SetActive(true);
    _back->SetEnabled(true);
    The<Fingers>().touched.Add(this, &Dropdown::Touched);
}

void Dropdown::Close() {
    if (!IsOpen()) return;
    _list->SetActive(false);
    _back->SetEnabled(false);
    The<Fingers>().touched.Remove(this, &Dropdown::Touched);
}

void Dropdown::Touched(Touch& touch) {
    // A touch on the dropdown itself must not close it here, or the click that follows would find
    // it closed and open it again. The list has to lie below the dropdown for its rows to be
    // reached.
    if (touch.target.Get() != &Object() && !(touch.target && touch.target->IsBelow(Object()))) Close();
}

void DropdownRow::Show(const Choice& choice, bool isChosen) {
    Fill(choice, _label, _picture);
    if (_mark) _mark->SetActive(isChosen);
}

void DropdownRow::Click() {
    Button::Click();
    owner->Choose(index);
    owner->Close();
}
