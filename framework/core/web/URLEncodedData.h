#pragma once
#include <map>
#include <string>

/// Texts by key as forms send them: "name=Mibu&age=4". Keys stand as they are, only values are escaped.
class URLEncodedData {
public:
    void Set(const std::string& key, const std::string& val) { dictionary[key] = val; }
    bool TryGetValue(const std::string& key, std::string& val) const;
    /// Adds the pairs of a form's text. False when it is malformed, which empties everything; throws when a key is there already.
    bool Load(const std::string& data);
    void SetFromDictionary(const std::map<std::string, std::string>& all) { dictionary = all; }
    std::map<std::string, std::string> ToDictionary() const { return dictionary; }
    std::string ToString();
    /// Appends a pair to the text that ToString gave last, and returns it.
    const std::string& AddToFileText(const std::string& key, const std::string& val);

private:
    std::map<std::string, std::string> dictionary;
    std::string fileText;
};
