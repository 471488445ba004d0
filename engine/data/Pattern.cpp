// The standard library's regular expressions take the compiler seconds in each source that names them.
#include "Pattern.h"
#include <glib.h>
#include <memory>

std::vector<std::string> FindAll(const std::string& text, const char* pattern) {
    GError* error = nullptr;
    // G_REGEX_RAW lets text through that is no valid UTF-8; without it GLib would refuse to match
    // such text.
    const std::unique_ptr<GRegex, decltype(&g_regex_unref)> regex(g_regex_new(pattern, GRegexCompileFlags(G_REGEX_RAW | G_REGEX_OPTIMIZE), GRegexMatchFlags(0), &error), g_regex_unref);
    if (!regex) {
        const std::unique_ptr<GError, decltype(&g_error_free)> failed(error, g_error_free);
        throw std::invalid_argument(std::string(pattern) + ": " + error->message);
    }
    std::vector<std::string> found;
    GMatchInfo* match = nullptr;
    g_regex_match_full(regex.get(), text.data(), gssize(text.size()), 0, GRegexMatchFlags(0), &match, nullptr);
    // GLib hands out match info even when nothing matches, so it has to be freed in that case too.
    const std::unique_ptr<GMatchInfo, decltype(&g_match_info_free)> owned(match, g_match_info_free);
    for (; g_match_info_matches(match); g_match_info_next(match, nullptr)) {
        const std::unique_ptr<char, decltype(&g_free)> group(g_match_info_fetch(match, 1), g_free);
        // A pattern without a group still counts its matches: "a" on "aa" gives two empty strings,
        // "(a)" gives "a" twice.
        found.emplace_back(group ? group.get() : "");
    }
    return found;
}

// An empty result means either no match or an empty first group.
std::string FindFirst(const std::string& text, const char* pattern) {
    const auto all = FindAll(text, pattern);
    return all.empty() ? "" : all.front();
}
