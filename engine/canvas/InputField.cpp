/*
 * Edits a line of text with caret, selection and a limit. At most one field has the focus, held in
 * the shared Keyboard; Focus hooks it up to typing, keys, touches and the back key, and End undoes
 * all of that. Typing and erasing go through Write, which filters and then calls SetValue, where
 * the value changes and listeners hear of it. Caret and anchor count characters, while the strings
 * are cut by bytes, so Byte translates.
 */
#include "InputField.h"
#include "BackKey.h"
#include "Fingers.h"
#include "Group.h"
#include "engine/data/Describe.h"
#include "engine/draw/View.h"
#include "engine/text/Text.h"
#include <cstring>
#include <glib.h>

COMPONENT(InputField);

static const std::string DOT = "•";
static constexpr float CARET_WIDTH = 4, BLINK = 1, SEEN = 0.6f;
static constexpr Color CARET{0, 0.455f, 0.729f}, SELECTION{0.561f, 0.863f, 1};      // deep, sky

namespace { struct Keyboard { Ref<InputField> field; }; }

static int Count(const std::string& text) { return int(g_utf8_strlen(text.data(), gssize(text.size()))); }

static bool Takes(Input kind, gunichar character) {
    if (kind == Input::Digits) return character >= '0' && character <= '9';
    if (kind == Input::Email) return character > ' ' && character < 127 && !std::strchr("\"(),:;<>[\\]", int(character));
    return !g_unichar_iscntrl(character);
}

Ref<InputField> InputField::Focused() { return The<Keyboard>().field; }
int InputField::Length() const { return Count(_value); }

std::size_t InputField::Byte(int character, bool isShown) const {
    // What is shown is a row of equal dots, so the place is a plain product: at three bytes a dot,
    // character 2 begins at byte 6.
    if (isShown && kind == Input::Masked) return std::size_t(character) * DOT.size();
    return std::size_t(g_utf8_offset_to_pointer(_value.data(), character) - _value.data());
}

void InputField::OnCreate() {
    if (_back) return;                                      // somebody wanted to type before it woke
    _back = Object().Add<BackKey>();
    _back->SetEnabled(false);
    _back->pressed.Add(this, &InputField::Close);           // it puts the keyboard away, not what was typed
    _text->hasTags = false;
    _anchor = _caret = Length();
    if (_hint) _hint->SetActive(_value.empty());
    Show();
}

void InputField::Show() {
    _text->source = _value;
    if (kind == Input::Masked) {
        _text->source.clear();
        for (int i = 0; i < Length(); ++i) _text->source += DOT;
    }
}

void InputField::SetValue(std::string value) {
    // Counted from the end: with "12" and the caret at 2, nothing is behind it, so after "123-" it
    // stands at 4.
    const int behind = Length() - _caret;                   // a caret at the end stays there when a listener adds a dash
    const bool isNew = _value != value;
    _value = std::move(value);
    _anchor = _caret = std::max(0, Length() - behind);
    // Even the same text drops the selection, but raises no event.
    if (!isNew) return;
    Show();
    if (_hint) _hint->SetActive(_value.empty());
    if (_isTelling) return;
    // A shared_ptr calls its deleter even for null, so the flag falls on leaving, also when a
    // listener throws.
    const std::shared_ptr<void> end(nullptr, [this](void*) { _isTelling = false; });
    _isTelling = true;
    changed(_value);
}

void InputField::Write(std::string text) {
    const auto [from, to] = std::minmax({_anchor, _caret});
    // What is selected will go, so it makes room: limit 5, length 5 and 2 selected leave room for
    // 2.
    int room = limit ? limit - Length() + to - from : INT_MAX;
    std::string taken;
    for (const char *at = text.c_str(), *next; *at && room > 0; at = next) {
        next = g_utf8_next_char(at);
        // A character that is refused uses up no room.
        if (!Takes(kind, g_utf8_get_char(at))) continue;
        taken.append(at, next);
        --room;
    }
    std::string value = _value;
    value.replace(Byte(from), Byte(to) - Byte(from), taken);
    // SetValue keeps the distance to the end, and the text behind the selection doesn't change. In
    // "hello" with 1 to 3 selected, writing "a" gives "halo" and the caret at 2, right after the
    // "a". From the selection's front it would land too far left.
    _caret = to;
    SetValue(std::move(value));
}

void InputField::Press(Key key) {
    const auto stand = [this](int at) { Select(at, at); };
    const auto erase = [this](int next) {
        // With nothing selected, the neighbour is selected and then overwritten with nothing. At
        // either end Select clamps, so nothing is erased.
        if (_anchor == _caret) Select(next, _caret);
        Write("");
    };
    switch (key) {
    case Key::Left: return stand(_caret - 1);
    case Key::Right: return stand(_caret + 1);
    case Key::Home: return stand(0);
    case Key::End: return stand(Length());
    case Key::Erase: return erase(_caret - 1);
    case Key::Delete: return erase(_caret + 1);
    case Key::Enter: return End(false);
    default: return;
    }
}

void InputField::Select(int from, int to) {
    _anchor = std::clamp(from, 0, Length());
    _caret = std::clamp(to, 0, Length());
}

void InputField::Focus() {
    if (Focused().Get() == this || !interactable || !Group::Allows(Object())) return;
    // Focus may come before creation; OnCreate then runs here, and its check of _back makes the
    // later call do nothing.
    if (!_back) OnCreate();
    // Must come before the field is replaced, since End does nothing for one that isn't focused.
    if (Focused()) Focused()->End(false);
    The<Keyboard>().field = this;
    _old = _value;
    _back->SetEnabled(true);
    The<Fingers>().touched.Add(this, &InputField::Touched);
    The<Device>().typed.Add(this, &InputField::Typed);
    The<Device>().struck.Add(this, &InputField::Press);
    begun();
}

void InputField::End(bool isCancelled) {
    if (Focused().Get() != this) return;
    // Cleared first, so that a listener below that calls End or disables the field doesn't end it
    // twice.
    The<Keyboard>().field = nullptr;
    _back->SetEnabled(false);
    The<Fingers>().touched.Remove(this, &InputField::Touched);
    The<Device>().typed.Remove(this, &InputField::Typed);
    The<Device>().struck.Remove(this, &InputField::Press);
    // Listeners of 'changed' hear the old text come back before 'ended' is raised.
    if (isCancelled) SetValue(_old);
    ended(_value, isCancelled);
}

void InputField::Touched(Touch& touch) {
    if (touch.target.Get() != &Object() && !(touch.target && touch.target->IsBelow(Object()))) End(false);
}

void InputField::OnPointerClick(Touch& touch) {
    Focus();
    const std::size_t byte = _text->ByteAt(touch.In(_text->Object()));
    // The byte is one of the shown text: with dots it is divided by their size, otherwise the
    // characters before it are counted.
    const int at = int(kind == Input::Masked ? byte / DOT.size() : std::size_t(g_utf8_pointer_to_offset(_value.data(), _value.data() + byte)));
    Select(at, at);
}

void InputField::OnDraw(const View& view) {
    if (Focused().Get() != this) return;
    View inner = view;                                      // as the text below will be seen
    inner.look *= _text->Object().ToParent();
    const auto at = [&](int character) { return _text->CaretAt(Byte(character, true)); };
    if (_anchor != _caret) inner.Fill({at(std::min(_anchor, _caret)).from, at(std::max(_anchor, _caret)).to}, SELECTION);
    const Box caret = at(_caret);
    // Seen for the first 0.6 of each second.
    if (std::fmod(World::Get().time.real, BLINK) < SEEN) inner.Fill({caret.from - Vec2(CARET_WIDTH / 2, 0), caret.to + Vec2(CARET_WIDTH / 2, 0)}, CARET);
}
