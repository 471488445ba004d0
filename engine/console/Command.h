#pragma once
#include "engine/data/Enum.h"
#include <functional>
#include <stdexcept>
#include <type_traits>
#include <vector>

/// Something developers type into the console: "AddReward 1 Hat 3". Its arguments are texts, numbers, flags or enumerations; words
/// that do not fit are refused with a message. The run function may throw to say that it failed.
struct Command {
    using Words = std::vector<std::string>;
    /// What an argument may be, given the words before it; the first is the command's name.
    using Suggest = std::function<Words(const Words& before)>;

    template <class... Args>
    Command(std::string name, std::string description, void (*run)(Args...), std::vector<Suggest> suggestions = {})
        : Command(std::move(name), std::move(description), std::function<void(Args...)>(run), std::move(suggestions)) {}
    template <class... Args>
    Command(std::string name, std::string description, std::function<void(Args...)> run, std::vector<Suggest> suggestions = {})
        : name(std::move(name)), description(std::move(description)), arguments{KindOf<std::remove_cvref_t<Args>>()...},
          suggestions(std::move(suggestions)), run([run = std::move(run)](const Words& words) {
              [&]<std::size_t... I>(std::index_sequence<I...>) { run(Parse<std::remove_cvref_t<Args>>(words[I + 1])...); }(std::index_sequence_for<Args...>());
          }) {}

    std::string name, description;
    Words arguments;                        ///< their kinds, as the console shows them
    std::vector<Suggest> suggestions;       ///< by argument; enumerations and flags suggest their own
    std::function<void(const Words& words)> run;

private:
    template <class T> static std::string KindOf() {
        if constexpr (std::is_same_v<T, std::string>) return "text";
        else if constexpr (std::is_same_v<T, bool>) return "true|false";
        else if constexpr (std::is_integral_v<T>) return "whole number";
        else if constexpr (std::is_floating_point_v<T>) return "number";
        else {
            std::string names;
            for (const EnumName& one : NamesOf<T>()) names += (names.empty() ? "" : "|") + std::string(one.name);
            return names;
        }
    }
    template <class T> static T Parse(const std::string& word) {
        T value{};
        bool fits = true;
        if constexpr (std::is_same_v<T, std::string>) return word;
        else if constexpr (std::is_same_v<T, bool>) fits = (value = word == "true" || word == "1") || word == "false" || word == "0";
        else if constexpr (std::is_enum_v<T>) {
            const auto found = ParseEnum<T>(word, true);
            if ((fits = bool(found))) value = *found;
        } else {
            const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), value);
            fits = error == std::errc() && end == word.data() + word.size();
        }
        if (!fits) throw std::runtime_error("'" + word + "' is none of: " + KindOf<T>());
        return value;
    }
};
