#include "Ahead.h"
#include "Parsed.h"
#include "engine/core/Workers.h"
#include "engine/core/World.h"

static constexpr std::size_t A_FRAME = 48 << 10;                // bytes of data: made in some 4 ms

/// The files of one scene, for all who read them.
struct Ahead::Shelf : std::enable_shared_from_this<Shelf> {
    /// Read by whoever takes it first.
    struct File {
        enum State { ASKED, TAKEN, DONE };
        std::atomic<State> state = ASKED;
        std::size_t size = 0;
        std::vector<std::string> bases;                         ///< templates that stand in it
        std::optional<Json> json;                               ///< none of a broken file: whoever needs it will say why
        bool IsMine() {
            State asked = ASKED;
            return state.compare_exchange_strong(asked, TAKEN);
        }
    };

    const std::string scene;
    const Resources resources = World::Get().resources;
    Workers& workers = The<Workers>();
    std::mutex lock;
    std::set<std::string> known;
    std::map<std::string, std::shared_ptr<File>> files;

    Shelf(std::string scene, std::set<std::string> known) : scene(std::move(scene)), known(std::move(known)) {}

    void Ask(const std::string& name) {
        {
            const std::lock_guard guard(lock);
            if (!known.insert(name).second) return;
        }
        if (!resources.Has(name)) return;
        const auto file = std::make_shared<File>();
        {
            const std::lock_guard guard(lock);
            files[name] = file;
        }
        workers.Ask([self = shared_from_this(), name, file] {
            if (file->IsMine()) self->Read(name, *file);
        });
    }
    void Read(const std::string& name, File& file) {
        try {
            if (const auto text = resources.Read(name)) {
                file.size = text->size();
                file.json = ParseJson(*text, name, true);
                Follow(*file.json, file);
            }
        } catch (const std::exception&) {
            file.json = std::nullopt;
        }
        file.state = File::DONE;
        file.state.notify_all();
    }
    /// Every text may name another file.
    void Follow(const Json& json, File& file) {
        const auto base = json.find("template");                // none of what is no object
        if (base != json.end() && base->is_string()) file.bases.push_back("templates/" + base->get<std::string>() + ".json");
        if (json.is_structured())
            for (const Json& part : json) Follow(part, file);
        if (!json.is_string()) return;
        std::string_view name = json.get_ref<const std::string&>();
        name = name.substr(0, name.find(IN_FILE));
        if (name.starts_with('@')) name.remove_prefix(1);
        if (name.find_first_of(" \n") != name.npos) return;
        for (const char* folder : {"", "templates/"}) Ask(folder + std::string(name) + ".json");
    }
};

Ahead::Ahead() {
    World::Get().During(World::SHOWN, [this] { Make(); });
    World::Get().opened.Add(this, &Ahead::Forget);
}

static auto& Makers() {
    static std::map<std::string_view, void (*)(const std::string&)> all{
        {"templates/", [](const std::string& name) { The<Ahead>().made(World::Get().Template(name)); }}};
    return all;
}

bool Ahead::AlsoMake(std::string_view folder, void (*make)(const std::string&)) { return Makers().emplace(folder, make).second; }

void Ahead::Make() {
    _isBusy = _shelf != nullptr;
    for (const std::size_t begun = _size; _shelf && _size < begun + A_FRAME;) {
        std::string name;
        void (*make)(const std::string&) = nullptr;
        {
            const std::lock_guard guard(_shelf->lock);
            // What is still being read may be what a template needs, which would then be made all at once.
            if (std::ranges::any_of(_shelf->files, [](const auto& one) { return one.second->state != Shelf::File::DONE; })) return;
            for (const auto& [folder, maker] : Makers()) {
                const auto found = _shelf->files.lower_bound(std::string(folder));
                if (make || found == _shelf->files.end() || !found->first.starts_with(folder)) continue;
                name = found->first;
                make = maker;
            }
            // What stands in it comes first, so that it need not be made in the same frame.
            for (std::vector<std::string>* bases; make && !(bases = &_shelf->files[name]->bases)->empty();) {
                const std::string base = std::move(bases->back());
                bases->pop_back();
                if (_shelf->files.contains(base)) name = base;
            }
        }
        if (!(_isBusy = make)) return;
        try {
            make(name);
        } catch (const std::exception&) {}                      // whoever needs it will say why
        const std::lock_guard guard(_shelf->lock);
        _shelf->files.erase(name);                              // it may have been there before
    }
}

void Ahead::Forget(const std::string& opened, bool) {
    if (_shelf && _shelf->scene == opened) The<Workers>().Ask([over = std::exchange(_shelf, nullptr)] {});          // tidying takes time, too
}

void Ahead::Read(const std::string& scene) {
    World::Get().resources.LookAnew();
    _shelf = std::make_shared<Shelf>(scene, _taken);
    _shelf->Ask("scenes/" + scene + ".json");
    _isBusy = true;
}

std::optional<Json> Ahead::Take(const std::string& name) {
    const bool isScene = name.starts_with("scenes/");           // read anew each time
    if (!isScene) _taken.insert(name);
    if (!_shelf) return std::nullopt;
    std::shared_ptr<Shelf::File> file;
    {
        const std::lock_guard guard(_shelf->lock);
        _shelf->known.insert(name);
        if (auto found = _shelf->files.extract(name)) file = found.mapped();
    }
    if (!file || file->IsMine()) return std::nullopt;
    file->state.wait(Shelf::File::TAKEN);
    _size += file->size;
    return std::move(file->json);
}
