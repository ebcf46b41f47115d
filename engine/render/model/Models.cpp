/*
 * Turns names into finished models, each made once per name and rounded quality and then kept.
 * Asking puts an entry into a queue; helper threads, or the caller who waits, take entries out,
 * read the plan, load or build the form and mix the skin's colours. One mutex guards the entries,
 * queue, forms and clips, but isn't held while shapes are built. One condition variable tells of
 * finished models and finished forms alike, so whoever sleeps on it checks his own condition.
 */
#include "engine/render/model/Models.h"

#include <condition_variable>
#include <deque>
#include <fstream>
#include <mutex>
#include <sstream>

#include "engine/base/Format.h"
#include "engine/base/Helper.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/render/model/ModelClips.h"
#include "engine/render/model/making/ModelBuilder.h"
#include "engine/render/model/making/ModelCache.h"
#include "engine/scene/Content.h"

struct Models::Work {
    struct Entry {
        std::string name;
        float quality = 1;
        std::shared_ptr<const Model> model; // none: not ready
    };

    std::string content, cache;
    std::mutex mutex;
    std::condition_variable done;
    std::map<std::string, Entry, std::less<>> entries; // by quality and name
    std::deque<Entry*> queue;
    int open = 0;                                                // asked for and not ready
    std::map<uint64_t, std::shared_ptr<const BuiltModel>> forms; // none: being built
    std::map<std::string, std::shared_ptr<const ModelClips>> clips;
    std::unique_ptr<Helper> helper;

    // Needs the mutex held. Quality is rounded to hundredths between 0.10 and 2.00, so 0.354 and
    // 0.35 share the key "0.35 pets/cat" and one model. The queue and waiting callers keep
    // pointers to entries; a std::map doesn't move its nodes and nothing is erased, so these stay
    // valid.
    Entry& entry(std::string_view name, float quality) {
        quality = float(std::clamp(int(std::lround(quality * 100)), 10, 200)) / 100;
        std::string key = format("{0:0.00} {1}", quality, name);
        auto [found, isNew] = entries.try_emplace(key);
        if (isNew) {
            found->second = {std::string(name), quality, nullptr};
            queue.push_back(&found->second);
            open++;
            if (helper) helper->wake();
        }
        return found->second;
    }

    bool read(const std::string& name, const char* ending, std::string& text) const {
        if (name.empty() || name[0] == '/' || name.find("..") != name.npos) return false;
        const std::string path =
            content.empty() ? Content::path("models/" + name + ending) : content + "/" + name + ending;
        std::ifstream file(path, std::ios::binary);
        if (!file) return false;
        std::ostringstream all;
        all << file.rdbuf();
        text = all.str();
        return true;
    }

    // Makes this one, or the first in the queue; false when nobody waits for a model.
    bool makeNext(Entry* wanted = nullptr) {
        // The lock covers only taking an entry out and handing in its model, since make() locks
        // the same mutex itself. A wanted entry that is no longer queued is finished or in other
        // hands: the result is false, and the caller waits for it.
        std::unique_lock lock(mutex);
        auto place = wanted ? std::ranges::find(queue, wanted) : queue.begin();
        if (place == queue.end()) return false;
        Entry* entry = *place;
        queue.erase(place);
        lock.unlock();
        std::shared_ptr<const Model> model = make(entry->name, entry->quality);
        lock.lock();
        entry->model = std::move(model);
        open--;
        done.notify_all();
        return true;
    }

    std::shared_ptr<const Model> make(const std::string& name, float quality) {
        ModelPlan plan =
            readModelPlan(name, [&](const std::string& file, std::string& text) { return read(file, ".model", text); });
        for (const std::string& error : plan.errors) logError(error);

        auto model = std::make_shared<Model>();
        // The plan's form decides and not the name, so skins can meet in one mesh. Another builder
        // version or quality gives another key, and an older file on disk no longer fits.
        uint64_t key = hashOf(format("{} {} {}", modelBuilderVersion, quality, plan.form));
        std::shared_ptr<const BuiltModel> built = form(key, plan, name, quality);
        // Points at one mesh but shares ownership of the whole BuiltModel, so nothing is copied
        // and it lives as long as a skin uses it.
        model->mesh = std::shared_ptr<const ModelMesh>(built, &built->mesh);
        if (!built->far.indices.empty()) model->far = std::shared_ptr<const ModelMesh>(built, &built->far);
        if (!built->shade.indices.empty()) model->shade = std::shared_ptr<const ModelMesh>(built, &built->shade);
        model->colors = built->palette.mix(plan);
        if (!plan.clips.empty()) model->clips = readClips(plan.clips);
        return model;
    }

    // Skins with one form are built once: whoever comes second waits for the first.
    std::shared_ptr<const BuiltModel> form(uint64_t key, const ModelPlan& plan, const std::string& name,
                                           float quality) {
        std::unique_lock lock(mutex);
        auto [found, isNew] = forms.try_emplace(key);
        // This reference outlasts the unlock below because map nodes stay in place. While the
        // pointer is empty, the form counts as being built.
        std::shared_ptr<const BuiltModel>& known = found->second;
        if (!isNew) {
            done.wait(lock, [&] { return known != nullptr; });
            return known;
        }
        lock.unlock();
        std::string file = name;
        std::replace(file.begin(), file.end(), '/', '-');
        // The skin that comes first names the file: "pets/cat" at 0.35 gives "pets-cat-35.mesh".
        // The key inside tells whether it still fits.
        std::string path = format("{}/{}-{}.mesh", cache, file, int(std::lround(quality * 100)));
        auto built = std::make_shared<BuiltModel>();
        if (cache.empty() || !ModelCache::load(path, key, *built)) {
            *built = buildModel(plan, quality);
            if (!built->isWhole) logError(format("{}: too much for one mesh, some shapes are missing", name));
            addLevels(*built, plan, quality);
            if (!cache.empty()) ModelCache::save(path, key, *built);
        }
        lock.lock();
        known = built;
        done.notify_all();
        return built;
    }

    std::shared_ptr<const ModelClips> readClips(const std::string& name) {
        // Held while the file is read, so each name is read once. A failure stays in the map as an
        // empty pointer, and its error isn't logged again.
        std::lock_guard lock(mutex);
        auto [found, isNew] = clips.try_emplace(name);
        if (isNew) {
            std::string text;
            std::vector<std::string> errors;
            if (read(name, ".clips", text))
                found->second = std::make_shared<ModelClips>(ModelClips::read(name, text, errors));
            else
                errors.push_back(format("{}: there are no such clips", name));
            for (const std::string& error : errors) logError(error);
        }
        return found->second;
    }
};

Models::Models(std::string content, std::string cache) : work(std::make_unique<Work>()) {
    work->content = std::move(content);
    work->cache = std::move(cache);
    // Comes last, because helpers may call makeNext() at once, which needs content and cache.
    work->helper = std::make_unique<Helper>([this] { return work->makeNext(); }, std::min(Helper::mostHands(), 4));
}

// The helper goes while work can still be reached, since its function gets to the queue through
// that pointer.
Models::~Models() { work->helper.reset(); }

std::shared_ptr<const Model> Models::get(std::string_view name, float quality) {
    std::lock_guard lock(work->mutex);
    return work->entry(name, quality).model;
}

std::shared_ptr<const Model> Models::wait(std::string_view name, float quality) {
    std::unique_lock lock(work->mutex);
    Work::Entry& entry = work->entry(name, quality);
    // Whoever needs it now waits for nobody else's, and makes it himself unless somebody has begun.
    lock.unlock();
    work->makeNext(&entry);
    lock.lock();
    work->done.wait(lock, [&] { return entry.model != nullptr; });
    return entry.model;
}

void Models::finish() {
    while (work->makeNext()) {
    }
    // An empty queue isn't the end: open also counts what other threads have taken out and are
    // still making.
    std::unique_lock lock(work->mutex);
    work->done.wait(lock, [&] { return work->open == 0; });
}
