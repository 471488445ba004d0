#pragma once

/// What the maker does with data, for everybody to read.
constexpr char PrivacyPolicyURL[] = "https://kivo.example/privacy";
