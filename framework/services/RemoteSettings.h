#pragma once
#include "engine/core/World.h"

/// Texts by name that the maker changes without a new version of the app. They lie on a server, where the text "RemoteSettings" of the
/// assets says.
class RemoteSettings : public Tracked {
public:
    /// Empty if there is none, or before the first answer.
    std::string Text(const std::string& key) const;
    /// Off also for what is no flag: a server wrote it.
    bool IsOn(const std::string& key) const;
    std::size_t Count() const { return _all.size(); }
    /// Asks for them anew. Without an answer nothing changes, and nobody is told.
    void Fetch();
    Event<> fetched;

private:
    Routine Ask(std::string address);

    std::map<std::string, std::string> _all;
    Routine _asking;
};
