/*
 * Keeps a folder of made files in step with their recipes. A maker visits its recipes with
 * EachRecipe, asks IsDue about each file, makes what is due, perhaps on the threads of DoAll, and
 * calls Close last. The sums in .made are read once at the start and written only by Close, so a
 * run that throws before it leaves the old list in place. Make wraps all this and turns exceptions
 * into an exit code.
 */
#include "Ledger.h"
#include <atomic>
#include <fstream>
#include <iostream>
#include <iterator>
#include <mutex>
#include <thread>

namespace fs = std::filesystem;

static std::string ReadAll(const fs::path& file) {
    std::ifstream stream(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}
static std::string Sum(const std::string& text) { return std::to_string(std::hash<std::string>()(text)); }

// The sum of the running program goes into every file's sum, so a maker with other bytes makes
// everything again. A missing .made reads as an empty list, and then everything is due.
Ledger::Ledger(fs::path folder) : _folder(std::move(folder)), _maker(Sum(ReadAll("/proc/self/exe"))) {
    std::ifstream stream(_folder / ".made");
    // getline takes the rest of the line, so file names may hold spaces.
    for (std::string sum, file; stream >> sum && std::getline(stream >> std::ws, file);) _before[file] = sum;
}

bool Ledger::IsDue(const std::string& file, const std::string& recipe) {
    if (_now.contains(file)) throw std::runtime_error(file + " is made twice");
    const std::string sum = _now[file] = Sum(_maker + recipe);
    const auto known = _before.find(file);
    if (known != _before.end() && known->second == sum && fs::exists(_folder / file)) return false;
    fs::remove(_folder / file);                             // so that it is still due if its making fails
    fs::create_directories((_folder / file).parent_path());
    return true;
}

void Ledger::Close() {
    for (const auto& [file, sum] : _before)
        if (!_now.contains(file)) fs::remove(_folder / file);
    fs::create_directories(_folder);
    std::ofstream stream(_folder / ".made");
    for (const auto& [file, sum] : _now) stream << sum << ' ' << file << '\n';
}

void EachRecipe(const Folders& folders, const std::function<void(const std::string&, const Json&)>& visit) {
    std::vector<std::pair<fs::path, fs::path>> files;                       // with the folder below that of all recipes
    for (const fs::path& folder : folders)
        for (const auto& entry : fs::recursive_directory_iterator(folder))
            if (entry.path().extension() == ".json") files.emplace_back(entry.path(), entry.path().lexically_relative(folder).parent_path());
    // Folders are listed in no fixed order; sorting gives each run the same one.
    std::sort(files.begin(), files.end());
    for (const auto& [file, below] : files) {
        std::string at;
        try {
            // The last argument lets recipes hold comments.
            const Json all = Json::parse(ReadAll(file), nullptr, true, true);
            for (const auto& [name, recipe] : all.items()) visit((below / (at = name)).generic_string(), recipe);
        } catch (const std::exception& problem) {
            throw std::runtime_error(file.generic_string() + ": " + (at.empty() ? "" : at + ": ") + problem.what());
        }
    }
}

void DoAll(std::vector<std::function<void()>> work) {
    std::atomic<std::size_t> next = 0;
    std::mutex lock;
    std::exception_ptr failure;
    const auto run = [&] {
        for (std::size_t i; (i = next++) < work.size();) try {
            work[i]();
        } catch (...) {
            const std::lock_guard guard(lock);
            if (!failure) failure = std::current_exception();
        }
    };
    std::vector<std::jthread> threads;
    for (unsigned i = 0; i < std::min(4u, std::thread::hardware_concurrency()); ++i) threads.emplace_back(run);
    // Clearing joins the threads, so nobody uses work or failure any more when failure is read
    // without the lock.
    threads.clear();
    if (failure) std::rethrow_exception(failure);
}

int Make(int count, char** arguments, const std::function<void(const Folders&, const fs::path&)>& make) {
    if (count < 3) {
        std::cerr << arguments[0] << " FOLDER_OF_RECIPES... FOLDER_TO_FILL\n";
        return 2;
    }
    try {
        make(Folders(arguments + 1, arguments + count - 1), arguments[count - 1]);
        return 0;
    } catch (const std::exception& problem) {
        std::cerr << problem.what() << '\n';
        return 1;
    }
}
