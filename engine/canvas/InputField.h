#pragma once
#include "engine/core/World.h"
#include "engine/device/Device.h"

class BackKey;
class Text;

enum class Input { Plain, Digits, Email, Masked };
BOOST_DESCRIBE_ENUM(Input, Plain, Digits, Email, Masked)

/// A line to type in. Text written back inside 'changed' raises no second event, and later listeners read it.
class InputField : public Component {
public:
    Event<> begun;
    Event<const std::string&> changed;
    Event<const std::string&, bool> ended;  ///< the text, and whether typing was cancelled: then it is the old one
    Input kind = Input::Plain;
    int limit = 0;                          ///< characters; 0: no limit
    bool interactable = true;

    /// The field that the keyboard types into.
    static Ref<InputField> Focused();
    const std::string& Value() const { return _value; }
    void SetValue(std::string value);
    /// As if typed at the caret, in place of what is selected; what the field does not take is left out.
    void Write(std::string text);
    void Press(Key key);
    /// Characters from one place to another; the caret stands at the second.
    void Select(int from, int to);
    void Focus();
    void End(bool isCancelled);

private:
    void OnCreate() override;
    void OnLateUpdate() override { Show(); }
    void OnDisable() override { End(true); }
    void OnPointerClick(Touch& touch) override;
    void OnDraw(const View& view) override;
    void Typed(const std::string& text) { Write(text); }
    void Close() { End(false); }
    void Touched(Touch& touch);
    void Show();
    /// Where a character begins in the value, or in what is shown of it.
    std::size_t Byte(int character, bool isShown = false) const;
    int Length() const;

    Ref<Text> _text;
    Ref<SceneObject> _hint;                 // seen while nothing is written
    std::string _value, _old;
    int _anchor = 0, _caret = 0;            // characters; what lies between them is selected
    bool _isTelling = false;
    Ref<BackKey> _back;

    BOOST_DESCRIBE_CLASS(InputField, (Component), (begun, changed, ended, kind, limit, interactable, SetValue, Write, Press, Focus, End), (), (_text, _hint, _value))
};
