#pragma once
#include "engine/canvas/InputField.h"

/// Asks something that small children can't know yet, and opens for the right answer.
class NumberLock : public Component {
public:
    Event<> opened;
    Event<> refused;

    void Check(const std::string& answer);

private:
    void OnEnable() override { Ask(); }
    void Ask();
    Routine Refuse();

    Ref<Text> _question;
    Ref<InputField> _answer;
    std::size_t _asked = 0;
    std::string _right;
    Routine _refusal;

    BOOST_DESCRIBE_CLASS(NumberLock, (Component), (opened, refused, Check), (), (_question, _answer))
};
