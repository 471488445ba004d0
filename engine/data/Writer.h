#pragma once
#include <cstdint>
#include <string>
#include <string_view>

/// Writes JSON text piece by piece. Numbers look the same whatever the system's language.
class Writer {
public:
    explicit Writer(int indent = 0) : _indent(indent) {}

    void Null() { Raw("null"); }
    void Flag(bool value) { Raw(value ? "true" : "false"); }
    void Whole(std::int64_t value) { Raw(std::to_string(value)); }
    /// The shortest text that reads back as the same number.
    void Number(float value);
    void Number(double value);
    void Text(std::string_view value);
    /// A number as it stands in the text.
    static std::string ToText(float value);
    static std::string ToText(double value);
    void Raw(std::string_view json);
    void OpenList() { Open('['); }
    void CloseList() { Close(']'); }
    void OpenMap() { Open('{'); }
    void CloseMap() { Close('}'); }
    void Key(std::string_view name);
    const std::string& Written() const { return _text; }

private:
    void Open(char bracket);
    void Close(char bracket);
    void Separate();
    void Line();
    static void Quote(std::string& text, std::string_view value);

    std::string _text;
    int _indent, _depth = 0;
    bool _isFirst = true, _isAfterKey = false;
};
